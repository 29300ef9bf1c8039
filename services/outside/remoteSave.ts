import { type Actions, BadRequest, type Call } from '../action.ts';

/** The uploaded save records, by "<game id>/<data key>". `data` is a compressed archive, which the services never open. */
type Saves = Record<string, { version: number; data: string } | undefined>;

export const newSaves = (): Saves => ({});

const keyOf = ({ params }: Call) => `${params.gameId}/${params.dataKey}`;
const copyOf = (call: Call) => call.player.saves[keyOf(call)];

export const remoteSaveActions: Actions = {
  'MiniFriend/data/getBigDataVersion.action': call => ({
    version: copyOf(call)?.version,
    server_time: call.now,
  }),

  'MiniFriend/data/getBigData.action': call => ({ data: copyOf(call)?.data }),

  'MiniFriend/data/saveBigData.action': call => {
    const { data } = call.params;
    const version = Number(call.params.version);
    if (!data || !Number.isSafeInteger(version)) throw new BadRequest('version or data is missing');
    // Ignore a record with a lower version number, because uploads can arrive in the wrong order.
    if (version >= (copyOf(call)?.version ?? 0)) call.player.saves[keyOf(call)] = { version, data };
    return { error: 0 };
  },
};

// Lists the pictures of the UI packages, and the atlas of each picture. To add a feature's pictures, name them in one line
// here.
import type { Picture } from './picture.ts';
import { arcade } from './subjects/arcade.ts';
import { blessings, gods } from './subjects/blessings.ts';
import { cashOut } from './subjects/cashOut.ts';
import { cattle } from './subjects/cattle.ts';
import { bars, buttons } from './subjects/controls.ts';
import { curtain } from './subjects/curtain.ts';
import { dialogs } from './subjects/dialogs.ts';
import { garden } from './subjects/garden.ts';
import { hoodle } from './subjects/hoodle.ts';
import { icons } from './subjects/icons.ts';
import { loading } from './subjects/loading.ts';
import { lobby } from './subjects/lobby.ts';
import { luck } from './subjects/luck.ts';
import { newcomer } from './subjects/newcomer.ts';
import { pastimes } from './subjects/pastimes.ts';
import { payout } from './subjects/payout.ts';
import { companions, player } from './subjects/people.ts';
import { quiz } from './subjects/quiz.ts';
import { ranks } from './subjects/ranks.ts';
import { rewards } from './subjects/rewards.ts';
import { sect, sectGrounds, sectViews } from './subjects/sect.ts';
import { social } from './subjects/social.ts';
import { turtle } from './subjects/turtle.ts';
import { vignettes } from './subjects/vignettes.ts';
import { wheel } from './subjects/wheel.ts';
import { frames, rows } from './subjects/windows.ts';

// A single sliced picture makes its whole atlas heavier (see `drawAtlas`). Therefore the few sliced ones go into an atlas of
// their own.
const sliced = (pictures: Picture[]) => pictures.filter(({ slice }) => slice);
const unsliced = (pictures: Picture[]) => pictures.filter(({ slice }) => !slice);

/**
 * The atlases that the game loads at start-up. It requests exactly these, so keep the empty ones, too. Together, those of the
 * package `game` must stay below 1.5 MB.
 */
export const ATLASES = {
  game: {
    atlas0: [...buttons, ...bars, ...frames, ...rows],
    atlas0_1: [...unsliced(lobby), ...icons],
    atlas0_2: [],
    atlas0_3: unsliced([...rewards, ...dialogs, ...ranks]),
    atlas0_4: [],
    atlas0_5: [...player, ...sliced([...lobby, ...rewards, ...dialogs, ...ranks])],
    atlas0_6: [...curtain],
    atlas0_7: [],
    atlas0_8: [],
    atlas0_9: [],
    atlas1: [],
    atlas_jjcs25v: [],
    atlas_10d752f4: [],
  },
  loading: { atlas0: loading },
} satisfies Record<string, Record<string, Picture[]>>;

/** More atlases of the package `game`. Each is fetched when one of its pictures is first shown, not at start-up. */
export const LATER: Record<string, Picture[]> = {
  sect,
  sectGrounds,
  sectViews,
  companions,
  blessings,
  gods,
  payout,
  cashOut,
  newcomer,
  vignettes,
  luck,
  wheel,
  social,
  arcade,
  cattle,
  hoodle,
  turtle,
  quiz,
  pastimes,
  garden,
};

export type PackageName = keyof typeof ATLASES;

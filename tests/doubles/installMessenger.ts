import { inject, onTestFinished, vi } from 'vitest';
import { bareHardware } from '../../hosts/messenger/bareHardware.ts';
import { Messenger, type MessengerSetup } from '../../hosts/messenger/Messenger.ts';
import type { Services } from '../../services/index.ts';
import type { HeadlessPlatform } from '../../src/engine/platform/headless/HeadlessPlatform.ts';
import { pack } from '../../tools/messenger/packing.ts';

/** The messenger loads the game in packages. In tests, each folder is one package. */
export const packingList = pack(
  inject('resources').map(({ path }) => ({ url: path, content: Buffer.alloc(0) })),
);
const subpackages = [...new Set(Object.values(packingList).flatMap(({ subpackage }) => subpackage ?? []))];

/**
 * Simulates the messenger until the test ends, so that the test can start the game in it. Fails the test if the game has made
 * an invalid call to the messenger.
 */
export function installMessenger(
  host: HeadlessPlatform,
  services: Services,
  setup: Omit<MessengerSetup, 'hardware'>,
  stageHeight = 1280,
): Messenger {
  const hardware = bareHardware(services, setup.later, host.storage, stageHeight / 2);
  const messenger = new Messenger({ ...setup, hardware, subpackages });
  messenger.api.onShow(() => host.setForeground(true));
  messenger.api.onHide(() => host.setForeground(false));
  vi.stubGlobal('wx', messenger.api);
  onTestFinished(() => {
    vi.unstubAllGlobals();
    if (messenger.complaints.length) throw new Error(messenger.complaints.join('\n'));
  });
  return messenger;
}

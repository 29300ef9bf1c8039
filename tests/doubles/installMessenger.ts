import { inject, onTestFinished, vi } from 'vitest';
import { bareHardware } from '../../hosts/messenger/bareHardware.ts';
import { Messenger, type MessengerSetup } from '../../hosts/messenger/Messenger.ts';
import type { Services } from '../../services/index.ts';
import type { HeadlessPlatform } from '../../src/engine/platform/headless/HeadlessPlatform.ts';
import { pack } from '../../tools/messenger/packing.ts';

/** Each folder is one package here. */
export const packingList = pack(
  inject('resources').map(({ path }) => ({ url: path, content: Buffer.alloc(0) })),
);
const subpackages = [...new Set(Object.values(packingList).flatMap(({ subpackage }) => subpackage ?? []))];

/**
 * Puts a headless run into the simulated messenger until the test ends. The two share storage and foreground. A call
 * that the host refuses for what it asks fails the test.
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

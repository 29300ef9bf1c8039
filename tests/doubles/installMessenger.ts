import { onTestFinished, vi } from 'vitest';
import { bareHardware } from '../../hosts/messenger/bareHardware.ts';
import { Messenger, type MessengerSetup } from '../../hosts/messenger/Messenger.ts';
import type { Services } from '../../services/index.ts';
import type { HeadlessPlatform } from '../../src/engine/platform/headless/HeadlessPlatform.ts';

/** Puts a headless run into the simulated messenger until the test ends. The two share storage and foreground. */
export function installMessenger(
  host: HeadlessPlatform,
  services: Services,
  setup: Omit<MessengerSetup, 'hardware'>,
  stageHeight = 1280,
): Messenger {
  const hardware = bareHardware(services, setup.later, host.storage, stageHeight / 2);
  const messenger = new Messenger({ ...setup, hardware });
  messenger.api.onShow(() => host.setForeground(true));
  messenger.api.onHide(() => host.setForeground(false));
  vi.stubGlobal('wx', messenger.api);
  onTestFinished(() => void vi.unstubAllGlobals());
  return messenger;
}

import { sound } from '../../../engine/index.ts';
import type { AdIdEntry, AdRequest } from './adRequest.ts';

/**
 * Returns a copy of an ad request that also silences the game, from the start of the ad until `lastEvent` or an error. The
 * messenger pauses the music itself during ads, but may not report when it can go on. So `unmute` also resumes it.
 */
export function withGameMuted(request: AdRequest & AdIdEntry, lastEvent: 'end' | 'close'): AdRequest {
  const { code } = request;
  const unmuteBefore = (outcome: 'end' | 'close' | 'error') => () => {
    sound.unmute(code);
    request[outcome]?.();
  };
  return {
    ...request,
    start() {
      sound.mute(code);
      request.start?.();
    },
    [lastEvent]: unmuteBefore(lastEvent),
    error: unmuteBefore('error'),
  };
}

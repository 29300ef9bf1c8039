import type { ShellUser } from './phone.ts';
import type { ShownAd } from './ShownAd.ts';

export interface Modal {
  title: string;
  content: string;
  confirmText?: string;
  cancelText?: string;
}

export interface Share {
  title?: string;
  text?: string;
  imageUrl?: string;
  url?: string;
  platform?: string;
}

export type Ending = 'complete' | 'error' | 'cancel';

/** Shows the phone's dialogs and ads, and returns the player's answers. */
export interface ShellScreen {
  toast(text: string): void;
  modal(modal: Modal): Promise<boolean>;
  login(user: ShellUser): Promise<Ending>;
  share(share: Share): Promise<Ending>;
  copy(text: string): Promise<boolean>;
  openPage(url: string): void;
  openApp(appid: string): void;
  /** Returns false if the simulated download of this app has to fail halfway. */
  canDownload(appid: string): boolean;
  /** Whether the ad's network has something to show. */
  isAdAvailable(ad: Pick<ShownAd, 'kind' | 'code'>): boolean;
  showAd(ad: ShownAd): void;
  exit(): void;
  restart(): void;
}

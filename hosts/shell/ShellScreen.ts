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

/** All that the shell shows above the game, and whoever answers it: a person on a page, a script in a test. */
export interface ShellScreen {
  toast(text: string): void;
  modal(modal: Modal): Promise<boolean>;
  login(user: ShellUser): Promise<Ending>;
  share(share: Share): Promise<Ending>;
  /** False when the text could not be copied. */
  copy(text: string): Promise<boolean>;
  openPage(url: string): void;
  openApp(appid: string): void;
  /** False for an app whose download breaks off halfway. */
  canDownload(appid: string): boolean;
  /** Whether the ad's network has something to show. */
  hasAd(ad: Pick<ShownAd, 'kind' | 'code'>): boolean;
  showAd(ad: ShownAd): void;
  exit(): void;
  /** Ends the game, and opens it anew. */
  restart(): void;
}

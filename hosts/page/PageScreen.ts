import { clock, sound, stage } from '../../src/engine/index.ts';
import { reloadPage } from '../../src/engine/platform/web/page.ts';
import type { ShellUser } from '../shell/phone.ts';
import type { Ending, Modal, Share, ShellScreen } from '../shell/ShellScreen.ts';
import type { AdKind, ShownAd } from '../shell/ShownAd.ts';
import { adPanel } from './adPanels.ts';
import { button, type Child, element, link, picture } from './element.ts';
import './shell.css';

const TOAST_MS = 2500;
/** Each simulated ad has a button that simulates a lack of ads. After a tap on it, the game gets no ads for this long. */
const NO_ADS_FOR_MS = 1000;
const APP_WITH_BROKEN_DOWNLOAD = 'com.example.panda';

/**
 * Shows the simulated phone's dialogs and ads as HTML elements above the game's canvas. One px of these elements is one pixel
 * of the stage.
 */
export class PageScreen implements ShellScreen {
  private readonly layer = element('shell');
  /** For each kind of ad, the time until which no ads are available. */
  private readonly noAdsUntil = new Map<AdKind, number>();
  private stopGame!: () => void;
  private view!: Element;

  constructor(private readonly asksAtLogin: boolean) {}

  /** Whether a dialog or an ad covers the game. Then the game receives no input, not even the back key. */
  get isGameCovered(): boolean {
    return this.layer.querySelector('.backdrop, .video, .interstitial, .closed') !== null;
  }

  /** Adds the layer for dialogs and ads to `frame`. The game places ads relative to `view`, the simulated web view. */
  attachTo(frame: HTMLElement, stopGame: () => void, view: Element = frame): void {
    this.stopGame = stopGame;
    this.view = view;
    frame.append(this.layer);
    new ResizeObserver(([{ contentRect }]) => {
      const scale = contentRect.width / stage.width;
      this.layer.style.height = `${contentRect.height / scale}px`;
      this.layer.style.transform = `scale(${scale})`;
    }).observe(frame);
  }

  show(panel: HTMLElement): void {
    this.layer.append(panel);
  }

  toast(text: string): void {
    const toast = element('toast', text);
    this.replace('.toast', toast);
    clock.setTimeout(() => toast.remove(), TOAST_MS);
  }

  modal({ title, content, confirmText = '确定', cancelText }: Modal): Promise<boolean> {
    const answers = { ...(cancelText && { [cancelText]: false }), [confirmText]: true };
    return this.ask('alert', title, content, answers);
  }

  async login({ nickname, headimgurl }: ShellUser): Promise<Ending> {
    if (!this.asksAtLogin) return 'complete';
    const card = element('card', picture(headimgurl), element('lines', nickname));
    return this.ask<Ending>('sheet', '授权登录', card, {
      拒绝: 'cancel',
      授权失败: 'error',
      允许: 'complete',
    });
  }

  share({ title = '', text = '', imageUrl, url }: Share): Promise<Ending> {
    const lines = element('lines', title, element('small', text), url ? link('分享链接', url) : '');
    const card = element('card', imageUrl ? picture(imageUrl) : '', lines);
    return this.ask<Ending>('sheet', '分享给朋友', card, {
      取消: 'cancel',
      发送失败: 'error',
      发送: 'complete',
    });
  }

  async copy(text: string): Promise<boolean> {
    try {
      await navigator.clipboard.writeText(text);
      return true;
    } catch {
      return false;
    }
  }

  openPage(url: string): void {
    link('', url).click();
  }

  openApp(appid: string): void {
    this.toast(`已打开 ${appid}`);
  }

  canDownload(appid: string): boolean {
    return appid !== APP_WITH_BROKEN_DOWNLOAD;
  }

  isAdAvailable({ kind }: Pick<ShownAd, 'kind'>): boolean {
    const isPaused = clock.now < (this.noAdsUntil.get(kind) ?? 0);
    // Each request extends the time without ads. Otherwise this time could end while the game still tries its other ad ids.
    if (isPaused) this.makeAdsUnavailable(kind);
    return !isPaused;
  }

  showAd(ad: ShownAd): void {
    const panel = adPanel(ad, {
      visit: name => this.toast(`已打开${name}`),
      makeAdsUnavailable: () => this.makeAdsUnavailable(ad.kind),
      toStageY: top => this.toStageY(top),
    });
    ad.onOver = () => panel.remove();
    this.show(panel);
    ad.start();
  }

  /** Stops the game and its sounds, and shows a notice, because a page can't close itself. */
  exit(): void {
    this.stopGame();
    sound.musicVolume = 0;
    sound.effectVolume = 0;
    const again = button('again', '重新打开', () => location.reload());
    this.layer.textContent = '';
    this.layer.append(element('closed', '游戏已退出', again));
  }

  restart(): void {
    reloadPage();
  }

  private toStageY(top: number): number {
    const [view, layer] = [this.view, this.layer].map(each => each.getBoundingClientRect());
    return (view.top - layer.top + (top * view.width) / stage.width) * (stage.width / layer.width);
  }

  private makeAdsUnavailable(kind: AdKind): void {
    this.noAdsUntil.set(kind, clock.now + NO_ADS_FOR_MS);
  }

  /**
   * Shows a dialog and returns the answer. A new dialog replaces an open one of the same kind, which then never returns an
   * answer.
   */
  private ask<Answer>(
    look: 'alert' | 'sheet',
    title: string,
    content: Child,
    answers: Record<string, Answer>,
  ): Promise<Answer> {
    return new Promise(resolve => {
      const buttons = Object.entries(answers).map(([label, answer]) =>
        button('answer', label, () => {
          backdrop.remove();
          resolve(answer);
        }),
      );
      const parts = [element('title', title), element('content', content), element('answers', ...buttons)];
      const backdrop = element(`backdrop ${look}`, element('dialog', ...parts));
      this.replace(`.${look}`, backdrop);
    });
  }

  private replace(selector: string, next: HTMLElement): void {
    this.layer.querySelector(selector)?.remove();
    this.layer.append(next);
  }
}

import type { Later } from '../shell/Shell.ts';
import type { Ending, Modal, Share, ShellScreen } from '../shell/ShellScreen.ts';
import type { ShownAd } from '../shell/ShownAd.ts';
import { adPanel } from './adPanels.ts';
import { button, element } from './element.ts';
import './shell.css';

const STAGE_WIDTH = 720;
const TOAST_MS = 2500;
/** Long enough for the game to try every id of its list. */
const DRY_MS = 1500;
const BROKEN_DOWNLOAD = 'com.example.panda';

/** The shell's own interface, as elements above the game's canvas and in the stage's px. */
export class PageScreen implements ShellScreen {
  private layer = element('shell');
  private isDry = false;

  constructor(private later: Later) {}

  cover(canvas: HTMLCanvasElement): void {
    const fit = () => {
      const { left, top, width, height } = canvas.getBoundingClientRect();
      const scale = width / STAGE_WIDTH;
      this.layer.style.height = `${height / scale}px`;
      this.layer.style.transform = `translate(${left}px, ${top}px) scale(${scale})`;
    };
    const sizes = new ResizeObserver(fit);
    sizes.observe(canvas);
    sizes.observe(document.documentElement);
    document.body.append(this.layer);
  }

  toast(text: string): void {
    const toast = element('toast', text);
    this.layer.querySelector('.toast')?.remove();
    this.layer.append(toast);
    this.later(TOAST_MS, () => toast.remove());
  }

  modal({ title, content, confirmText = '确定', cancelText }: Modal): Promise<boolean> {
    return this.ask(title, content, { ...(cancelText && { [cancelText]: false }), [confirmText]: true });
  }

  async login(): Promise<Ending> {
    return 'complete';
  }

  share({ title = '' }: Share): Promise<Ending> {
    return this.ask<Ending>('分享给朋友', title, { 取消: 'cancel', 发送失败: 'error', 发送: 'complete' });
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
    // A "javascript:" address would run as this page.
    if (/^https?:$/.test(new URL(url, location.href).protocol)) window.open(url, '_blank', 'noopener');
  }

  openApp(appid: string): void {
    this.toast(`已打开 ${appid}`);
  }

  canDownload(appid: string): boolean {
    return appid !== BROKEN_DOWNLOAD;
  }

  hasAd(): boolean {
    return !this.isDry;
  }

  showAd(ad: ShownAd): void {
    const panel = adPanel(ad, {
      later: this.later,
      visitShop: () => this.toast('已打开云朵小铺'),
      runDry: () => this.runDry(),
    });
    ad.onOver = () => panel.remove();
    this.layer.append(panel);
    ad.start();
  }

  exit(): void {
    const again = button('again', '重新打开', () => location.reload());
    this.layer.append(element('closed', '游戏已退出', again));
  }

  private runDry(): void {
    this.isDry = true;
    this.later(DRY_MS, () => {
      this.isDry = false;
    });
  }

  private ask<Answer>(title: string, content: string, answers: Record<string, Answer>): Promise<Answer> {
    return new Promise(resolve => {
      const buttons = Object.entries(answers).map(([label, answer]) =>
        button('answer', label, () => {
          backdrop.remove();
          resolve(answer);
        }),
      );
      const parts = [element('title', title), element('content', content), element('answers', ...buttons)];
      const backdrop = element('backdrop', element('dialog', ...parts));
      this.layer.append(backdrop);
    });
  }
}

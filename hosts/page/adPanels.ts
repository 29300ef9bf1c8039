import type { Later } from '../shell/Shell.ts';
import { type ShownAd, VIDEO_MS } from '../shell/ShownAd.ts';
import { button, element } from './element.ts';

const SHOP = '云朵小铺';
const OFFERS = [
  { name: '青瓷云纹茶壶', claim: '一壶一杯，慢慢喝茶', tone: 'jade' },
  { name: '桃花釉小茶壶', claim: '春日限定，满屋花香', tone: 'peach' },
  { name: '雾蓝手作茶具', claim: '雨过天青，手作温度', tone: 'mist' },
];

export interface AdViewer {
  later: Later;
  visitShop(): void;
  /** The networks have nothing for a while. */
  runDry(): void;
}

/** The panel of any kind of ad, all for one invented shop. */
export function adPanel(ad: ShownAd, viewer: AdViewer): HTMLElement {
  const { name, claim, tone } = OFFERS[Math.floor(Math.random() * OFFERS.length)];
  const tap = () => {
    ad.tap();
    viewer.visitShop();
  };
  const offer = element(
    `offer ${tone}`,
    element('goods'),
    element('words', element('shop', SHOP), element('name', name), element('claim', claim)),
    button('visit', '去看看', tap),
    element('mark', '广告'),
  );
  offer.addEventListener('click', tap);

  if (ad.isVideo) return element('ad video', offer, ...videoControls(ad, viewer));
  offer.append(button('cross', '×', () => ad.finish()));
  const panel = element(`ad ${ad.kind}`, offer);
  if (ad.kind !== 'interstitial' && ad.top > 0) {
    panel.classList.add('placed');
    panel.style.top = `${ad.top}px`;
  }
  return panel;
}

function videoControls(ad: ShownAd, viewer: AdViewer): HTMLElement[] {
  const countdown = element('countdown');
  const watched = button('watched', '看完了', () => ad.finish());
  const closeEarly = button('close-early', '提前关闭', () => ad.skip());
  const noAd = button('no-ad', '没有广告', () => {
    viewer.runDry();
    ad.fail();
  });

  function count(seconds: number): void {
    countdown.textContent = seconds ? `${seconds} 秒` : '播放完毕';
    watched.disabled = seconds > 0;
    if (seconds) viewer.later(1000, () => count(seconds - 1));
  }
  count(VIDEO_MS / 1000);

  return [countdown, element('controls', closeEarly, watched, noAd)];
}

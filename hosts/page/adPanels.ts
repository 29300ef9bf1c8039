import { clock } from '../../src/engine/index.ts';
import { type ShownAd, VIDEO_MS } from '../shell/ShownAd.ts';
import { button, element, picture } from './element.ts';

const SHOP = '云朵小铺';
const OFFERS = [
  { name: '青瓷云纹茶壶', claim: '一壶一杯，慢慢喝茶', tone: 'jade' },
  { name: '桃花釉小茶壶', claim: '春日限定，满屋花香', tone: 'peach' },
  { name: '雾蓝手作茶具', claim: '雨过天青，手作温度', tone: 'mist' },
];

interface AdViewer {
  visit(name: string): void;
  /** Called when the player taps the button that simulates a lack of ads. Stops ads of this kind for a while. */
  makeAdsUnavailable(): void;
  /** Converts a y position in the web view to one on the stage. */
  toStageY(top: number): number;
}

/** Creates the element that shows an ad. The ad is for an invented shop, or for the app that the game promotes. */
export function adPanel(ad: ShownAd, viewer: AdViewer): HTMLElement {
  const drawn = OFFERS[Math.floor(Math.random() * OFFERS.length)];
  const { title = drawn.name, description = drawn.claim, icon } = ad.promoted ?? {};
  const tap = () => {
    ad.tap();
    viewer.visit(icon ? title : SHOP);
  };
  const offer = element(
    `offer ${drawn.tone}`,
    icon ? element('goods', picture(icon)) : element('goods teapot'),
    element(
      'words',
      element('shop', icon ? '好玩推荐' : SHOP),
      element('name', title),
      element('claim', description),
    ),
    button('visit', '去看看', tap),
    element('mark', '广告'),
  );
  offer.addEventListener('click', tap);

  if (ad.isVideo) return element('ad video', offer, ...videoControls(ad, viewer));
  offer.append(button('cross', '×', () => ad.finish()));
  const panel = element(`ad ${ad.kind}`, offer);
  if (ad.kind !== 'interstitial' && ad.top > 0) {
    panel.classList.add('placed');
    panel.style.top = `${viewer.toStageY(ad.top)}px`;
  }
  return panel;
}

function videoControls(ad: ShownAd, viewer: AdViewer): HTMLElement[] {
  const countdown = element('countdown');
  const watched = button('watched', '看完了', () => ad.finish());
  const closeEarly = button('close-early', '提前关闭', () => ad.skip());
  const noAd = button('no-ad', '没有广告', () => {
    viewer.makeAdsUnavailable();
    ad.fail();
  });

  function count(seconds: number): void {
    countdown.textContent = seconds ? `${seconds} 秒` : '播放完毕';
    watched.disabled = seconds > 0;
    if (seconds) clock.setTimeout(() => count(seconds - 1), 1000);
  }
  count(VIDEO_MS / 1000);

  return [countdown, element('controls', closeEarly, watched, noAd)];
}

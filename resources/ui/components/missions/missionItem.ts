import {
  button,
  COLOR,
  component,
  face,
  fitted,
  iconTile,
  loader,
  nothing,
  paper,
  picture,
  progressBar,
  put,
  quietButton,
  stamp,
  title,
  WITHOUT_FACE,
} from '../../kit.ts';
import { ACTION, ACTION_SIZE, filledWith, PALE, ROW, WORDS } from './taskRow.ts';

export const btn_get2 = component('btn_get2', {
  controllers: { state: ['ready', 'waiting', 'taken'] },
  like: button('领取', 'jade', {
    ...ACTION_SIZE,
    when: { state: { waiting: face('领取', 'grey'), taken: WITHOUT_FACE } },
  }),
  children: { taken: stamp('已领取', { on: { state: 'taken' } }) },
});

export const btn_goto = component('btn_goto', { like: quietButton('去完成', { ...ACTION_SIZE, size: 28 }) });

const SECOND_LINE = 84;
const AWARD = { ...WORDS, left: 338, y: SECOND_LINE, size: 23 };
const paling = { taken: { yes: PALE } };
const fading = { taken: { yes: { color: COLOR.faint } } };

export const missionItem = component('missionItem', {
  ...ROW,
  // `taken` greys the whole row when the player has taken the reward. `btnType` can't do that, because it has the same page
  // before and after.
  controllers: { awardType: ['coins', 'packet'], btnType: ['claim', 'go'], taken: ['no', 'yes'] },
  children: {
    body: paper('ready', {
      when: { btnType: { go: { picture: 'row-plain' } }, taken: { yes: { picture: 'row-done' } } },
    }),
    tile: iconTile('', { left: 14, when: paling }),
    missionIcon: loader({ picture: 'icon-scroll', center: 58, size: 68, when: paling }),
    des: title({ ...fitted(26), ...WORDS, y: 38, when: fading }),
    progress: progressBar('gold', {
      writes: 'fraction',
      left: WORDS.left,
      width: 172,
      y: SECOND_LINE,
      when: { btnType: { claim: filledWith('jade') }, taken: { yes: filledWith('grey') } },
    }),
    coin: picture('coin', {
      center: 318,
      y: SECOND_LINE,
      size: 32,
      on: { awardType: 'coins' },
      when: paling,
    }),
    packet: picture('packet', {
      center: 318,
      y: SECOND_LINE,
      size: 36,
      on: { awardType: 'packet' },
      when: paling,
    }),
    awardValue: title({ ...AWARD, color: COLOR.coins, on: { awardType: 'coins' }, when: fading }),
    awardLabel: title('红包', { ...AWARD, color: COLOR.money, on: { awardType: 'packet' }, when: fading }),
    t_active: nothing(),
    btn_get: put('btn_get2', { ...ACTION, on: { btnType: 'claim' } }),
    btn_goto: put('btn_goto', { ...ACTION, on: { btnType: 'go' } }),
  },
});

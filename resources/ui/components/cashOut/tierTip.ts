import {
  breathing,
  bubble,
  bubblePointer,
  button,
  type Child,
  CONTENT,
  component,
  detail,
  group,
  mark,
  type Options,
  put,
  type TextOptions,
  through,
  title,
  transition,
} from '../../kit.ts';

/** Height of the space for the pointer, above the bubble. */
const TOP = 10;
export const TIP_HEIGHT = TOP + 104;
const FRIENDS = ['invite', 'invitelevel'];

const asked = (words: string, options?: TextOptions) =>
  title(words, { left: 72, y: TOP + 34, width: 536, size: 25, ...options });
const reached = (options?: Options) =>
  detail({ left: 60, y: TOP + 72, width: 400, size: 23, rich: true, ...options });
const byPage = (texts: Record<string, string>): Options => ({
  when: { TipType: Object.fromEntries(Object.entries(texts).map(([page, text]) => [page, { text }])) },
});
const days = (count: number) => `需要累计登录${count}天`;
const level = (count: number) => `需要等级达到${count}级`;

/** Returns the lines of a condition, and a group that shows and hides them together. */
function condition(name: string, lines: Record<string, Child>): Record<string, Child> {
  return { ...lines, [name]: group(...Object.keys(lines)) };
}

export const btn_inviteInCash = component('btn_inviteInCash', {
  like: button('去邀请', 'blue', { width: 144, height: 64 }),
  pivot: 'center',
  transitions: { breathing: breathing('self', { endless: true }) },
});

export const cashTip = component('cashTip', {
  width: CONTENT.width,
  height: TIP_HEIGHT,
  blocking: true,
  controllers: {
    TipType: [...FRIENDS, 'day1', 'day2', 'day3', 'day4', 'day5', 'sign', 'signed', 'earlier'],
    met: ['no', 'yes'],
  },
  children: {
    face: bubble('open', { top: TOP, bottom: TIP_HEIGHT, when: { met: { yes: { picture: 'bubble-met' } } } }),
    png_pointer: bubblePointer('open', {
      bottom: TOP + 8,
      when: { met: { yes: { picture: 'bubble-met-pointer' } } },
    }),
    tick: mark('open', { left: 22, y: TOP + 52, when: { met: { yes: { picture: 'mark-done' } } } }),
    ...condition('g_loginDesc', {
      t_loginTitleDesc: asked(
        days(2),
        byPage({ day2: days(5), day3: days(7), day4: days(10), day5: days(15) }),
      ),
      t_loginDayDesc: reached(),
    }),
    ...condition('g_levelDesc', {
      t_levelTitleDesc: asked(level(40), byPage({ day3: level(49) })),
      t_curLevelDesc: reached(),
    }),
    ...condition('g_videoDesc', { t_videoTitleDesc: asked(''), t_curVideoDesc: reached() }),
    ...condition('g_loginDescDouble', {
      t_loginTitleDescDouble: asked('双倍提现需要额外登录5天'),
      t_loginDayDescDouble: reached(),
    }),
    ...condition('g_videoDescDouble', { t_videoTitleDescDouble: asked(''), t_curVideoDescDouble: reached() }),
    invite: asked('邀请好友，领取好友红包', { width: 380, on: { TipType: FRIENDS } }),
    t_inviteDesc: reached({ on: { TipType: 'invite' } }),
    t_maxFriendDesc: reached({ on: { TipType: 'invitelevel' } }),
    btn_invite: put('btn_inviteInCash', { right: 608, y: TOP + 54, on: { TipType: FRIENDS } }),
    t_desc: asked('', { y: TOP + 52, rich: true, on: { TipType: 'earlier' } }),
    // The game needs these children, but never shows them: the tier of the sign-in isn't in this window.
    t_loginTitleDescCanGet: asked('', { visible: false }),
    t_signdesc: asked('', { visible: false }),
    btn_sign: button('打卡', 'jade', { visible: false }),
  },
  transitions: { appear: transition({ self: { alpha: through([0, 1], 120) } }) },
});

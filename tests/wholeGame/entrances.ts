// All ways out of the lobby, by the level that unlocks them.
import type { HeadlessPlayer } from '../player/play.ts';

export interface Entrance {
  /** The objects to tap, one after the other, beginning in the lobby. */
  way: string[];
  /** The class of the window or scene to which the taps lead. */
  leadsTo: string;
  /** Plays one round of the game that this entrance leads to. */
  play?(player: HeadlessPlayer): Promise<void>;
  /** The objects to tap to get back to the lobby, if closing all windows isn't enough. */
  back?: string[];
  /** Whether the feature is ready. Only needed if its button accepts taps before that. */
  isDue?(player: HeadlessPlayer): boolean;
  /** If true, the button is invisible until the player reaches the required level. */
  isHiddenBefore?: boolean;
  /** If true, the feature exists only in our native apps, because only there can other apps be installed. */
  needsShell?: boolean;
}

export const NEW_CASH = 'lobbyscene.btn_newCashEnter';
export const COMPANION = 'comp_onehero.body';

const RANDOM_PACKET = 'lobbyscene.btn_randomRedBag';

const lobbyButton = (name: string, leadsTo: string, more?: Partial<Entrance>): Entrance => ({
  way: [`lobbyscene.${name}`],
  leadsTo,
  ...more,
});

const inDrawer = (name: string, leadsTo: string, back?: string[]): Entrance => ({
  way: ['lobbyscene.btn_moreGame.moreGame', `lobbyscene.moreGameComp.${name}`],
  leadsTo,
  back,
});

const inGameCity = (name: string, leadsTo: string, back: string, play: Entrance['play']): Entrance => ({
  way: ['lobbyscene.btn_gameCity', `winGameCity.${name}`],
  leadsTo,
  back: [back],
  play,
});

async function tapUntilWindowOpens(player: HeadlessPlayer, field: string): Promise<void> {
  while (!player.windows.length) await (player.canTap(field) ? player.tap(field, 600) : player.advance(600));
}

const hidden = { isHiddenBefore: true };

export const ENTRANCES: Record<number, Entrance[] | undefined> = {
  2: [
    lobbyButton('btn_messageComp', 'WinPersonalCenter'),
    { way: ['lobbyscene.btn_messageComp', 'winPersonalCenter.btn_getcash'], leadsTo: 'WinCash' },
    { way: [NEW_CASH], leadsTo: 'WinNewCashOutFirstDay' },
    lobbyButton('btn_cashcomp', 'WinCashProgress'),
    lobbyButton('btn_shareBonus', 'WinShareBonusDetails'),
    lobbyButton('btn_newPlayerWelfare', 'WinNewPlayerWelfare'),
    lobbyButton('btn_levelReward', 'WinLevelReward'),
    lobbyButton('btn_mission', 'WinNewMission'),
    lobbyButton('btn_spinTable', 'WinSpinTable'),
    lobbyButton('btn_outGame', 'WinPlayOtherGame', { needsShell: true }),
    lobbyButton('btn_shake', 'WinGetCoinDoubleCommon'),
    lobbyButton('btn_garage', 'GarageScene', { back: ['garageSecen.btn_back'] }),
    inDrawer('btnSign', 'WinSign'),
    inDrawer('btnRank', 'WinRank'),
    inDrawer('btn_levelReward', 'WinLevelReward'),
    inDrawer('btn_winPhone', 'WinLottery'),
    {
      ...inDrawer('btn_friendredbag', 'WinFriendRedBag'),
      async play(player) {
        await player.tapWhenThere('winfriendredbag.group_0.list.0');
        await player.tapWhenThere('winpromotion.btn_wechat', 1000);
      },
    },
    inDrawer('btn_haggle', 'WinHaggle'),
    inDrawer('btn_redBagRain', 'RedBagRainScene', [
      'redBagRainSecen.readyComp',
      'winGetRedBag',
      'winHasGetRedBag.btn_sure',
    ]),
    { way: ['Airdrop'], leadsTo: 'WinGetCoin' },
    { way: ['Crane'], leadsTo: 'WinGetRedBag' },
  ],
  3: [lobbyButton('btn_upall', 'WinFlyGetCoinOrRed', hidden)],
  5: [
    lobbyButton('btn_timeLimitGetCash', 'WinGuideToCash', hidden),
    lobbyButton('btn_excitation', 'WinExcitationGame', { needsShell: true, ...hidden }),
    {
      way: [RANDOM_PACKET],
      leadsTo: 'WinRandomRedBag',
      isDue: player => player.page(RANDOM_PACKET, 'state') === 1,
      ...hidden,
    },
  ],
  6: [
    lobbyButton('btn_sect', 'SectScene', { back: ['SectScene.btn_close'] }),
    lobbyButton('btn_box', 'WinGetBox', hidden),
  ],
  7: [
    lobbyButton('btn_upall', 'GetWifeScene', {
      back: ['GetWifeScene.palanquin1', 'GetWifeScene.btn_close', 'winSureGiveUpGetNextWife.btn_giveup'],
      ...hidden,
    }),
    { way: [COMPANION], leadsTo: 'WinWife', ...hidden },
  ],
  8: [lobbyButton('btn_bless', 'WinFiveBlessCar')],
  10: [
    lobbyButton('btn_judge', 'JudgeScene', {
      play: async player => {
        await player.tap('judgescene.btn_start');
        await tapUntilWindowOpens(player, 'judgescene.click_l');
        await player.tap('winAnswerAgain.btn_nextQuestion');
      },
      back: ['judgescene.btn_home'],
    }),
  ],
  12: [
    inGameCity('btn_hoodle', 'HoodleScene', 'hoodleScene.btn_close', async player => {
      await player.drag('hoodleScene.hoodleView.progForce', { y: 100 });
      await player.waitFor(() => player.windows.length);
    }),
    inGameCity('btn_turtle', 'TurtleScene', 'TurtleScene.topCamp.btn_close', async player => {
      await player.tap('TurtleScene.btn_start');
      await tapUntilWindowOpens(player, 'FoldTurtle');
      if (player.canTap('winIsTurtleReplay.btn_noNeed')) await player.tap('winIsTurtleReplay.btn_noNeed');
      await player.waitFor('TurtleScene.btn_start');
    }),
    inGameCity('btn_cattle', 'CattleScene', 'CattleGame.cattle_top.btn_close', player =>
      tapUntilWindowOpens(player, 'CattleGame.clickMask'),
    ),
  ],
  14: [lobbyButton('btn_allServerAward', 'WinAllServerAwardActive')],
};

/*
 * Connects each button of a test panel to a direct change of the game's state. The handlers read
 * their input fields at the moment of the tap and pass the number to small functions below, which
 * check it before they touch a manager. There is no undo, and the panel keeps no state of its own.
 */
import { stats, storage } from '../../../../engine/index.ts';
import type { InputField } from '../../../../ui/index.ts';
import { ConfigMgr } from '../../../control/ConfigMgr.ts';
import { ActiveMgr } from '../../../control/game/ActiveMgr.ts';
import { GameDataMgr } from '../../../control/game/GameDataMgr.ts';
import { GameMgr } from '../../../control/game/GameMgr.ts';
import { LotteryMgr } from '../../../control/game/LotteryMgr.ts';
import { NewPlayerWelfareMgr } from '../../../control/game/NewPlayerWelfareMgr.ts';
import { SectMgr } from '../../../control/game/SectMgr.ts';
import { ActiveFrom } from '../../../def/ActiveFrom.ts';
import { FiveBlessCarPartType } from '../../../def/FiveBlessCarPartType.ts';
import { MathType } from '../../../def/MathType.ts';
import { TOP_LEVEL } from '../../../def/topLevel.ts';
import { numberOf } from '../../../model/datavo/numberOf.ts';
import { Notice } from '../../component/Notice.ts';
import { fui_winGm } from '../../fui/game.ts';
import WindowBase from '../WindowBase.ts';

/**
 * Text without a readable number counts as 0. The functions below do nothing for 0, or show an
 * error, so an empty field does no harm.
 */
const numberIn = (field: InputField) => numberOf(field.text) ?? 0;

/** The developers' panel, which changes the player's state directly. It can be opened only in test builds. */
export default class winGM extends WindowBase {
  declare contentPane: fui_winGm;

  override onConstructor(): void {
    this.contentPane = fui_winGm.createInstance();
  }

  override onAllEvent(): void {
    const pane = this.contentPane;
    const sect = SectMgr.Inst;
    pane.btn_close.onClick(this.hide, this);
    pane.btn_clear.onClick(clearStorage);
    pane.btn_StatSwich.onClick(() => (stats.shown ? stats.hide() : stats.show()));
    pane.btn_addCoin.onClick(() => changeCoins(numberIn(pane.t_coinCount)));
    pane.btn_level.onClick(() => setLevel(numberIn(pane.t_levelCount)));
    pane.btn_addLottery.onClick(() => addLotteryTries(numberIn(pane.t_lotteryCount)));
    pane.btn_addWife.onClick(() => addCompanion(numberIn(pane.t_wifeId)));
    pane.btn_addWelfareProcess.onClick(() => addWelfareProgress(numberIn(pane.t_welfareProcess)));
    pane.btn_addShare.onClick(() => sect.setSect_curContribution(sect.getSect_curContribution() + 10));
    pane.btn_addRedBag20.onClick(() => GameDataMgr.Inst.AddRedBag(20));
    // Needs a button named `five_` plus the part's value for each part. A new part without such a
    // button would throw here, while the handlers are being connected.
    for (const part of Object.values(FiveBlessCarPartType))
      pane[`five_${part}`].onClick(() =>
        ActiveMgr.Inst.changeCurrencyPart(part, MathType.add, ActiveFrom.GM),
      );
  }
}

function clearStorage(): void {
  storage.clear();
  // Saving is switched off because the old state is still in memory, and the next save would write
  // it back into the cleared storage. Nothing in this panel switches it on again.
  GameMgr.Inst.canSave = false;
}

/**
 * The sign picks the method, and both get a positive amount: -50 calls `ReduceCoin(50)`.
 */
function changeCoins(by: number): void {
  if (by > 0) GameDataMgr.Inst.AddCoin(by);
  else if (by < 0) GameDataMgr.Inst.ReduceCoin(-by);
}

function setLevel(level: number): void {
  // Ignores fractions and levels outside 1 to `TOP_LEVEL` without a message, so 0 and 2.5 change
  // nothing.
  if (Number.isInteger(level) && level >= 1 && level <= TOP_LEVEL) GameMgr.Inst.LevelUp(level);
}

function addLotteryTries(tries: number): void {
  if (tries > 0) LotteryMgr.inst.lotteryCount += tries;
}

function addCompanion(id: number): void {
  // The id must have a config entry, so that no unknown companion gets into the player's data.
  if (id > 0 && ConfigMgr.Inst.GetWifeConfigById(id)) GameDataMgr.Inst.addWife(id, GameMgr.Inst.level);
  else Notice.show('id错误');
}

function addWelfareProgress(by: number): void {
  const { welfareData } = NewPlayerWelfareMgr.Inst;
  // There may be no welfare data, and then nothing happens. A negative number lowers the progress.
  if (welfareData) welfareData.progress += by;
}

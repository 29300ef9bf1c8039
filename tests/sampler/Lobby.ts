import { Skeleton, sound, timers } from '../../src/engine/index.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import { SoundDef } from '../../src/game/def/SoundDef.ts';
import {
  fui_lobbyscene,
  fui_winGetCoin,
  fui_winGetCoinDoubleCommon,
  fui_winShortId,
} from '../../src/game/view/fui/game.ts';
import { uiRoot } from '../../src/ui/index.ts';
import { Dialog } from './Dialog.ts';
import { Missions } from './Missions.ts';
import { toast } from './toast.ts';

const DROP_MS = 1000;
const COINS_PER_DROP = 100;
const BOWL_LIMIT = 500;
const LEVEL_PRICE = 800;
const TOP_LEVEL = 50;

/**
 * The lobby of this small test scene: a bowl that fills with coins, levels to buy with them, and buttons that open four
 * windows.
 */
export class Lobby {
  private readonly view = fui_lobbyscene.createInstance();
  private readonly avatar = new Skeleton();
  private readonly offer = new Dialog(fui_winGetCoinDoubleCommon.createInstance());
  private readonly prize = new Dialog(fui_winGetCoin.createInstance());
  private readonly inviter = new Dialog(fui_winShortId.createInstance());
  private readonly missions = new Missions(coins => this.showPrize(coins));
  private coins = 0;
  private inBowl = 0;
  private level = 1;

  enter(): void {
    const { view } = this;
    uiRoot.addChild(view).setSize(uiRoot.width, uiRoot.height);
    const filledByTheGame = [view.btn_shareBonus, view.btn_newCashEnter, view.btn_getRedBag, view.btn_upall];
    for (const entrance of filledByTheGame) entrance.visible = false;
    view.comp_bg.loader.url = `${LoadDef.GAME_BG}bg001.jpg`;
    view.comp_role.roleComp.displayObject.addChild(this.avatar);
    view.timeCoinComp.onClick(this.offerBowl, this);
    view.btn_LevelUp.onClick(this.levelUp, this);
    view.btn_mission.onClick(this.missions.show, this.missions);
    view.btn_messageComp.onClick(this.askForInviter, this);
    this.dressAvatar();
    this.scheduleDrop();
    this.refresh();
  }

  private dressAvatar(): void {
    const { width, height } = this.view.comp_role.roleComp;
    this.avatar.position.set(width / 2, height);
    this.avatar.scale.set(0.6);
    this.avatar.load(`${LoadDef.GAME_ANI}role/role_${this.level}.sk`);
  }

  private scheduleDrop(): void {
    const { progress } = this.view.timeCoinComp;
    progress.value = 0;
    progress.tweenValue(progress.max, DROP_MS);
    timers.once(DROP_MS, this.drop, this);
  }

  private drop(): void {
    this.inBowl += COINS_PER_DROP;
    if (this.inBowl < BOWL_LIMIT) this.scheduleDrop();
    this.refresh();
  }

  private offerBowl(): void {
    const { offer, inBowl } = this;
    const { t_count, btn_get, btn_doubleGet } = offer.contentPane;
    this.inBowl = 0;
    this.scheduleDrop();
    this.refresh();
    t_count.text = inBowl;
    offer.closeBy(btn_get, () => this.earn(inBowl));
    offer.closeBy(btn_doubleGet, () => this.showPrize(inBowl * 2));
    offer.show();
  }

  private showPrize(coins: number): void {
    const { t_count, btn_sure } = this.prize.contentPane;
    t_count.text = coins;
    this.prize.closeBy(btn_sure, () => this.earn(coins));
    this.prize.show();
  }

  private earn(coins: number): void {
    sound.playEffect(SoundDef.COIN2);
    this.coins += coins;
    this.refresh();
  }

  private levelUp(): void {
    if (this.level === TOP_LEVEL || this.coins < LEVEL_PRICE) {
      toast(this.level === TOP_LEVEL ? '已达最高等级' : '仙玉不足');
      return;
    }
    this.coins -= LEVEL_PRICE;
    this.level++;
    this.dressAvatar();
    this.refresh();
  }

  private askForInviter(): void {
    const { c1, txt_input, txt_name, txt_shortid, btn_submit, btn_close, btn_sure } =
      this.inviter.contentPane;
    btn_submit.setClick(() => {
      txt_name.text = '青云子';
      txt_shortid.text = txt_input.text;
      c1.selectedIndex = 1;
    });
    this.inviter.closeBy(btn_close);
    this.inviter.closeBy(btn_sure);
    c1.selectedIndex = 0;
    this.inviter.show();
  }

  private refresh(): void {
    const { timeCoinComp: bowl, myCoinComp, btn_LevelUp, btn_garage, comp_role } = this.view;
    const percent = Math.min(100, Math.floor((100 * this.coins) / LEVEL_PRICE));
    bowl.t_now.text = this.inBowl;
    bowl.t_limit.text = BOWL_LIMIT;
    bowl.coinState.selectedIndex = Math.ceil((3 * this.inBowl) / BOWL_LIMIT);
    myCoinComp.t_MyCoin.text = this.coins;
    myCoinComp.t_nextCoin.text = LEVEL_PRICE;
    comp_role.t_title.text = '初入仙门';
    btn_garage.t_total.text = `Lv.${this.level}`;
    btn_LevelUp.pb_level.value = percent;
    btn_LevelUp.txt_pb.text = `距离下次购买: ${percent}% Lv${this.level + 1}`;
  }
}

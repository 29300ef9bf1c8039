/*
 * Runs the complaint form from the choice of a reason to the report. Being added to the stage
 * triggers `_open`, which shows the top list of reasons. A tap on a reason either shows its
 * sublist or opens the form with the description, the screenshots and the submit button. Lists and
 * form take turns as `_body`, which `_showBody` replaces. Submitting reports the text and the
 * reason as an event, then takes the page off the stage.
 */
import { Node, Picture, Shape, stage } from '../../engine/index.ts';
import { ScrollView, UIObject } from '../../ui/index.ts';
import { qj_common_def_report } from '../qj_common/inner_tovik/qj_common_def_report.ts';
import { trace } from '../qj_common/inner_utils/trace.ts';
import { qj_common } from '../qj_common/qj_common.ts';
import { ITEM_HEIGHT, qj_complain_btnclose, qj_complain_btnitem, qj_complain_btnsubmit } from './buttons.ts';
import { DescriptionGroup } from './DescriptionGroup.ts';
import { qj_complain_config } from './qj_complain_config.ts';
import { addAt, createSmallText, qj_complain_utils } from './qj_complain_utils.ts';
import { ItemData, type Reason } from './reasons.ts';
import { ScreenshotGroup } from './ScreenshotGroup.ts';
import { Color_Bg2, Color_line, Color_Navigate, Color_Page, Color_White, Left } from './style.ts';

const BODY_TOP = 160;
const LIST_HEIGHT = 1000;
const SUBMIT_WIDTH = 660;

/**
 * The page on which the player chooses a reason and describes a complaint. Starts from the beginning each time it is added to
 * the stage.
 */
export class qj_complain1 extends Node {
  /**
   * Added before `_group`, so that the background lies beneath all the content.
   */
  private readonly _background = this.addChild(new Shape());
  private readonly _group = this.addChild(new Node());
  private readonly _navigator_text = createSmallText('');
  private readonly _iconBit = new Picture();
  private readonly _icongroup = new Node();
  /** The lower part of the page: the list of reasons, or the form for the description. */
  private _body?: UIObject;

  constructor(gameId?: number | string, gameName?: string, iconUrl?: string, offsetY = 0) {
    super();
    // These values are static and so outlive the page. A missing, empty or 0 argument keeps the
    // value that is already there. They must be set before `_buildIconGroup`, which reads the
    // game's name.
    if (gameId) qj_complain_config.GameId = gameId;
    if (gameName) qj_complain_config.GameName = gameName;
    if (iconUrl) qj_complain_config.Iconurl = iconUrl;
    this.blocking = true;
    // The offset moves the content only. The background stays at the top and still fills the whole
    // stage.
    this._group.y = offsetY;
    this._buildNavigator();
    this._buildIconGroup();
    this._fillStage();
    stage.on('resize', this._fillStage, this);
    this.on('added', this._open, this);
  }

  private _buildNavigator(): void {
    const { createBGShape, createText } = qj_complain_utils;
    const group = this._group;
    addAt(group, createBGShape(stage.width, 80, Color_Navigate, Color_line));
    addAt(group, new qj_complain_btnclose()).on('tap', this._close, this);
    addAt(group, createText('客服'), 80, 19);
    addAt(group, createBGShape(stage.width, 74, Color_Bg2, Color_line), 0, 80);
    addAt(group, this._navigator_text, Left, 100);
  }

  private _buildIconGroup(): void {
    const group = addAt(this._group, this._icongroup, 0, BODY_TOP);
    addAt(group, qj_complain_utils.createBGShape(stage.width, 120, Color_White, Color_line));
    addAt(group, this._iconBit, Left, 10).setSize(100, 100);
    addAt(group, qj_complain_utils.createText(qj_complain_config.GameName), 150, 39);
  }

  private _fillStage(): void {
    this.setSize(stage.width, stage.height);
    // Without `clear`, each resize would draw another rectangle over the old ones.
    this._background.clear().drawRect(0, 0, stage.width, stage.height, { fill: Color_Page });
  }

  private _open(): void {
    // The icon's address is read at each opening, whereas the game's name was read once, when the
    // page was built.
    this._iconBit.load(qj_complain_config.Iconurl, () => trace('qj_complain::loadIcon->图标加载完成'));
    this._navigator_text.text = '请选择投诉原因';
    this._icongroup.visible = false;
    this._showReasons(ItemData);
  }

  /**
   * Builds a new list for one level of reasons and calls itself for a sublist. A tap on '充值' shows
   * its four subreasons, and a tap on '充值失败', which has no `sub`, opens the form.
   */
  private _showReasons(reasons: readonly Reason[]): void {
    const list = new UIObject();
    // The top list has 11 reasons, so it is 11 * 90 = 990 high and just fits into the 1000 of the
    // scroll view.
    list.setSize(stage.width, reasons.length * ITEM_HEIGHT);
    for (const [index, reason] of reasons.entries()) {
      const item = addAt(
        list.displayObject,
        new qj_complain_btnitem(stage.width, reason),
        0,
        index * ITEM_HEIGHT,
      );
      item.on('tap', () => (reason.sub ? this._showReasons(reason.sub) : this._showSubmitScreen(reason)));
    }
    const scroll = new ScrollView('vertical');
    scroll.setSize(stage.width, LIST_HEIGHT);
    scroll.addChild(list);
    this._showBody(scroll, BODY_TOP);
  }

  private _showSubmitScreen({ txt }: Reason): void {
    this._navigator_text.text = '投诉对象';
    this._icongroup.visible = true;
    const screen = new UIObject();
    const sheet = screen.displayObject;
    const description = addAt(sheet, new DescriptionGroup(txt));
    // The description's text box starts at 164 and is 230 high, so the screenshots follow directly
    // at 394.
    const screenshots = addAt(sheet, new ScreenshotGroup(), 0, 394);
    const submit = new qj_complain_btnsubmit(SUBMIT_WIDTH, 93, '提交');
    addAt(sheet, submit, (stage.width - SUBMIT_WIDTH) / 2, screenshots.y + 450);
    // The text is read at the moment of the tap, so it includes everything typed until then.
    submit.on('tap', () => this._submit(description.text, txt));
    // The icon group is 120 high and now visible, so the form starts below it, at 280.
    this._showBody(screen, BODY_TOP + 120);
  }

  private _showBody(body: UIObject, top: number): void {
    // Disposes of the previous list or form before showing the new one. Nothing typed earlier
    // carries over, because each form is built anew.
    this._body?.dispose();
    this._body = body;
    body.setXY(0, top);
    this._group.addChild(body.displayObject);
  }

  private _submit(description: string, reason: string): void {
    // An empty description keeps the page open, so the player can go on typing.
    if (!description) {
      trace('qj_complain::submit->请输入投诉内容');
      qj_common.platform.showToast('请输入投诉内容');
      return;
    }
    qj_common.tovik.reportEvent(qj_common_def_report.REPORT_COMPLAIN_SUBMIT, description, reason);
    this._close();
    qj_common.platform.showToast('投诉成功');
  }

  private _close(): void {
    // The page is only taken off the stage, not destroyed, so the same object can be added again
    // later.
    qj_complain_utils.removeSelf(this);
  }
}

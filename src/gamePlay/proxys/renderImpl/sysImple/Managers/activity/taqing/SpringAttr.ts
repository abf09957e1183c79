/*
 * Shows an event hero's star steps in two tabs, attributes and idle income, and passes the
 * attributes on to the card strength. Each record that comes in is turned into a blessing in the
 * shared `blessings` map, and the whole map is handed to `CardTool`. While the window is open, the
 * server is asked every minute for the income so far. `renderPanel` finds the step that the star
 * has reached, and gives each row a `claim` that asks the player before it sends the request.
 */
import { clock } from '#engine';
import type { stBlessedHero } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { taqing4UI } from '#ui/taqing4UI';
import { CardTool } from '../../card/CardTool.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { genType } from '../../redDot/RDType.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { BlessingOperate, BlessingRow, blessingOf, heroBlessingBonus, stepAt } from './heroBlessing.ts';
import { type BlessingEvent, SpringAttrCmd } from './SpringAttrCmd.ts';

/**
 * Ids of texts, not the texts themselves.
 */
const Text = { REALLY_CLAIM: 1641, HELP: 1651 } as const;
/**
 * The multiplier in `key1` is in ten-thousandths: 15000 / 10000 makes 1.5 times.
 */
const ONE = 10_000;
/** In ms. The income grows by the minute. */
const MINUTE = 60_000;

/** By event: several may run at once. */
const blessings = new Map<number, stBlessedHero>();

/** The stars of an event's hero make it stronger, and multiply an idle income that the event collects beside the campaign's. */
export class SpringAttr extends ActivityImpl<taqing4UI> {
  private readonly cmd: (typeof SpringAttrCmd)[BlessingEvent];
  private figure!: ShownFigure;
  /** The step that the list was last brought to. */
  private step?: ActivityDetailTpl | null;

  constructor(id: BlessingEvent, frame: ActFrameManager) {
    super(taqing4UI, id, frame, { atlas: 'huodong.json' });
    this.cmd = SpringAttrCmd[id];
  }

  override initManager(): void {
    this.listen(this.cmd, ({ operate, ret }) => {
      // The minute's question goes out under the same command, so only answers to a claim may
      // raise a message. Otherwise an open window could bring one up again and again.
      if (operate === BlessingOperate.CLAIM) SendMsgTools.msgByOper(this.cmd, ret);
    });
  }

  private get star(): number {
    return this.info.heroblessing?.starlv ?? 0;
  }

  /** Also the record of an event that is over comes here, and takes the blessing away. */
  override takeRecord(): void {
    super.takeRecord();
    // Undefined when the event is closed or the star is below the first attribute step. Both cases
    // must delete the entry, or the hero would keep a bonus that no longer holds.
    const blessed = this.open ? blessingOf(this._tpls, this.star) : undefined;
    if (blessed) blessings.set(this.actType, blessed);
    else blessings.delete(this.actType);
    // The full list is passed each time, so a change in one event doesn't drop the blessings of
    // the others.
    CardTool.setOwned(heroBlessingBonus, { blessed: [...blessings.values()] });
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0)];
  }

  /**
   * The dot calls the player to a panel that hasn't been built yet. It doesn't tell of income that
   * waits.
   */
  override checkTip(): boolean {
    return !this._uiInited;
  }

  override initPanel(): void {
    const { tabSpringAttr, btnIntro, imgName, imgRes } = this.view;
    this.figure = new ShownFigure(this.view.boxModel);
    const { orther, orther2 } = this.actControlTpl;
    imgName.skin = getFullResUrl('uiAtlasClip', 'huodong', `${orther}.png`);
    imgRes.skin = getFullResUrl('uiAtlasClip', 'huodong', `${orther2}.png`);
    tabSpringAttr.selectedIndex = 0;
    tabSpringAttr.on('change', this, this.redraw);
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    this.refreshTip();
  }

  override afterOpen(): void {
    super.afterOpen();
    // `afterClose` cancels with this same pair of object and method. If one of them changes here,
    // it has to change there too, or the timer runs on.
    clock.loop(MINUTE, this, this.askServer);
  }

  override afterClose(): void {
    super.afterClose();
    clock.cancel(this, this.askServer);
    // Null equals neither a row nor undefined, so the next opening scrolls to the current step
    // even if the star is the same as before.
    this.step = null;
  }

  override askServer(): void {
    this.sendRpcNotice(this.cmd, { operate: BlessingOperate.OPEN_UI });
  }

  override renderPanel(): void {
    const { view, star } = this;
    const { guajiTime = 0, seeReward = [] } = this.info.heroblessing ?? {};
    // Tab places start at 0 and row kinds at 1: the first tab is `BlessingRow.ATTR`, the second
    // `BlessingRow.IDLE`.
    const kind = view.tabSpringAttr.selectedIndex + 1;
    const sign = this._tpls.at(-1)?.key4;
    const hero = sign ? CardTpl.peek(sign) : undefined;
    this.figure.show(hero?.uiModel);
    view.labName.text = hero?.name ?? '';
    view.boxAttr.visible = kind === BlessingRow.ATTR;
    view.boxRwd.visible = kind === BlessingRow.IDLE;
    view.labTipNo.visible = view.labTipNo1.visible = star === 0;
    view.listStar.Star = view.listStar1.Star = star;
    // `guajiTime` is in seconds and the formatter takes milliseconds: 5400 becomes 5400000, an
    // hour and a half.
    view.labVal.text = TimerServer.formatByMiniSec('[hour]:[mm]', guajiTime * 1000, true);
    view.listRwd.array = seeReward.map(({ itemid, itemcount }) => ({ dwBaseId: itemid, dwCount: itemcount }));
    const hasIncome = seeReward.length > 0;
    view.labNoRwd.visible = !hasIncome;

    const rows = this.rowsOf(kind);
    // With steps at stars 1, 3 and 5 in that order, star 4 gives the step of 3. Below star 1 there
    // is none, and no row is marked as current.
    const current = stepAt(rows, kind, star);
    const list = kind === BlessingRow.ATTR ? view.listAttr : view.listTask;
    list.array = rows.map((row) => {
      const per = row.key1 / ONE;
      return { desc: row.desc, isCurrent: row === current, per, hasIncome, claim: () => this.claim(per) };
    });
    // The record is drawn anew every minute, and scrolling each time would pull the list away from
    // where the player has moved it. Only a new step, or the other tab's step, gets past this
    // line.
    if (current === this.step) return;
    this.step = current;
    list.scrollTo(current ? rows.indexOf(current) : 0);
  }

  private claim(per: number): void {
    if (!this.info.heroblessing?.seeReward.length) SendMsgTools.message('暂无奖励');
    else {
      // `per` is only for the question put to the player. The request carries just the operation,
      // not the multiplier.
      MessageBox.showMsg(StrTools.formatHTMLById(Text.REALLY_CLAIM, [per]), () => {
        this.request(this.cmd, { operate: BlessingOperate.CLAIM });
      });
    }
  }
}

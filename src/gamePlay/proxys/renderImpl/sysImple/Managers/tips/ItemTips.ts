/*
 * Describes an item and offers to use it, melt it or find more of it. `renderInfo` fills
 * everything from the item and its template and runs again through `draw` whenever the amount
 * changes. A tap on use either leaves for the game action of the template or goes through `use`,
 * which picks one way by the kind of item. The other ways out close the tip first and then open
 * the next one with the same item.
 */
import { DAY, HOUR } from '#game/kyr/render/sysTools/durations';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { ItemKind, ItemType } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { daojutipsUI } from '#ui/daojutipsUI';
import { Framework } from '#vesk/framework/Framework';
import { SysRef } from '../../SysRef.ts';
import { hasUse, hasWays } from '../bag/bagRules.ts';
import { CardSoulResolveTip } from '../bag/CardSoulResolveTip.ts';
import { ItemOper } from '../bag/ItemOper.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { GlorySynthesisPanel } from '../equip/glory/GlorySynthesisPanel.ts';
import { ItemBatchUsePanel } from '../item/ItemBatchUsePanel.ts';
import { GameAction } from '../Others/GameAction.ts';
import { GetWayTip } from './GetWayTip.ts';
import { HeldItemTip } from './HeldItemTip.ts';

/** The tip of every item that has none of its own: what it is, how long it lasts, and what can be done with it. */
export class ItemTips extends HeldItemTip<daojutipsUI> {
  constructor() {
    super(daojutipsUI);
  }

  openId(dwBaseId: number): void {
    this.open({ dwBaseId }, false);
  }

  openTips(item: Item, canOper = false): void {
    this.open(item, canOper);
  }

  override initPanel(): void {
    const { btnGetWay, btnUse, btnMelt, btnVault } = this.view;
    // Only the template id is passed on, so the next tip is about the kind of item and isn't tied
    // to this heap.
    btnGetWay.on('tap', this, () => this.leaveFor((item) => GetWayTip.getMe().openID(item.dwBaseId)));
    btnMelt.on('tap', this, () => this.leaveFor((item) => CardSoulResolveTip.getMe().open(item)));
    btnUse.on('tap', this, () => {
      // A positive action takes the player elsewhere. Zero and negative values, such as the -1 by
      // which `TipsWrapper` asks for this plain tip, fall through to `use`.
      const { id, gameActionId } = this._info.baseInfo!;
      if (gameActionId > 0) GameAction.leaveFor(gameActionId, this, { itemId: id, isHeld: true });
      else {
        this.use(this._info);
        // The tip doesn't wait for an answer: it closes as soon as `use` has returned, even if
        // that did nothing.
        this.closeMe();
      }
    });
    btnVault.on('tap', this, this.closeMe);
  }

  override draw(): void {
    this.renderInfo();
  }

  override renderInfo(): void {
    const { view, _info: item } = this;
    view.boxItem.dataSource = item;
    const { id, name, useStr, canMelt, gameActionId, fashion } = item.baseInfo!;
    // A fashion that the manager doesn't welcome greys the use button, but doesn't hide it.
    const isUseless = fashion > 0 && !SysRef.fashionManager.isWelcome(fashion);
    if (Framework.getInstance().isDebug) view.labName.text = `${name}/${id}`;
    view.btnUse.visible = hasUse(item);
    view.btnUse.label = useStr;
    view.btnUse.gray = isUseless || GameAction.isClosed(gameActionId) || ItemTool.expired(item);
    view.btnMelt.visible = canMelt !== 0;
    // The row of buttons appears only for a heap with an `i64Id` that may be operated, and only if
    // at least one of its two buttons has a purpose.
    view.boxUse.visible = this._canOper && Boolean(item.i64Id) && (hasUse(item) || canMelt !== 0);
    view.boxGetWay.visible = hasWays(item);
    this.showExpiry(item);
  }

  private showExpiry({ baseInfo, i64Id, endtime = 0 }: Item): void {
    const { labTime, boxTime, labTime2 } = this.view;
    const { expireTime } = baseInfo!;
    // In seconds, like `endtime`; the formatter takes milliseconds, hence the factors of 1000
    // below. Without an end `left` is negative, but then both labels are hidden.
    const left = endtime - serverTime();
    // The template's whole span chooses the format, not what is left: an item made for several
    // days still shows days and hours on its last one.
    const format = expireTime > DAY ? '[day]天[h]小时' : '[hour]小时';
    labTime.visible = expireTime > 0 && Boolean(i64Id) && endtime > 0;
    // Less than an hour is rounded up to one, so that 600 seconds don't read as zero hours. From
    // `left` 0 downwards the text says that it has expired.
    labTime.text = left > 0 ? TimerServer.formatByMiniSec(format, Math.max(HOUR, left) * 1000, true) : '已过期';
    boxTime.visible = endtime > 0;
    labTime2.text = TimerServer.formatByMiniSec('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', endtime * 1000);
  }

  /**
   * Closes before the step opens its own tip. The item is fetched after that, so `_info` must
   * outlive the closing.
   */
  private leaveFor(step: (item: Item) => void): void {
    this.closeMe();
    step(this._info);
  }

  /**
   * The order decides for items that fit several cases. Expiry comes first, so an expired fashion
   * goes to `ItemOper` and not to the fashion request; a fashion that could also be used in
   * batches is still activated as a fashion. A coin that fits none of the earlier cases does
   * nothing.
   */
  private use(item: Item): void {
    const { fashion, isDuihuan, canBatch, type } = item.baseInfo!;
    // a use of its own would only be refused
    if (ItemTool.expired(item)) ItemOper.useItem(item);
    else if (fashion) this.request(CardCmd.REQ_ACT_FASHION, { itemid: item.i64Id! }, CardCmd.RET_ACT_FASHION);
    else if (ItemKind.isGloryFragment(item)) GlorySynthesisPanel.getMe().open(item);
    // what is there to be exchanged is spent in its event
    else if (isDuihuan[0]) return;
    else if (canBatch) ItemBatchUsePanel.getMe().batchUse(item);
    else if (type !== ItemType.COIN) ItemOper.useItem(item);
  }
}

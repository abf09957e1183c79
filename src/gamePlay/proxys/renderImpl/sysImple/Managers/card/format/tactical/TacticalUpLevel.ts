/*
 * Shows a tactic's present level beside the next one, with the gain in attributes and the cost,
 * and asks the server for that level. Bag and wealth events redraw it, since the costs depend on
 * them. The answer reaches TacticalManager, which calls followTactic; that takes a fresh entry and
 * closes the tip once no level is left.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhenfa3UI } from '#ui/zhenfa3UI';
import { SysRef } from '../../../../SysRef.ts';
import { TipsBase } from '../../../Others/TipsBase.ts';
import { TacticalCmd } from './TacticalCmd.ts';
import { Lack, levelObstacle } from './tacticCosts.ts';
import { fitRows, tacticIcon } from './tacticLooks.ts';
import { levelRows, nextLevelRow, type TacticEntry } from './tacticRules.ts';

/** Where a tactic gets its next level. It is open only while there is one. */
export class TacticalUpLevel extends TipsBase<zhenfa3UI, TacticEntry> {
  constructor() {
    super(zhenfa3UI, { atlas: 'zhandou.json' });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  get info(): TacticEntry {
    return this._info;
  }

  /** The server has told the player's tactics. */
  followTactic(): void {
    if (!this.isOpenOrComing) return;
    this._info = SysRef.tacticalManager.entryOf(this._info.tpl.id)!;
    if (nextLevelRow(this._info)) this.redraw();
    else this.closeMe();
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, this.sendUpLevel);
  }

  override renderInfo(): void {
    const { tpl } = this._info;
    this.view.labName1.text = tpl.name;
    this.view.imgIcon1.skin = tacticIcon(tpl);
  }

  override draw(): void {
    const { view } = this;
    const { info, tpl } = this._info;
    const level = info?.lev ?? 1;
    const next = nextLevelRow(this._info);
    // Level rows belong to the quality, not to the single tactic, and are looked up by level. A
    // missing row counts as no attributes.
    const now = levelRows(tpl.quality)[level]?.cardAttr ?? [];
    view.labLevel.text = tpl.maxLevel;
    view.labLev1.text = level;
    view.labLev2.text = level + 1;
    view.boxCost.visible = view.imgArrow.visible = view.labLev2.visible = next !== undefined;
    // Gray only when a star is needed first; any other obstacle leaves the colour and shows as a
    // message after the tap.
    view.btnUp.gray = levelObstacle(this._info)?.[0] === Lack.STAR_FIRST;
    fitRows(view.listBaseAttr, AttrType.makeUpgradeAttrArr(now, AttrType.arr2Dic(next?.cardAttr ?? [])));
    // Nothing to price at the top level; the cost box has been hidden above.
    if (!next) return;
    // costRes is a pair: the kind of currency, then the amount.
    const [type, value] = next.costRes;
    view.boxCost1.setItem(next.costItem[0]!);
    view.boxCost2.setItem({ type, value }, true);
  }

  private sendUpLevel(): void {
    // Checked at the tap, so nothing is sent while something is in the way.
    const obstacle = levelObstacle(this._info);
    if (obstacle) SendMsgTools.msgByID(...obstacle);
    else this.request(TacticalCmd.REQ_ZHENFA_UPLEVEL, { ids: [this._info.tpl.id] }, TacticalCmd.MSG_ZHENFA_DATA);
  }
}

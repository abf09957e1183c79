/*
 * Shows one advanced tactic in two views: the tactic itself, and what its next star would bring.
 * turnTo switches between them by setting raised, and openUpStar tells which one is on. A tap on
 * craft or star up sends a request; TacticalManager stores the answer and calls followTactic,
 * which fetches a fresh entry and redraws. The same request serves for unlocking and for later
 * stars.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhenfa2UI } from '#ui/zhenfa2UI';
import { SysRef } from '../../../../SysRef.ts';
import { TipsBase } from '../../../Others/TipsBase.ts';
import { TacticalCmd } from './TacticalCmd.ts';
import { TacticalUpLevel } from './TacticalUpLevel.ts';
import { canLevelUp, canStarUp, Lack, starObstacle } from './tacticCosts.ts';
import { fitRows } from './tacticLooks.ts';
import { allHeroAttrs, levelRows, nextLevelRow, nextStarRow, type TacticEntry, topRow } from './tacticRules.ts';
import type { TacticalTpl } from './tpl/TacticalTpl.ts';

const Text = { STAR_UP: 1022, LEVEL_UP: 381, TOP_LEVEL: 837 } as const;
const AT_ITS_BEST = 1;

/** An advanced tactic: what it gives, and where it is unlocked and gets its stars. */
export class TacticalTip extends TipsBase<zhenfa2UI, TacticEntry> {
  /** The tactic that the player wants to raise. */
  private raised = 0;

  constructor() {
    super(zhenfa2UI, { atlas: 'zhandou.json' });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  get info(): TacticEntry {
    return this._info;
  }

  /** It shows what the next star would bring. Another tactic, or the last star, finds it back at the tactic itself. */
  get openUpStar(): boolean {
    return this.raised === this._info.tpl.id && nextStarRow(this._info) !== undefined;
  }

  /** The row that is looked at. */
  get nowTpl(): TacticalTpl {
    const { tpl } = this._info;
    // The second tab shows the tactic's top row; the first, the row of the star it has now.
    return this.view.tabBoost.selectedIndex === AT_ITS_BEST ? topRow(tpl.id)! : tpl;
  }

  /** The server has told the player's tactics. */
  followTactic(): void {
    if (!this.isOpenOrComing) return;
    // The entry is a snapshot taken when the tip was opened or last told, so without a new one the
    // old star and level would stay on screen. After the last star, openUpStar turns false and the
    // redraw lands on the tactic itself.
    this._info = SysRef.tacticalManager.entryOf(this._info.tpl.id)!;
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    view.tabBoost.on('change', this, this.draw);
    view.btnGoUpLevel.on('tap', this, () => TacticalUpLevel.getMe().open(this._info));
    view.btnGoUpStar.on('tap', this, () => this.turnTo(true));
    // Crafting is getting the first star, so both buttons share one handler.
    for (const button of [view.btnCraft, view.btnUpStar]) button.on('tap', this, this.sendUpStar);
  }

  override renderInfo(): void {
    this.turnTo(false);
  }

  private turnTo(upStar: boolean): void {
    // Holding the id rather than a flag means that an entry of another tactic switches the
    // next-star view off by itself.
    this.raised = upStar ? this._info.tpl.id : 0;
    this.view.tabBoost.selectedIndex = 0;
    // Called outright, because raised may have changed while the tab was at 0 already.
    this.draw();
  }

  /** From the next star the way leads back to the tactic. */
  override leaveMe(): void {
    if (this.openUpStar) this.turnTo(false);
    else super.leaveMe();
  }

  override draw(): void {
    const { view, nowTpl, openUpStar } = this;
    view.head.dataSource = { info: this._info.info, tpl: nowTpl };
    view.spots.dataSource = nowTpl;
    view.boxTip.visible = !openUpStar;
    view.boxUpStar.visible = openUpStar;
    if (openUpStar) this.drawNextStar();
    else this.drawTactic();
    this.drawButtons();
  }

  private drawTactic(): void {
    const { view, nowTpl, _info } = this;
    // A tactic that isn't owned is shown as if at level 1.
    const level = _info.info?.lev ?? 1;
    const now = AttrType.arr2Dic(levelRows(nowTpl.quality)[level]?.cardAttr ?? []);
    const next = AttrType.arr2Dic(nextLevelRow(_info)?.cardAttr ?? []);
    // What the next level adds for a type: 100 now and 130 next give 30, and a type that is
    // missing now counts from 0. At the last level there is no next row, so no gain is given.
    const gain = (type: number) => (next[type] ? next[type] - (now[type] ?? 0) : undefined);
    fitRows(
      view.listAttr,
      allHeroAttrs(nowTpl, level).map((attr) => ({ ...attr, nextValue: gain(attr.type) })),
    );
    view.labDesc.text = nowTpl.desc;
  }

  private drawNextStar(): void {
    const { view } = this;
    const { tpl } = this._info;
    // Called only while openUpStar is true, which has already made sure that there is a next star.
    const next = nextStarRow(this._info)!;
    view.listNowStar.Star = tpl.star;
    view.listNewStar.Star = next.star;
    view.labLev1.text = tpl.maxLevel;
    view.labLev2.text = next.maxLevel;
    fitRows(view.listBaseAttr, AttrType.makeUpgradeAttrArr(tpl.cardAttr, AttrType.arr2Dic(next.cardAttr)));
  }

  private drawButtons(): void {
    const { view, _info: entry, openUpStar } = this;
    const next = nextStarRow(entry);
    const isOwned = entry.info !== undefined;
    const [price] = next?.upStarCost ?? [];
    // After the last star there is no price, and the boxes keep the item they had.
    for (const box of [view.boxCraftCost, view.boxCost]) if (price) box.setItem(price);
    // One of three sets of controls shows: craft for a tactic that isn't owned, star up in the
    // next-star view, and the two ways onward for an owned one. btnGoUpStar shows only for owned
    // tactics, so the first two don't meet.
    view.boxCraftCost.visible = view.btnCraft.visible = !isOwned;
    view.boxCost.visible = view.btnUpStar.visible = openUpStar;
    view.btnGoUpLevel.visible = view.btnGoUpStar.visible = isOwned && !openUpStar;

    // Only gray, not disabled: sendUpStar checks again and tells the player what is in the way.
    view.btnCraft.gray = !canStarUp(entry);
    view.btnGoUpStar.disabled = !next;
    view.btnGoUpStar.label = StrTools.toStr(next ? Text.STAR_UP : Lack.NO_STAR_LEFT);
    view.btnGoUpLevel.disabled = !nextLevelRow(entry);
    view.btnGoUpLevel.label = StrTools.toStr(view.btnGoUpLevel.disabled ? Text.TOP_LEVEL : Text.LEVEL_UP);
    view.imgCraftTip.visible = view.imgUpStarTip.visible = canStarUp(entry);
    view.imgUpLevelTip.visible = canLevelUp(entry);
  }

  private sendUpStar(): void {
    // An obstacle is the argument list for the message, so it is spread straight into msgByID.
    const obstacle = starObstacle(this._info);
    if (obstacle) SendMsgTools.msgByID(...obstacle);
    else this.request(TacticalCmd.REQ_ZHENFA_UPSTAR, { ids: [this._info.tpl.id] }, TacticalCmd.MSG_ZHENFA_DATA);
  }
}

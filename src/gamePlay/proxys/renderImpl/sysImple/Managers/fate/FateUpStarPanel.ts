/*
 * Feeds picked copies of a fate into it and sends the request for its next star. Opening drops the
 * earlier picks, and drawing sets the attributes of this star beside those of the next. The picks
 * are made in FateBagPanel and come back by callback to choose, which keeps the count, the button
 * and the hint in step with them. The getters and the drawing take it for granted that there is a
 * next star.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shenhunshengxingUI } from '#ui/shenhunshengxingUI';
import { SysRef } from '../../SysRef.ts';
import { itemOf } from '../card/backItems.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { tellTooFewPicked } from '../shop/money.ts';
import { FateBagPanel } from './FateBagPanel.ts';
import { FateCmd, FateStarCode } from './FateCmd.ts';
import { type FateEntry, frameOf, titleOf } from './FateEntry.ts';
import { FateTips } from './FateTips.ts';
import { attrsOfFates, copiesFor, nextStarOf } from './fateRules.ts';

/** Where a fate takes in copies of itself for its next star. It opens only if there is one. */
export class FateUpStarPanel extends WearableTip<shenhunshengxingUI, FateEntry> {
  private chosen: readonly number[] = [];

  constructor() {
    super(shenhunshengxingUI);
  }

  override initManager(): void {
    this.follow(FateCmd.MSG_BAG_INFO, ({ data }) => {
      const now = SysRef.fateManager.getInfoById(data.onlyId);
      // At the last star nextStarOf finds no row, so the entry isn't handed on: drawing it would
      // fail at the first `!`.
      return now && nextStarOf(now.data) && now;
    });
    this.listen(FateCmd.REQ_UP_STAR, ({ code }) => {
      if (code !== FateStarCode.DONE || !this.isOpen || !this.wasAskedHere) return;
      this.closeMe();
      FateTips.getMe().closeMe();
    });
  }

  override open(entry: FateEntry): void {
    // Cleared before the new entry is opened, so that copies picked for one fate never count for
    // another.
    this.chosen = [];
    super.open(entry);
  }

  override afterClose(): void {
    FateBagPanel.getMe().closeMe();
  }

  /** What it takes copies of: another fate, or its own kind. */
  private get material(): number {
    return nextStarOf(this._info.data)!.cost[0]?.type ?? this._info.data.baseId;
  }

  private get needed(): number {
    // 0 if the star names no cost; then an empty choice is enough.
    return copiesFor(nextStarOf(this._info.data)!);
  }

  override initPanel(): void {
    this.view.boxPick.on('tap', this, () => {
      const { onlyId, baseId } = this._info.data;
      const { needed: needCnt, chosen: picked } = this;
      FateBagPanel.getMe().showMe({ onlyid: onlyId, id: baseId, needCnt, picked, cb: (ids) => this.choose(ids) });
    });
    this.view.btnSure.on('tap', this, this.starUp);
  }

  override renderInfo(): void {
    const { view } = this;
    const { data, item } = this._info;
    const next = nextStarOf(data)!;
    // The same fate is reckoned twice at its present level, with only the star changed, so the
    // difference is what the star gives. A fate at star 1 is reckoned at 1 and at 2; an attribute
    // that it doesn't have yet counts as 0.
    const [now, after] = [data.starlv, next.star].map((starlv) =>
      AttrType.arr2Dic(attrsOfFates([{ ...data, starlv }], 'attr3')),
    );
    view.listAttr.array = next.attr.map(({ type }) => ({ type, value: now![type] ?? 0, nextValue: after![type] }));
    view.imgCtn.skin = frameOf(item.quality);
    view.boxFate.dataSource = this._info;
    view.labName.text = titleOf(this._info);
    view.labCon.text = `需要等级${next.reqLev}`;
    // This has to be set before choose runs below, which reads it to grey the button.
    view.btnSure.disabled = data.level < next.reqLev;
    view.labCon.color = view.btnSure.disabled ? '#d93c3c' : '#bebebe';
    view.imgCost.dataSource = itemOf(this.material, 1);
    // Picks that have left the bag since are dropped: of two with one gone, the count falls back
    // to 1.
    this.choose(this.chosen.filter((onlyId) => SysRef.fateManager.Bag.has(onlyId)));
  }

  private choose(onlyIds: readonly number[]): void {
    const { labCount, btnSure, imgTip } = this.view;
    this.chosen = onlyIds;
    labCount.text = `${onlyIds.length}/${this.needed}`;
    // Too few copies make the button grey but don't disable it, as starUp checks the count itself
    // and tells what is wanting.
    btnSure.gray = btnSure.disabled || onlyIds.length < this.needed;
    // it calls to where the copies are picked, as long as that is what is missing
    imgTip.visible = onlyIds.length < this.needed && SysRef.fateManager.canStarUp(this._info.data);
  }

  private starUp(): void {
    if (this.chosen.length < this.needed) {
      tellTooFewPicked(this.material, SysRef.fateManager.canStarUp(this._info.data));
      return;
    }
    const onlyid = this._info.data.onlyId;
    const hero = SysRef.fateManager.fateInCard(onlyid);
    // The card is 0 if no hero wears the fate.
    this.request(FateCmd.REQ_UP_STAR, { onlyid, costid: [...this.chosen], cardonlyid: Number(hero?.OnlyID ?? 0) });
  }
}

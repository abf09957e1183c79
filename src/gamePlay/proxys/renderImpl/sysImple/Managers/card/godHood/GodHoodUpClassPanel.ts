/*
 * Raises a godhood to its next class by using up copies of it that the player picks. The picks
 * live in `choice`: the bag panel writes their ids back, `showCopies` redraws from them, and
 * `classUp` sends them once the choice is full. `copies` and `cost` are worked out anew at each
 * read, so they follow the bag and the godhood in `_info`.
 */
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { shengeshengjieUI } from '#ui/shengeshengjieUI';
import { SysRef } from '../../../SysRef.ts';
import { riseRows } from '../../attr/riseRows.ts';
import { Choice } from '../../Others/Choice.ts';
import { tellTooFew } from '../../shop/money.ts';
import { itemOf } from '../backItems.ts';
import { WearableTip } from '../WearableTip.ts';
import type { GodHood } from './GodHood.ts';
import { GodHoodBagPanel } from './GodHoodBagPanel.ts';
import { GODHOOD_CALLS, GodHoodCmd } from './GodHoodCmd.ts';
import { GodHoodTips } from './GodHoodTips.ts';
import { classUpOf, copiesOfGodHood, godHoodRow } from './godHoodRules.ts';

/** Where copies of itself turn a godhood into one of a higher class. */
export class GodHoodUpClassPanel extends WearableTip<shengeshengjieUI, GodHood> {
  private choice = new Choice(0);

  constructor() {
    super(shengeshengjieUI);
  }

  override initManager(): void {
    // The record is looked up afresh; the result is falsy once the godhood is gone or its `baseId`
    // has no further class, which `cost` and `renderInfo` both take for granted.
    this.follow(GODHOOD_CALLS, (godHood) => {
      const now = SysRef.godhoodManager.find(godHood);
      return now && classUpOf(now.baseId) && now;
    });
  }

  /**
   * Starts with an empty choice, so that copies picked for one godhood are not carried over to the
   * next.
   */
  override open(godHood: GodHood): void {
    this.choice = new Choice(0);
    super.open(godHood);
  }

  private get copies(): GodHood[] {
    return copiesOfGodHood(this._info, SysRef.godhoodManager.bag);
  }

  /**
   * Only the first cost entry is used: its `value` is the number of copies needed, its `type` the
   * item shown while none is picked.
   */
  private get cost(): AttrEntry {
    return classUpOf(this._info.baseId)!.cost[0]!;
  }

  override initPanel(): void {
    this.view.imgCost.on('tap', this, () =>
      GodHoodBagPanel.getMe().open({
        copies: this.copies,
        needCnt: this.cost.value,
        selectArr: this.choice.ids,
        cb: (ids) => {
          this.choice.ids = ids;
          this.showCopies();
        },
      }),
    );
    this.view.btnSure.on('tap', this, this.classUp);
  }

  override renderInfo(): void {
    const { view, _info: godHood } = this;
    const { classid, text } = classUpOf(godHood.baseId)!;
    view.boxGem.dataSource = godHood;
    view.labCon.text = text;
    // Compares the present attributes with those of the next class at the same level; a missing
    // row there counts as an empty list.
    view.listAttr.array = riseRows(godHood.godHoodTpl!.attrs, godHoodRow(classid, godHood.level)?.attrs ?? '');
    this.choice = this.choice.renewed(
      this.cost.value,
      this.copies.map(({ onlyId }) => onlyId),
    );
    this.showCopies();
  }

  private showCopies(): void {
    // Relies on `copies` being sorted with the least experience first, so the last picked one is
    // the most raised.
    const { view, copies, choice } = this;
    // the one that has been raised most: with it the player would lose the most
    const dearest = copies.findLast(({ onlyId }) => choice.has(onlyId));
    view.boxCopy.dataSource = dearest ?? itemOf(this.cost.type, 1, { level: 1 });
    view.labCount.text = choice.count;
    view.btnSure.disabled = !choice.isFull;
    // Prompts the player only while picking could fill the choice: with 2 needed and 3 in the bag
    // it shows at 1 picked and goes at 2.
    view.imgTip.visible = copies.length >= choice.needed && !choice.isFull;
  }

  private classUp(): void {
    const { onlyId, curCard } = this._info;
    if (!this.choice.isFull) {
      tellTooFew(this.cost.type);
      return;
    }
    // Levelling sends this same command without `shengjie`, so the flag is what marks a rise in
    // class.
    this.request(GodHoodCmd.REQ_GODHOOD_UPLEVEL, {
      onlyId,
      cardOnlyId: curCard,
      parms: [...this.choice.ids],
      shengjie: true,
    });
    this.closeMe();
    GodHoodTips.getMe().closeMe();
  }
}

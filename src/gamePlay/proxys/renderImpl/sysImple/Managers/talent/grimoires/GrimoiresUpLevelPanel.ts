/*
 * Compares a grimoire with its next level and spends picked copies to reach it. The picks live in
 * choice: open empties it, renderInfo renews it for the present cost and bag, and
 * GrimoiresBagPanel hands back new ids on confirmation. A tap on btnUp sends them once the choice
 * is full, and the bag refresh that follows brings the new state into the panel.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { GrimoiresTpl } from '#game/resource/pattern/GrimoiresTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { modianshengjiUI } from '#ui/modianshengjiUI';
import { SysRef } from '../../../SysRef.ts';
import { riseRow } from '../../attr/riseRows.ts';
import { isSaid } from '../../bag/bagRules.ts';
import { WearableTip } from '../../card/WearableTip.ts';
import { Choice } from '../../Others/Choice.ts';
import { tellTooFewPicked } from '../../shop/money.ts';
import { TEXT } from '../../tips/SkillLevPanel.ts';
import type { Grimoire } from './Grimoire.ts';
import { GrimoiresBagPanel } from './GrimoiresBagPanel.ts';
import { GrimoiresCmd } from './GrimoiresCmd.ts';
import { bookRow, bookRows, copiesOf, isConsumable } from './grimoireRules.ts';

const AT_THE_TOP = 350;

/** Where a grimoire takes in copies of itself. */
export class GrimoiresUpLevelPanel extends WearableTip<modianshengjiUI, Grimoire> {
  private choice = new Choice(0);

  constructor() {
    super(modianshengjiUI);
  }

  override initManager(): void {
    this.follow(GrimoiresCmd.GRIMOIRES_BAG_REFRESH, (book) => {
      const now = SysRef.grimoiresManager.latest(book);
      // Gives the grimoire itself while it has a next level. At the top, or once it isn't found,
      // the result is undefined, as there is nothing left to raise.
      return now && bookRow(now.itemid, now.lv + 1) && now;
    });
  }

  override open(book: Grimoire): void {
    // Picks made for an earlier grimoire mustn't carry over, so the choice is emptied before the
    // base class opens the tip.
    this.choice = new Choice(0);
    super.open(book);
  }

  override initPanel(): void {
    this.view.boxCopies.on('tap', this, this.pick);
    this.view.btnUp.on('tap', this, () => {
      // With 3 needed and 2 picked nothing is sent. The message is then told whether the bag has
      // the 3: true means that the player has yet to pick them, false that copies are missing.
      if (this.choice.isFull) SysRef.grimoiresManager.levelUp(this._info, this.choice.ids);
      else tellTooFewPicked(this._info.itemid, this.consumable.length >= this.choice.needed, '1级');
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const book = this._info;
    const now = book.grimoiresTpl;
    const next = bookRow(book.itemid, book.lv + 1);
    // The first later row with an offDesc: at level 2, with such rows at 3 and then 5, it is the
    // one of 3.
    const coming = bookRows(book.itemid).find(({ level, offDesc }) => level > book.lv && isSaid(offDesc));
    view.boxHead.dataSource = book;
    view.labLev.text = book.lv;
    view.labLev2.text = next?.level ?? StrTools.toStr(AT_THE_TOP);
    view.listAttr.array = risesOf(now, next);
    view.htmlHint.visible = coming !== undefined;
    view.htmlHint.html = StrTools.formatHTML(coming?.offDesc, ...TEXT);
    // A costCnt of 0 means that this level takes no copies, and labFull appears in place of the
    // controls.
    view.boxUp.visible = now.costCnt > 0;
    view.labFull.visible = !view.boxUp.visible;
    // Has to run before showCost, which compares the bag with choice.needed.
    this.choice = this.choice.renewed(
      now.costCnt,
      this.consumable.map(({ onlyid }) => onlyid),
    );
    this.showCost();
  }

  private get consumable(): Grimoire[] {
    return copiesOf(this._info, SysRef.grimoiresManager.bag).filter(isConsumable);
  }

  /**
   * Stands apart from renderInfo so that newly confirmed picks redraw just the cost box.
   */
  private showCost(): void {
    const { choice } = this;
    this.view.boxCopies.dataSource = {
      itemid: this._info.itemid,
      choice,
      enough: this.consumable.length >= choice.needed,
    };
  }

  private pick(): void {
    GrimoiresBagPanel.getMe().showMe(this._info, this.choice.ids, (ids) => {
      // Read through this at the time of the call, because a refresh may have replaced the choice
      // while the bag panel was open.
      this.choice.ids = ids;
      this.showCost();
    });
  }
}

/** A line for each attribute of either level. */
function risesOf(now: GrimoiresTpl, next?: GrimoiresTpl) {
  const before = AttrType.arr2Dic(now.attr);
  const after = AttrType.arr2Dic(next?.attr ?? []);
  // Types of both levels are merged without repeats: 13 and 14 now, 13 and 15 next give 13, 14,
  // 15. Where one level lacks a type, its side shows the value 0.
  const types = new Set([...now.attr, ...(next?.attr ?? [])].map(({ type }) => type));
  return [...types].map((type) => {
    // Without a next row each line says that the top is reached, where a 0 would look like a loss.
    const coming = next ? AttrType.toStr(type, after[type] ?? 0) : StrTools.toStr(AT_THE_TOP);
    return { ...riseRow(type, AttrType.toStr(type, before[type] ?? 0), coming), name: `${AttrType.toName(type)}：` };
  });
}

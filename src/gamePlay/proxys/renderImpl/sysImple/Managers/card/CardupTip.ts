/*
 * Shows what a hero's next grade would change and cost, and sends the request to advance. `open`
 * stores the card before calling `openMe`, because `beforeOpen` and `draw` both read it. `isDue`
 * decides whether the window may open, and after a bag refresh whether it may stay.
 */
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongjinjieUI } from '#ui/yingxiongjinjieUI';
import { riseRow } from '../attr/riseRows.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CardCmd } from './CardCmd.ts';
import type { Card } from './cardBase/Card.ts';
import { gradeCapOf, nextGradeOf, skillOfGrade, stepOf } from './cardMain/levelRules.ts';
import { risesOf } from './cardMain/rises.ts';
import { baseAttrsOf } from './strength/baseAttrs.ts';

const CAP_ICON = 'ui/baseUI/upjiantou.png';

/** What a hero's next grade brings and costs. */
export class CardupTip extends ManagerBase<yingxiongjinjieUI> {
  private card!: Card;

  constructor() {
    super(yingxiongjinjieUI, { free: true });
  }

  open(card: Card): void {
    this.card = card;
    this.openMe();
  }

  override initManager(): void {
    this.listen([UINotice.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.redraw);
    // `isOpenOrComing` is tested first because `isDue` reads `card`, which is unset until the
    // first `open`.
    this.listen(CardCmd.BAG_REFRESH, () => (this.isOpenOrComing && !this.isDue ? this.closeMe() : this.redraw()));
  }

  override beforeOpen(): boolean {
    return this.isDue;
  }

  private get isDue(): boolean {
    // A disposed card is ruled out before its hero is looked at.
    return !this.card.disposed && stepOf(this.card.hero) === 'advance';
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, this.advance);
  }

  override draw(): void {
    const { view } = this;
    const { hero } = this.card;
    const next = nextGradeOf(hero);
    if (!next) return;
    // Both sides are worked out on copies with the same level and with the same three fields at
    // zero, so the attributes differ by grade alone and not by what the hero has gained otherwise.
    const [now, then] = [hero.insqua, next.grade].map((insqua) => ({
      cap: gradeCapOf(hero, insqua),
      attrs: baseAttrsOf({ ...hero, insqua, lev: next.level, limitoverlv: 0, task: 0, spiritlv: 0 }),
    }));
    view.listAttr1.array = [{ imgIcon: CAP_ICON, name: '上限', now: now!.cap, next: then!.cap }];
    view.listAttr2.array = risesOf(now!.attrs, then!.attrs).map(({ type, value, value2 }) =>
      riseRow(type, AttrType.toStr(type, value), AttrType.toStr(type, value2)),
    );
    // An empty cost list gives the box an empty object instead of undefined.
    view.boxCost1.setItem(next.cost[0] ?? {}, true);
    view.boxCost2.setItem(next.cost1[0] ?? {});
    const skill = skillOfGrade(hero, next.grade);
    view.boxUnlock.visible = skill !== undefined;
    view.boxSkill.dataSource = skill ? { ...skill, act: true } : null;
  }

  private advance(): void {
    this.request(CardCmd.REQ_UPGRADE, { heroOnlyId: Number(this.card.OnlyID), bQua: true });
  }
}

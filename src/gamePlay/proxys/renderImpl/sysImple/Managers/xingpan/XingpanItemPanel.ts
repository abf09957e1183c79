import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { xingpan2UI } from '#ui/xingpan2UI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { Hold } from '../card/Hold.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CHART_PANEL } from './shownAstrals.ts';

const FULL = 192;

interface Wanted {
  grade: number;
  count: number;
  done(ids: number[]): void;
}

const isHeld = (card: Card) => Number(card.disOper() !== Hold.NONE);

/** Picks the heroes that are given up for a slot. */
export class XingpanItemPanel extends TipsBase<xingpan2UI, Wanted> {
  private heroes: Card[] = [];
  private readonly picked = new Set<Card>();

  constructor() {
    super(xingpan2UI, CHART_PANEL);
  }

  override initPanel(): void {
    const { listCard, btnAuto, btnSure } = this.view;
    listCard.renderHandler = (cell) => {
      cell.offAll(this);
      cell.on('tap', this, () => this.toggle(cell.dataSource!.card));
    };
    btnAuto.on('tap', this, this.fill);
    btnSure.on('tap', this, () => {
      this._info.done([...this.picked].map(({ OnlyID }) => Number(OnlyID)));
      this.closeMe();
    });
  }

  override renderInfo(): void {
    this.heroes = SysRef.xingpanManager
      .getHeroesByGrade(this._info.grade)
      .sort((a, b) => a.Level - b.Level || isHeld(a) - isHeld(b) || a.Sign - b.Sign);
    this.picked.clear();
    this.showPicks();
  }

  private showPicks(): void {
    const { view, heroes, picked } = this;
    view.listCard.array = heroes.map((card) => ({ card, isPicked: picked.has(card) }));
    view.labCnt.text = `${picked.size}/${this._info.count}`;
    view.boxEmptyTip.visible = !heroes.length;
    view.btnAuto.gray = !this.addable.length;
  }

  private toggle(card: Card): void {
    const { picked } = this;
    if (picked.has(card)) picked.delete(card);
    else if (card.disOper(true) !== Hold.NONE) return;
    else if (picked.size >= this._info.count) SendMsgTools.msgByID(FULL);
    else picked.add(card);
    this.showPicks();
  }

  /** Those that there is still room for. */
  private get addable(): Card[] {
    const free = this.heroes.filter((card) => !isHeld(card) && !this.picked.has(card));
    return free.slice(0, Math.max(0, this._info.count - this.picked.size));
  }

  private fill(): void {
    for (const card of this.addable) this.picked.add(card);
    this.showPicks();
  }
}

import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { CardFormatManager } from '../card/format/CardFormatManager.ts';
import type { ImgCombatDesc } from '../Others/runtime/ImgCombatDesc.ts';
import { meetsConditions, pickFor } from './conditions.ts';
import type { Stage } from './Progress.ts';
import { starLook } from './starLooks.ts';

/** The star that the line-up wins, and the row that says so. */
const LINE_UP_STAR = 1;

/** The gem dungeon's line-up, which says whether it would win the second star, and by itself tries to. */
export class GemFormat extends CardFormatManager {
  get cdata(): Stage | undefined {
    return SysRef.gemInsManager.data;
  }

  isAccordCond(): boolean {
    const team = [...this.saveCard.keys()].flatMap((id) => this.getCard(id)?.hero ?? []);
    return this.cdata !== undefined && meetsConditions(this.cdata.tpl, team);
  }

  override refreshBox(cell = -1, withEffect = false): void {
    super.refreshBox(cell, withEffect);
    const { pic, color } = starLook(this.cdata?.stars[LINE_UP_STAR] || this.isAccordCond());
    (this.view.hBoxDesc.children[LINE_UP_STAR] as ImgCombatDesc | undefined)?.refreshCondShow(pic, color);
  }

  override getCandiArr(): Card[] {
    if (!this.cdata) return [];
    const entrants = this.candidates
      .filter((card) => this.canAddCard(card))
      .map((card) => ({ card, sign: card.Sign, camp: card.Camp, job: card.Job, power: card.Cp }))
      .sort((a, b) => b.power - a.power);
    return pickFor(this.cdata.tpl, entrants, this.teamMax).map(({ card }) => card);
  }
}

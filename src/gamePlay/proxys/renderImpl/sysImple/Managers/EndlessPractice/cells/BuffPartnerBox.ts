import { BuffPartnerBoxUI } from '#ui/cells/BuffPartnerBoxUI';
import type { Card } from '../../card/cardBase/Card.ts';
import { setHpFilter } from '../../combat/hpColour.ts';
import { FULL_HEALTH } from '../EndlessCmd.ts';

/** A cell of the line-up between two waves: who stands there, and how he is. */
export class BuffPartnerBox extends BuffPartnerBoxUI<{ card?: Card }> {
  protected override showData({ card }: { card?: Card }): void {
    this.boxHero.visible = card !== undefined;
    if (!card) return;
    const ratio = Math.min(1, Number((card.ext ?? card).hprate ?? FULL_HEALTH) / FULL_HEALTH);
    this.boxCard.dataSource = card;
    this.boxCard.gray = ratio === 0;
    this.progHP.value = ratio;
    setHpFilter(this.progHP, ratio);
    this.labHP.text = ratio ? `${Math.ceil(ratio * 100)}%` : '倒下';
  }
}

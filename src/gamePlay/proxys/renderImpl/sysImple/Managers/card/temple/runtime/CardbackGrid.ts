import { CardbackGridUI } from '#ui/cells/CardbackGridUI';
import { SysRef } from '../../../../SysRef.ts';
import type { Card } from '../../cardBase/Card.ts';
import { isInTeam } from '../../cardBase/lineUps.ts';

/** A hero that a tap marks for the sacrifice. */
export class CardbackGrid extends CardbackGridUI {
  protected override showData(card: Card): void {
    const marked = SysRef.cardBackMan.Backs.includes(Number(card.OnlyID));
    this.showCard(card);
    this.mark('team', isInTeam(card.OnlyID));
    this.mark('tip', false);
    this.mark('lock', card.locked);
    this.mark('imgMask', marked);
    this.mark('selected', marked);
    this.gray = card.disOper() !== 0;
  }

  protected override onMouseClick(card: Card): void {
    const altar = SysRef.cardBackMan;
    const id = Number(card.OnlyID);
    // nobody is taken out of his line-ups only to hear then that he can't be given up at all
    if (!card.BaseTpl.canBack || (!card.disOper(true) && !altar.delBack(id))) altar.addBack(id);
  }
}

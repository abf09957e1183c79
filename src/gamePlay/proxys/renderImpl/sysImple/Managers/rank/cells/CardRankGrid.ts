import type { Touch } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

interface RankedHero {
  card?: Card;
  /** The ranking, and whose hero it is. */
  nType: number;
  userOnlyId: Id;
}

/** The portrait of a ranked hero. A tap asks for all of it, unless it is the player's own. */
export class CardRankGrid extends CardGrid<RankedHero> {
  protected override listenToTaps(): void {
    this.on('tap', this, this.ask);
  }

  protected override showData({ card }: RankedHero): void {
    this.showCard(card);
  }

  private ask(touch: Touch): void {
    touch.stop();
    const { nType, userOnlyId } = this.dataSource!;
    if (userOnlyId !== LoginInfo.loginOnlyID) SysRef.rankManager.reqHero(nType, userOnlyId);
  }
}

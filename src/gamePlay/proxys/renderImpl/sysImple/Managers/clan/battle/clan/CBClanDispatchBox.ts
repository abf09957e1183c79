/*
 * Shows one hero who can be chosen and toggles the choice on a tap. The marks and the tap both go
 * by his lock and his points left, while the choice itself is kept in the panel's `saveCard`.
 */
import { CBClanDispatchBoxUI } from '#ui/cells/CBClanDispatchBoxUI';
import type { Card } from '../../../card/cardBase/Card.ts';
import { CBClanDispatchPanel } from './CBClanDispatchPanel.ts';
import { POINTS_TO_ENTRUST } from './entrustRules.ts';

/**
 * `resVal` counts the points spent: with a `maxVal` of 5 and a `resVal` of 4 he has 1 left, under
 * the 2 needed, so he is forbidden.
 */
const pointsOf = ({ clanWar }: Card) => Math.max(0, (clanWar?.maxVal ?? 0) - (clanWar?.resVal ?? 0));

/** A hero that could be entrusted to the guild. */
export class CBClanDispatchBox extends CBClanDispatchBoxUI<Card> {
  protected override showData(hero: Card): void {
    this.showCard(hero);
    // the campaign's line-up keeps nobody from this
    this.mark('team', false);
    const isLocked = Boolean(hero.clanWar?.lock);
    this.select.visible = CBClanDispatchPanel.getMe().saveCard.has(hero.OnlyID);
    this.imgState.visible = isLocked;
    this.forbid.visible = hero.clanWar !== undefined && !isLocked && pointsOf(hero) < POINTS_TO_ENTRUST;
    this.imask.visible = isLocked || this.forbid.visible;
    this.imgHeroAction.visible = hero.clanWar !== undefined;
    this.labHeroAction.text = pointsOf(hero);
  }

  protected override onMouseClick(hero: Card): void {
    // Tested before the toggle, so a tap here can't take such a hero out of the choice either.
    if (hero.clanWar?.lock || pointsOf(hero) < POINTS_TO_ENTRUST) return;
    const panel = CBClanDispatchPanel.getMe();
    if (panel.saveCard.has(hero.OnlyID)) panel.delCard(hero);
    else panel.addCard(hero);
  }
}

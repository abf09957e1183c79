/*
 * Draws a hero of the crystal with level, stars, camp and job, or a text in place of the level
 * when the stand is empty.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { LCTopHeroUI } from '#ui/cells/LCTopHeroUI';
import { CardCamp } from '../../card/CardCamp.ts';
import { CardJob } from '../../card/CardJob.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { HeroFigure } from '../../card/cardMain/HeroFigure.ts';

const NOBODY_TEXT = 771;

/** One of the top heroes on its stand, or the stand alone. */
export class LCTopHero extends LCTopHeroUI<{ card?: Card }> {
  private figure?: HeroFigure;

  protected override showData({ card }: { card?: Card }): void {
    // The levels beyond the limit are added in: 240 and 5 show 245.
    this.labTopLev.text = card ? card.Level + card.limitoverlv : StrTools.toStr(NOBODY_TEXT);
    this.boxHero.visible = this.boxMarks.visible = card !== undefined;
    // The former hero's figure and marks stay as they were, but their boxes are hidden by now.
    if (!card) return;
    // Made for the first hero and then used again for those who follow.
    this.figure ??= new HeroFigure(this.boxHero);
    this.figure.show(card);
    this.listStar.dataSource = card;
    this.imgTopLev.skin = getFullResUrl('uiACBase', CardCamp.getGridFlagRes(card.Camp));
    this.imgTopJob.skin = CardJob.getBaseIcon(card.Job);
  }
}

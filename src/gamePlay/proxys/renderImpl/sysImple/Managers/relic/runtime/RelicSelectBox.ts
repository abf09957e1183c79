/*
 * Draws a relic in one of two looks: an owned one with its level and floating figure, or one not
 * owned, greyed and with its large picture. Whether it can be unlocked is asked anew on each draw.
 */
import { RelicSelectBoxUI } from '#ui/cells/RelicSelectBoxUI';
import { SysRef } from '../../../SysRef.ts';
import type { RelicEntry } from '../relicRules.ts';
import { getRelicQualitySkin, relicPicture, showFigure } from '../shownRelics.ts';

/** A relic in the overview. */
export class RelicSelectBox extends RelicSelectBoxUI<RelicEntry> {
  protected override showData({ info, starTpl }: RelicEntry): void {
    const relics = SysRef.relicmanager;
    const canUnlock = relics.relicCanAct(starTpl.sign);
    this.imgBg.skin = relicPicture(starTpl.bgRes);
    this.imgQuality.skin = getRelicQualitySkin(starTpl.quality);
    this.labName.text = starTpl.name;
    this.boxLevel.visible = Boolean(info);
    this.labLevel.text = info ? `${info.lev}级` : '';
    this.listStar.Star = starTpl.star;
    // Undefined for a relic that isn't owned, which makes showFigure clear a figure left from
    // another one.
    showFigure(this.figure, info && starTpl);
    this.imgBig.visible = !info;
    this.imgBig.resID = String(starTpl.bigRes);
    this.boxInfo.gray = !info;
    this.imgCanAct.visible = canUnlock;
    this.imgTip.visible = relics.getTipsBySign(starTpl.sign);
  }
}

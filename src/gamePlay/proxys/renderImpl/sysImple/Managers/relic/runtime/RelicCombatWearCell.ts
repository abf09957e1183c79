/*
 * Draws one relic of the line-up choice with its looks, star and level, and marks the current one
 * and any that already has a place.
 */
import { RelicCombatWearCellUI } from '#ui/cells/RelicCombatWearCellUI';
import { SysRef } from '../../../SysRef.ts';
import type { RelicEntry } from '../relicRules.ts';
import { getRelicQualitySkin, relicPicture, showFigure } from '../shownRelics.ts';

interface Choice extends RelicEntry {
  worn?: { team: number; slot: number };
  isCurrent: boolean;
}

/** A relic that can be taken into a line-up, with the team and the slot that it has. */
export class RelicCombatWearCell extends RelicCombatWearCellUI<Choice> {
  protected override showData({ starTpl, levTpl, worn, isCurrent }: Choice): void {
    this.imgBg.skin = relicPicture(starTpl.bgRes);
    this.imgQuality.skin = getRelicQualitySkin(starTpl.quality);
    this.labName.text = starTpl.name;
    this.labLevel.text = `${levTpl.level}级`;
    this.listStar.Star = starTpl.star;
    showFigure(this.figure, starTpl);
    this.imgTip.visible = SysRef.relicmanager.getTipsBySign(starTpl.sign);
    this.imgCurrent.visible = isCurrent;
    this.boxWorn.visible = Boolean(worn);
    // The box is hidden before this return, so a cell that is given an unworn relic doesn't keep
    // the mark of the last one.
    if (!worn) return;
    // Teams count from 0 but their pictures from 1, so team 0 takes t1.png; slot 2 takes
    // shunxu_2.png unchanged.
    this.imgTeam.skin = relicPicture(`t${worn.team + 1}.png`);
    this.imgSlot.skin = relicPicture(`shunxu_${worn.slot}.png`);
  }
}

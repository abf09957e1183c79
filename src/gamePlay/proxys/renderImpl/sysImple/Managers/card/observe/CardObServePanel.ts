/*
 * Draws the hero that the frame SysRef.cardObServeMain has in view, and opens tips about its
 * parts. The hero is read from the frame at each draw and each tap, and no copy of it is kept
 * here. `initPanel` binds the taps and `draw` decides which boxes show, so the jewel's handler
 * relies on `draw` having hidden its box where there is no jewel.
 */
import { yingxiongxinxiUI } from '#ui/yingxiongxinxiUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { JewelTip } from '../../jewel/JewelTip.ts';
import { jewelOf } from '../../jewel/jewelRules.ts';
import { SkillTips } from '../../tips/SkillTips.ts';
import { CardAttrPanel } from '../CardAttrPanel.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { awakenedSkillOf, drawHeroSheet, drawLevelCap } from '../cardMain/heroSheet.ts';
import { godHoodOn } from '../godHood/GodHood.ts';
import { GodHoodTips } from '../godHood/GodHoodTips.ts';
import { ObservePage } from './ObservePage.ts';

/** The level, attributes and skills of an observed hero, with its treasure and its godhood. */
export class CardObServePanel extends ObservePage<yingxiongxinxiUI> {
  constructor() {
    super(yingxiongxinxiUI, HeroTab.LEVEL);
  }

  protected forOwner(view: yingxiongxinxiUI) {
    return [view.boxUp, view.imgJewelTips, view.imgGoHoodTip, view.imgGodHoodAdd];
  }

  override initPanel(): void {
    const { view } = this;
    view.btnAttr.on('tap', this, this.openAttrPanel);
    // The skill is worked out at the tap and not at the binding, so it belongs to the hero
    // observed at that moment.
    view.boxPunch.on('tap', this, () => SkillTips.getMe().open(this.awakenedSkill!));
    // A locked jewel ends the `||` early, so its tap does nothing.
    view.boxJewel.on('tap', this, () => jewelOf(this.card.hero)!.locked || JewelTip.getMe().openTips(this.card, false));
    view.boxGodHood.on('tap', this, () => {
      const worn = godHoodOn(this.card);
      if (worn) GodHoodTips.getMe().open(worn, false);
    });
  }

  override afterOpen(): void {
    SysRef.cardObServeMain.figure.greet(this.card);
  }

  override draw(): void {
    const { view, card } = this;
    const jewel = card.Jewel ? jewelOf(card.hero) : undefined;
    drawHeroSheet(view, card, this.awakenedSkill);
    drawLevelCap(view, card);
    view.labAlone.visible = SysRef.cardObServeMain.isShownAlone;
    view.boxJewel.visible = jewel !== undefined;
    if (jewel) view.imgJewelIcon.dataSource = jewel;
    view.boxGodHood.visible = SysRef.funcopenManager.sysAvailable(FunID.CARD_GODHOOD);
    // The box depends on the function being open and not on the hero: without a godhood it stays
    // as an empty place, whose tap is ignored.
    view.boxGodHoodIcon.dataSource = godHoodOn(card);
  }

  private get awakenedSkill() {
    return awakenedSkillOf(this.card, SysRef.cardObServeMain.awkSkillLevel);
  }

  openAttrPanel(): void {
    CardAttrPanel.getMe().open({ card: this.card });
  }
}

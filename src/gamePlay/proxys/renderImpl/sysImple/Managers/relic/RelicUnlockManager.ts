/*
 * Shows what a relic gives at its present star and level, and raises the unlock command at the
 * price in its star row. The tap handlers read the relic when tapped, so they act on whichever one
 * the page then holds. A relic that isn't owned is drawn from the rows of star 0 and level 0.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shenqi1UI } from '#ui/shenqi1UI';
import { CardAttrPanel } from '../card/CardAttrPanel.ts';
import { withMeta } from '../card/strength/strength.ts';
import { RelicCmd, RelicTab } from './RelicCmd.ts';
import { RelicPage } from './RelicPage.ts';
import { attackOf, grownAttrs, unlockCost } from './relicRules.ts';
import { showCosts, skillOfRelic } from './shownRelics.ts';

/** What a relic does and gives, and its unlocking. */
export class RelicUnlockManager extends RelicPage<shenqi1UI> {
  constructor() {
    super(shenqi1UI, RelicTab.SKILL, 'boxUnLock');
  }

  override initPanel(): void {
    const { btnUnlock, btnAttr } = this.view;
    btnUnlock.on('tap', this, () => this.raise(RelicCmd.ACTIVE, unlockCost(this.relic.starTpl)));
    btnAttr.on('tap', this, () => CardAttrPanel.getMe().open({ attr: withMeta(grownAttrs(this.relic)) }));
  }

  override draw(): void {
    const { view, relic } = this;
    const skill = skillOfRelic(relic.starTpl);
    // A null skill spreads to nothing, so the box still gets an object; act is true for an owned
    // relic and undefined otherwise.
    view.skill.dataSource = { ...skill, act: relic.info && true };
    view.labSkill.text = skill?.baseInfo.name ?? '';
    view.htmlDesc.html = StrTools.formatHTML(relic.starTpl.skillDesc);
    view.labAtk.text = attackOf(relic);
    // Zero values and types that aren't base are dropped here, while btnAttr opens the unfiltered
    // list.
    view.listAttr.array = withMeta(grownAttrs(relic)).filter(({ type, value }) => value && AttrType.isBase(type));
    view.boxUnlock.visible = !relic.info;
    view.labOwned.visible = Boolean(relic.info);
    showCosts([view.boxCost], unlockCost(relic.starTpl));
    view.imgTip.visible = this.marks.unlock;
  }
}

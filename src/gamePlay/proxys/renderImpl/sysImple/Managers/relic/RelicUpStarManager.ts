/*
 * Sets a relic's present star beside the next one, with skill, attack and attributes read from
 * both rows. The price comes from the next row, as a row holds what it takes to reach its own
 * star. Past the last released star nextStarOf finds nothing, and the comparison, the button and
 * the costs are hidden.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { shenqi3UI } from '#ui/shenqi3UI';
import { RelicCmd, RelicTab } from './RelicCmd.ts';
import { RelicPage } from './RelicPage.ts';
import { nextStarOf } from './relicRules.ts';
import { showCosts, skillOfRelic } from './shownRelics.ts';

/** A relic's next star, which also raises its skill. */
export class RelicUpStarManager extends RelicPage<shenqi3UI> {
  constructor() {
    super(shenqi3UI, RelicTab.STAR, 'boxUpStar');
  }

  override initPanel(): void {
    this.view.btnUpStar.on('tap', this, () => this.raise(RelicCmd.SKILL, nextStarOf(this.relic)?.upStarCost));
  }

  override draw(): void {
    const { view, relic } = this;
    const { star, starAttr, relicAtk } = relic.starTpl;
    const next = nextStarOf(relic);
    view.skill.dataSource = { ...skillOfRelic(relic.starTpl), act: true };
    view.listStar.Star = star;
    view.labNoStar.visible = star === 0;
    view.nextSkill.dataSource = next ? skillOfRelic(next) : null;
    view.listNextStar.Star = next?.star ?? 0;
    view.labAtk.text = relicAtk;
    // Star attack only: 200 now and 260 at the next star gives +60.
    view.labAtkAdd.text = next ? `+${next.relicAtk - relicAtk}` : '';
    view.listAttr.array = AttrType.makeUpgradeAttrArr(starAttr, AttrType.arr2Dic(next?.starAttr ?? []));
    view.boxNext.visible = view.btnUpStar.visible = next !== undefined;
    view.labFull.visible = !next;
    showCosts([view.boxCost1, view.boxCost2], next?.upStarCost ?? []);
    view.imgTip.visible = this.marks.star;
  }
}

/*
 * Shows one astral with its attributes and, for the core of a page, the skill that the page has
 * reached. Without a page it describes the astral alone. Its buttons lead on to the bag panel and
 * the upgrade panel, and a change of the chart gives it the astral now in the tapped slot.
 */
import { xingpan4UI } from '#ui/xingpan4UI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { astralRow } from './chartRules.ts';
import { asBoost, asRow, CHART_PANEL, skillOfPage } from './shownAstrals.ts';
import type { XingguangtiTpl } from './tpl/XingguangtiTpl.ts';
import { XingpanBagPanel } from './XingpanBagPanel.ts';
import { XingpanUpPanel } from './XingpanUpPanel.ts';

/** An astral; with a page, the one in the slot that was tapped. */
export class XingpanTips extends WearableTip<xingpan4UI, { dwBaseId: number; page?: number }> {
  constructor() {
    super(xingpan4UI, CHART_PANEL);
  }

  override initManager(): void {
    this.follow('starChartChanged', ({ page }) => {
      // The slot may hold another astral by now, so the id is taken from there while the page
      // stays.
      const { worn } = SysRef.xingpanManager;
      return worn && { dwBaseId: worn.dwBaseId, page };
    });
  }

  private get astral(): XingguangtiTpl {
    // The row is sure to exist because beforeOpen turns away ids without one.
    return astralRow(this._info.dwBaseId)!;
  }

  override beforeOpen(): boolean {
    return mayAsk() && astralRow(this._info.dwBaseId) !== undefined;
  }

  override initPanel(): void {
    const { btnOn, btnOff } = this.view;
    btnOn.on('tap', this, () => XingpanBagPanel.getMe().open({ type: this.astral.type, current: this.astral }));
    // Despite its name this button leads to the upgrade; renderInfo hides it at the top level.
    btnOff.on('tap', this, () => XingpanUpPanel.getMe().open(this.astral));
  }

  override renderInfo(): void {
    const { view, astral } = this;
    const { dwBaseId, page } = this._info;
    const chart = SysRef.xingpanManager;
    view.boxItem.dataSource = { dwBaseId };
    view.labName.text = astral.name;
    view.labScore.text = `评分 ${astral.score}`;
    // Boosts are listed only if there are no plain attributes.
    view.listAttr.array = astral.attr.length ? astral.attr.map(asRow) : astral.attr2.map(asBoost);
    view.boxAttr.visible = view.listAttr.array.length > 0;

    view.boxButtons.visible = this._canOper;
    view.btnOff.visible = astral.nextBaseId !== 0;
    view.imgTip.visible = chart.calculateItem(dwBaseId).passes;

    // getSkillLev is at least 1 and getSkill falls back to the first row, so this is undefined
    // only without a page or without skill rows.
    const reached = page ? chart.getSkill(page, chart.getSkillLev(page)) : undefined;
    view.boxSkill.visible = astral.actSkill !== 0 && (!page || reached !== undefined);
    view.skill.dataSource = reached ? skillOfPage(reached) : null;
    view.skill.visible = reached !== undefined;
    view.labTip.visible = !page;
  }
}

/*
 * Compares an astral with its next level and lists what the upgrade would use up. Both the list
 * and the check on confirming come from the manager's calculateItem, so they follow the same rule.
 * After a successful check it sends the request and closes itself together with the tips.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { xingpan5UI } from '#ui/xingpan5UI';
import { SysRef } from '../../SysRef.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { nameOf } from '../shop/money.ts';
import { astralRow } from './chartRules.ts';
import { CHART_PANEL } from './shownAstrals.ts';
import type { XingguangtiTpl } from './tpl/XingguangtiTpl.ts';
import { XingpanTips } from './XingpanTips.ts';

const SHORT = 81;

/**
 * Only the first attribute is shown, a plain one before a boost. Boosts are in ten-thousandths, so
 * 550 reads as 5.5%.
 */
function firstAttr({ attr: [flat], attr2: [boost] }: XingguangtiTpl): string {
  if (flat) return `${AttrType.toName(flat.type)}+${AttrType.toStr(flat.type, flat.value)}`;
  return boost ? `${AttrType.toName(boost.type)}+${(boost.value / 100).toFixed(1)}%` : '';
}

/** An astral beside its next level, with all that the step would use up. */
export class XingpanUpPanel extends WearableTip<xingpan5UI, XingguangtiTpl> {
  constructor() {
    super(xingpan5UI, CHART_PANEL);
  }

  override initManager(): void {
    this.follow('starChartChanged', () => {
      const { worn } = SysRef.xingpanManager;
      // At the top level nextBaseId is 0 and there is no further step to show.
      return worn?.nextBaseId ? worn : undefined;
    });
  }

  override initPanel(): void {
    this.view.btnCom.on('tap', this, this.confirm);
  }

  override renderInfo(): void {
    const { view, _info: astral } = this;
    const shown = (row: XingguangtiTpl) => ({
      item: { dwBaseId: row.dwBaseId },
      name: row.name,
      attr: firstAttr(row),
    });
    view.boxNow.dataSource = shown(astral);
    // Without a row for the next level the astral stands on both sides.
    view.boxNext.dataSource = shown(astralRow(astral.nextBaseId) ?? astral);
    const { costs } = SysRef.xingpanManager.calculateItem(astral.dwBaseId);
    // The lines run from the astral's own level downwards. A red count is the number needed, a
    // white one what would be used.
    view.listCost.array = costs.map(({ dwBaseId, dwCount, isShort }) => ({
      item: { dwBaseId },
      line: { text: String(dwCount), color: isShort ? '#ff0000' : '#ffffff' },
    }));
  }

  private confirm(): void {
    const chart = SysRef.xingpanManager;
    // Worked out again at the tap, as the bag may have changed since the last draw.
    const { costs, passes } = chart.calculateItem(this._info.dwBaseId);
    if (!passes) {
      // A short line is the last one in costs, so this names the lowest astral that is missing.
      SendMsgTools.msgByID(SHORT, [nameOf(costs.at(-1)?.dwBaseId ?? 0)]);
      return;
    }
    chart.reqUpgrade(this._info.dwBaseId);
    this.closeMe();
    XingpanTips.getMe().closeMe();
  }
}

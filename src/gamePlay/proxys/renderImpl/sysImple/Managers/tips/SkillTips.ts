import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { jinengtips1UI } from '#ui/jinengtips1UI';
import { isSaid } from '../bag/bagRules.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { BuffUI } from '../skill/BuffUI.ts';
import { conditionOf, levelsOf, SkillLevPanel, TEXT } from './SkillLevPanel.ts';

export interface TipSkill {
  dwBaseId: number;
  dwLevel: number;
  /** Whether its owner has it already. Left out where it is nobody's. */
  act?: boolean;
  /** Without the way to its other levels. */
  hidePre?: boolean;
}

/** More statuses are scrolled. */
const HIGHEST_BUFFS = 380;
const NEXT_LEVEL = '#dec580';

/**
 * What a skill does at one of its levels, and what comes next.
 *
 *     SkillTips.getMe().open({ dwBaseId: 210102, dwLevel: 2, act: true });
 */
export class SkillTips extends TipsBase<jinengtips1UI, TipSkill> {
  constructor() {
    super(jinengtips1UI);
  }

  override initPanel(): void {
    this.view.labAttr.on('tap', this, () => SkillLevPanel.getMe().showMe(this._info));
  }

  override renderInfo(): void {
    const { view } = this;
    const { dwBaseId, dwLevel, act, hidePre } = this._info;
    QueryTools.readSkillTemplate({ dwBaseId, dwLevel });
    const { 1: first, [dwLevel]: row, [dwLevel + 1]: next } = levelsOf(dwBaseId);
    const { resID, name, level, typeName, cdDesc, showBuff } = row!;
    view.imgCtn.resID = String(resID);
    view.labName.text = name;
    view.labLev.text = level;
    view.labType.text = typeName;
    view.labRound.html = isSaid(cdDesc) ? StrTools.formatHTML(cdDesc, ...TEXT) : '';
    // his stars may have raised it long before it is unlocked, and that takes what its first level does
    view.htmlDesc.html = withCondition(row!, act ? undefined : act === false ? first : row);
    view.labAttr.visible = !hidePre;
    view.boxList.visible = Boolean(act && next);
    if (next)
      view.htmlDesc1.html = StrTools.getHtmlStr(`${next.level}级：`, NEXT_LEVEL, TEXT[1]) + withCondition(next, next);
    this.showStatuses(showBuff);
  }

  private showStatuses(showBuff: string): void {
    const { boxBuff, pBuff, bBuff } = this.view;
    const statuses = AttrType.splitAsPair(showBuff).flatMap(({ type, value }) => StatusTpl.get(type)?.[value] ?? []);
    for (const row of [...bBuff.children]) row.destroy();
    for (const status of statuses) bBuff.addChild(new BuffUI()).setData(status);
    pBuff.height = Math.min(HIGHEST_BUFFS, bBuff.height);
    pBuff.vertical.value = 0;
    boxBuff.visible = statuses.length > 0;
  }
}

/** The effect of one level, and under it what another takes. */
function withCondition({ effDesc }: SkillTpl, taking?: SkillTpl): string {
  const condition = taking && conditionOf(taking);
  return StrTools.formatHTML(effDesc, ...TEXT) + (condition ? `<br/>${condition}` : '');
}

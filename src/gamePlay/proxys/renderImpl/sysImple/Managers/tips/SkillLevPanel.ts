/*
 * Lists the levels of one skill with what each takes, and opens the tip of a level that is tapped.
 * `showMe` stores the skill and opens the panel, `draw` builds the rows, and `showLevel` reads the
 * level back from the tapped row. The lookup of levels, the text of conditions and the text style
 * are exported, and `SkillTips` builds its own texts with them.
 */
import type { Box } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { jinengyulanUI } from '#ui/jinengyulanUI';
import { isSaid } from '../bag/bagRules.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { SkillTips, type TipSkill } from './SkillTips.ts';

/** The colour and the size of what is said of skills. */
export const TEXT = ['#bebebe', 22] as const;

/**
 * Keyed by level. An unknown skill gives an empty record, so that looking up a level yields
 * `undefined` instead of throwing.
 */
export function levelsOf(skillId: number): Readonly<Record<number, SkillTpl>> {
  return SkillTpl.get(skillId) ?? {};
}

/** What a level takes, as rich text. */
export function conditionOf({ alvieDesc }: SkillTpl): string {
  // The empty string matters to `SkillTips`, which then leaves out the line break too.
  return isSaid(alvieDesc) ? StrTools.formatHTML(alvieDesc, '#ffe7a8', 20) : '';
}

/** All levels of a skill; each leads to its tip. */
export class SkillLevPanel extends ManagerBase<jinengyulanUI> {
  private skillId = 0;

  constructor() {
    super(jinengyulanUI, { free: true });
  }

  showMe({ dwBaseId }: Pick<TipSkill, 'dwBaseId'>): void {
    // Must precede the opening, since `draw` takes the skill from here.
    this.skillId = dwBaseId;
    this.openMe();
  }

  override initPanel(): void {
    this.view.listSkill.renderHandler = (cell) => cell.on('tap', this, this.showLevel);
  }

  override draw(): void {
    const { listSkill } = this.view;
    // Integer keys are enumerated in ascending order, so the rows run from the lowest level up
    // without sorting.
    listSkill.array = Object.values(levelsOf(this.skillId)).map((row) => ({
      level: row.level,
      imgSkill: { resID: String(row.resID) },
      name: `${row.name} LV.${row.level}`,
      desc: { html: conditionOf(row), visible: isSaid(row.alvieDesc) },
    }));
    listSkill.scrollTo(0);
  }

  private showLevel({ current }: { current: unknown }): void {
    const { level } = (current as Box<{ level: number }>).dataSource!;
    // `hidePre` hides the link that would lead back to this panel. As `act` is left out, the tip
    // shows the condition of this very level and no next one.
    SkillTips.getMe().open({ dwBaseId: this.skillId, dwLevel: level, hidePre: true }, false);
  }
}

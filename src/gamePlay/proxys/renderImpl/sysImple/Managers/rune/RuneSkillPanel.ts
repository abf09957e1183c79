/*
 * Lists the rune skills of the level whose tab is picked, straight from the tables and whatever
 * runes the player has. It starts at the first tab each time.
 */
import { fuwen3UI } from '#ui/fuwen3UI';
import { ManagerBase } from '../ManagerBase.ts';
import { runeSkillRow } from './Rune.ts';
import { RuneSkillTpl } from './tpl/RuneSkillTpl.ts';

/** All skills that runes can have, a tab a level. */
export class RuneSkillPanel extends ManagerBase<fuwen3UI> {
  constructor() {
    super(fuwen3UI, { free: true });
  }

  override initPanel(): void {
    this.view.tabLev.on('change', this, this.redraw);
  }

  override preOpen(): void {
    this.view.tabLev.selectedIndex = 0;
  }

  override draw(): void {
    const { tabLev, listSkill } = this.view;
    // Tabs count from 0 and levels from 1, so the first tab shows level 1.
    listSkill.array = RuneSkillTpl.all
      .filter(({ lev }) => lev === tabLev.selectedIndex + 1)
      .sort((a, b) => a.id - b.id)
      .map(({ id, lev }) => ({ dwBaseId: id, baseInfo: runeSkillRow({ dwBaseId: id, dwLevel: lev }) }));
  }
}

/*
 * Narrows the rows given to `open` to those already unlocked and of the selected camp's tab, and
 * offers them to the base picker with the card id as the choice. `candidates` reads the tab each
 * time it is asked for, so a change of tab needs no more than a redraw.
 */
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { dianjiang3UI } from '#ui/dianjiang3UI';
import { Camp } from '../../card/Camp.ts';
import type { OptionSummonTpl } from '../tpl/OptionSummonTpl.ts';
import type { HeroDraw } from './HeroDraw.ts';
import { type Candidate, HeroPicker } from './HeroPicker.ts';

const ALL_CAMPS = 0;

/** The heroes of an option summon that are unlocked by now, camp by camp. */
export class HeroPointCampSelectManager extends HeroPicker<dianjiang3UI> {
  private rows: readonly OptionSummonTpl[] = [];

  constructor() {
    super(dianjiang3UI, { free: true, forToday: true });
  }

  open(rows: readonly OptionSummonTpl[], module: HeroDraw): void {
    this.rows = rows;
    this.openFor(module);
  }

  private get unlocked(): OptionSummonTpl[] {
    // The day itself does not count: a row with `unlockDay` 3 is still locked on server day 3 and
    // appears on day 4.
    return this.rows.filter(({ unlockDay }) => unlockDay < MyLogicData.data!.openSrvDay);
  }

  /** A row names its camp by the place of its tab. */
  protected override get candidates(): readonly Candidate[] {
    const tab = this.view.tabBelong.selectedIndex;
    return this.unlocked
      .filter(({ campType }) => tab === ALL_CAMPS || tab === campType)
      .map(({ cardId }) => ({ cardId, choice: cardId }));
  }

  override initPanel(): void {
    super.initPanel();
    UITools.setList(Camp.allCampArr, this.view.tabBelong, null, () => this.redraw());
  }

  override preOpen(): void {
    this.view.tabBelong.selectedIndex = ALL_CAMPS;
  }

  override draw(): void {
    super.draw();
    this.view.boxEmptyTip.visible = !this.candidates.length;
    // Counts all rows, not those of the tab, so the hint does not depend on the camp selected.
    this.view.labLocked.visible = this.unlocked.length < this.rows.length;
  }
}

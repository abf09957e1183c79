/*
 * Draws one difficulty of the dungeon that is shown and passes a tap on its button to the manager,
 * which decides between sending at once, asking about the price and refusing.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { DailyInsBoxUI } from '#ui/cells/DailyInsBoxUI';
import { SysRef } from '../../SysRef.ts';
import type { Step } from '../training/dungeonSteps.ts';
import { showStep } from '../training/showStep.ts';
import type { DailyInsTpl } from './DailyInsTpl.ts';

/** A difficulty of a daily dungeon. */
export class DailyInsBox extends DailyInsBoxUI<Step<DailyInsTpl>> {
  override onAwake(): void {
    this.btnChlg.on('tap', this, () => SysRef.dailyInsManager.enter(this.dataSource!));
  }

  protected override showData(step: Step<DailyInsTpl>): void {
    const { diffBg, diffName, labColor, rwd, chlgCP } = step.tpl;
    this.diffLab.skin = getFullResUrl('uiAtlasClip', 'richangfuben', diffBg);
    this.labTitle.text = diffName;
    this.labTitle.color = labColor;
    this.listRwd.array = rwd;
    // maySweep is about the whole dungeon on show, so it is the same for each of its boxes.
    showStep(this, step, chlgCP, SysRef.dailyInsManager.maySweep);
  }
}

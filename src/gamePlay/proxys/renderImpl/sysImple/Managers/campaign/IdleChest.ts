/*
 * Shows the idle time as text and as a bar, and swaps the shine on the chest whenever the time
 * reaches another step.
 */
import type { Sprite } from '#engine';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { zhandou3UI } from '#ui/zhandou3UI';
import { chestIndex } from './campaignRules.ts';

/** What shines on the chest, step by step. */
const EFFECTS = [1024, 1025, 1026];

export const idleTimeText = (ms: number): string => formatByMiniSec('[hour]:[mm]:[ss]', ms, true);

/** The chest of the idle scene, which fills with the time. */
export class IdleChest {
  /**
   * No step has the index -1, so the first step shown counts as a change and gets its effect.
   */
  private index = -1;
  private effect?: Sprite | null;

  constructor(
    private readonly view: zhandou3UI,
    private readonly steps: readonly number[],
  ) {}

  show(ms: number, most: number): void {
    const { labHuntTime, progHuntT, imgHuntTreasure } = this.view;
    labHuntTime.text = idleTimeText(ms);
    progHuntT.value = ms / most;
    const index = chestIndex(this.steps, ms);
    // Callers may show the time again and again; leaving here keeps a running effect from being
    // restarted while the step is the same.
    if (index === this.index) return;
    this.index = index;
    this.effect?.destroy();
    this.effect = ResGetTools.playSkEffect(imgHuntTreasure, EFFECTS[index], 'texiao', true);
  }
}

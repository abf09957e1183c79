import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { WaveGoalCellUI } from '#ui/cells/WaveGoalCellUI';

const Text = { CLAIMED: 20, CLAIM: 457 };

export interface WaveGoal {
  words: string;
  wave: number;
  /** How far the player has come towards it. */
  curWave: number;
  rwd: readonly TableItem[];
  canGet: boolean;
  hasGet: boolean;
  claim(): void;
  /** Leads to the trial, or says why it can't. */
  go(): void;
  /** Whether the trial can't be entered today. */
  isClosed?: boolean;
}

export const unclaimedFirst = (goals: readonly WaveGoal[]): WaveGoal[] =>
  [...goals].sort((a, b) => Number(a.hasGet) - Number(b.hasGet));

/** A wave of either trial that has a reward for the first time. */
export class WaveGoalCell extends WaveGoalCellUI<WaveGoal> {
  override onAwake(): void {
    this.btnGo.on('tap', this, () => this.dataSource!.claim());
    this.btnGo1.on('tap', this, () => this.dataSource!.go());
  }

  protected override showData({ words, wave, curWave, rwd, canGet, hasGet, isClosed = false }: WaveGoal): void {
    this.labDesc2.text = words;
    this.labDesc.text = `${curWave}/`;
    this.labDesc1.text = wave;
    this.prog.value = Math.min(1, curWave / wave);
    this.listRwd.array = rwd;
    this.btnGo.visible = canGet;
    this.btnGo.disabled = hasGet;
    this.btnGo.label = StrTools.toStr(hasGet ? Text.CLAIMED : Text.CLAIM);
    this.btnGo1.visible = !canGet;
    this.btnGo1.gray = isClosed;
    this.imgTip.visible = canGet && !hasGet;
  }
}

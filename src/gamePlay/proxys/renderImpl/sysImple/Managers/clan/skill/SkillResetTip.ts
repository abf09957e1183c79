/*
 * Asks for confirmation before a reset and shows its price and the items that come back. The
 * confirming button stays locked while a countdown runs, which starts again whenever the tip is
 * drawn. What confirming does is up to the caller, through `confirm`.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { guildskill2UI } from '#ui/guildskill2UI';
import { CardJob } from '../../card/CardJob.ts';
import { TipsBase } from '../../Others/TipsBase.ts';

const Text = { WARNING: 728, RESET: 987, SKILLS: 988 };
/**
 * In seconds; the timer is given 5 * 1000 = 5000 milliseconds.
 */
const SECONDS_TO_THINK = 5;

interface Reset {
  job: number;
  price: number;
  items: readonly Item[];
  confirm(): void;
}

/** Asks before a job's skills are forgotten. */
export class SkillResetTip extends TipsBase<guildskill2UI, Reset> {
  private readonly timer = new TimerServer(TimerCountMode.COUNT_DOWN, true, '确定重置 [s]秒');

  constructor() {
    super(guildskill2UI);
  }

  override initPanel(): void {
    const { btnSure, btnCancel } = this.view;
    // Set once for the view; each count then unlocks the button when `left` reaches 0 and
    // exchanges the countdown for the plain label.
    this.timer.timerListener = (left, text) => {
      btnSure.disabled = left !== 0;
      btnSure.label = left ? text : StrTools.toStr(Text.RESET);
    };
    btnCancel.on('tap', this, this.closeMe);
    btnSure.on('tap', this, () => {
      // Called before closing, while the info is surely still that of this question.
      this._info.confirm();
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { labDesc, labJob, labCost, listItem } = this.view;
    const { job, price, items } = this._info;
    labDesc.text = StrTools.toStr(Text.WARNING).replace('{0}', CardJob.getName(job));
    labJob.text = CardJob.getName(job) + StrTools.toStr(Text.SKILLS);
    labCost.text = price;
    listItem.array = items;
    // New info means a new price, so the player gets the full time again.
    this.timer.startCount(SECONDS_TO_THINK * 1000);
  }

  override afterClose(): void {
    // Otherwise the count would go on for a closed tip.
    this.timer.stopCount();
  }
}

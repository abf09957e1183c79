import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhaohuan4UI } from '#ui/zhaohuan4UI';
import { ManagerBase } from '../ManagerBase.ts';
import { type LoopInfo, loopProgress } from './summonState.ts';
import type { SummonLoopprizesTpl } from './tpl/SummonLoopprizesTpl.ts';

const LOOP_TEXT = 172;
const CELL = 109;

/** The milestones of a count of draws. It shows what its last caller gave it: `loopInfoOf` makes that. */
export class SummonLoopprizePanel extends ManagerBase<zhaohuan4UI> {
  private summonType = -1;
  private shown?: LoopInfo & { descID: number };

  constructor() {
    super(zhaohuan4UI, { free: true });
  }

  showPanel(info: LoopInfo, summonType: number, { descID }: SummonLoopprizesTpl): void {
    this.shown = { ...info, descID };
    this.summonType = summonType;
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  /** Whether its milestones are those of this summon: the hall and events share the window. */
  isFor(summonType?: number): boolean {
    return this.isOpenOrComing && this.summonType === summonType;
  }

  refreshPanel(): void {
    this.redraw();
  }

  override beforeOpen(): boolean {
    return this.shown !== undefined;
  }

  override draw(): void {
    const { labCountTip, labCount, labTip, listRwd, proVal } = this.view;
    const { loopprize, resettime, time, descID } = this.shown!;
    const levels = loopprize.map(({ level }) => level);
    labCountTip.text = StrTools.toStr(LOOP_TEXT, [resettime]);
    labCount.text = time;
    labTip.text = StrTools.toStr(descID);
    listRwd.width = levels.length * (CELL + listRwd.spaceX) - listRwd.spaceX;
    listRwd.array = loopprize;
    proVal.width = listRwd.width - CELL / 2;
    proVal.value = loopProgress(levels, time, CELL, listRwd.spaceX) / proVal.width;
  }
}

import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { stCrossGroupInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { kuafuUI } from '#ui/kuafuUI';
import { SysRef } from '../../SysRef.ts';
import { ChapionShipCmd, CountdownType } from '../chapionship/ChapionShipCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { HubType, TrainingTpl } from '../training/TrainingTpl.ts';
import { CrossServerCmd } from './CrossServerCmd.ts';
import { CSSumPanel } from './CSSumPanel.ts';
import { setFunTime } from './funTimes.ts';
import type { HubCell } from './hubCells.ts';
import { hubCells } from './hubCells.ts';
import type { RiftCell1 } from './RiftCell1.ts';

/** The functions whose cells count down by what the server pushes. */
const COUNTING: Readonly<Record<number, number>> = {
  [CountdownType.ET_CHAMPION]: FunID.CHAPIONSHIP,
  [CountdownType.ET_TIANTI]: FunID.LADDER,
  [CountdownType.ET_DRAGONMINE]: FunID.DRAGON_VEIN,
};

/**
 * The hub of the contests between players, in two lists. A mode is a row of "mydb_liebiao_tbl"; its cell shows the dot
 * `genType(funID, 0)` and counts down from what `setFunTime` has been told.
 */
export class CrossServerManager extends ManagerBase<kuafuUI> {
  static readonly CROSS = 0;
  static readonly EPIC = 1;

  /** The list that is shown, or was last. */
  openType: number = CrossServerManager.CROSS;
  csSumInfo: stCrossGroupInfo | null = null;

  constructor() {
    super(kuafuUI, { layer: 'myMain' });
  }

  override initManager(): void {
    this.listen(LogicCmd.MSG_SRV_DATA, ({ crossgroupinfo }) => (this.csSumInfo = crossgroupinfo));
    this.listen(CrossServerCmd.RET_FIGHT_RECORD, ({ thecode }) =>
      SendMsgTools.msgByOper(CrossServerCmd.RET_FIGHT_RECORD, thecode),
    );
    this.listen(ChapionShipCmd.ACT_OPEN, ({ nType, nCoutdownval }) => {
      const funID = COUNTING[nType];
      if (funID) setFunTime(nCoutdownval, funID);
    });
  }

  /** The second list has no function of its own: it opens with the ladder. */
  open(type: number): void {
    const funID = [FunID.CROSS, FunID.LADDER][type];
    if (!funID || !SysRef.funcopenManager.panelCanOpen(funID)) return;
    this.openType = type;
    this.openMe();
  }

  /** For the bottom bar: it closes the first list, and opens that from anywhere else. */
  override openOrClose(): void {
    if (this.isOpen && this.openType === CrossServerManager.CROSS) super.openOrClose();
    else this.open(CrossServerManager.CROSS);
  }

  refreshList(): void {
    this.redraw();
  }

  override initPanel(): void {
    const { listRifts, listEpic, btnCSSum } = this.view;
    btnCSSum.on('tap', this, () => CSSumPanel.getMe().openMe());
    for (const list of [listRifts, listEpic])
      list.renderHandler = (cell, index) => this.publish(cell, list.array[index]!);
  }

  /** The tutorial finds a mode as "rift" and the number of its row. */
  private publish(cell: RiftCell1, { whole, left, right }: HubCell<TrainingTpl>): void {
    for (const [row, half] of [
      [whole ?? left, cell.imgBgLeft],
      [right, cell.imgBgRight],
    ] as const) {
      if (row) Reflect.set(this.view, `rift${row.id}`, half);
    }
  }

  override draw(): void {
    const { boxRifts, boxEpic, listRifts, listEpic } = this.view;
    const isEpic = this.openType === CrossServerManager.EPIC;
    const hub = isEpic ? HubType.EPIC : HubType.CROSS;
    boxRifts.visible = !isEpic;
    boxEpic.visible = isEpic;
    (isEpic ? listEpic : listRifts).array = hubCells(TrainingTpl.all.filter(({ panelType }) => panelType === hub));
  }

  override afterClose(): void {
    CSSumPanel.getMe().closeMe();
  }
}

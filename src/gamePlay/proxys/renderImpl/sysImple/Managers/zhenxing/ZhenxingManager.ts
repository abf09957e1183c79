/*
 * Keeps two things apart: `inUse`, the id of the shape that the line-up has, and `accepted`, the
 * row of the table that is picked now. `open` sets both before the panel opens, and taps in the
 * list then move `accepted` alone. Nothing reaches the editor of the line-up until `confirm`.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhenfagenghuanUI } from '#ui/zhenfagenghuanUI';
import { CardFormatType } from '../card/format/CardFormatType.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ZhenXingTpl } from './ZhenXingTpl.ts';

const OPENS_AT_LEVEL = 44;

const shapes = () => ZhenXingTpl.all;
const isLocked = ({ openLev }: ZhenXingTpl) => openLev > MyLogicData.getLevel();

/** A picker of shapes for the line-up that is being edited. The editor itself offers the picker of tactics. */
export class ZhenxingManager extends ManagerBase<zhenfagenghuanUI> {
  private inUse = 0;
  private accepted = -1;

  constructor() {
    super(zhenfagenghuanUI, { atlas: 'zhandou.json', free: true });
  }

  getTpl(id: number): ZhenXingTpl | null {
    return ZhenXingTpl.peek(id) ?? null;
  }

  open(shape: number): void {
    this.inUse = shape;
    // -1 if the table has no such shape: no row is picked then, and `confirm` just closes.
    this.accepted = shapes().findIndex(({ id }) => id === shape);
    this.openMe();
  }

  override initPanel(): void {
    const { listZhenxing, btnSure } = this.view;
    listZhenxing.selectEnable = true;
    listZhenxing.selectHandler = (index) => {
      const shape = shapes()[index];
      // A tap on a locked shape puts the selection back on the row accepted last, so `accepted`
      // stays as it was.
      if (shape && isLocked(shape)) listZhenxing.selectedIndex = this.accepted;
      else this.accepted = index;
    };
    btnSure.on('tap', this, this.confirm);
  }

  override draw(): void {
    const { listZhenxing } = this.view;
    listZhenxing.array = shapes().map((shape) => ({
      icon: `ui/zhandou/${shape.iconRes}`,
      name: shape.name,
      lock: { visible: isLocked(shape) },
      lockTip: `${shape.openLev}${StrTools.toStr(OPENS_AT_LEVEL)}`,
      tip: { visible: shape.id === this.inUse },
    }));
    listZhenxing.selectedIndex = this.accepted;
  }

  private confirm(): void {
    const shape = shapes()[this.accepted];
    const editor = CardFormatType.getFormatMain();
    // The editor may have been closed meanwhile, and an unchanged shape isn't set again.
    if (shape && shape.id !== this.inUse && editor?.isOpen) editor.zhenXing = shape.id;
    this.closeMe();
  }
}

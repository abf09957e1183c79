import type { View } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { CopyPickingUI } from '#ui/CopyPickingUI';
import { Choice } from '../../Others/Choice.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import type { Piece } from './LooseBag.ts';

const ENOUGH_TEXT = 1915;
const COLUMNS = 5;
const HEIGHT = { margins: 256, row: 138, empty: 604, most: 760 };

/** A few copies don't stand lost in a large window. */
function heightFor(copies: number): number {
  if (!copies) return HEIGHT.empty;
  return Math.min(HEIGHT.most, HEIGHT.margins + HEIGHT.row * Math.max(2, Math.ceil(copies / COLUMNS)));
}

interface CopyRequest {
  copies: readonly Piece[];
  needCnt: number;
  /** Those that are chosen at first. */
  selectArr?: readonly number[];
  /** Hears the choice, if the player confirms it. */
  cb(onlyIds: readonly number[]): void;
}

/** Lets the player choose the copies that a step uses up. */
export abstract class CopyPicker<Kind extends View & Omit<CopyPickingUI, keyof View>> extends TipsBase<
  Kind,
  CopyRequest
> {
  protected choice = new Choice(0);

  protected abstract drawCount(): void;

  override open(request: CopyRequest): void {
    this.choice = new Choice(request.needCnt, request.selectArr);
    super.open(request);
  }

  /** The step before has used some up while the player chooses: he goes on with what is left. */
  offer(copies: readonly Piece[], needCnt: number): void {
    this.choice = new Choice(needCnt, this.choice.ids);
    this.choice.keep(copies.map(({ onlyId }) => onlyId));
    this.renew({ ...this._info, copies, needCnt });
  }

  override initPanel(): void {
    this.view.btnAuto.on('tap', this, () => {
      this.choice.fill(this.copyIds);
      this.drawChoice();
    });
    this.view.btnSure.on('tap', this, () => {
      this.closeMe();
      this._info.cb(this.choice.ids);
    });
  }

  override renderInfo(): void {
    const { length } = this._info.copies;
    this.view.height = heightFor(length);
    this.view.boxEmpty.visible = !length;
    this.drawChoice();
  }

  private get copyIds(): number[] {
    return this._info.copies.map(({ onlyId }) => onlyId);
  }

  private drawChoice(): void {
    this.view.listCard.array = this._info.copies.map((item) => ({
      item,
      picked: this.choice.has(item.onlyId),
      toggle: () => (this.choice.toggle(item.onlyId) ? this.drawChoice() : SendMsgTools.msgByID(ENOUGH_TEXT)),
    }));
    this.view.btnAuto.gray = !this.choice.canFill(this.copyIds);
    this.drawCount();
  }
}

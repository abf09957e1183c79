import { clock, ease, type Sprite, stopTweens, tween } from '#engine';
import type { ItemBox } from '#game/kyr/render/sysTools/comp/ItemBox';
import { type Phase, type Slot, spinPhases } from './wheelRules.ts';

const POP = { frames: 5, ms: 50 };
/** For so many frames the pointer rests on its prize before anything covers it. */
const REST = 20;

/** The prizes of a wheel and its pointer, with their movements. */
export class WheelFace {
  /** The prizes are appearing, one after the other. */
  popping = false;
  private slots: readonly Slot[] = [];

  constructor(
    private readonly icons: readonly ItemBox[],
    private readonly pointer: Sprite,
  ) {}

  show(slots: readonly Slot[]): void {
    this.slots = slots;
    this.icons.forEach((icon, i) => {
      const slot = slots[i];
      icon.dataSource = slot?.itemid ? { dwBaseId: slot.itemid, dwCount: slot.intemcount } : null;
    });
    this.grayOut(slots);
  }

  grayOut(slots: readonly Slot[]): void {
    this.icons.forEach((icon, i) => {
      icon.gray = Boolean(slots[i]?.limit);
    });
  }

  popIn(): void {
    this.stop();
    this.popping = true;
    for (const icon of this.icons) icon.scale = 0;
    clock.frameOnce(POP.frames, this, this.pop, 0);
  }

  /** Calls `stopped` when the pointer stands, and `rested` a moment later. */
  spin(slot: number, stopped: () => void, rested: () => void): void {
    this.stop();
    this.turn(spinPhases(this.pointer.rotation, slot), () => {
      this.pointer.rotation %= 360;
      stopped();
      clock.frameOnce(REST, this, rested);
    });
  }

  /** Ends whatever moves, and puts the pointer back. */
  reset(): void {
    this.stop();
    this.pointer.rotation = 0;
  }

  private stop(): void {
    clock.cancelAll(this);
    stopTweens(this.pointer);
    this.popping = false;
    for (const icon of this.icons) {
      stopTweens(icon);
      icon.scale = 1;
    }
  }

  private pop(index: number): void {
    const icon = this.icons[index]!;
    const next = () => {
      if (index + 1 < this.icons.length) clock.frameOnce(POP.frames, this, this.pop, index + 1);
      else this.popping = false;
    };
    if (this.slots[index]?.itemid) tween(icon, { scale: 1 }, POP.ms, { ease: ease.backOut, onDone: next });
    else {
      icon.scale = 1;
      next();
    }
  }

  private turn([phase, ...rest]: Phase[], done: () => void): void {
    if (!phase) done();
    else {
      this.pointer.rotation = phase.from;
      tween(this.pointer, { rotation: phase.to }, phase.ms, { ease: ease.linear, onDone: () => this.turn(rest, done) });
    }
  }
}

import type { Control } from '../controls/Control.ts';
import { ease } from '../time/ease.ts';
import { type Tween, tween } from '../time/tween.ts';

/** Where a control stands at a moment of a timeline. */
export interface Keyframe {
  of: string;
  /** In ms from the start. */
  at: number;
  /** How it gets there from its last keyframe. */
  ease?: keyof typeof ease;
  to: Record<string, number>;
}

/**
 * A movement that a layout describes, played by the field or the name that it has there.
 *
 *     view.ani1.play();
 */
export class Timeline {
  readonly name: string;
  private readonly view: Control;
  private readonly keys: readonly Keyframe[];
  private running: Tween[] = [];

  constructor(name: string, view: Control, keys: readonly Keyframe[]) {
    this.name = name;
    this.view = view;
    this.keys = keys;
  }

  get duration(): number {
    return Math.max(0, ...this.keys.map((key) => key.at));
  }

  play({ loop = false, done }: { loop?: boolean; done?: () => void } = {}): void {
    this.stop();
    const last = new Map<string, number>();
    for (const { of, at, ease: name = 'linear', to } of this.keys) {
      const child = this.view.getChild(of);
      if (!child) continue;
      const from = last.get(of);
      last.set(of, at);
      if (from === undefined && at === 0) Object.assign(child, to);
      else this.running.push(tween(child, to, at - (from ?? 0), { delay: from, ease: ease[name] }));
    }
    const onDone = () => (loop ? this.play({ loop, done }) : done?.());
    this.running.push(tween({ time: 0 }, { time: 1 }, this.duration, { onDone }));
  }

  /** Puts everything where it was going. */
  finish(): void {
    this.stop();
    for (const { of, to } of this.keys) Object.assign(this.view.getChild(of) ?? {}, to);
  }

  /** Leaves everything where it is. */
  stop(): void {
    for (const one of this.running.splice(0)) one.stop();
  }
}

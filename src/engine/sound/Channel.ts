import { clock } from '../time/clocks.ts';
import { audio, type Clip } from './clip.ts';

/** What is cut off clicks; so short a fade isn't heard, but spares that. */
const SOFT = 12;

/** Something that sounds, or is about to. */
export class Channel {
  /** Called when it has come to its end by itself. */
  done: (() => void) | undefined = undefined;
  private source: AudioBufferSourceNode | undefined = undefined;
  private gain: GainNode | undefined = undefined;
  private over = false;

  /** Whether it still sounds, or will as soon as it is loaded. */
  get playing(): boolean {
    return !this.over;
  }

  /** Ends it, if need be by fading away within `fade` ms. */
  stop(fade = SOFT): void {
    if (this.over) return;
    this.over = true;
    clock.cancelAll(this);
    const { source, gain } = this;
    if (!source || !gain) return;
    ramp(gain.gain, 0, fade);
    source.stop(source.context.currentTime + fade / 1000);
  }

  /** @internal */
  start({ buffer, length }: Clip, into: GainNode | undefined, { loop = false, rate = 1, fade = 0 }): void {
    if (this.over) return;
    const context = audio();
    if (context && buffer && into) {
      this.source = new AudioBufferSourceNode(context, { buffer, loop, playbackRate: rate });
      this.gain = new GainNode(context, { gain: fade ? 0 : 1 });
      if (fade) ramp(this.gain.gain, 1, fade);
      this.source.connect(this.gain).connect(into);
      this.source.onended = () => this.gain?.disconnect();
      this.source.start();
    }
    if (!loop) clock.once(length / rate, this, this.finish);
  }

  /** @internal Ends it as if it had been played. */
  finish(): void {
    if (this.over) return;
    this.over = true;
    this.done?.();
  }
}

function ramp(volume: AudioParam, to: number, ms: number): void {
  const now = audio()!.currentTime;
  volume.cancelScheduledValues(now);
  volume.setValueAtTime(volume.value, now);
  volume.linearRampToValueAtTime(to, now + ms / 1000);
}

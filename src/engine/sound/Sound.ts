import { stage } from '../display/Stage.ts';
import { AGAIN, loader } from '../load/Loader.ts';
import { clock } from '../time/clocks.ts';
import { Channel } from './Channel.ts';
import { audio, type Clip, openOnTouch } from './clip.ts';

/** A sound that loads for longer than this isn't played any more: a click after a second confuses. */
const LATE = 1000;
/** How long one tune goes over into the next, in ms. */
const FADE = 800;

/** One of the three volumes: music, effects or voices. */
class Mixer {
  private node: GainNode | undefined = undefined;
  private _volume = 1;
  private _muted = false;

  get volume(): number {
    return this._volume;
  }
  set volume(volume: number) {
    this._volume = volume;
    this.apply();
  }

  get muted(): boolean {
    return this._muted;
  }
  set muted(muted: boolean) {
    this._muted = muted;
    this.apply();
  }

  /** @internal */
  get input(): GainNode | undefined {
    const context = audio();
    if (!this.node && context) {
      this.node = new GainNode(context);
      this.node.connect(context.destination);
      this.apply();
    }
    return this.node;
  }

  private apply(): void {
    if (this.node) this.node.gain.value = this._muted ? 0 : this._volume;
  }
}

/**
 * All that is heard. Nothing sounds before the player has touched the page, nor while the page is hidden.
 *
 *     sound.play('sound/ty_onclick.mp3');
 *     sound.play('sound/call_fire.mp3', { voice: true });     // cuts off whoever was speaking
 *     sound.playMusic('sound/BG_zhucheng.mp3');               // fades over from the last tune
 */
class Sound {
  readonly music = new Mixer();
  readonly effects = new Mixer();
  readonly voices = new Mixer();
  /** How fast effects are played from now on: battles at double speed sound like it. */
  rate = 1;

  private readonly playing = new Set<Channel>();
  private speaker: Channel | undefined = undefined;
  private tune: Channel | undefined = undefined;
  private _musicUrl = '';
  /** It is on its way. */
  private coming = false;

  constructor() {
    // what would have sounded before is over; only the music goes on
    openOnTouch(() => {
      if (this.coming) return;
      const url = this._musicUrl;
      this.stopMusic();
      if (url) this.playMusic(url);
    });
    stage.on('hide', this, () => void audio()?.suspend());
    stage.on('show', this, () => void audio()?.resume());
  }

  /** Plays an effect, or as a voice, of which there is one at a time. `done` isn't called when it is stopped. */
  play(
    url: string,
    { loop = false, voice = false, done }: { loop?: boolean; voice?: boolean; done?(): void } = {},
  ): Channel {
    const channel = new Channel();
    const mixer = voice ? this.voices : this.effects;
    if (voice) {
      this.speaker?.stop();
      this.speaker = channel;
    }
    for (const one of this.playing) if (!one.playing) this.playing.delete(one);
    this.playing.add(channel);
    channel.done = done;
    const { rate } = this;
    const asked = clock.now;
    const start = (clip: Clip | null) => {
      if (clip && (loop || clock.now - asked < LATE)) channel.start(clip, mixer.input, { loop, rate });
      else channel.finish();
    };
    loader.load(url, { kind: 'sound', priority: 2, done: start });
    return channel;
  }

  /** Ends all effects and voices; the music goes on. */
  stopAll(): void {
    for (const channel of this.playing) channel.stop();
    this.playing.clear();
  }

  /** The address of the music that plays or is about to. */
  get musicUrl(): string {
    return this._musicUrl;
  }

  /** Plays a tune over and over, until another one or `stopMusic`. `fade` is how long they go over into each other. */
  playMusic(url: string, { fade = FADE } = {}): void {
    if (url === this._musicUrl) return;
    this.forgetComing();
    this._musicUrl = url;
    this.coming = true;
    this.bring(fade);
  }

  stopMusic({ fade = FADE } = {}): void {
    this.forgetComing();
    this._musicUrl = '';
    this.tune?.stop(fade);
    this.tune = undefined;
  }

  private forgetComing(): void {
    loader.cancel(this._musicUrl, this);
    clock.cancel(this, this.bring);
    this.coming = false;
  }

  private bring(fade: number): void {
    const done = (clip: Clip | null) => {
      if (clip) this.change(clip, fade);
      else clock.once(AGAIN, this, this.bring, fade);
    };
    // a tune takes 20 MB unpacked: only the one that plays is worth it
    loader.load(this._musicUrl, { kind: 'sound', priority: 6, cache: false, owner: this, done });
  }

  private change(clip: Clip, fade: number): void {
    this.coming = false;
    const former = this.tune;
    former?.stop(fade);
    this.tune = new Channel();
    this.tune.start(clip, this.music.input, { loop: true, fade: former ? fade : 0 });
  }
}

export const sound = new Sound();

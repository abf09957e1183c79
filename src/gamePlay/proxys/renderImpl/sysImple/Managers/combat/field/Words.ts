import { BitmapLabel, clock, DESIGN, ease, type Point, type Sprite, stopTweens } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { CombatStage } from '../CombatStage.ts';
import { ImgWord } from '../ImgWord.ts';
import { ToggleWord } from '../ToggleWord.ts';
import type { Battle } from './Battle.ts';
import type { FlyingNumber } from './numberLooks.ts';

/**
 * How far above the feet they start, as a share of somebody's height, and their times in ms. A number lies on his body: there
 * it hides no face and no bars, and is nobody else's. As it flashes up it takes at most this share of the screen's width.
 */
const NUMBER = { at: 0.3, widest: 0.6, flash: 100, stay: 1000, fade: 400, overlap: 8, replaced: 150 };
/** What it becomes once somebody else acts, but not before it has stood for so many ms. */
const FAINT = { after: 400, alpha: 0.55, scale: 0.8 };
const SHOUT = { at: 0.9, width: 200, grow: 50, shrink: 150, stay: 300, fade: 500 };
const WORD = { at: 0.2, grow: 200, drift: 800, apart: 400 };
const RISE = 60;
const MARGIN = 10;
/** Of a place where nobody stands. */
const USUAL_HEIGHT = 290;

/** Something in the air. It goes where its owner goes. */
interface Flight<Kind extends Sprite = Sprite> {
  readonly one: Kind;
  readonly stage: CombatStage;
  /** His feet as the layer measures it, when his root was there, and how far it is above them. */
  feet: Point;
  from: { x: number; y: number; parent: Sprite | null };
  up: number;
  readonly since: number;
  /** A number that tells what somebody else has done than he who acts. */
  faint?: boolean;
  heals?: boolean;
  /** How wide it is apart from its scale, if that isn't its own width. */
  readonly width?: number;
  readonly recover: () => void;
}

/** Each number makes way, upwards, for the newer ones that it would cover. */
function pileUp(numbers: readonly Flight<BitmapLabel>[]): void {
  const lowestFirst: { x: number; y: number; width: number; height: number }[] = [];
  for (const flight of numbers) {
    const { x, width, height } = flight.one;
    let { y } = flight.one;
    for (const newer of lowestFirst) {
      const apart = (height + newer.height) / 2 - NUMBER.overlap;
      const covers = Math.abs(x - newer.x) < (width + newer.width) / 2 && Math.abs(y - newer.y) < apart;
      if (covers) y = newer.y - apart;
    }
    flight.up += flight.one.y - y;
    flight.one.y = y;
    lowestFirst.push({ x, y, width, height });
    lowestFirst.sort((a, b) => b.y - a.y);
  }
}

function endFlash(number: BitmapLabel): void {
  stopTweens(number);
  number.filters = null;
}

/** Things that fly up are made once and used by all battles. */
class Pool<Kind extends Sprite> {
  private readonly free: Kind[] = [];

  constructor(private readonly make: () => Kind) {}

  take(): Kind {
    const one = this.free.pop() ?? this.make();
    one.alpha = 1;
    one.scale = 1;
    return one;
  }

  recover(one: Kind): void {
    this.free.push(one.removeSelf());
  }
}

/** The numbers lie over all else that flies: the word for a status rises through them. */
const labels = new Pool(() => Object.assign(new BitmapLabel(), { anchorX: 0.5, anchorY: 0.5, zOrder: 1 }));
const shouts = new Pool(() => new ToggleWord());
const imgWords = new Pool(() => new ImgWord());

/** Numbers, shouts and words that fly up from the fighters. Nothing flies while nobody looks. */
export class Words {
  private readonly flying = new Set<Flight>();
  /** The numbers that still stand, the newest first; of all places together, since they are wider than one. */
  private flyNumRcd: Flight<BitmapLabel>[] = [];
  /** When the last word of each place started, or will. */
  private readonly flyWordRcd = new Map<CombatStage, number>();
  /** Between them all is seen, as the layer measures it at this zoom. */
  private edges = { zoom: 0, left: 0, right: 0 };

  constructor(private readonly battle: Battle) {}

  flyNum(stage: CombatStage, { font, text, peak, heals }: FlyingNumber): void {
    const { battle } = this;
    const flight = this.launch(labels, stage, NUMBER.at);
    if (!flight) return;
    flight.heals = heals;
    const label = flight.one;
    label.font = font;
    label.text = text;
    for (const earlier of this.flyNumRcd) if (earlier.faint) this.replace(earlier);
    this.flyNumRcd.unshift(flight);
    this.keepLastBlows();
    this.place();
    pileUp(this.flyNumRcd);
    label.filters = [MyFilters.whiteFilter];
    const settle = () => {
      label.filters = null;
      battle.tween(label, { scale: 1 }, NUMBER.flash);
    };
    // however great the blow, it stays on him, and doesn't hide his whole row
    const { left, right } = this.edges;
    const most = (NUMBER.widest * (right - left)) / (label.width || 1);
    battle.tween(label, { scale: Math.max(1, Math.min(peak, most)) }, NUMBER.flash, {
      ease: ease.quadOut,
      onDone: settle,
    });
    battle.timeRun(2 * NUMBER.flash + NUMBER.stay, () => {
      if (!this.takeDown(flight)) return;
      battle.tween(flight, { up: flight.up + RISE }, NUMBER.fade);
      this.fadeOut(flight, NUMBER.fade);
    });
  }

  /** Somebody else acts: what still stands is none of his doing. It grows faint, and leaves as his first blow lands. */
  standBack(): void {
    for (const flight of this.flyNumRcd) {
      this.battle.timeRun(flight.since + FAINT.after - this.battle.now, () => {
        if (!this.flyNumRcd.includes(flight)) return;
        flight.faint = true;
        endFlash(flight.one);
        flight.one.alpha = FAINT.alpha;
        flight.one.scale = FAINT.scale;
      });
    }
  }

  /** A shout in a bubble. */
  flyWord(stage: CombatStage | undefined, image: string | number): void {
    const { battle } = this;
    const flight = stage && StrTools.validResID(image) ? this.launch(shouts, stage, SHOUT.at, SHOUT.width) : undefined;
    if (!flight) return;
    const shout = flight.one;
    // it would hide the words
    shout.parent!.addChildAt(shout, 0);
    shout.setWord(String(image));
    const shrink = () => battle.tween(shout, { scale: 1 }, SHOUT.shrink);
    battle.tween(shout, { scale: 1.5 }, SHOUT.grow, { onDone: shrink });
    battle.timeRun(SHOUT.stay, () => this.fadeOut(flight, SHOUT.fade));
  }

  /** The words of one place wait for each other. */
  flyImgWord(stage: CombatStage | undefined, image?: string | number): void {
    const { battle } = this;
    if (!stage || !StrTools.validResID(image)) return;
    const start = Math.max(battle.now, (this.flyWordRcd.get(stage) ?? -WORD.apart) + WORD.apart);
    this.flyWordRcd.set(stage, start);
    battle.timeRun(start - battle.now, () => this.startImgWord(stage, String(image)));
  }

  private startImgWord(stage: CombatStage, image: string): void {
    const { battle } = this;
    const flight = this.launch(imgWords, stage, WORD.at);
    if (!flight) return;
    const word = flight.one;
    word.word.resID = image;
    const drift = () => {
      battle.tween(word, { scale: 1 }, WORD.grow);
      battle.tween(flight, { up: flight.up + RISE }, WORD.drift, { onDone: () => this.recover(flight) });
    };
    battle.tween(word, { scale: 2 }, WORD.grow);
    battle.tween(flight, { up: flight.up + RISE }, WORD.grow, { onDone: drift });
  }

  clear(): void {
    clock.cancel(this, this.follow);
    this.flyNumRcd = [];
    for (const one of [...this.flying]) this.recover(one);
  }

  // ---- where they are ----

  private launch<Kind extends Sprite>(
    pool: Pool<Kind>,
    stage: CombatStage,
    share: number,
    width?: number,
  ): Flight<Kind> | undefined {
    const layer = this.battle.view.boxWordLayer;
    if (!layer.displayed) return undefined;
    const one = layer.addChild(pool.take());
    one.meant = 'drifts';
    const { root, model } = stage;
    const feet = root.toNode({ x: 0, y: 0 }, layer);
    const up = feet.y - root.toNode({ x: 0, y: -share * (model?.bodyHeight || USUAL_HEIGHT) }, layer).y;
    const { x, y, parent } = root;
    const flight = {
      one,
      stage,
      feet,
      from: { x, y, parent },
      up,
      since: this.battle.now,
      width,
      recover: () => pool.recover(one),
    };
    this.flying.add(flight);
    this.follow();
    return flight;
  }

  /** Whoever was hurt as he struck takes home what tells it: over a comrade it would be that one's. */
  private follow(): void {
    if (!this.flying.size) return;
    this.place();
    clock.later(this, this.follow);
  }

  /** In each frame: what stands still is not measured again. */
  private place(): void {
    const { boxWordLayer, boxField } = this.battle.view;
    if (boxField.scale !== this.edges.zoom) this.measureScreen();
    const { left, right } = this.edges;
    const middle = (left + right) / 2;
    for (const flight of this.flying) {
      const { one, stage, from, up, width = one.width } = flight;
      const { x, y, parent } = stage.root;
      if (x !== from.x || y !== from.y || parent !== from.parent) {
        flight.from = { x, y, parent };
        flight.feet = stage.root.toNode({ x: 0, y: 0 }, boxWordLayer);
      }
      // over the back ranks it would hang over the edge
      const play = Math.max(0, (right - left - width * one.scale) / 2);
      one.pos(Math.max(middle - play, Math.min(middle + play, flight.feet.x)), flight.feet.y - up);
    }
  }

  /** The camera may have closed in. */
  private measureScreen(): void {
    const { view } = this.battle;
    const reach = (x: number) => view.toNode({ x, y: 0 }, view.boxWordLayer).x;
    this.edges = { zoom: view.boxField.scale, left: reach(MARGIN), right: reach(DESIGN.width - MARGIN) };
  }

  // ---- how they go ----

  /** Where several are struck, the last blow of each is read, and what has healed him last; the counter has the sum. */
  private keepLastBlows(): void {
    const numbers = this.flyNumRcd;
    if (numbers.every(({ stage }) => stage === numbers[0]!.stage)) return;
    const [struck, healed] = [new Set<CombatStage>(), new Set<CombatStage>()];
    for (const flight of numbers) {
      const read = flight.heals ? healed : struck;
      if (read.has(flight.stage)) this.replace(flight);
      read.add(flight.stage);
    }
  }

  /** Gives whether the number still stood. */
  private takeDown(flight: Flight<BitmapLabel>): boolean {
    const stood = this.flyNumRcd.includes(flight);
    this.flyNumRcd = this.flyNumRcd.filter((other) => other !== flight);
    return stood;
  }

  private replace(flight: Flight<BitmapLabel>): void {
    this.takeDown(flight);
    endFlash(flight.one);
    this.fadeOut(flight, NUMBER.replaced);
  }

  private fadeOut(flight: Flight, ms: number): void {
    this.battle.tween(flight.one, { alpha: 0 }, ms, { onDone: () => this.recover(flight) });
  }

  private recover(flight: Flight): void {
    if (this.flying.delete(flight)) flight.recover();
  }
}

import { BitmapLabel, DESIGN, ease, type Sprite } from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { CombatStage } from '../CombatStage.ts';
import { ImgWord } from '../ImgWord.ts';
import { ToggleWord } from '../ToggleWord.ts';
import type { Battle } from './Battle.ts';
import type { FlyingNumber } from './numberLooks.ts';

/** How far above the feet they start, lower on the small, and their times in ms. */
const NUMBER = { above: 270, flash: 100, stay: 1000, fade: 400, overlap: 8 };
const SHOUT = { above: 260, width: 200, grow: 50, shrink: 150, stay: 300, fade: 500 };
const WORD = { above: 60, grow: 200, drift: 800, apart: 400 };
const RISE = 60;
const MARGIN = 10;

/** How wide the screen is, as a layer measures it. */
const screenWidth = (layer: Sprite) => DESIGN.width / layer.scale;

/** Where the middle of something so wide may be: over the back ranks it would hang over the edge. */
function withinScreen({ x, parent }: Sprite, width: number): number {
  const middle = screenWidth(parent!) / 2;
  const play = Math.max(0, middle - MARGIN - width / 2);
  return Math.max(middle - play, Math.min(middle + play, x));
}

/** Each number makes way, upwards, for the newer ones that it would cover. */
function pileUp(stack: readonly BitmapLabel[]): void {
  const lowestFirst: { x: number; y: number; width: number; height: number }[] = [];
  for (const label of stack) {
    const { x, width, height } = label;
    for (const newer of lowestFirst) {
      const apart = (height + newer.height) / 2 - NUMBER.overlap;
      const covers = Math.abs(x - newer.x) < (width + newer.width) / 2 && Math.abs(label.y - newer.y) < apart;
      if (covers) label.y = newer.y - apart;
    }
    lowestFirst.push({ x, y: label.y, width, height });
    lowestFirst.sort((a, b) => b.y - a.y);
  }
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
  /** What is in the air, and how it is given back. */
  private readonly flying = new Map<Sprite, () => void>();
  /** The numbers that still stand, the newest first; of all places together, since they are wider than one. */
  private readonly flyNumRcd: BitmapLabel[] = [];
  /** When the last word of each place started, or will. */
  private readonly flyWordRcd = new Map<CombatStage, number>();

  constructor(private readonly battle: Battle) {}

  flyNum(stage: CombatStage, { font, text, peak }: FlyingNumber): void {
    const { battle } = this;
    const label = this.launch(labels, stage, NUMBER.above);
    if (!label) return;
    label.font = font;
    label.text = text;
    label.x = withinScreen(label, label.width);
    // at an edge it swells inwards
    const onStep = () => {
      const width = label.width * label.scale;
      label.anchorX = 0.5 + (label.x - withinScreen(label, width)) / (width || 1);
    };
    onStep();
    const stack = this.flyNumRcd;
    stack.unshift(label);
    pileUp(stack);
    const leave = () => {
      if (stack.includes(label)) stack.length = stack.indexOf(label);
      battle.tween(label, { y: label.y - RISE, alpha: 0 }, NUMBER.fade, { onDone: () => this.recover(label) });
    };
    const settle = () => {
      label.filters = null;
      battle.tween(label, { scale: 1 }, NUMBER.flash, { onStep });
      battle.timeRun(NUMBER.flash + NUMBER.stay, leave);
    };
    label.filters = [MyFilters.whiteFilter];
    // however great the blow, the whole number is seen
    const most = (screenWidth(label.parent!) - 2 * MARGIN) / (label.width || 1);
    battle.tween(label, { scale: Math.max(1, Math.min(peak, most)) }, NUMBER.flash, {
      ease: ease.quadOut,
      onStep,
      onDone: settle,
    });
  }

  /** A shout in a bubble. */
  flyWord(stage: CombatStage | undefined, image: string | number): void {
    const { battle } = this;
    const shout = stage && StrTools.validResID(image) ? this.launch(shouts, stage, SHOUT.above) : undefined;
    if (!shout) return;
    // it would hide the words
    shout.parent!.addChildAt(shout, 0);
    shout.x = withinScreen(shout, SHOUT.width);
    shout.setWord(String(image));
    const shrink = () => battle.tween(shout, { scale: 1 }, SHOUT.shrink);
    battle.tween(shout, { scale: 1.5 }, SHOUT.grow, { onDone: shrink });
    battle.tween(shout, { alpha: 0 }, SHOUT.fade, { delay: SHOUT.stay, onDone: () => this.recover(shout) });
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
    const word = this.launch(imgWords, stage, WORD.above);
    if (!word) return;
    word.word.resID = image;
    const drift = () => {
      battle.tween(word, { scale: 1 }, WORD.grow);
      battle.tween(word, { y: word.y - RISE }, WORD.drift, { onDone: () => this.recover(word) });
    };
    battle.tween(word, { y: word.y - RISE, scale: 2 }, WORD.grow, { onDone: drift });
  }

  clear(): void {
    for (const one of [...this.flying.keys()]) this.recover(one);
  }

  private launch<Kind extends Sprite>(
    pool: Pool<Kind>,
    { modelStage, model }: CombatStage,
    above: number,
  ): Kind | undefined {
    const layer = this.battle.view.boxWordLayer;
    if (!layer.displayed) return undefined;
    const one = layer.addChild(pool.take());
    const { x, y } = modelStage.toNode({ x: -modelStage.x, y: -Math.min(above, model?.bodyHeight || above) }, layer);
    one.pos(x, y);
    one.meant = 'drifts';
    this.flying.set(one, () => pool.recover(one));
    return one;
  }

  private recover(one: Sprite): void {
    this.flying.get(one)?.();
    this.flying.delete(one);
  }
}

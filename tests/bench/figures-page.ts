/*
 * Runs in the browser and sets two pictures of the same fight side by side: one made of the
 * engine's roles, bars and labels, the other of plain PixiJS nodes. `measure` loads what both
 * need, builds a fighter of each sort for every model at the same place, and then times a frame of
 * each in turn. Bars and numbers follow from the frame's count and the fighter's index alone, so
 * both sides have the same changes to make.
 */
import { Container, NineSliceSprite, Sprite as PixiSprite, type Texture, WebGLRenderer } from 'pixi.js';
import {
  advance,
  BitmapLabel,
  defineViews,
  type Layout,
  loader,
  ProgressBar,
  type SkeletonTemplate,
  stage,
  startEngine,
} from '#engine';
import { TplParser } from '#game/resource/pattern/TplParser';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { BareFigure, drawNothing, load, time } from './bare-page.ts';

const ROUNDS = 90;
const MOTIONS = ['run', 'idle', 'bored'];
const FONT = 'num_shanghai';
const BARS = [
  { fill: 'ui/baseUI/fill-health.png', y: -330 },
  { fill: 'ui/baseUI/fill-energy.png', y: -306 },
];
const GROOVE = 'ui/baseUI/groove.png';
const WIDTH = 120;

/** The share that a bar shows in a frame, and the number above it. */
const shareAt = (frame: number, i: number) => ((frame * 7 + i * 31) % 100) / 100;
/**
 * Frame 1 and fighter 2 give 13 + 2 = 15, so "-12355". The number stays between 12340 and 13239,
 * hence six characters with the minus; `bareFighter` relies on that when it makes its signs once
 * and for all.
 */
const numberAt = (frame: number, i: number) => `-${12_340 + ((frame * 13 + i) % 900)}`;

interface Fighter {
  bars: ProgressBar[];
  number: BitmapLabel;
}

/** Somebody who fights, with all that the battle hangs on him. */
function fighter(model: string, i: number, x: number, y: number): Fighter {
  const role = AvatarProxy.getPlayerRole({ arModels: [model, 0], combat: true, point: { x, y }, dir: i % 2 });
  role.scale = 0.6;
  role.gotoAndPlay(true, MOTIONS[i % MOTIONS.length]!, true);
  stage.addChild(role);
  const bars = BARS.map(({ fill, y }) => {
    const bar = role.addChild(new ProgressBar());
    bar.skin = GROOVE;
    bar.bar = fill;
    bar.inset = 3;
    bar.pos(-WIDTH / 2, y);
    bar.width = WIDTH;
    return bar;
  });
  const number = role.addChild(new BitmapLabel());
  number.font = FONT;
  number.y = -380;
  return { bars, number };
}

interface Bare {
  doll: BareFigure;
  fills: NineSliceSprite[];
  signs: PixiSprite[];
}

function bareFighter(root: Container, template: SkeletonTemplate, i: number, x: number, y: number): Bare {
  const body = root.addChild(new Container({ x, y, scale: 0.6 }));
  const shadow = body.addChild(new PixiSprite(loader.get<Texture>('ui/baseUI/touying.png')));
  shadow.anchor.set(0.5);
  const doll = body.addChild(new BareFigure(template, MOTIONS[i % MOTIONS.length]!));
  // Only the doll is mirrored, for the odd ones as with `dir` in `fighter`; turning the whole body
  // would mirror bars and numbers too.
  doll.scale.x = i % 2 ? -1 : 1;
  const fills = BARS.map(({ fill, y }) => {
    body.addChild(new NineSliceSprite({ texture: loader.get<Texture>(GROOVE)!, width: WIDTH, x: -WIDTH / 2, y }));
    // Moved by 3 both ways, the same as the `inset` of the engine's bar. Its width is left to the
    // frames, which set it anew each time.
    return body.addChild(new NineSliceSprite({ texture: loader.get<Texture>(fill)!, x: 3 - WIDTH / 2, y: y + 3 }));
  });
  // One sprite for each character; their textures and places come with the first frame.
  const signs = Array.from(numberAt(0, 0), () => body.addChild(new PixiSprite({ y: -380 })));
  return { doll, fills, signs };
}

/** A frame of 18 who fight, in ms of script: ours, and that of the bare renderer with the same things in the same places. */
async function measure(models: string[]): Promise<{ ours: number; bare: number }[]> {
  // The engine is started by hand, so this timer moves it on while files load and the fighters'
  // pictures arrive. It has to stop before the measuring, which makes its own frames.
  const ticking = setInterval(() => advance(16), 4);
  loader.base = 'http://game/res/';
  await startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  defineViews((await load('uiCfg/ui.json', 'json')) as Record<string, Layout>);
  TplParser.getIns().parse(await load('template/templates', 'bytes'));
  await load('res/atlas/ui/baseUI.json', 'atlas');
  const { glyphs } = await load(`bitmapFont/${FONT}.fnt`, 'bitmapFont');
  const templates = await Promise.all(models.map((id) => load(`avatar/${id}/${id}.sk`, 'skeleton')));

  const renderer = new WebGLRenderer();
  await renderer.init({ width: stage.width, height: stage.height, resolution: 200 / stage.height });
  const root = new Container();
  // Six in a row, 120 apart, and 260 from row to row: fighter 7 stands at x 70 + 120 = 190 and y
  // 400 + 260 = 660.
  const place = (i: number) => [70 + (i % 6) * 120, 400 + Math.floor(i / 6) * 260] as const;
  const fighters = models.map((model, i) => fighter(model, i, ...place(i)));
  const bare = templates.map((template, i) => bareFighter(root, template, i, ...place(i)));
  await new Promise((arrived) => setTimeout(arrived, 500));
  clearInterval(ticking);

  let frame = 0;
  const ours = () => {
    frame++;
    fighters.forEach(({ bars, number }, i) => {
      for (const bar of bars) bar.value = shareAt(frame, i);
      number.text = numberAt(frame, i);
    });
    advance(16);
  };
  // Each side counts its own frames, so that both show the same shares and numbers in the same
  // round.
  let bareFrame = 0;
  const theirs = () => {
    bareFrame++;
    bare.forEach(({ doll, fills, signs }, i) => {
      doll.next();
      // The groove leaves 120 - 6 = 114 for the fill. A share of 0.5 gives 57, while 0.07 would
      // give about 8 and is held at 16.
      for (const fill of fills) fill.width = Math.max(16, (WIDTH - 6) * shareAt(bareFrame, i));
      let x = 0;
      const number = numberAt(bareFrame, i);
      for (const [n, sign] of signs.entries()) {
        // This `advance` is the width by which the next letter moves on, and hides the engine's
        // function of that name inside the loop.
        const { texture, advance } = glyphs.get(number[n]!)!;
        sign.texture = texture;
        sign.x = x;
        x += advance;
      }
    });
    renderer.render(root);
  };
  drawNothing();
  // Taking turns spreads whatever slows the machine down for a while over both sides.
  const rounds = Array.from({ length: ROUNDS }, () => ({ ours: time(ours), bare: time(theirs) }));
  // The first ten rounds, in which code and caches are still warming up, are dropped; 80 remain.
  return rounds.slice(10);
}

// Makes `measure` callable by name from outside the module.
Object.assign(globalThis, { measure });

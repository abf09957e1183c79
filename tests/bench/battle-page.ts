/*
 * Runs the same battle scene in the engine and in plain Pixi, and exposes `measure` on the page
 * for a caller outside. Both scenes get their pictures, texts and figures in the same order and
 * read one table of moves, so they differ only in who does the work. Loading and building come
 * first, then drawing is switched off for both, and then the timed rounds begin.
 */
import { Container, Sprite as PixiSprite, WebGLRenderer } from 'pixi.js';
import { advance, Image, Label, loader, Skeleton, type Sprite, stage, startEngine } from '#engine';
import { BareFigure, drawNothing, load, time } from './bare-page.ts';

const PICTURES = 300;
const LABELS = 100;
const ROUNDS = 90;
/** How the pictures and texts move: place, turn, scale and alpha of each, for so many frames before it begins anew. */
const SAMPLES = 30;
/**
 * Laid out frame by frame, with five numbers for each node. Node 5 in frame 2 starts at (2 * 400 +
 * 5) * 5 = 4025.
 */
const moves = new Float64Array(SAMPLES * (PICTURES + LABELS) * 5);
for (let at = 0, i = 0; at < moves.length; at += 5, i++) {
  const node = i % (PICTURES + LABELS);
  // `(i - node) / 400` is the frame, so a sine wave is completed in 30 frames and the table
  // repeats without a jump. Adding `node` shifts the phase, which keeps the nodes from moving in
  // step.
  const wave = Math.sin((2 * Math.PI * (i - node)) / (PICTURES + LABELS) / SAMPLES + node);
  moves.set([((node * 37) % 700) + wave * 20, (node * 91) % 1300, wave * 30, 1 + wave / 5, 0.7 + wave / 4], at);
}

/** A battle's frame in ms of script: ours, and that of the bare renderer with the same parts in the same places. */
async function measure(figures: string[]): Promise<{ ours: number; bare: number }[]> {
  // Frames have to go on while the figures load. The interval ends before measuring, or its frames
  // would add to the engine's work.
  const ticking = setInterval(() => advance(16), 4);
  loader.base = 'http://game/res/';
  await startEngine({ canvas: document.querySelector('canvas')!, byHand: true });
  const templates = await Promise.all(figures.map((id) => load(`avatar/${id}/${id}.sk`, 'skeleton')));
  clearInterval(ticking);

  const renderer = new WebGLRenderer();
  await renderer.init({ width: stage.width, height: stage.height, resolution: 200 / stage.height });
  const root = new Container();
  // Six figures stand in a row: number 7 comes to x = 40 + 110 = 150 and y = 300 + 200 = 500.
  const place = (i: number) => ({ x: 40 + (i % 6) * 110, y: 300 + Math.floor(i / 6) * 200 });
  const small = templates[0]!.textures![0]!;
  const ours: Sprite[] = [];
  const theirs: Container[] = [];
  for (let i = 0; i < PICTURES + LABELS; i++) {
    const node = i < PICTURES ? new Image() : new Label();
    if (node instanceof Image) node.texture = small;
    else node.text = `${i * 137}`;
    ours.push(stage.addChild(node));
    // On the bare side a text is stood for by one more sprite with the same small picture.
    theirs.push(root.addChild(new PixiSprite(small)));
  }

  const bare = templates.map((template, i) => {
    const doll = stage.addChild(new Skeleton(template)).pos(place(i).x, place(i).y);
    doll.scale = 0.6;
    doll.mode = 'live';
    doll.play('run', { loop: true });
    const body = root.addChild(new BareFigure(template, 'run'));
    body.position.copyFrom(place(i));
    body.scale.set(0.6);
    return body;
  });
  let step = 0;
  const frame = () => {
    let at = (step++ % SAMPLES) * ours.length * 5;
    for (const node of ours) {
      node.pos(moves[at]!, moves[at + 1]!);
      node.rotation = moves[at + 2]!;
      node.scale = moves[at + 3]!;
      node.alpha = moves[at + 4]!;
      at += 5;
    }
    advance(16);
  };
  let sample = 0;
  const bareFrame = () => {
    let at = (sample++ % SAMPLES) * theirs.length * 5;
    for (const node of theirs) {
      node.position.set(moves[at]!, moves[at + 1]!);
      // Pixi takes degrees in `angle` but radians in `rotation`, and the table holds degrees, up
      // to 30 either way.
      node.angle = moves[at + 2]!;
      node.scale.set(moves[at + 3]!);
      node.alpha = moves[at + 4]!;
      at += 5;
    }
    for (const figure of bare) figure.next();
    renderer.render(root);
  };
  drawNothing();
  const rounds = Array.from({ length: ROUNDS }, () => ({ ours: time(frame), bare: time(bareFrame) }));
  // The first ten rounds serve as a warm-up, which leaves 80.
  return rounds.slice(10);
}

Object.assign(globalThis, { measure });

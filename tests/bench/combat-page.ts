import { Container, NineSliceSprite, Sprite as PixiSprite, Texture, WebGLRenderer } from 'pixi.js';
import { advance, BitmapLabel, battleClock, Image, Label, Skeleton, type Sprite, stage } from '#engine';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { BareFigure, drawNothing } from './bare-page.ts';

const FRAME = 1000 / 60;
const BLOCK = 50;

export interface Frames {
  ours: number[];
  bare: number[];
}

/** What is on the stage now, in the bare renderer's own nodes. */
function mirror(node: Sprite, figures: BareFigure[]): Container {
  const twin = new Container({ x: node.x, y: node.y, alpha: node.alpha, blendMode: node.blend });
  twin.scale.set(node.scaleX, node.scaleY);
  if (node instanceof Skeleton && node.template?.textures && node.template.motion(node.motion)) {
    figures.push(twin.addChild(new BareFigure(node.template, node.motion)));
  } else if (node instanceof Image && node.texture) {
    twin.addChild(node.borders ? new NineSliceSprite(node.texture) : new PixiSprite(node.texture));
  } else if (node instanceof Label || node instanceof BitmapLabel) {
    for (const _ of String(node.text)) twin.addChild(new PixiSprite(Texture.WHITE));
  }
  for (const child of node.inDrawingOrder) if (child.visible) twin.addChild(mirror(child, figures));
  return twin;
}

function timed(frame: () => void): number[] {
  return Array.from({ length: BLOCK }, () => {
    const start = performance.now();
    frame();
    return performance.now() - start;
  });
}

/** The running battle at ×5, in ms of script a frame; in turns with the bare renderer showing what the battle has come to. */
async function measureBattle(): Promise<Frames> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: stage.width, height: stage.height, resolution: 200 / stage.height });
  drawNothing();
  battleClock.scale = 5;
  const frames: Frames = { ours: [], bare: [] };
  while (SysRef.previewInsField.combating) {
    const figures: BareFigure[] = [];
    const root = mirror(stage, figures);
    const bareFrame = () => {
      for (const figure of figures) figure.next();
      renderer.render(root);
    };
    // its textures are brought to the device here
    bareFrame();
    frames.bare.push(...timed(bareFrame));
    root.destroy({ children: true });
    frames.ours.push(...timed(() => advance(FRAME)));
    await new Promise((next) => setTimeout(next, 20));
  }
  return frames;
}

Object.assign(globalThis, { measureBattle });

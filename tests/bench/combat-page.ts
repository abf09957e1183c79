import { Container, NineSliceSprite, Sprite as PixiSprite, Texture, WebGLRenderer } from 'pixi.js';
import { advance, BitmapLabel, battleClock, Image, Label, Skeleton, type Sprite, stage } from '#engine';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { noteQuestion } from '#gamePlay/proxys/renderImpl/sysImple/whereabouts';
import { BareFigure, drawNothing } from './bare-page.ts';

const FRAME = 1000 / 60;
const BLOCK = 50;

export interface Frames {
  ours: number[];
  bare: number[];
}

type Change = () => void;

interface Twin {
  box: Container;
  /** What it draws itself. */
  drawn?: Container;
  kind?: unknown;
  look?: unknown;
  place: number[];
  children: Container[];
}

const isSame = (some: readonly unknown[], others: readonly unknown[]) =>
  some.length === others.length && some.every((one, i) => one === others[i]);

/** The stage in the bare renderer's own nodes. All that a frame changes is found and made beforehand, so it has only to be done. */
class Mirror {
  readonly root = new Container();
  private readonly twins = new Map<Sprite, Twin>();
  private changes: Change[] = [];

  constructor(private readonly renderer: WebGLRenderer) {
    for (const change of this.follow()) change();
  }

  /** What has changed on the stage since this was last asked. */
  follow(): Change[] {
    this.changes = [];
    const box = this.twinOf(stage);
    if (!box.parent) this.root.addChild(box);
    return this.changes;
  }

  destroy(): void {
    for (const { box, drawn } of this.twins.values()) for (const one of [drawn, box]) one?.destroy();
    this.root.destroy();
  }

  private twinOf(node: Sprite): Container {
    const { twins, changes } = this;
    const twin = twins.get(node) ?? { box: new Container(), place: [], children: [] };
    twins.set(node, twin);
    const { box } = twin;
    const { x, y, scaleX, scaleY, rotation, alpha, blend } = node;
    const place = [x, y, scaleX, scaleY, rotation, alpha];
    if (!isSame(place, twin.place)) {
      twin.place = place;
      changes.push(() => {
        box.position.set(x, y);
        box.scale.set(scaleX, scaleY);
        box.angle = rotation;
        box.alpha = alpha;
      });
    }
    if (box.blendMode !== blend) box.blendMode = blend;
    this.draw(node, twin);
    const { drawn } = twin;
    if (drawn instanceof BareFigure) changes.push(() => drawn.next());
    const children = node.inDrawingOrder.filter(({ visible }) => visible).map((child) => this.twinOf(child));
    if (drawn) children.unshift(drawn);
    const before = twin.children;
    if (isSame(children, before)) return box;
    const gone = before.filter((one) => !children.includes(one));
    const came = [...children.entries()].filter(([, one]) => !before.includes(one));
    twin.children = children;
    changes.push(() => {
      for (const one of gone) box.removeChild(one);
      for (const [i, one] of came) box.addChildAt(one, Math.min(i, box.children.length));
    });
    return box;
  }

  /** What only looks different keeps its nodes, as it does on the stage. */
  private draw(node: Sprite, twin: Twin): void {
    const { changes } = this;
    const { drawn } = twin;
    const [kind, look] = contentOf(node);
    if (kind !== twin.kind) {
      twin.kind = kind;
      twin.drawn = this.make(node);
    } else if (look !== twin.look) {
      if (drawn instanceof BareFigure) changes.push(drawn.prepare(look as string));
      else if (drawn instanceof PixiSprite || drawn instanceof NineSliceSprite) {
        const texture = look as Texture;
        this.upload(texture);
        changes.push(() => {
          drawn.texture = texture;
        });
      } else if (drawn) changes.push(() => write(drawn, look as number));
    }
    twin.look = look;
  }

  private make(node: Sprite): Container | undefined {
    const [kind, look] = contentOf(node);
    let drawn: Container | undefined;
    if (node instanceof Skeleton && kind) drawn = new BareFigure(node.template!, look as string);
    else if (kind === 'nine') drawn = new NineSliceSprite(look as Texture);
    else if (kind === 'picture') drawn = new PixiSprite(look as Texture);
    else if (kind === 'text') {
      drawn = new Container();
      write(drawn, look as number);
    }
    for (const part of drawn instanceof BareFigure ? drawn.children : [drawn]) {
      if (part instanceof PixiSprite || part instanceof NineSliceSprite) this.upload(part.texture);
    }
    return drawn;
  }

  /** The device has ours from the battle's first time. */
  private upload({ source }: Texture): void {
    this.renderer.texture.initSource(source);
  }
}

/** What a node draws itself: whatever needs other nodes when it changes, and what doesn't. */
function contentOf(node: Sprite): [kind: unknown, look?: unknown] {
  if (node instanceof Skeleton && node.template?.textures && node.template.motion(node.motion)) {
    return [node.template, node.motion];
  }
  if (node instanceof Image && node.texture) return [node.borders ? 'nine' : 'picture', node.texture];
  if (node instanceof Label || node instanceof BitmapLabel) return ['text', String(node.text).length];
  return [undefined];
}

/** Shows so many letters; those that are left over wait for a longer text. */
function write(text: Container, length: number): void {
  while (text.children.length < length) text.addChild(new PixiSprite(Texture.WHITE));
  for (const [i, letter] of text.children.entries()) letter.alpha = i < length ? 1 : 0;
}

function timed(frame: () => void): number {
  const start = performance.now();
  frame();
  return performance.now() - start;
}

/** The running battle at ×5, in ms of script a frame; in turns with the bare renderer doing the same frames again. */
async function measureBattle(): Promise<Frames> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: stage.width, height: stage.height, resolution: 200 / stage.height });
  drawNothing();
  battleClock.scale = 5;
  const frames: Frames = { ours: [], bare: [] };
  while (SysRef.previewInsField.combating) {
    const mirror = new Mirror(renderer);
    renderer.render(mirror.root);
    const block: Change[][] = [];
    for (let i = 0; i < BLOCK; i++) {
      frames.ours.push(timed(() => advance(FRAME)));
      block.push(mirror.follow());
    }
    for (const changes of block) {
      // between ours all nodes are walked through, which drives the renderer's own out of the processor's cache: so here too
      mirror.follow();
      const frame = () => {
        for (const change of changes) change();
        renderer.render(mirror.root);
      };
      frames.bare.push(timed(frame));
    }
    mirror.destroy();
    await new Promise((next) => setTimeout(next, 20));
  }
  return frames;
}

Object.assign(globalThis, { measureBattle, noteQuestion });

/*
 * Checks the nodes of the display list: where their points land, in which order they are drawn,
 * what they hear on entering and leaving, how size and docking follow each other, and what
 * destroying leaves behind. The nodes hang on the one shared `stage`, which is emptied before each
 * test; whatever else a test changes on it, its shape or its listeners, has to be put back by that
 * test. Arranging children by `zOrder` is put off, so time passes with `advance` before the
 * renderer's list is compared.
 */
import type { Graphics } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { advance, clock, type Point, Shape, Sprite, stage, startHeadless, tween } from '#engine';

startHeadless();
beforeEach(() => stage.removeChildren());

function box(name = '', parent: Sprite = stage): Sprite {
  const made = new Sprite();
  made.name = name;
  return parent.addChild(made);
}

/**
 * Close means within 0.005, so a computed -49.877 passes for -49.88.
 */
function near(point: Point, x: number, y: number): void {
  expect(point.x).toBeCloseTo(x);
  expect(point.y).toBeCloseTo(y);
}

test('points go through places, scales, turns, mirrors, anchors and clips, and back', () => {
  const outer = box().pos(100, 50);
  outer.scaleX = -2;
  outer.rotation = 90;
  const inner = box('', outer).size(40, 20).pos(10, 0);
  inner.anchorX = 0.5;
  inner.anchorY = 1;
  // The point is the anchor itself, which lies at (10, 0) in `outer`: the scale makes that (-20,
  // 0), the turn (0, -20), and the place (100, 30).
  near(inner.toGlobal({ x: 20, y: 20 }), 100, 30);
  near(inner.toGlobal({ x: 0, y: 20 }), 100, 70);
  near(inner.toLocal(inner.toGlobal({ x: 7, y: 3 })), 7, 3);
  // With a clip, the anchors count from its corner: 520 is the middle of 500 to 540, so this is
  // the same anchor as before.
  inner.clip = { x: 500, y: 0, width: 40, height: 20 };
  near(inner.toGlobal({ x: 520, y: 20 }), 100, 30);
  const other = box().pos(30, 30);
  near(inner.toNode({ x: 520, y: 20 }, other), 70, 0);
});

test('the renderer places a node where the engine believes it to be', () => {
  const outer = box().pos(100, 50);
  outer.scale = 2;
  outer.rotation = 30;
  const shape = outer.addChild(new Shape()).rect(0, 0, 50, 20, '#f00');
  shape.anchorX = 0.5;
  shape.pos(10, 20).rotation = 15;
  shape.scaleY = -1;
  const { x, y } = shape.toGlobal({ x: 50, y: 20 });
  expect(stage.node.children).toEqual([outer.node]);
  // The engine's own arithmetic is held against the renderer's transform, with an anchor, a mirror
  // and two turns at once, so that a different order of steps would show.
  near(shape.node.getGlobalTransform().apply({ x: 50, y: 20 }), x, y);
});

test('a node enters and leaves the stage with its ancestors, once each time', () => {
  const heard: string[] = [];
  const outer = new Sprite();
  const inner = box('inner', outer);
  for (const type of ['display', 'undisplay']) {
    outer.on(type, outer, () => heard.push(`outer ${type}`));
    inner.on(type, inner, () => heard.push(`inner ${type}`));
  }
  stage.addChild(outer);
  // The new box is on the stage already, so changing the parent means leaving and entering once
  // more.
  box().addChild(outer);
  expect(heard).toEqual([
    'outer display',
    'inner display',
    'outer undisplay',
    'inner undisplay',
    'outer display',
    'inner display',
  ]);
  heard.length = 0;
  // The listener puts `outer` back while it is still leaving. `enter` then finds it on the stage
  // again and passes nothing on, so `inner` hears neither event and stays displayed.
  outer.once('undisplay', stage, () => stage.addChild(outer));
  outer.removeSelf();
  expect([...heard, inner.displayed]).toEqual(['outer undisplay', 'outer display', true]);
});

test('who has a higher zOrder lies in front, the others keep their order, whatever comes and goes', () => {
  const [a, b, c] = ['a', 'b', 'c'].map((name) => box(name)) as [Sprite, Sprite, Sprite];
  const order = () => {
    advance(16);
    const drawn = stage.inDrawingOrder.map((one) => one.name).join('');
    expect(stage.node.children).toEqual(stage.inDrawingOrder.map((one) => one.node));
    return drawn;
  };
  a.zOrder = 1;
  expect(order()).toBe('bca');
  box('d');
  c.zOrder = 1;
  expect(order()).toBe('bdac');
  stage.addChildAt(b, 2);
  // Among the children b now lies third, but it is still drawn first: a and c have 1, and `zOrder`
  // counts before the place in the list.
  expect([order(), stage.children.map((one) => one.name).join('')]).toEqual(['bdac', 'acbd']);
  a.removeSelf();
  c.zOrder = 0;
  expect(order()).toBe('cbd');
});

test('the renderer hears of what is hidden only when that is first shown, and then has it in its place', () => {
  const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((name) => {
    const made = new Sprite();
    made.visible = name === 'c';
    return stage.addChild(made);
  }) as [Sprite, Sprite, Sprite, Sprite];
  expect(stage.node.children).toEqual([c.node]);
  // They are shown in another order than they were added, so a node that was merely appended would
  // end up in the wrong place.
  d.visible = true;
  a.visible = true;
  b.zOrder = 1;
  advance(16);
  b.visible = true;
  d.visible = false;
  // d is hidden again but keeps its place: once handed on, a node stays in the renderer's list.
  expect(stage.node.children).toEqual([a, c, d, b].map((one) => one.node));
});

test('a box is as large as what it holds, and what is docked to it or hangs on its middle follows', () => {
  const outer = box();
  outer.centerX = 0;
  outer.anchorY = 0.5;
  outer.y = 500;
  const shape = outer.addChild(new Shape());
  shape.pos(5, 5).rect(0, 0, 45, 15, '#f00');
  // The shape reaches from 5 to 50, and the middle of a stage 750 wide leaves (750 - 50) / 2 = 350
  // on the left.
  expect([outer.width, outer.height, outer.x]).toEqual([50, 20, 350]);
  near(outer.toGlobal({ x: 0, y: 0 }), 350, 490);
  shape.rect(0, 0, 95, 35, '#f00');
  near(outer.toGlobal({ x: 0, y: 0 }), 325, 480);
  shape.visible = false;
  expect(outer.width).toBe(0);
  const late = box('', shape);
  shape.visible = true;
  // While `late` is seen, the shape is 200 wide; hidden, it leaves the 95 of the drawing, whose
  // middle 47.5 must lie at the shape's place again.
  late.addChild(new Shape()).pos(195, 0).rect(0, 0, 5, 5, '#f00');
  shape.anchorX = 0.5;
  late.visible = false;
  near(shape.toParent({ x: 47.5, y: 0 }), 5, 5);
});

test('the stage takes the shape of the window, and docked nodes keep their distance', () => {
  const right = box().size(100, 100);
  right.right = 10;
  right.bottom = 20;
  const wide = box();
  wide.left = 5;
  wide.right = 5;
  let resized = 0;
  stage.on('resize', right, () => resized++);
  for (const [width, height, expected] of [
    [375, 667, [750, 1334]],
    [390, 844, [750, 1623]],
    [1024, 768, [1779, 1334]],
  ] as const) {
    // The first window gives 750 by 1334, which the stage has already, so it tells no "resize";
    // the two others and the return below make three. For 390 by 844 the unit is 0.52, and 844 /
    // 0.52 rounds to 1623.
    stage.fit(width, height);
    expect([stage.width, stage.height]).toEqual(expected);
    expect([right.x, right.y, wide.width]).toEqual([stage.width - 110, stage.height - 120, stage.width - 10]);
  }
  // The stage is shared, so the tests that follow need its usual size back.
  stage.fit(750, 1334);
  expect(resized).toBe(3);
  stage.off('resize', right);
});

test('what covers its parent grows with it, but never becomes smaller than it is', () => {
  const page = box().size(750, 1226);
  const picture = box('', page).size(750, 1624);
  Object.assign(picture, { centerX: 0, centerY: 54, covers: true });
  expect([picture.scale, picture.y]).toEqual([1, -145]);
  page.height = 1732; // on a stage of 1840
  // The middle lies at 1732 / 2 + 54 = 920, so the picture must be 1840 high to reach the upper
  // edge.
  expect(picture.scale).toBeCloseTo(1840 / 1624);
  near(picture.toParent({ x: 0, y: 0 }), -49.88, 0);
});

test('what two edges have stretched is as large as before when one of them lets go', () => {
  const parent = box().size(700, 1000);
  const button = box('', parent).size(132, 68);
  Object.assign(button, { right: 0, top: 128 });
  Object.assign(button, { left: 0, bottom: 10 });
  expect([button.width, button.height]).toEqual([700, 862]);
  Object.assign(button, { right: undefined, top: undefined });
  // Left and bottom still hold: 1000 - 10 - 68 = 922.
  expect([button.x, button.y, button.width, button.height]).toEqual([0, 922, 132, 68]);
  // one without a size of its own is measured again
  const plate = box('', parent);
  plate.addChild(new Shape()).rect(0, 0, 50, 20, '#f00');
  Object.assign(plate, { left: 0, right: 0 });
  // Its own width was `undefined` before the stretching, and that is what comes back, so the 50 of
  // the drawing count.
  plate.left = undefined;
  expect([plate.x, plate.width]).toEqual([650, 50]);
});

test('a node moves into another parent without moving on the screen', () => {
  const camera = box().pos(-40, 10);
  camera.scale = 0.5;
  const node = box('', camera).pos(100, 100);
  const layer = box().pos(7, 7);
  node.moveTo(layer);
  // On the stage the node lies at (-40 + 50, 10 + 50) = (10, 60), from which the layer's 7 are
  // taken.
  near(node, 3, 53);
});

test('whoever is destroyed takes its children, timers, tweens and drawings along, and may still be written to', () => {
  const node = box();
  const child = node.addChild(new Shape()).rect(0, 0, 10, 10, '#fff');
  node.clip = { x: 0, y: 0, width: 10, height: 10 };
  // Kept before destroying, since the shape gets a new `Graphics` then, into which the later
  // drawing goes.
  const drawings = node.node.children.map((one) => (one as Graphics).context);
  let ticks = 0;
  clock.loop(10, node, () => ticks++);
  tween(node, { x: 100 }, 100);
  node.destroy();
  advance(50);
  node.pos(5, 5).alpha = 0.5;
  node.clip = { x: 0, y: 0, width: 20, height: 10 };
  child.clear().rect(0, 0, 20, 10, '#fff');
  expect([ticks, node.x, child.destroyed, stage.children.length]).toEqual([0, 5, true, 0]);
  expect(drawings.map(({ destroyed }) => destroyed)).toEqual([true, true]);
});

test('its own drawing, a clip, a mask and a cached picture come and go without disturbing its children', () => {
  const shape = stage.addChild(new Shape()).rect(0, 0, 100, 100, '#f00');
  const [first, mask] = [box('first', shape), shape.addChild(new Shape()).circle(50, 50, 50, '#fff')];
  const steps: (() => void)[] = [
    () => (shape.clip = { x: 10, y: 10, width: 50, height: 50 }),
    () => (shape.cached = true),
    () => (shape.mask = mask),
    () => shape.addChildAt(box('between'), 1),
    () => (shape.clip = null),
    () => (shape.cached = false),
    () => (shape.mask = null),
    () => first.removeSelf(),
  ];
  for (const step of steps) {
    step();
    advance(16);
    // What the shape needs for itself may come before its children in the renderer's list, so only
    // the end is compared.
    const last = shape.node.children.slice(-shape.children.length);
    expect(last).toEqual(shape.children.map((one) => one.node));
    expect(stage.node.children).toEqual([shape.node]);
  }
  // The two remaining children are all that is left: the clip, the mask and the cached picture
  // leave nothing behind.
  expect(shape.node.children.length).toBe(2);
});

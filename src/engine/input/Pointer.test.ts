import { beforeEach, expect, test } from 'vitest';
import {
  advance,
  Button,
  Label,
  NOWHERE,
  pointer,
  Shape,
  Sprite,
  stage,
  startHeadless,
  type Touch,
  tap,
} from '#engine';

startHeadless();

const TYPES = ['press', 'release', 'tap', 'doubletap', 'hold', 'over', 'out'];
let heard: string[] = [];

beforeEach(() => {
  stage.removeChildren();
  stage.offAll();
  stage.mouseEnabled = undefined;
  advance(1000);
  pointer.leave();
  heard = [];
});

/** A box whose pointer events are written down. */
function box(name: string, x: number, y: number, width: number, height: number, parent: Sprite = stage): Sprite {
  const made = parent.addChild(new Sprite().size(width, height).pos(x, y));
  made.name = name;
  for (const type of TYPES) made.on(type, made, (touch: Touch) => heard.push(`${name} ${type} ${touch.target.name}`));
  return made;
}

function click(x: number, y: number): string[] {
  heard = [];
  pointer.press(x, y);
  pointer.release(x, y);
  return heard.filter((one) => one.includes(' tap ')).map((one) => one.replace(' tap ', ':'));
}

test('a tap goes to what lies in front and up from there, until it is stopped', () => {
  const panel = box('panel', 100, 100, 200, 200);
  const button = box('button', 50, 50, 50, 50, panel);
  expect(click(160, 160)).toEqual(['button:button', 'panel:button']);
  expect(click(110, 110)).toEqual(['panel:panel']);
  expect(click(50, 50)).toEqual([]);
  button.on('tap', stage, (touch: Touch) => touch.stop());
  expect(click(160, 160)).toEqual(['button:button']);
  advance(400);
  box('lid', 0, 0, 750, 1334);
  expect(click(160, 160)).toEqual(['lid:lid']);
});

test('what a tap hits', () => {
  const panel = box('panel', 100, 100, 200, 200);
  const button = box('button', 0, 0, 50, 50, panel);
  const both = ['button:button', 'panel:button'];
  const cases: [string, () => unknown, [number, number], string[]][] = [
    ['its empty parts let it through', () => Object.assign(panel, { hitArea: NOWHERE }), [250, 250], []],
    ['and its children still take it', () => {}, [110, 110], both],
    [
      'a larger area',
      () => Object.assign(button, { hitArea: { x: -40, y: -40, width: 90, height: 90 } }),
      [70, 70],
      both,
    ],
    ['out of the clip', () => Object.assign(panel, { clip: { x: 20, y: 0, width: 99, height: 99 } }), [70, 70], []],
    ['moved by the clip', () => Object.assign(button, { hitArea: null }), [125, 110], both],
    ['mirrored', () => Object.assign(panel, { scaleX: -1 }), [75, 110], both],
    ['turned', () => Object.assign(panel, { clip: null, rotation: 90 }), [60, 60], both],
    ['switched off', () => Object.assign(panel, { mouseEnabled: false }), [60, 60], []],
    ['invisible', () => Object.assign(panel, { mouseEnabled: true, visible: false }), [60, 60], []],
  ];
  for (const [name, change, [x, y], expected] of cases) {
    change();
    expect([name, ...click(x, y)]).toEqual([name, ...expected]);
  }
});

test("a button's name below its picture is part of it, and takes nothing from a button that lies there", () => {
  const button = box('button', 100, 100, 80, 80);
  const name = button.addChild(new Label());
  name.text = '任务';
  name.pos(20, 90);
  expect(click(130, 200)).toEqual(['button:button']);
  expect(click(105, 200)).toEqual([]);
  box('next', 100, 195, 80, 80);
  expect(click(130, 200)).toEqual(['next:next']);
});

test('a guide taps what lies under its own shield', () => {
  const panel = box('panel', 100, 100, 200, 200);
  const button = box('button', 50, 50, 50, 50, panel);
  box('shield', 0, 0, 750, 1334);
  pointer.click(button);
  const expected = ['press', 'release', 'tap'].flatMap((type) => [`button ${type} button`, `panel ${type} button`]);
  expect(heard).toEqual(expected);
});

test('a press released elsewhere is no tap, and the stage hears of it even outside of everything', () => {
  box('a', 0, 0, 100, 100);
  stage.on('release', stage, (touch: Touch) => heard.push(`stage ${touch.x}`));
  pointer.press(50, 50);
  pointer.release(-20, 50);
  expect(heard).toEqual(['a over a', 'a press a', 'a out a', 'stage -20']);
});

test('hold, tap and double tap', () => {
  const a = box('a', 0, 0, 100, 100);
  const types = () => heard.splice(0).map((one) => one.split(' ')[1]);
  pointer.press(50, 50);
  advance(590);
  pointer.move(55, 50);
  expect(types()).toEqual(['over', 'press']);
  advance(10);
  pointer.release(50, 50);
  expect(types()).toEqual(['hold', 'release']);
  a.off('hold');
  pointer.press(50, 50);
  advance(700);
  pointer.release(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap']);
  click(50, 50);
  click(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap']);
  advance(400);
  click(50, 50);
  types();
  advance(100);
  click(50, 50);
  expect(types()).toEqual(['press', 'release', 'tap', 'doubletap']);
});

test('the second tap of a double tap never goes to what the first has laid bare or opened', () => {
  const layer = stage.addChild(new Sprite());
  const city = layer.addChild(new Sprite());
  box('gate', 0, 0, 100, 100, city);
  const door = new Sprite();
  const button = box('button', 0, 0, 100, 100, door);
  button.on('tap', layer, () => (button.visible = false));
  layer.addChild(door);
  const taps: [string, number, [number, number], string[]][] = [
    ['the first one', 0, [50, 50], ['button:button']],
    ['right after it', 100, [55, 60], []],
    ['and once more', 100, [55, 60], []],
    ['somewhere else', 0, [95, 95], ['gate:gate']],
    ['what lies there still', 100, [95, 95], ['gate:gate']],
    ['later', 400, [50, 50], ['gate:gate']],
  ];
  for (const [when, ms, [x, y], expected] of taps) {
    advance(ms);
    expect([when, ...click(x, y)]).toEqual([when, ...expected]);
  }
});

test('the second tap of a double tap is not meant for a button that says something else by now, or for another one', () => {
  const shop = stage.addChild(new Button().size(100, 100));
  const taps = (...labels: string[]) => {
    advance(1000);
    return labels.filter((label) => {
      shop.label = label;
      advance(100);
      return click(50, 50).length;
    });
  };
  shop.name = 'shop';
  shop.on('tap', shop, () => heard.push('shop tap shop'));
  expect(taps('前往', '离开商店')).toEqual(['前往']);
  expect(taps('升5级', '升3级', '升3级')).toEqual(['升5级', '升3级', '升3级']);

  advance(1000);
  const [free, paid] = [box('free', 0, 0, 100, 100), box('paid', 0, 0, 100, 100)];
  paid.visible = false;
  free.on('tap', shop, () => Object.assign(free, { visible: false }) && Object.assign(paid, { visible: true }));
  expect([click(50, 50), click(50, 50)]).toEqual([['free:free'], []]);
  advance(400);
  expect(click(50, 50)).toEqual(['paid:paid']);
});

test('what leaves or is switched off while pressed loses the pointer and is not tapped', () => {
  for (const end of [(one: Sprite) => one.removeSelf(), (one: Sprite) => Object.assign(one, { mouseEnabled: false })]) {
    const a = box('a', 0, 0, 100, 100);
    pointer.press(50, 50);
    end(a);
    advance(16);
    stage.addChild(a).mouseEnabled = undefined;
    pointer.release(50, 50);
    expect(heard.splice(0)).toEqual(['a over a', 'a press a', 'a out a', 'a over a', 'a release a']);
    a.removeSelf();
    advance(16);
    heard = [];
  }
});

test('all input can be switched off, and who was pressed still hears the release', () => {
  box('a', 0, 0, 100, 100);
  stage.on('release', stage, () => heard.push('stage release'));
  pointer.press(50, 50);
  stage.mouseEnabled = false;
  pointer.release(50, 50);
  expect(heard.splice(0)).toEqual(['a over a', 'a press a', 'a out a', 'stage release']);
  pointer.press(50, 50);
  pointer.release(50, 50);
  expect(heard).toEqual([]);
});

test('a dragged node follows, stays within its bounds, and nothing under it is tapped', () => {
  const map = box('map', 0, 0, 1000, 1000);
  box('city', 100, 100, 50, 50, map);
  const target = box('target', 600, 0, 100, 100);
  let drops: (string | undefined)[] = [];
  let moves = 0;
  map.on('press', stage, () => map.startDrag({ bounds: { x: -250, y: -100, width: 250, height: 100 } }));
  map.on('drag', stage, () => moves++);
  map.on('dragend', stage, (touch: Touch) => drops.push(touch.dropped?.name));
  pointer.press(120, 120);
  pointer.move(124, 120);
  expect([map.x, moves]).toEqual([0, 0]);
  pointer.move(90, 100);
  expect([map.x, map.y, moves]).toEqual([-30, -20, 1]);
  pointer.move(620, 50);
  expect([map.x, map.y]).toEqual([0, -70]);
  pointer.release(620, 50);
  expect([heard.some((one) => one.includes('tap')), drops]).toEqual([false, ['target']]);
  drops = [];
  target.removeSelf();
  expect(click(120, 60)).toEqual(['city:city', 'map:city']);
  expect(drops).toEqual([]);
});

test('a drag glides on, and what was pulled too far returns in 300 ms', () => {
  const map = box('map', 0, 0, 700, 1000);
  const options = { bounds: { x: 0, y: -1000, width: 0, height: 1000 }, inertia: true, elastic: 100 };
  map.on('press', stage, () => map.startDrag(options));
  pointer.press(100, 800);
  for (let y = 790; y >= 600; y -= 10) {
    pointer.move(100, y);
    advance(16);
    advance(0); // two frames may come at the same time
  }
  pointer.release(100, 600);
  expect(map.y).toBe(-200);
  advance(100);
  const glided = map.y;
  expect(glided).toBeLessThan(-220);
  pointer.press(100, 100);
  advance(100);
  expect(map.y).toBe(glided);
  pointer.move(100, 1200);
  expect([map.x, map.y > 50 && map.y < 100]).toEqual([0, true]);
  for (let i = 0; i < 10; i++) advance(100);
  pointer.release(100, 1200);
  advance(150);
  expect(map.y).toBeGreaterThan(0);
  advance(150);
  expect([map.x, map.y]).toEqual([0, 0]);
});

test('the tap of tests fails when a player could not do it, and says why', () => {
  const panel = box('panel', 0, 0, 100, 100);
  const button = box('btnBuy', 10, 10, 50, 50, panel);
  tap(button);
  expect(heard).toContain('btnBuy tap btnBuy');
  const picture = button.addChild(new Shape()).rect(0, 0, 10, 10, '#f00');
  tap(picture);
  const cases: [() => unknown, string][] = [
    [() => box('boxMask', 0, 0, 750, 1334), '"btnBuy" can\'t be tapped: "boxMask" lies over it'],
    [() => panel.pos(-80, 0), '"btnBuy" can\'t be tapped: nothing of it can be seen'],
    [() => Object.assign(panel, { visible: false }), '"btnBuy" can\'t be tapped: "panel" is invisible'],
    [() => panel.removeSelf(), '"btnBuy" can\'t be tapped: it isn\'t on the stage'],
  ];
  for (const [change, message] of cases) {
    change();
    expect(() => tap(button)).toThrow(message);
  }
});

/*
 * Drives the controls through the engine's public names, without a screen: they are put on the one
 * stage, and presses, moves and wheel turns are fed to the pointer at stage coordinates. The
 * expected numbers follow from the sizes each test sets, so a changed size or gap changes them
 * too. Textures are made in memory, and where a control loads by name, the loader is mocked.
 * Stage, pointer and mocks are shared, hence the resets around each test.
 */
import { Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  Box,
  Button,
  CheckBox,
  HBox,
  Image,
  Label,
  loader,
  Panel,
  ProgressBar,
  pointer,
  Radio,
  Slider,
  stage,
  startHeadless,
  Tab,
  tap,
  VBox,
} from '#engine';
import { settleGrounds } from '../display/grounds.ts';

startHeadless();
// A control left over from the test before could lie where the next one presses, and a finger
// still down would go on pulling.
beforeEach(() => {
  stage.removeChildren();
  pointer.rest();
});
afterEach(() => vi.restoreAllMocks());

/**
 * Gives back the control itself, so that it can be made, sized and added in one expression.
 */
function sized<Kind extends Box | Button>(control: Kind, width: number, height: number): Kind {
  control.size(width, height);
  return control;
}

test('boxes place what is visible at once, and are as large as it needs', () => {
  const line = stage.addChild(new HBox());
  line.gap = 10;
  const [low, high, last] = [sized(new Box(), 20, 10), sized(new Box(), 30, 40), sized(new Box(), 50, 20)];
  for (const one of [low, high, last]) line.addChild(one);
  // The second starts at 20 + 10 = 30, the third at 30 + 30 + 10 = 70 and ends at 120. The low one
  // stands in the middle of the tallest: (40 - 10) / 2 = 15.
  expect([low.y, high.x, last.x, line.width, line.height]).toEqual([15, 30, 70, 120, 40]);
  high.visible = false;
  low.width = 40;
  // With the tall one hidden, the last follows at 40 + 10 = 50, and the height falls to its 20.
  expect([last.x, line.width, line.height]).toEqual([50, 100, 20]);

  const column = stage.addChild(new VBox());
  column.align = 'center';
  column.addChild(low);
  column.addChild(last);
  // Adding them to the column took them out of the line, which has only its hidden child left and
  // so no width.
  expect([low.x, last.y, column.width, line.width]).toEqual([5, 10, 50, 0]);
});

test('a picture that has changed while it was away comes back as the last one that it was given', () => {
  const [plain, bordered] = [undefined, { left: 1, top: 1, right: 1, bottom: 1 }].map(
    (defaultBorders) => new Texture({ source: new TextureSource({ width: 10, height: 10 }), defaultBorders }),
  );
  const image = stage.addChild(new Image());
  for (const last of [plain!, null]) {
    image.texture = plain!;
    expect(stage.node.children).toEqual([image.node]);
    image.removeSelf();
    image.texture = bordered!;
    // Both changes happen off the stage, so the bordered texture in between must leave no trace
    // when the image returns.
    image.texture = last;
    stage.addChild(image);
    // A node that has no `texture` at all counts as null here, which is what the second round
    // expects.
    expect((image.node as { texture?: Texture }).texture ?? null).toBe(last);
  }
});

test('a plate behind a text follows the text, and a red dot on its corner changes nothing', () => {
  const sign = new Box();
  const plate = sign.addChild(new Image());
  plate.left = -20;
  plate.right = -20;
  const words = sign.addChild(new Label());
  const dot = sign.addChild(sized(new Box(), 28, 28));
  dot.right = -40;
  words.text = '召唤大厅';
  expect(sign.width).toBe(words.textWidth);
  expect(plate.width).toBe(words.textWidth + 40);
  // The dot's right edge lies 40 beyond the text, and it is 28 wide, so it starts at 40 - 28 = 12
  // past the text's end. The sign's own width counts neither it nor the plate.
  expect(dot.x).toBe(words.textWidth + 12);
});

test('a button shows the picture and the text that suit its state', () => {
  const names = ['ui/tab.png', 'ui/tab-down.png', 'ui/tab-on.png', 'ui/tab-off.png'];
  const textures = names.map(() => new Texture({ source: new TextureSource({ width: 10, height: 10 }) }));
  // `names` is read anew at each call: a name that isn't in it gives index -1 and so undefined.
  // That is how a picture can be taken away further down.
  vi.spyOn(loader, 'get').mockImplementation((url) => textures[names.indexOf(url)] as never);
  const [up, down, on, off] = textures;
  const button = stage.addChild(sized(new Button(), 100, 50));
  Object.assign(button, { skin: 'ui/tab.png', toggle: true });
  button.selectedTitle.color = '#123456';
  const states: number[] = [];
  button.on('state', states, () => void states.push(button.state));

  pointer.rest();
  pointer.press(50, 25);
  expect([button.state, button.texture]).toEqual([2, down]);
  pointer.release(50, 25);
  expect([button.selected, button.texture, button.title.color]).toEqual([true, on, '#123456']);
  button.selected = false;
  expect([button.texture, button.title.color]).toEqual([up, '#bebebe']);
  button.disabledTitle.color = '#999999';
  button.disabled = true;
  expect(() => tap(button)).toThrow();
  // a row that is used again changes its button before it can be used again
  button.dressTitle({ color: '#654321' });
  expect(button.title.color).toBe('#999999');
  button.disabled = false;
  expect(button.title.color).toBe('#654321');

  // one that can be tapped, but says no, looks the same, with all that is written on it
  const price = button.addChild(Object.assign(new Label(), { color: '#654321' }));
  button.gray = true;
  expect([button.texture, button.filters, price.color]).toEqual([off, [], '#999999']);
  button.gray = false;
  expect([button.texture, price.color]).toEqual([up, '#654321']);
  // without such a picture it loses its colours
  names.pop();
  button.gray = true;
  expect([button.texture, button.filters]).toEqual([up, [expect.anything()]]);
});

test('check boxes tell what the player did, radios are never taken back by a tap', () => {
  const told: string[] = [];
  const check = stage.addChild(sized(new CheckBox(), 40, 40));
  check.on('change', told, () => {
    told.push('check');
    // Takes the tap back from inside its own event. A change by code tells nothing, so this
    // doesn't call the handler again, and "check" is told once.
    check.selected = false;
  });
  check.selected = true;
  expect(told).toEqual([]);
  check.selected = false;
  tap(check);
  expect([told, check.selected]).toEqual([['check'], false]);
  const radio = stage.addChild(Object.assign(sized(new Radio(), 40, 40), { x: 100 }));
  tap(radio);
  tap(radio);
  expect(radio.selected).toBe(true);
});

test('tabs: hidden ones take no room, and only a change is told', () => {
  const tab = stage.addChild(new Tab());
  // Has to come before `labels`, whose setter makes the buttons at once.
  tab.makeItem = () => sized(new Button(), 100, 50);
  Object.assign(tab, { gap: 10, labels: '日常,周常,成就' });
  const told: number[] = [];
  tab.on('change', told, (index: number) => void told.push(index));
  tab.selectedIndex = 0;
  tab.selectedIndex = 0;
  tap(tab.items[2]!);
  // Setting 0 a second time told nothing. Three buttons of 100 and two gaps of 10 make 320.
  expect([told, tab.width]).toEqual([[0, 2], 320]);
  expect(tab.items.map((item) => (item as Button).selected)).toEqual([false, false, true]);
  tab.items[1]!.visible = false;
  expect([tab.items[2]!.x, tab.width]).toEqual([110, 210]);
  tab.even = true;
  tab.width = 410;
  // Two visible buttons share 410 less one gap: (410 - 10) / 2 = 200 each, so the last starts at
  // 210.
  expect(tab.items[2]).toMatchObject({ x: 210, width: 200 });
  tab.vertical = true;
  tab.height = 130;
  // Now the height is shared, (130 - 10) / 2 = 60 each, while each takes the full width of 410.
  expect(tab.items[2]).toMatchObject({ x: 0, y: 70, width: 410, height: 60 });
});

test('tabs come and go, and the selection stays with its button as long as that is there', () => {
  const tab = stage.addChild(new Tab());
  tab.makeItem = () => sized(new Button(), 100, 50);
  Object.assign(tab, { labels: '甲,乙,丙', selectedIndex: 2 });
  const [first, second, third] = tab.items as [Button, Button, Button];
  // Writes each button as its text, its x and a star if selected, so that one comparison covers
  // order, place and selection.
  const row = () => (tab.items as Button[]).map(({ label, x, selected }) => `${label}${x}${selected ? '*' : ''}`);
  second.removeSelf();
  // The index falls from 2 to 1 because the selected button has moved up, not because another was
  // chosen.
  expect([row(), tab.selectedIndex]).toEqual([['甲0', '丙100*'], 1]);
  tab.addItem(second, 0);
  expect([row(), tab.selectedIndex]).toEqual([['乙0', '甲100', '丙200*'], 2]);
  third.removeSelf();
  // The selection is ended before the button leaves, so it doesn't carry its selected look away
  // with it.
  expect([third.selected, tab.selectedIndex]).toEqual([false, -1]);
  tab.removeChildren();
  for (const item of [third, first]) tab.addChild(item);
  tap(first);
  expect(row()).toEqual(['丙0', '甲100*']);
  // New texts replace the buttons but keep the selected place: index 1 passes to the second new
  // one. With a single text there is no such place any more, and the selection ends.
  tab.labels = '丁,戊';
  expect(row()).toEqual(['丁0', '戊100*']);
  tab.labels = '己';
  expect(tab.selectedIndex).toBe(-1);
});

test('what lies beneath an opaque picture that fills the stage is drawn only while something of it could be seen', () => {
  const [below, page, above] = [stage.addChild(new Box()), stage.addChild(new Box()), stage.addChild(new Box())];
  const ground = page.addChild(new Image());
  const texture = new Texture({ source: new TextureSource({ width: 10, height: 10 }) });
  ground.texture = texture;
  ground.opaque = true;
  ground.size(stage.width, stage.height);
  // Applies a change, lets the stage settle what is covered, then tells for each of the three
  // layers whether its node is drawn.
  const isDrawn = (change = () => {}) => {
    change();
    settleGrounds(stage);
    return [below, page, above].map(({ node }) => node.visible);
  };
  const hides = [false, true, true];
  const shows = [true, true, true];
  expect(isDrawn()).toEqual(hides);
  expect(isDrawn(() => (page.alpha = 0.9))).toEqual(shows);
  expect(isDrawn(() => (page.alpha = 1))).toEqual(hides);
  // Moved down by 20, the picture leaves a strip at the top through which the lower layer shows.
  expect(isDrawn(() => (page.y = 20))).toEqual(shows);
  expect(isDrawn(() => (page.y = 0))).toEqual(hides);
  // coming and going beneath it makes no difference
  expect(isDrawn(() => [false, true].forEach((visible) => (below.visible = visible)))).toEqual(hides);
  expect(isDrawn(() => (ground.texture = null))).toEqual(shows);
  expect(isDrawn(() => (ground.texture = texture))).toEqual(hides);
  // Not being drawn differs from being hidden: `seen` stays true while the node is invisible.
  expect(below.seen).toBe(true);
  expect(isDrawn(() => page.removeSelf())).toEqual(shows);
});

test('a slider keeps to its steps, a full bar stays within its groove', () => {
  const slider = stage.addChild(new Slider());
  slider.size(200, 20);
  Object.assign(slider, { min: 10, max: 50, step: 20 });
  const told: number[] = [];
  slider.on('change', told, (value: number) => void told.push(value));
  // a thumb's width below the rail
  pointer.press(95, 35);
  pointer.move(400, 10);
  pointer.release(400, 10);
  pointer.move(0, 10);
  // The press at y 35 is 15 below the rail, within its reach of 18. For a thumb without width, x
  // 95 of 200 means 10 + 19 = 29, which the step of 20 rounds to 30. Moving to 400 is held at 50,
  // and the move after the release is no longer followed.
  expect(told).toEqual([30, 50]);

  const bar = new ProgressBar();
  bar.size(206, 20);
  bar.inset = 3;
  bar.value = 1.5;
  const fill = bar.children[0] as Image;
  // 1.5 counts as 1: the fill takes 206 - 2 * 3 = 200 in width and 20 - 2 * 3 = 14 in height.
  expect(fill).toMatchObject({ x: 3, width: 200, height: 14 });
  // round ends keep their width, but an empty bar has none
  fill.slice = [0, 8, 0, 8];
  const widths = [0.01, 0, Number.NaN].map((value) => {
    bar.value = value;
    return fill.width;
  });
  // A hundredth of 200 would be 2, less than the two ends of 8 need, so 16 is used. NaN passes
  // through the clamping but fails `share > 0`, and so ends as an empty bar.
  expect(widths).toEqual([16, 0, 0]);
});

test('a panel scrolls as far as its children reach', () => {
  const panel = stage.addChild(new Panel());
  panel.size(100, 100);
  const long = panel.addChild(sized(new Box(), 100, 300));
  // 300 of content in a height of 100 leaves 200 to scroll; the width fits exactly and leaves
  // nothing.
  expect([panel.vertical.max, panel.horizontal.max]).toEqual([200, 0]);
  // up to its edge a finger means what it holds
  expect(panel.vertical.hits(95, 50)).toBe(false);
  pointer.wheel(50, 50, 120);
  expect(long.toGlobal({ x: 0, y: 0 }).y).toBe(-120);
  // The panel hears of the new size by itself and sets the range to 150 - 100 = 50, which pulls
  // the value back from 120.
  long.height = 150;
  expect(panel.vertical.value).toBe(50);
});

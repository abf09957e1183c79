/*
 * Works the controls of a gallery page with a simulated pointer and a clock moved by hand, then
 * compares colours, sizes and positions. `beforeEach` opens a new page for each test, so a control
 * may be left in whatever state a test brings it to. Animations only run on while `pass` or
 * `advance` is called. Many expected positions are sums of cell sizes and gaps, written out as
 * such.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { advance, type Box, type Label, onError, pointer, type Sprite, tap, tween } from '#engine';
import { BMStateComp } from '#game/kyr/render/sysTools/comp/script/BMStateComp';
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { IconComp } from '#game/kyr/render/sysTools/comp/script/IconComp';
import { ListSlideRightComp } from '#game/kyr/render/sysTools/comp/script/ListSlideRightComp';
import { ListSlideUpComp } from '#game/kyr/render/sysTools/comp/script/ListSlideUpComp';
import { ViewHFollower } from '#game/kyr/render/sysTools/comp/script/ViewHFollower';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { Draggable } from '#game/kyr/render/sysTools/utils/drag/Draggable';
import { DragType } from '#game/kyr/render/sysTools/utils/drag/DragType';
import { DropListener } from '#game/kyr/render/sysTools/utils/drag/DropListener';
import '#features/item/IconGrid';
import { galleryControlsUI } from '#ui/galleryControlsUI';
import { maoxianzi8UI } from '#ui/maoxianzi8UI';
import { meirileichongUI } from '#ui/meirileichongUI';
import { openTables, openView } from '../../../../tests/pages.ts';

let view: galleryControlsUI;
beforeAll(() => openTables('mydb_item_base_tbl_utf8', 'mydb_item_equip_tbl'));
beforeEach(() => {
  view = openView(galleryControlsUI);
  advance(16);
});

/**
 * Goes on in whole frames, so that animations run through their steps instead of jumping to the
 * end. The time is rounded up: `pass(120)` takes 8 frames, which is 128 ms.
 */
const pass = (ms: number) => {
  for (let left = ms; left > 0; left -= 16) advance(16);
};
const textOf = (node: Sprite | undefined, name: string) => node?.getChild<Label>(name)?.text;
/**
 * In coordinates of the stage, which is what `pointer` takes.
 */
const middle = (node: Sprite) => node.toGlobal({ x: node.width / 2, y: node.height / 2 });

test('a button gives way and comes back; a gray one stays gray', () => {
  const { btnGold } = view;
  const at = middle(btnGold);
  pointer.press(at.x, at.y);
  pass(120);
  expect([btnGold.squeeze, btnGold.darken, btnGold.filters.length]).toEqual([0.9, true, 1]);
  btnGold.gray = true;
  // Still one filter: a button that is both pressed and gray doesn't pile up a second.
  expect(btnGold.filters.length).toBe(1);
  pointer.release(at.x, at.y);
  pass(120);
  expect([btnGold.squeeze, btnGold.darken]).toEqual([1, false]);
});

test('a button gives way about its middle, and keeps its scale and the place that it is given meanwhile', () => {
  const { btnGold } = view;
  // Where a point of the button, given as a share of its width and height, lies in its parent. It
  // is taken from the matrix, because the squeeze doesn't show in `x`, `y` or the scales; the
  // matrix has to be updated first, or it may still be an older one.
  const drawn = (x: number, y: number) => {
    btnGold.node.updateLocalTransform();
    return btnGold.node.localTransform.apply({ x: x * btnGold.width, y: y * btnGold.height });
  };
  // With a mirrored and an uneven scale, a squeeze that got a sign or an axis wrong would move the
  // middle.
  Object.assign(btnGold, { scaleX: -0.8, scaleY: 0.5 });
  const [centre, corner] = [drawn(0.5, 0.5), drawn(0, 0)];
  btnGold.state = 2;
  pass(120);
  expect(drawn(0.5, 0.5).x).toBeCloseTo(centre.x);
  expect(drawn(0.5, 0.5).y).toBeCloseTo(centre.y);
  // The corner comes nearer to the middle by the squeeze: it keeps 0.9 of its distance.
  expect(drawn(0, 0).x - centre.x).toBeCloseTo(0.9 * (corner.x - centre.x));
  btnGold.state = 0;
  // The tween moves the button while it is still coming back. Neither may undo the other: the
  // button has to end at the new place with its own scales and a squeeze of 1.
  tween<Sprite>(btnGold, { x: 300, y: 200 }, 50, { replace: true });
  pass(120);
  expect(btnGold).toMatchObject({ x: 300, y: 200, scaleX: -0.8, scaleY: 0.5, squeeze: 1 });
});

test('a selector goes round, or stops at its ends', () => {
  const { flipDay } = view;
  const [back, on] = [flipDay.getChild('btnPre')!, flipDay.getChild('btnNext')!];
  const shown = () => {
    advance(16);
    return textOf(flipDay, 'labTxt');
  };
  tap(on);
  // Without selections there is nothing to go to, so the index stays at -1 and the prompt remains.
  expect([shown(), flipDay.selectedIndex]).toEqual(['请选择', -1]);
  flipDay.setSelections(['今天', '明天', '后天']);
  // From -1 the first step leads to index 0. Going back from 0 wraps to 2, and going on from 2
  // wraps to 0.
  tap(on);
  expect(shown()).toBe('今天');
  tap(back);
  expect(shown()).toBe('后天');
  tap(on);
  expect(shown()).toBe('今天');
  flipDay.isloop = false;
  flipDay.selectedIndex = 2;
  advance(16);
  // Index 2 is the last, and without the loop a tap on `btnNext` has to throw. The index stays at
  // 2, as one step back then shows index 1.
  expect(() => tap(on)).toThrow();
  tap(back);
  expect(shown()).toBe('明天');
});

test('labels choose among their colours', () => {
  const { labState, labCost, btnTab } = view;
  const script = FontColor.of(labState);
  expect(labState.color).toBe('#d93c3c');
  script.colorState = 1;
  expect(labState.color).toBe('#6fce6c');
  // State 5 leaves the colour of the state before it.
  script.colorState = 5;
  expect(labState.color).toBe('#6fce6c');
  labCost.state = true;
  labCost.color1 = '';
  // The state goes to false and back so that the colour is chosen again, now with `color1` empty.
  // The label must still end with a usable colour.
  labCost.state = false;
  labCost.state = true;
  expect(labCost.color).toBe('#d93c3c');
  expect(btnTab.getScript(BMStateComp)).toBeDefined();
  btnTab.selected = true;
  expect([btnTab.title.color, btnTab.getChild<Label>('labTitle')!.color]).toEqual(['#000000', '#221a18']);
});

test('a tinted button is grey in its own way, and tinted again afterwards', () => {
  const { btnBlue } = view;
  btnBlue.type = 3;
  expect(btnBlue.title.color).toBe('#f63429');
  btnBlue.gray = true;
  // Gray borrows the colour of `disabledTitle`. The tint of type 3 has to survive meanwhile, since
  // nobody sets the type again before the last check.
  expect(btnBlue.title.color).toBe(btnBlue.disabledTitle.color);
  btnBlue.gray = false;
  expect(btnBlue.title.color).toBe('#f63429');
});

test('on a higher stage what is to fill it grows along', () => {
  const ranking = openView(maoxianzi8UI);
  const { height } = ranking.listCommon;
  ranking.height += 100;
  expect(ranking.listCommon.height).toBe(height + 100);
  // The view has grown by 200 in all once the next line has run, and half of that is the 100
  // expected. Half of the last step alone would give another 50.
  ranking.listCommon.getScript(ViewHFollower)!.half = true;
  ranking.height += 100;
  expect(ranking.listCommon.height).toBe(height + 100);

  const page = openView(meirileichongUI);
  const { listRwd } = page;
  // The space left between the lower edge of the list and that of the page.
  const room = page.height - listRwd.y - listRwd.height;
  page.height += 100;
  expect(page.height - listRwd.y - listRwd.height).toBe(room);
  // Moved down by 40, the list has to become 40 lower to keep the same room; it has two frames to
  // do so.
  listRwd.y += 40;
  pass(32);
  expect(page.height - listRwd.y - listRwd.height).toBe(room);
  // A height set from outside becomes the new measure: the room is larger by these 60 from then
  // on, while the 10 that the page gains go to the list.
  listRwd.height -= 60;
  page.height += 10;
  expect(page.height - listRwd.y - listRwd.height).toBe(room + 60);
});

test('lists are as large as what they hold, up to a limit', () => {
  const { listRwd, listPick } = view;
  const items = (count: number) => Array.from({ length: count }, () => ({ dwBaseId: 310001 }));
  listRwd.array = items(3);
  expect(listRwd.width).toBe(3 * 111 + 2 * 10);
  listRwd.array = items(9);
  // Nine cells need 9 * 121 - 10 = 1079, the last one having no gap after it. The list stops at
  // 690, which leaves 389 to scroll.
  expect([listRwd.width, listRwd.scrollBar.max]).toEqual([690, 9 * 121 - 10 - 690]);
  listPick.array = [{}, {}];
  expect(listPick.height).toBe(2 * 60 + 8);
  listPick.array = [{}, {}, {}, {}, {}];
  // Five rows would need 332, but the list stops at three rows: 3 * 60 + 2 * 8 = 196.
  expect(listPick.height).toBe(3 * 60 + 2 * 8);
});

test('a selected row shows it in its own way', () => {
  const { listPick, listCheck } = view;
  listPick.array = [{ lab0: '一' }, { lab0: '二' }];
  tap(listPick.getCell(1)!);
  const colors = listPick.cells.map((cell) => cell.getChild<Label>('lab0')!.color);
  expect(colors).toEqual(['#bebebe', '#ffe7a8']);
  listCheck.array = [{ words: '绿' }, { words: '蓝' }];
  pass(600);
  // This selection is made by code instead of a tap, and has to reach the `selectBtn` of the cell.
  listCheck.selectedIndex = 0;
  const ticked = listCheck.cells.map((cell) => cell.getChild<Sprite & { selected: boolean }>('selectBtn')!.selected);
  expect(ticked).toEqual([true, false]);
});

test('rows unfold, and what lies below makes room; arrows say where there is more', () => {
  const { listFold, imgNext } = view;
  const rows = Array.from({ length: 20 }, (_, i) => ({ words: `第${i}行`, open: false }));
  // `asFun` gives the height of each row from its data. With the gap of 8, a closed row takes 68
  // and an open one 118.
  listFold.asFun = ({ open }: { open: boolean }) => (open ? 110 : 60);
  UITools.bindListScrollTip(listFold, imgNext);
  listFold.array = rows;
  pass(32);
  expect([listFold.getCell(2)!.y, imgNext.visible]).toEqual([2 * 68, true]);
  rows[1]!.open = true;
  // It is the same array with a changed row, and assigning it must measure the rows anew. Row 2
  // then moves from 136 to 68 + 118 = 186.
  listFold.array = rows;
  expect(listFold.getCell(2)!.y).toBe(68 + 118);
  listFold.tweenTo(19, 200);
  pass(300);
  expect([listFold.scrollBar.value, imgNext.visible]).toEqual([listFold.scrollBar.max, false]);
  expect(textOf(listFold.getCell(19), 'words')).toBe('第19行');
});

test('cells that slide in end in their places, also when the list scrolls meanwhile', () => {
  const { listFold } = view;
  listFold.asFun = () => 60;
  listFold.array = Array.from({ length: 20 }, (_, i) => ({ words: i }));
  listFold.getScript(ListSlideRightComp)!.exe();
  expect(listFold.cells.map((cell) => cell.x <= -listFold.width)).not.toContain(false);
  pass(100);
  // Scrolls while the cells are still on their way, so that they get other rows. Each must end at
  // `x` 0 and at the height of its new row: the first at 4 * 68 = 272.
  listFold.scrollTo(4);
  pass(900);
  expect(listFold.cells.map((cell) => [cell.x, cell.y])).toEqual(listFold.cells.map((_, i) => [0, (4 + i) * 68]));
});

test('cells that still slide end in their new places when a list that scrolls is filled anew', () => {
  const { listFold } = view;
  // Here the data of a row is its height itself.
  listFold.asFun = (height: number) => height;
  listFold.array = Array(20).fill(60);
  listFold.addScript(ListSlideUpComp);
  pass(100);
  listFold.tweenTo(19, 200);
  // The refill comes while both the slide and the scrolling are running. The rows now take 110 + 8
  // = 118 each, so a cell that kept its old target would end at a multiple of 68.
  listFold.array = Array(20).fill(110);
  pass(900);
  expect(listFold.startIndex).toBeGreaterThan(0);
  expect(listFold.cells.map((cell) => cell.y)).toEqual(listFold.cells.map((_, i) => (listFold.startIndex + i) * 118));
});

test('a cell shows the icon of what it gets, and nothing of what it had', () => {
  const { listRwd, boxItem } = view;
  const iconIn = (index: number) => (listRwd.getCell(index) as Box).getScript(IconComp)!.icon!;
  listRwd.array = [{ dwBaseId: 310001, dwCount: 2 }];
  const icon = iconIn(0);
  expect([icon.info?.dwBaseId, icon.visible, icon.scale]).toEqual([310001, true, 0.89]);
  const complaints: string[] = [];
  onError((error) => complaints.push((error as Error).message));
  // No item, a known one and an id that the table lacks, one after the other in the same cell. The
  // icon object is kept throughout and only hidden when it has nothing to show.
  for (const [item, visible] of [
    [null, false],
    [{ dwBaseId: 310002 }, true],
    [{ dwBaseId: 1 }, false],
  ] as const) {
    listRwd.array = [item];
    expect([iconIn(0) === icon, icon.visible]).toEqual([true, visible]);
  }
  // An empty cell is no error; only the unknown id is reported, and only once.
  expect(complaints).toEqual(['物品表中找不到id:1的物品。']);
  boxItem.dataSource = { dwBaseId: 310001 };
  const grid = boxItem.children[0]!;
  expect([grid.x, grid.shownWidth]).toEqual([0, 124]);
  boxItem.dataSource = null;
  // This box lets go of its grid when it is emptied, unlike the list cell above, which keeps a
  // hidden icon.
  expect(boxItem.children).toEqual([]);
});

/** So far behind the finger is what it drags: a thumb rolls as far when it only taps. */
const ROLL = 20;

test('what is dragged is taken by its own kind of target, else it goes back, and nothing stays in the hand', () => {
  const { boxDrag, boxDrop } = view;
  const taken: unknown[] = [];
  boxDrop.getScript(DropListener)!.addType(3, (type, node) => taken.push([type, node]));
  const home = { x: boxDrag.x, y: boxDrag.y };
  const dragTo = ({ x, y }: { x: number; y: number }) => {
    // by its edge, which the finger is ahead of
    const grip = () => boxDrag.toGlobal({ x: boxDrag.width - 5, y: boxDrag.height - 5 });
    const from = grip();
    pointer.press(from.x, from.y);
    pointer.move((from.x + x) / 2, (from.y + y) / 2);
    advance(16);
    pointer.move(x, y);
    advance(16);
    const held = grip();
    // The box trails the finger by exactly the distance that still passes for a tap, and doesn't
    // catch up later.
    expect(Math.hypot(held.x - x, held.y - y)).toBeCloseTo(ROLL);
    pointer.release(x, y);
    advance(16);
    // The box returns to its place and order after each release, whether a target has taken it or
    // not.
    expect([boxDrag.x, boxDrag.y, boxDrag.zOrder]).toEqual([home.x, home.y, 0]);
  };
  dragTo({ x: 300, y: 1100 });
  expect([taken, DragType.curTarget, DragType.curType]).toEqual([[], null, -1]);
  // A tap on the target also releases the pointer over it. It must not take what was dropped
  // elsewhere before.
  tap(boxDrop);
  expect(taken).toEqual([]);
  dragTo(middle(boxDrop));
  expect(taken).toEqual([[3, boxDrag]]);

  // somebody else moves a copy of it, so the finger leaves it at once
  boxDrag.getScript(Draggable)!.onMouseDownHandler = () => {};
  const from = middle(boxDrag);
  pointer.press(from.x, from.y);
  pointer.move(300, 1100);
  advance(16);
  pointer.release(300, 1100);
  advance(16);
  tap(boxDrop);
  // Still the one from the drag before: the tap on the target found nothing left in the hand.
  expect(taken.length).toBe(1);
});

/*
 * Checks the list from outside, on a stage that runs without a screen: what it shows, when its
 * cells are made, and how it follows the finger. The helpers build one list of evenly spaced rows,
 * so expected numbers follow from a pitch of 50, which is a row of 40 and a gap of 10. Time moves
 * by `advance` alone, or by the stamps that a test gives its pointer events, so cells made over
 * several frames, tweens and glides can be told frame by frame. All tests share the stage, the
 * clock and the pointer, so each starts by clearing the stage.
 */
import { beforeEach, expect, test } from 'vitest';
import {
  advance,
  Box,
  clock,
  Image,
  Label,
  List,
  loader,
  makeAhead,
  onError,
  pointer,
  type Sprite,
  stage,
  startHeadless,
  tap,
} from '#engine';

startHeadless();

/**
 * The names of the children matter: an entry `{ name: … }` fills the label called "name", and the
 * list looks for a child called "selectBox" to mark the selected row.
 */
class Row extends Box {
  constructor() {
    super();
    this.size(100, 40);
    this.addChild(new Label()).name = 'name';
    const mark = this.addChild(new Box());
    mark.name = 'selectBox';
    mark.visible = false;
  }
}

/** A list of rows of 100 × 40 in a window of 100 × 200, with gaps of 10: four of them can be seen. */
function rows(count: number, settings: Partial<List> = {}): List {
  const list = stage.addChild(new List());
  list.size(100, 200);
  // The settings come after the defaults and so win over them. The array is set last, because
  // setting it fills the list at once, with whatever size, gaps and cell maker it has by then.
  Object.assign(list, { makeCell: () => new Row(), spaceY: 10, ...settings });
  list.array = Array.from({ length: count }, (_, i) => ({ name: `row ${i}` }));
  return list;
}

const nameOf = (cell: Sprite | undefined) => cell?.getChild<Label>('name')?.text;
/**
 * Reading `cells` makes all that are still due, so a test that counts cells by frame must count
 * before it asks for names.
 */
const names = (list: List) => list.cells.map(nameOf);

/** A finger that goes from one height to another in 100 ms. */
function swipe(from: number, to: number): void {
  pointer.press(50, from);
  for (let i = 1; i <= 6; i++) {
    pointer.move(50, from + ((to - from) * i) / 6);
    // Each move gets a frame of its own, so the finger has a speed when it is lifted: six frames
    // of 16 ms make 96 ms.
    advance(16);
  }
  pointer.release(50, to);
}

function wait(ms: number): void {
  // Whole frames only, rounded up: 50 ms become four frames, or 64 ms.
  for (let passed = 0; passed < ms; passed += 16) advance(16);
}

beforeEach(() => {
  stage.removeChildren();
  advance(16);
});

test('it fills at once, and has cells for what can be seen alone', () => {
  const list = rows(1000);
  expect(names(list)).toEqual(['row 0', 'row 1', 'row 2', 'row 3']);
  expect(list.scrollBar.max).toBe(1000 * 50 - 10 - 200);

  // A window of 200 meets five rows at most: at 30 it reaches to 230, which takes in rows 0 to 4.
  // Cells that leave are used again, so 5000 of way must not need more than a handful.
  const made = new Set<Sprite>(list.cells);
  for (let value = 0; value < 5000; value += 30) {
    list.scrollBar.value = value;
    expect(names(list)[0]).toBe(`row ${Math.floor(value / 50)}`);
    for (const cell of list.cells) made.add(cell);
  }
  expect(made.size).toBeLessThanOrEqual(6);

  list.array = [];
  expect([list.cells.length, list.scrollBar.value, list.scrollBar.max]).toEqual([0, 0, 0]);
});

test('what takes long to make comes in the next frames, from the top, and at once for who asks', () => {
  const rendered: number[] = [];
  const visited: number[] = [];
  // Five columns take 540 of the 550, and six lines begin within the 300, so 30 cells are in
  // sight.
  const grid = { width: 550, height: 300, spaceX: 10, repeatX: 5 };
  const list = rows(100, { ...grid, renderHandler: (_, index) => void rendered.push(index) });
  // Only the first five cells exist by now; the list keeps the visitor and calls it for the others
  // as their lines are made.
  list.eachCell((_, place) => visited.push(place));
  // another one begins with its first line whatever else was made
  const other: number[] = [];
  const below = rows(100, { ...grid, renderHandler: (_, index) => void other.push(index) });
  const counts = [[rendered.length, other.length]];
  for (let frame = 0; frame < 6; frame++) {
    advance(16);
    counts.push([rendered.length, other.length]);
  }
  // The first line of each list is made at once, whatever the frame has made already. After that
  // one line of five uses up a frame, and the list that waited first gets it, so the second goes
  // on only when the first has its 30.
  expect(counts).toEqual([
    [5, 5],
    [10, 5],
    [15, 5],
    [20, 5],
    [25, 5],
    [30, 5],
    [30, 10],
  ]);
  // Asking for a cell in sight that isn't there yet makes all the missing ones up to the end,
  // without waiting for a frame.
  expect(nameOf(below.getCell(29))).toBe('row 29');
  const all = Array.from({ length: 30 }, (_, i) => i);
  expect([rendered, visited, other]).toEqual([all, all, all]);
  // on a weak phone, whose frames take long in any case, they don't come one by one
  const slow: number[] = [];
  rows(100, { ...grid, renderHandler: (_, index) => void slow.push(index) });
  advance(200);
  expect(slow).toEqual(all);
});

test('the cell that is measured counts among those of a frame, also if it was made ahead', () => {
  let made = 0;
  const makeCell = () => {
    made++;
    return new Row();
  };
  const names = Array.from({ length: 10 }, (_, i) => `row ${i}`);
  /** How many cells there are after each frame. */
  const fill = (list: List) => {
    list.array = names.map((name) => ({ name }));
    // The first count is taken before any time passes, the other two after one more frame each.
    return names.slice(0, 3).map((_, frame) => {
      if (frame) advance(16);
      return made;
    });
  };
  const column = { height: 490, makeCell };
  // Ten rows take just 490, so all are in sight. The measured cell becomes row 0 and counts as
  // one, which leaves three more for the first frame; then come four, and the last two.
  expect(fill(rows(0, column))).toEqual([4, 8, 10]);

  made = 0;
  const view = stage.addChild(new Box());
  const [list, hidden] = [view, view].map((parent) => parent.addChild(rows(0, { ...column, width: undefined })));
  hidden!.visible = false;
  // The second call finds a cell in the pool and makes none, and the hidden list is passed over:
  // hence a single cell for both lists and both calls.
  for (let i = 0; i < 2; i++) makeAhead(view);
  // an empty list still takes no room
  expect([made, view.width]).toEqual([1, 0]);
  advance(16);
  // The cell made ahead is counted only when it is measured, so the first frame again ends with
  // four, that one included.
  expect(fill(list!)).toEqual([4, 8, 10]);
  expect(list!.cells.map(nameOf)).toEqual(names);
});

test('a new index is told at once, the same one never, and the listener may take it back', () => {
  const list = rows(10);
  const told: number[] = [];
  list.selectHandler = (index) => {
    told.push(index);
    if (index === 2) list.selectedIndex = 1;
  };
  list.selectedIndex = 1;
  list.selectedIndex = 1;
  tap(list.getCell(3)!);
  tap(list.getCell(3)!);
  list.selectedIndex = 2;
  list.selectedIndex = -1;
  // The index is stored and the cells are marked before the listener is called. So when it answers
  // 2 with 1, that is a change of its own, told after the 2, and it is the 1 that stays.
  expect(told).toEqual([1, 3, 2, 1, -1]);

  list.selectedIndex = 1;
  expect(list.cells.map((cell) => cell.getChild('selectBox')!.visible)).toEqual([false, true, false, false]);
  // The cells of the first rows now serve rows further down, so a mark that stayed with its cell
  // would show up on a row that isn't selected.
  list.scrollTo(8);
  expect(list.cells.some((cell) => cell.getChild('selectBox')!.visible)).toBe(false);
});

test('a row is revealed by just what hides it, and stays where it is when it is whole', () => {
  const list = rows(20);
  const placeAfter = (index: number) => {
    list.reveal(index);
    return list.scrollBar.value;
  };
  // Row 4 lies from 200 to 240, so 40 is just enough to show its end in a window of 200; asked
  // again, nothing moves. Row 2 lies above the window at 240, so it is brought to the top, at 100.
  expect([3, 4, 4, 5, 7, 8, 2].map(placeAfter)).toEqual([0, 40, 40, 90, 190, 240, 100]);

  // one that is about to glide away stays
  list.tweenTo(10, 200);
  // Row 2 is whole already, so the value stays at 100, but the tween is stopped all the same;
  // otherwise it would reach 500 during the wait.
  list.reveal(2);
  wait(300);
  expect(list.scrollBar.value).toBe(100);
});

test('it can be filled from a row on, without those before it', () => {
  const rendered: number[] = [];
  const list = rows(0, { renderHandler: (_, index) => void rendered.push(index) });
  const array = Array.from({ length: 20 }, (_, i) => ({ name: `row ${i}` }));
  const placeAfter = (index: number) => {
    rendered.length = 0;
    list.showFrom(array, index);
    return [list.scrollBar.value, nameOf(list.cells[0]), rendered];
  };
  // Row 7 begins at 7 × 50 = 350, and the window ends at 550, where row 11 only begins.
  expect(placeAfter(7)).toEqual([350, 'row 7', [7, 8, 9, 10]]);
  // it ends where a list that is scrolled there would
  expect(placeAfter(19)).toEqual([790, 'row 15', [15, 16, 17, 18, 19]]);
  expect(placeAfter(-1)).toEqual([0, 'row 0', [0, 1, 2, 3]]);
});

test('rows may differ in height, and are measured before any is drawn', () => {
  const drawn: number[] = [];
  const heights = [60, 213, 60, 60, 60];
  const list = rows(0, { renderHandler: (_, index) => void drawn.push(index) });
  list.rowSize = (_: unknown, index: number) => {
    expect(drawn).toEqual([]);
    return heights[index]!;
  };
  list.array = heights.map((_, i) => ({ name: i }));
  // Row 1 begins at 60 + 10 = 70 and row 2 at 70 + 213 + 10 = 293, which is beyond the window.
  expect(list.cells.map((cell) => cell.y)).toEqual([0, 70]);
  list.scrollTo(2);
  expect([list.scrollBar.value, nameOf(list.cells[0])]).toEqual([293, '2']);

  // Setting the array measures the rows again, and `rowSize` insists that nothing has been drawn
  // by then, so what was drawn before must be forgotten first.
  drawn.length = 0;
  heights[1] = 60;
  list.array = [...list.array];
  expect(list.getCell(2)!.y).toBe(140);
});

test('a row that cannot be measured is reported, and the others are shown', () => {
  const errors: unknown[] = [];
  onError((error) => errors.push(error));
  const list = rows(0);
  list.rowSize = (data: { size: number } | null) => data!.size;
  list.array = [{ size: 20 }, null, { size: 30 }];
  // The entry that is null gets 40, the height of a cell, so the third row stands at 30 + 40 + 10
  // = 80.
  expect([errors.length, list.cells.map((cell) => cell.y)]).toEqual([1, [0, 30, 80]]);
});

test('one entry is changed, added or taken out', () => {
  const rendered: number[] = [];
  const list = rows(5, { renderHandler: (_, index) => void rendered.push(index) });
  // Drops what the first filling has rendered, so that what is left comes from `changeItem` alone.
  rendered.length = 0;
  list.changeItem(1, { name: 'new' });
  expect([rendered, names(list)]).toEqual([[1], ['row 0', 'new', 'row 2', 'row 3']]);
  list.deleteItem(0);
  list.addItemAt({ name: 'first' }, 0);
  expect(names(list)).toEqual(['first', 'new', 'row 2', 'row 3']);
});

test("a last row that isn't full stands in the middle if it is asked to", () => {
  const list = rows(7, { width: 430, spaceX: 10, repeatX: 4, centerRest: true });
  // The three cells of the last row take 320 of the 430, and half of the remaining 110 goes before
  // them: 55.
  expect(list.cells.map(({ x }) => x)).toEqual([0, 110, 220, 330, 55, 165, 275]);
  list.array = [...list.array, { name: 'one more' }];
  expect(list.cells.map(({ x }) => x).slice(4)).toEqual([0, 110, 220, 330]);
});

test('columns are as many as there is room for; sideways it fills columns', () => {
  const grid = rows(7, { spaceX: 10 });
  grid.width = 320;
  // Three cells and two gaps take exactly 320, and seven entries in threes need three lines.
  expect([grid.repeatX, grid.repeatY]).toEqual([3, 3]);
  expect(grid.getCell(4)).toMatchObject({ x: 110, y: 50 });

  const strip = rows(7, { horizontal: true, spaceX: 10 });
  strip.size(320, 40);
  strip.scrollTo(2);
  // A column is 110 wide with its gap, so column 2 begins at 220. The window reaches to 540, short
  // of column 6 at 660. Scrolling leaves a cell's own `x` alone, as it is the clip of the content
  // that moves.
  expect([strip.scrollBar.value, strip.getCell(3)!.x, strip.getCell(6)]).toEqual([220, 330, undefined]);
});

test('who hears that it fills may still change its size', () => {
  const list = rows(10);
  // A new height in the midst of "fill" doesn't start a second filling; the one under way goes on
  // with it. At 90 two rows fit, and 490 - 90 = 400 is left to scroll.
  list.on('fill', list, () => {
    list.height = 90;
  });
  list.refresh();
  expect([list.cells.length, list.scrollBar.max]).toEqual([2, 400]);
});

test('a finger scrolls: it glides on, springs back at the ends, and taps nothing', () => {
  const list = rows(100);
  swipe(180, 60);
  const atRelease = list.scrollBar.value;
  expect(atRelease).toBeGreaterThan(80);
  expect(list.selectedIndex).toBe(-1);
  wait(1600);
  expect(list.scrollBar.value).toBeGreaterThan(atRelease + 50);

  list.scrollTo(-1);
  pointer.press(50, 20);
  pointer.move(50, 120);
  expect(list.scrollBar.value).toBeLessThan(-20);
  pointer.release(50, 120);
  wait(50);
  expect(list.scrollBar.value).toBeLessThan(-1);
  // A short touch while it springs back must not leave it beyond its end.
  pointer.press(50, 100);
  pointer.release(50, 100);
  wait(400);
  expect(list.scrollBar.value).toBe(0);

  list.tweenTo(10, 200);
  wait(100);
  // An array that isn't shorter lets the tween run on; a shorter one would stop it.
  list.array = [...list.array];
  wait(200);
  expect(list.startIndex).toBe(10);
});

test('a thumb that rolls on a list does not fling it, and a flick does: also after a rest, and told by a single event', () => {
  /** How far it glides after a finger that has gone so far within 48 ms, and is lifted 16 ms later. */
  const glide = (way: number, rest: number, every: number) => {
    const list = rows(100);
    const began = clock.now + rest;
    pointer.press(50, 180);
    // The stamps stand in for frames: the clock itself rests until the finger is lifted. With
    // steps of 48 there is a single move, which has to tell the whole speed.
    for (let ms = every; ms <= 48; ms += every) pointer.move(50, 180 - (way * ms) / 48, began + ms);
    pointer.release(50, 180 - way, began + 64);
    const released = list.scrollBar.value;
    wait(1600);
    return list.scrollBar.value - released;
  };
  for (const rest of [0, 400]) {
    for (const every of [8, 16, 48]) {
      expect(glide(22, rest, every)).toBeLessThan(10);
      expect(glide(120, rest, every)).toBeGreaterThan(200);
    }
  }
});

test('who has scrolled down goes on reading when rows come or go further up, and finds the next where he has taken one away', () => {
  const list = rows(100);
  // 10 into row 20, so that a list that merely jumped to the start of a row would be found out.
  list.scrollBar.value = 1010;
  const inSight = names(list);
  const others = [{ name: 'new' }, { name: 'newer' }];
  for (const array of [[...others, ...list.array], list.array.slice(5)]) {
    // as the server tells them, all of them anew
    list.array = structuredClone(array);
    // Two rows more above move row 20 to place 22, and the value to 1110; five fewer then bring it
    // to 17, and to 860. The entries are copies, so they are recognised by what they are about,
    // not as the same objects.
    expect([names(list), list.scrollBar.value % 50]).toEqual([inSight, 10]);
  }
  const { value } = list.scrollBar;
  list.deleteItem(list.startIndex);
  expect([names(list)[0], list.scrollBar.value]).toEqual([inSight[1], value]);
});

test('what a finger holds stays beneath it when rows above are gone, and nothing glides where it has rested', () => {
  const list = rows(100);
  list.scrollTo(20);
  pointer.press(50, 100);
  pointer.move(50, 60);
  const { value } = list.scrollBar;
  list.array = list.array.slice(2);
  pointer.move(50, 50);
  // Two rows above are gone, which takes 100 off, and the finger has gone 10 further, which adds
  // 10.
  expect(list.scrollBar.value).toBe(value - 90);
  list.array = list.array.slice(0, 10);
  wait(100);
  pointer.release(50, 50);
  wait(100);
  expect(list.scrollBar.value).toBe(list.scrollBar.max);
});

test('a frame that takes no time leaves a pulled list in its place', () => {
  const list = rows(100);
  pointer.press(50, 180);
  pointer.move(50, 60);
  advance(16);
  // A speed taken over 0 ms would be no finite number. If the value became NaN, the checks below
  // would fail, as no comparison with it holds.
  advance(0);
  pointer.release(50, 60);
  wait(1600);
  expect(list.scrollBar.value).toBeGreaterThan(80);
  expect(list.cells.length).toBeGreaterThan(3);
});

test('of nested lists, the one that goes the way of the finger follows it', () => {
  const outer = rows(0);
  outer.makeCell = () => {
    const cell = new Box();
    cell.size(100, 80);
    const inner = new List();
    inner.name = 'heroes';
    inner.makeCell = () => new Row();
    inner.horizontal = true;
    inner.size(100, 40);
    cell.addChild(inner);
    return cell;
  };
  outer.array = Array.from({ length: 9 }, () => ({ heroes: [{ name: 'a' }, { name: 'b' }, { name: 'c' }] }));
  const inner = outer.getCell(0)!.getChild<List>('heroes')!;
  expect(names(inner)).toEqual(['a']);
  pointer.press(80, 20);
  // 50 sideways and 2 down: the inner list goes sideways and takes it, and the outer one must not
  // move at all.
  pointer.move(30, 22);
  expect([inner.scrollBar.value > 0, outer.scrollBar.value]).toEqual([true, 0]);
  pointer.release(30, 22);
  swipe(20, -40);
  expect(outer.scrollBar.value).toBeGreaterThan(0);
});

test('a cell that is filled while it grows out of its middle ends in its place', () => {
  const list = rows(2, { makeCell: () => Object.assign(new Row(), { anchorX: 0.5, anchorY: 0.5 }) });
  const cell = list.cells[1]!;
  cell.scale = 0;
  // Filling places the cell as if it had its measured scale and then gives it back its own, so it
  // is still 0 here, and row 1 stands at 50 once it has grown.
  list.array = [...list.array];
  expect(cell.scaleX).toBe(0);
  cell.scale = 1;
  expect([cell.leftEdge, cell.topEdge]).toEqual([0, 50]);
});

test('an arrow says that it goes on below a whole row, and nothing where a cut row says so', () => {
  const arrowOf = (list: List) =>
    list.children.some((one) => one instanceof Image && one.skin === 'more' && one.visible);
  const whole = rows(10, { moreSkin: 'more' });
  expect(arrowOf(whole)).toBe(true);
  whole.scrollBar.value = 75; // a row is cut meanwhile
  expect(arrowOf(whole)).toBe(true);
  whole.scrollBar.value = whole.scrollBar.max;
  expect(arrowOf(whole)).toBe(false);

  expect(arrowOf(rows(4, { moreSkin: 'more' }))).toBe(false);
  const cut = rows(10, { moreSkin: 'more' });
  // The loop sets the height itself each time. Row 4 begins at 200, so 2 or 20 of it can be seen,
  // and it counts as cut.
  for (cut.height of [202, 220]) expect(arrowOf(cut)).toBe(false);
  cut.height = 190; // what lacks is seen over the edge
  expect(arrowOf(cut)).toBe(true);
  const rest = rows(4, { moreSkin: 'more' });
  rest.height = 190; // and nothing else follows
  expect(arrowOf(rest)).toBe(false);
  // its failure would be reported in the midst of another test
  loader.cancel('more');
});

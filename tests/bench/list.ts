import { advance, Box, HBox, Image, Label, List, stage, startHeadless } from '#engine';
import { type BenchRow, median } from './row.ts';

const GOAL = 1.5;
const ROUNDS = 200;

/** A row as most screens have it: a plate, a picture and a few texts. */
function makeCell(): Box {
  const cell = new Box();
  cell.size(654, 104);
  cell.addChild(new Image()).size(654, 104);
  const line = cell.addChild(new HBox());
  for (const name of ['name', 'level', 'power']) line.addChild(new Label()).name = name;
  return cell;
}

function entries(count: number, of: string): object[] {
  return Array.from({ length: count }, (_, i) => ({ name: `${of} ${i}`, level: i, power: 1000 + i }));
}

function listOf(count: number): { list: List; pages: object[][] } {
  const list = stage.addChild(new List());
  list.makeCell = makeCell;
  list.spaceY = 8;
  list.size(654, 776);
  const pages = ['玩家', '公会'].map((of) => entries(count, of));
  list.array = pages[0];
  return { list, pages };
}

type Work = (list: List, pages: object[][], round: number) => void;

/** How long the work takes with the long list and with the short one, in turns so that both meet the same machine. */
function compare(work: Work): [number, number] {
  const sides = [listOf(1000), listOf(10)];
  // the cells of both are there before the first round
  for (let frame = 0; frame < 3; frame++) advance(16);
  const times = sides.map(() => [] as number[]);
  for (let round = 0; round < ROUNDS; round++) {
    for (const [side, { list, pages }] of sides.entries()) {
      const start = performance.now();
      for (let i = 0; i < 10; i++) work(list, pages, round * 10 + i);
      times[side]!.push(performance.now() - start);
    }
  }
  stage.removeChildren();
  return [median(times[0]!) / 10, median(times[1]!) / 10];
}

function row(name: string, work: Work): BenchRow {
  return {
    name: `${name} a list of 1,000 rows, against one of 10`,
    goal: `at most ${GOAL}×`,
    async run() {
      startHeadless();
      const [long, short] = compare(work);
      const value = long / short;
      const text = `${value.toFixed(2)}× (${long.toFixed(3)} ms against ${short.toFixed(3)} ms)`;
      return { value, text, ok: value <= GOAL };
    },
  };
}

export const rows: BenchRow[] = [
  row('filling', (list, pages, round) => {
    list.array = pages[round % 2];
  }),
  // back and forth within what both can scroll, at the speed of a quick finger
  row('a frame of scrolling', (list, _, frame) => {
    const way = (frame * 30) % 600;
    list.scrollBar.value = way < 300 ? way : 600 - way;
    advance(16);
  }),
];

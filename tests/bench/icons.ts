import { advance, List, stage, startHeadless } from '#engine';
import { IconGrid } from '#features/item/IconGrid';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { openPictures, openTables } from '../pages.ts';
import { type BenchRow, median } from './row.ts';

const GOAL = 1.5;
const ROUNDS = 60;
/** Things of all kinds, as they lie in a bag. */
const IDS = [310001, 110060, 2301001, 140103, 330003, 120034, 170002, 2501050, 701002, 300001];

class BagCell extends IconGrid {
  protected override showData(item: Item): void {
    this.info = item;
  }
}

/** A bag of five columns, of which so many rows can be seen. */
function openBag(count: number, rows: number): List {
  const list = stage.addChild(new List());
  list.makeCell = () => new BagCell(null, 124, 124, 1);
  list.spaceX = 20;
  list.spaceY = 20;
  list.size(700, rows * 144 - 20);
  list.array = Array.from({ length: count }, (_, i) => ({ dwBaseId: IDS[i % IDS.length]!, dwCount: i + 1 }));
  return list;
}

function timeOf(work: () => void): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

/** How long each of them takes, in turns so that both meet the same machine. */
function compare(works: (() => void)[]): [number, number] {
  const times = works.map(() => [] as number[]);
  for (let round = 0; round < ROUNDS; round++) for (const [i, work] of works.entries()) times[i]!.push(timeOf(work));
  stage.removeChildren();
  return [median(times[0]!), median(times[1]!)];
}

function row(name: string, worksOf: () => (() => void)[]): BenchRow {
  return {
    name: `${name} a bag of 1,000 icons, against one of 10`,
    goal: `at most ${GOAL}×`,
    async run() {
      startHeadless();
      openTables();
      await openPictures();
      const [many, few] = compare(worksOf());
      const value = many / few;
      const text = `${value.toFixed(2)}× (${many.toFixed(2)} ms against ${few.toFixed(2)} ms)`;
      return { value, text, ok: value <= GOAL };
    },
  };
}

export const rows: BenchRow[] = [
  // both fill what can be seen
  row('opening', () => [1000, 10].map((count) => () => openBag(count, 2).destroy())),
  // back and forth within what both can scroll, a new row every few frames
  row('50 frames of scrolling', () =>
    [1000, 10].map((count) => {
      const { scrollBar } = openBag(count, 1);
      return () => {
        for (let frame = 0; frame < 50; frame++) {
          const way = (frame * 24) % 288;
          scrollBar.value = way < 144 ? way : 288 - way;
          advance(16);
        }
      };
    }),
  ),
];

/*
 * Puts lists with a thousand entries each under one set of tabs, to show that they get by with few
 * cells. The rows, items and messages are computed from their index, so they are the same each
 * time. The tab decides which list is visible, and shown() reads the same tab for the buttons and
 * for the running count of cells.
 */
import { clock, type List, type Sprite } from '#engine';
import { galleryListsUI } from '#ui/galleryListsUI';
import { heads } from '../people.ts';

export const title = '列表';
export const about = 'List';
export const icon = 'go-tasks';

const COUNT = 1000;
const NAMES = ['半城烟雨', '鹿鸣山野', '灯火阑珊处', '青瓦白墙', '一苇渡江', '听雪', '南巷旧事', '不眠的猫'];
const ITEMS = [310001, 310002, 310003, 310004, 310005, 320002, 701001, 701002, 701003];
const WORDS = [
  '灯市今晚开到几点？',
  '还差一盏风灯，谁家有多的？借我用到天亮，明日还你两盏，再添一壶新酿的桂花酒。',
  '有人看见我的猫吗？',
  '石阶扫完了。三百六十级，一级不少。明天轮到你们，记得带上自己的扫帚，库房里的那把只剩下一根竹竿了。',
];
/** What a message needs besides its words, and how many signs fit on a line of them. */
const FRAME = 78;
const LINE = 33;
const SIGNS = 21;

const entries = <Entry>(make: (index: number) => Entry) => Array.from({ length: COUNT }, (_, index) => make(index));

/** A thousand rows, a thousand items and a thousand messages. */
export function open(): Sprite {
  const view = new galleryListsUI();
  const { listRows, listGrid, listTalk, tabKind, stkLists, labCells } = view;
  const faces = heads();
  const head = (index: number) => faces[index % faces.length]!;
  // Steps of 5 through eight names share no divisor, so all eight appear before one repeats: 0, 5,
  // 2, 7, 4, 1, 6, 3. The items in steps of 7 and the words in steps of 3 work likewise.
  const name = (index: number) => NAMES[(index * 5) % NAMES.length]!;

  // Power falls with the place and stays positive: the last row still has 32,222.
  listRows.array = entries((i) => ({
    place: i + 1,
    head: head(i),
    name: name(i),
    power: (1_238_015 - i * 1_207).toLocaleString('en'),
  }));
  listGrid.array = entries((i) => ({ item: { dwBaseId: ITEMS[(i * 7) % ITEMS.length]!, dwCount: i + 1 } }));
  const talk = entries((i) => ({
    head: head(i * 3),
    name: `${name(i)}  #${i + 1}`,
    words: WORDS[(i * 3) % WORDS.length]!,
  }));
  // Estimates the height from the count of signs: 21 fit on one line and give 111, 22 need a
  // second and give 144.
  listTalk.rowSize = ({ words }: (typeof talk)[number]) => FRAME + Math.ceil(words.length / SIGNS) * LINE;
  listTalk.renderHandler = (cell, index) => {
    // The cell takes its height from the same function as the list, so that messages neither
    // overlap nor leave gaps.
    cell.height = listTalk.rowSize!(talk[index] as never, index);
  };
  listTalk.array = talk;

  const lists = [listRows, listGrid, listTalk];
  const shown = (): List => lists[tabKind.selectedIndex]!;
  tabKind.on('change', view, (index: number) => {
    stkLists.selectedIndex = index;
  });
  view.btnFirst.on('tap', view, () => shown().tweenTo(0, 400));
  // Indexes start at 0, so 499 is the entry numbered 500.
  view.btnMiddle.on('tap', view, () => shown().tweenTo(COUNT / 2 - 1, 400));
  view.btnLast.on('tap', view, () => shown().tweenTo(COUNT - 1, 400));
  clock.loop(200, view, () => {
    labCells.text = `${COUNT.toLocaleString('en')} 条，只有 ${shown().cells.length} 个格子`;
  });
  // The loop above would otherwise go on reading the lists of a destroyed view.
  view.on('destroy', view, () => clock.cancelAll(view));
  return view;
}

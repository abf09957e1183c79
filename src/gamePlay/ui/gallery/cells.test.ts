/*
 * Fills the cells of a gallery page with data and reads back their texts, colours and visibility.
 * `beforeEach` opens the page anew for each test, while the tables are opened once. What a tap
 * leads to is recorded by functions put in place of `SItemTips.showTips` and
 * `SysRef.othersManager`. Nothing here puts `showTips` and `KYRRender.logicData` back, so a test
 * that relies on them sets its own.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test } from 'vitest';
import { advance, type Label, pointer, type Sprite, tap } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import '#features/item/IconGrid';
import { BuffUI } from '#features/skill/BuffUI';
import type { SkillGrid } from '#features/skill/SkillGrid';
import { SItemTips } from '#features/tips/SItemTips';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { galleryCellsUI } from '#ui/galleryCellsUI';
import { openTables, openView } from '../../../../tests/pages.ts';

let view: galleryCellsUI;
beforeAll(() =>
  openTables('mydb_item_base_tbl_utf8', 'mydb_item_equip_tbl', 'mydb_baoshi_tbl', 'mydb_ziyuanmeiju_tbl'),
);
beforeEach(() => {
  view = openView(galleryCellsUI);
  advance(16);
});

const textsOf = (cell: Sprite, ...names: string[]) => names.map((name) => cell.getChild<Label>(name)!.text);

test('an item with its name says whether there is enough, and leaves nothing to the next one', () => {
  const { listCost } = view;
  const tapped: unknown[] = [];
  listCost.array = [{ dwBaseId: 300003, count: 36, needCnt: 30, got: true, cb: () => tapped.push('own') }];
  const cell = listCost.getCell(0)!;
  const count = cell.getChild<Label>('count')!;
  expect([...textsOf(cell, 'name', 'count'), count.color, cell.getChild('got')!.visible]).toEqual([
    '升星灯芯',
    '36/30',
    '#6fce6c',
    true,
  ]);
  tap(cell.getChild('ctn')!);
  // The same cell is filled again, now without `cb` and `got`. The next tap must reach `showTips`
  // instead of the first item's callback, and 4 of 20 turns the count red where 36 of 30 was
  // green.
  listCost.array = [{ dwBaseId: 300001, count: 4, needCnt: 20 }];
  SItemTips.showTips = (item) => tapped.push(item!.dwBaseId);
  pointer.rest();
  tap(cell.getChild('ctn')!);
  expect([tapped, count.color, cell.getChild('got')!.visible]).toEqual([['own', 300001], '#d93c3c', false]);
  // An id of 0 means no item: the cell stays, but its texts are emptied and its grid is hidden.
  listCost.array = [{ dwBaseId: 0 }];
  expect([textsOf(cell, 'name', 'count'), cell.getChild('ctn')!.children.map((grid) => grid.visible)]).toEqual([
    ['', ''],
    [false],
  ]);
});

test('what is spent on a screen shows what the bag holds', () => {
  const { boxTicket } = view;
  // Other ids count 0, so the text below also proves that the right item was asked for. 123456 is
  // shown in units of 10000 (万), without the remainder: 12万.
  const bag = { getItemCountByBaseId: (id: number) => (id === 320002 ? 123_456 : 0) };
  KYRRender.logicData = { srvSysSec: 0, bag } as typeof KYRRender.logicData;
  boxTicket.dataSource = { dwBaseId: 320002 };
  expect(textsOf(boxTicket, 'num')).toEqual(['12万']);
  // A number handed over directly is shown in place of the bag's count.
  boxTicket.refreshNum(7);
  expect(textsOf(boxTicket, 'num')).toEqual(['7']);
  const asked: number[] = [];
  SItemTips.showTips = (item) => asked.push(item!.dwBaseId);
  tap(boxTicket.getChild('add')!);
  expect(asked).toEqual([320002]);
});

test('a price is red as long as it is too high', () => {
  const { boxGold } = view;
  const colorWith = (gold: number) => {
    const wealth = { getNumByType: () => gold, gold, yb: 0 };
    KYRRender.logicData = { srvSysSec: 0, wealth } as unknown as typeof KYRRender.logicData;
    boxGold.dataSource = { type: 1, value: 500 };
    return boxGold.getChild<Label>('num')!.color;
  };
  // Having exactly the price is enough: 499 of 500 is red, 500 isn't.
  expect([colorWith(499), colorWith(500)]).toEqual(['#db7777', '#95b1a5']);
});

test('a skill opens its tip, an empty place nothing', () => {
  const { listSkill } = view;
  const asked: unknown[] = [];
  SysRef.othersManager = { itemTips: { showSkill: (skill: unknown) => asked.push(skill) } } as never;
  onTestFinished(() => void delete (SysRef as Partial<typeof SysRef>).othersManager);
  listSkill.array = [{ baseInfo: { id: 210101, resID: '1.png', level: 3, name: '潮声' }, act: false }, {}];
  const [known, empty] = listSkill.cells as SkillGrid[];
  expect([known!.gray, empty!.getChild('icon')!.visible]).toEqual([true, false]);
  tap(known!);
  tap(empty!);
  // A single entry shows that the tap on the empty place asked for nothing. The tip gets `id` and
  // `level` under the names `dwBaseId` and `dwLevel`.
  expect(asked).toEqual([{ dwBaseId: 210101, dwLevel: 3, act: false }]);
});

test('a status takes as much room as its words', () => {
  const line = openView(BuffUI);
  const heightWith = (desc: string) => {
    line.setData({ icon: '3031.png', name: '灼烧', desc } as never);
    return line.height;
  };
  const one = heightWith('每回合损失生命');
  const three = heightWith('每回合损失生命{br}可叠3层{br}遇水即灭');
  // The same view is filled three times, so the last height also shows that it shrinks back to one
  // line after three.
  expect([textsOf(line.boxCell, 'name'), three - one > one / 2, heightWith('无')]).toEqual([['【灼烧】'], true, one]);
});

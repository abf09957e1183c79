/*
 * Checks how lists, items, heroes and qualities are read, against tables that are opened once
 * before the tests. Most expectations hang on rows of those tables, so a change of the data can
 * break them as well as a change of the code. Items go through `read`, which fills in the object
 * it is given, and some tests go on using that same object to see what a second reading or a merge
 * does to it.
 */
import { beforeAll, expect, test } from 'vitest';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { openTables } from '../../../../tests/pages.ts';
import type { Item } from './Item.ts';
import { ItemTool } from './ItemTool.ts';
import { QualityType } from './QualityType.ts';
import { QueryTools } from './QueryTools.ts';

beforeAll(() =>
  openTables(
    'mydb_item_base_tbl_utf8',
    'mydb_item_equip_tbl',
    'mydb_item_equiptz_tbl',
    'mydb_suipian_tbl',
    'mydb_yunshi_tbl',
    'mydb_shenge_tbl',
    'mydb_cardobj_tbl',
    'mydb_cardshengxing_tbl',
    'mydb_monster_tbl',
    'mydb_huoqutujing_tbl',
    'mydb_skillinfo_tbl',
    'mydb_skillshow_tbl',
  ),
);

const read = (item: Item) => {
  QueryTools.readItemTemplate(item);
  return item;
};

test('lists read as they are written', () => {
  // Only ids and counts are compared, since the items carry more than that.
  const idsOf = (text: string) => ItemTool.splitAsItems(text).map(({ dwBaseId, dwCount }) => [dwBaseId, dwCount]);
  expect(['', '0', '0_0'].map(idsOf)).toEqual([[], [], []]);
  expect(idsOf('310001_5|310001_5')).toEqual([
    [310001, 5],
    [310001, 5],
  ]);
  expect(ItemTool.splitAsItems('310001_5_3', '|', '_', null, { got: true })[0]).toMatchObject({
    tplArgs: [310001, 5, 3],
    got: true,
  });
  // The mapper gets the bare numbers: 7 * 2 is 14 and 8 * 1 is 8.
  expect(ItemTool.splitAsItems('7,2;8,1', ';', ',', (id, count) => id * count)).toEqual([14, 8]);
  expect(ItemTool.splitAsItem('310001_5', '_', (id, count) => [count, id])).toEqual([5, 310001]);
  // An id of 0 means nothing when it is the whole text, but among other entries it is an error.
  expect(() => ItemTool.splitAsItems('310001_1|0_0')).toThrow('物品表中找不到id:0的物品。');
  expect(ItemTool.splitAsSkill('0_1')).toBe(null);
});

test('an item carries the rows of its kind, once read', () => {
  const sword = read({ dwBaseId: 110060 });
  expect(sword.templateInfo).toBe(sword.baseInfo);
  expect([sword.equipInfo?.id, sword.equipSuitInfo?.every(({ suitID }) => suitID === sword.equipInfo!.suitID)]).toEqual(
    [110060, true],
  );
  // An item that has its rows keeps them: after a new base id, a second reading still leaves the
  // row of 110060.
  sword.dwBaseId = 110010;
  expect(read(sword).baseInfo!.id).toBe(110060);
  expect([
    read({ dwBaseId: 180001 }).godHoodTpl?.level,
    read({ dwBaseId: 180001, level: 3 }).godHoodTpl?.level,
  ]).toEqual([1, 3]);
  expect([sword, read({ dwBaseId: 130001 }), read({ dwBaseId: 310001 })].map(ItemKind.isEquip)).toEqual([
    true,
    true,
    false,
  ]);
  expect([ItemTpl.get(110060), ItemTpl.get(1)]).toEqual([sword.baseInfo, null]);
  expect(read({ dwBaseId: 160001 }).fateTpl?.level).toBe(1);
  expect(read({ dwBaseId: 2301001 }).fragTpl).toMatchObject({ id: 2301001, starNum: 5 });
});

test('a hero is found by its star, by its own id, and behind a monster', () => {
  const monster = MonsterTpl.get(10011)!;
  expect([210105, 2101].map((id) => QueryTools.getCretTpl(id)?.sign)).toEqual([2101, 2101]);
  expect(QueryTools.getCretTpl(10011, true)?.sign).toBe(monster.sign);
});

test('what the server sends becomes items where it stands; two lists become one', () => {
  const known = read({ dwBaseId: 310001, dwCount: 1 });
  const list = [{ itemid: 310002, itemcount: 4 }, known];
  // The list itself is changed: the raw record gives way to an item, while the entry that already
  // has a baseInfo stays the same object.
  expect(ItemTool.srv2Client(list)).toBe(list);
  expect([list[0], list[1]]).toEqual([expect.objectContaining({ dwBaseId: 310002, dwCount: 4 }), known]);
  // 310002 keeps its 4, and 310001 comes to 1 + 1 = 2. The sum is put into a copy, so `known`
  // still counts 1.
  const counts = ItemTool.combineItems(list as Item[], [known]).map(({ dwCount }) => dwCount);
  expect([counts, known.dwCount]).toEqual([[4, 2], 1]);
});

test('an item says where to get more of it', () => {
  // No way has the id 999, and such ids are dropped without an error.
  const ways = (getWay: string) => ItemTool.getAccessList({ dwBaseId: 1, baseInfo: { getWay } as ItemTpl });
  expect([ways('0').length, ways('2_999_3').map(({ id }) => id)]).toEqual([0, [2, 3]]);
});

test('qualities beyond the known ones look like the nearest', () => {
  // -1 has no frame and falls back to the plain icon, while 7 is cut down to 6.
  expect([-1, 0, 5, 6, 7].map(QualityType.getGridBg)).toEqual([
    'icon1.png',
    'img_icon0.png',
    'img_icon5.png',
    'img_headicon7_1.png',
    'img_headicon7_1.png',
  ]);
  expect([6, 7].map(QualityType.getColor)).toEqual(['#d9d9d9', '#f84c4c']);
  expect([-1, 6].map(QualityType.getBigGridBg)).toEqual(['', 'img_headicon7_1.png']);
});

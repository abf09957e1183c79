/*
 * Packs a handful of invented rows into tables, opens them through the shared `TplParser`, and
 * checks what the hero rules make of them. The rows must be in place before a test looks anything
 * up, hence `beforeAll`. From there a record goes through `toHero` and `sumsOf`, with an empty
 * owner, so that the sums come from base attributes and innate skills. The expected numbers are
 * worked out from those rows, and changing a row shifts several tests at once.
 */
import { resolve } from 'node:path';
import { beforeAll, expect, test } from 'vitest';
import type { TplType } from '#game/resource/generated/TplType';
import { TplParser } from '#game/resource/pattern/TplParser';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { nameOf, readTable } from '../../../../../../../../tools/pack/tables/source.ts';
import { writePack } from '../../../../../../../../tools/pack/tables/writePack.ts';
import { gradeCapOf } from '../cardMain/levelRules.ts';
import { StarUp } from '../StarUp.ts';
import { type HeroRecord, toHero } from './Hero.ts';
import { attrsOfSkills, sumsOf } from './strength.ts';

const ROOT = resolve(import.meta.dirname, '../../../../../../../..');
/**
 * Attribute types as the rows below write them: `5_100` is type 5 with the value 100.
 */
const [HP, ATTACK, MORE_HP] = [5, 6, 13];

/** A table with its real columns, and these rows. */
function tableOf(name: TplType, rows: Record<string, string | number>[]) {
  // The captions decide which cells exist: a column that a row leaves out becomes an empty text,
  // and a key that matches no caption is dropped without an error.
  const table = readTable(ROOT, name);
  const cellsOf = (row: (typeof rows)[number]) => table.captions.map((caption) => String(row[nameOf(caption)] ?? ''));
  return { ...table, rows: rows.map((row, line) => ({ file: name, line, cells: cellsOf(row) })) };
}

beforeAll(() => {
  // The last two digits of the id are the star, so 2113 is hero 21 at star 13. `more` comes last
  // and can replace the skill text.
  const star = (id: number, more = {}) => ({ 主键: id, 英雄标识: 21, 英雄星级: id % 100, 展示技能: '0', ...more });
  const level = (id: number, grade: number, stars: number) => ({
    英雄等级: id,
    升级所需阶数: grade,
    升级所需星级: stars,
  });
  TplParser.getIns().open(
    writePack([
      tableOf('mydb_cardobj_tbl', [{ 英雄标识: 21, 阵营: 4, 初始属性: '5_100|6_10', 成长属性: '5_10|6_2' }]),
      tableOf('mydb_cardshengxing_tbl', [
        star(2101, { 展示技能: '7_1_0|8_1_1', 本体英雄消耗: '2101_2', 阵营英雄消耗: '-1_9_1|4' }),
        star(2102, { 挂接升星任务: '2' }),
        star(2113, { 挂接升星任务: '1|2' }),
        star(2115),
      ]),
      tableOf('mydb_yingxiongshengxing_tbl', [
        { 英雄星级: 13, 升星系数: '5_20000' },
        { 英雄星级: 13, 赋灵等级: 2, 升星系数: '5_25000' },
        { 英雄星级: 15, 升星系数: '5_30000', 固定属性: '13_40' },
      ]),
      tableOf('mydb_yingxiongjinjie_tbl', [{ 英雄阶数: 3, 进阶系数: '5_15000', 固定属性: '13_5' }]),
      tableOf('mydb_shengxingrenwu_tbl', [
        { 任务ID: 1, 任务系数: '5_1000|6_1000', 英雄等级上限: 5, 共鸣需求等级提升: 2 },
        { 任务ID: 2, 任务系数: '5_5000|6_5000', 英雄等级上限: 10, 共鸣需求等级提升: 3 },
      ]),
      tableOf('mydb_yingxiongshengji_tbl', [
        level(20, 0, 1),
        level(30, 1, 1),
        level(40, 1, 2),
        level(50, 2, 3),
        level(60, 2, 3),
      ]),
      tableOf('mydb_skillshow_tbl', [{}]),
      tableOf('mydb_skillinfo_tbl', [
        { 技能id: 7, 技能等级: 1, 属性: '0' },
        { 技能id: 8, 技能等级: 1, 属性: '13_3' },
        { 技能id: 8, 技能等级: 4, 属性: '13_12' },
      ]),
    ]),
  );
});

// Traced for 2113 at level 10 and grade 3: 100 + 10 × 10 × 1.5 × 2 = 400 hit points. Attack stays
// at 10 + 10 × 2 = 30, even with tasks that name it, because the star's factors don't. Both tasks
// make the factor 2 + 0.1 + 0.5 = 2.6, hence 360.
test.each<[string, HeroRecord, hp: number, attack: number, moreHp?: number]>([
  ['its star, where that names the attribute', { cardid: 2113, lev: 10 }, 300, 30],
  ['levels beyond the limit', { cardid: 2113, lev: 10, limitoverlv: 5 }, 400, 40],
  ['grade times star', { cardid: 2113, lev: 10, insqua: 3 }, 400, 30, 5],
  ["the same in another player's record", { cardid: 2113, cardlev: 10, cardqualev: 3 }, 400, 30, 5],
  ['grade 0, whatever else its record says', { cardid: 2113, lev: 10, insqua: 0, cardqualev: 3 }, 300, 30],
  ['the second task of its star', { cardid: 2113, lev: 10, task: 0b10 }, 350, 30],
  ['both tasks', { cardid: 2113, lev: 10, startask: 0b11 }, 360, 30],
  ['fifteen stars', { cardid: 2115, lev: 10 }, 400, 30, 40],
  ['thirteen stars and two levels of a spirit', { cardid: 2113, lev: 10, spiritlv: 2 }, 350, 30],
  ['no skill beyond its grade', { cardid: 2101, cardonlyid: 1 }, 110, 12],
  ['a skill from its grade on', { cardid: 2101, cardonlyid: 1, insqua: 1 }, 110, 12, 3],
  ["every skill, if it is nobody's", { cardid: 2101 }, 110, 12, 3],
])('a hero grows by %s', (_, record, hp, attack, moreHp) => {
  // `toEqual` treats a key that is undefined like a missing one, so cases without `moreHp` also
  // check that type 13 is absent.
  expect(AttrType.arr2Dic(sumsOf(toHero(record), {}))).toEqual({ [HP]: hp, [ATTACK]: attack, [MORE_HP]: moreHp });
});

// The higher level comes first, so letting the last one win would give 3, and adding both up 15.
test('a skill that a hero has twice counts once, at its higher level', () => {
  expect(attrsOfSkills([4, 1].map((dwLevel) => ({ dwBaseId: 8, dwLevel })))).toEqual([{ type: MORE_HP, value: 12 }]);
});

// Star 1 reaches level 30 at grade 1, but the grade 2 rows want star 3, hence 0. For 2102, bit 0
// means the first task in its own list, which is task 2.
test('grade, star and tasks set the highest level', () => {
  const capsOf = (record: HeroRecord) => [1, 2, 9].map((grade) => gradeCapOf(toHero(record), grade));
  expect(capsOf({ cardid: 2101 })).toEqual([30, 0, 0]);
  expect(capsOf({ cardid: 2102, task: 1 })).toEqual([40, 50, 0]);
  expect(StarUp.getStarTaskLev({ Task: 0b10 }, StarUp.getTpl(2113))).toBe(10);
  expect(StarUp.getExtraLev({ CardID: 2113, Task: 0b11 })).toBe(5);
});

test('the next star takes copies, with their camp, and fodder', () => {
  expect(StarUp.getTpl(2101)).toMatchObject({
    cost: [{ id: 2101, star: 1, camp: 4, count: 2 }],
    camp: [{ camp: -1, star: 9, count: 1 }],
    task: [],
  });
});

/*
 * Packs the source tables in memory and reads them back through the game's own parser, so writer
 * and reader must agree on the byte layout. It first touches the rows of every table, then
 * compares a few known rows by value.
 */
import { expect, test } from 'vitest';
import { AutoHuntingTpl } from '#features/campaign/AutoHuntingTpl';
import { FeatureTpl } from '#features/feature/FeatureTpl';
import type { TplType } from '#game/resource/generated/TplType';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { TplParser } from '#game/resource/pattern/TplParser';
import { TplTable } from '#game/resource/pattern/TplTable';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { Logger } from '#vesk/tools/log/Logger';
import { readTable, tableNames } from './source.ts';
import { writePack } from './writePack.ts';

test('the game can read every row of the world', () => {
  const lines: string[] = [];
  // Replaced before the pack is opened, so that messages logged while opening or reading are
  // collected too. A logged complaint throws nothing by itself; it fails the test through the
  // check that `lines` is empty.
  Logger.getMe().write = (_, text) => lines.push(text);
  const parser = TplParser.getIns();
  parser.open(writePack(tableNames('.').map((name) => readTable('.', name))));
  for (const name of tableNames('.')) {
    // the records of a dictionary are made as they are read
    for (const found of TplTable.getTbl(name as TplType).where({})) Object.values(found);
  }
  expect(lines).toEqual([]);

  const skill = SkillTpl.get(210302)![2]!;
  expect([skill.name, skill.resID, skill.dmgDelay, skill.baseTpl?.castMotion]).toEqual([
    '局部有雨',
    '210302.png',
    [0, 170, 340],
    'skill',
  ]);
  const stage = AutoHuntingTpl.get(1)!;
  expect([stage.fmtCnt, stage.quickHuntRwd[0]!.baseInfo.name]).toEqual([1, '金币']);
  expect([1, 2101, 21011].map((id) => FeatureTpl.get(id)!.free)).toEqual([true, false, false]);
  expect(VIPTpl.get(6)!.privDic[27]).toBe(1);
});

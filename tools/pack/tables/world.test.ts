import { expect, test } from 'vitest';
import { AutoHuntingTpl } from '#features/combat/AutoHuntingTpl';
import { FeatureTpl } from '#features/feature/FeatureTpl';
import { PortBorderTpl } from '#features/feature/PortBorderTpl';
import { SkillBaseTpl } from '#features/skill/SkillBaseTpl';
import { SkillTpl } from '#features/skill/SkillTpl';
import { StatusTpl } from '#features/skill/StatusTpl';
import { VIPTpl } from '#features/vip/VIPTpl';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplParser } from '#game/resource/pattern/TplParser';
import { TplTable } from '#game/resource/pattern/TplTable';
import type { TplType } from '#game/resource/pattern/TplType';
import { Logger } from '#vesk/tools/log/Logger';
import { readTable, tableNames } from './source.ts';
import { writePack } from './writePack.ts';

test('the game can read every row of the world', () => {
  const lines: string[] = [];
  Logger.getMe().write = (_, text) => lines.push(text);
  const parser = TplParser.getIns();
  TplBase.registerTpl('mydb_changeappearance_tbl', FeatureTpl);
  TplBase.registerTpl('mydb_touxiangkuang_tbl', PortBorderTpl);
  TplBase.registerTpl('mydb_skillshow_tbl', SkillBaseTpl);
  TplBase.registerTpl('mydb_skillinfo_tbl', SkillTpl);
  TplBase.registerTpl('mydb_status_tbl', StatusTpl);
  TplBase.registerTpl('mydb_vipconfig_tbl', VIPTpl);
  TplBase.registerTpl('mydb_zhengzhan_tbl', AutoHuntingTpl);
  parser.open(writePack(tableNames('.').map((name) => readTable('.', name))));
  for (const name of tableNames('.')) TplTable.getTbl(name as TplType).getTplInfo(0, null, true);
  expect(lines).toEqual([]);

  const skill = TplTable.getTbl<Record<number, SkillTpl>>('mydb_skillinfo_tbl').getTplInfo(210302)![2]!;
  expect([skill.name, skill.resID, skill.dmgDelay, skill.baseTpl?.castMotion]).toEqual([
    '局部有雨',
    '210302.png',
    [0, 170, 340],
    'skill',
  ]);
  const stage = TplTable.getTbl<AutoHuntingTpl>('mydb_zhengzhan_tbl').getTplInfo(1)!;
  expect([stage.fmtCnt, stage.quickHuntRwd[0]!.baseInfo.name]).toEqual([1, '金币']);
  const looks = TplTable.getTbl<FeatureTpl>('mydb_changeappearance_tbl');
  expect([1, 2101, 21011].map((id) => looks.getTplInfo(id)!.free)).toEqual([true, false, false]);
  expect(TplTable.getTbl<VIPTpl>('mydb_vipconfig_tbl').getTplInfo(6)!.privDic[27]).toBe(1);
});

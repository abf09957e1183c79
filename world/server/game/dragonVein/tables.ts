import { DragonVeinAdditionTpl } from '#features/dragonVein/tpl/DragonVeinAdditionTpl';
import { DragonVeinBuffTpl } from '#features/dragonVein/tpl/DragonVeinBuffTpl';
import { DragonVeinPioneerTpl } from '#features/dragonVein/tpl/DragonVeinPioneerTpl';
import { DragonVeinRobotTpl } from '#features/dragonVein/tpl/DragonVeinRobotTpl';
import { DragonVeinTpl } from '#features/dragonVein/tpl/DragonVeinTpl';
import { table } from '../kit/index.ts';

export const mines = table('mydb_longmai_tbl', DragonVeinTpl);
export const robots = table('mydb_longmaijiqiren_tbl', DragonVeinRobotTpl);
export const buffs = table('mydb_longmaibuff_tbl', DragonVeinBuffTpl);
export const additions = table('mydb_longmaijiacheng_tbl', DragonVeinAdditionTpl, { status: ['#状态|s', Number] });
export const pioneers = table('mydb_kaituozhe_tbl', DragonVeinPioneerTpl);

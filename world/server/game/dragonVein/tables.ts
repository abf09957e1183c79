import { DragonVeinAdditionTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/dragonVein/tpl/DragonVeinAdditionTpl';
import { DragonVeinBuffTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/dragonVein/tpl/DragonVeinBuffTpl';
import { DragonVeinPioneerTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/dragonVein/tpl/DragonVeinPioneerTpl';
import { DragonVeinRobotTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/dragonVein/tpl/DragonVeinRobotTpl';
import { DragonVeinTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/dragonVein/tpl/DragonVeinTpl';
import { table } from '../kit/index.ts';

export const mines = table('mydb_longmai_tbl', DragonVeinTpl);
export const robots = table('mydb_longmaijiqiren_tbl', DragonVeinRobotTpl);
export const buffs = table('mydb_longmaibuff_tbl', DragonVeinBuffTpl);
export const additions = table('mydb_longmaijiacheng_tbl', DragonVeinAdditionTpl, { status: ['#状态|s', Number] });
export const pioneers = table('mydb_kaituozhe_tbl', DragonVeinPioneerTpl);

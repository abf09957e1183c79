/*
 * Makes the templates of the mines into tables that the feature's other code looks up by id or
 * goes through whole.
 */
import { DragonVeinAdditionTpl } from '#features/dragonVein/tpl/DragonVeinAdditionTpl';
import { DragonVeinBuffTpl } from '#features/dragonVein/tpl/DragonVeinBuffTpl';
import { DragonVeinPioneerTpl } from '#features/dragonVein/tpl/DragonVeinPioneerTpl';
import { DragonVeinRobotTpl } from '#features/dragonVein/tpl/DragonVeinRobotTpl';
import { DragonVeinTpl } from '#features/dragonVein/tpl/DragonVeinTpl';
import { table } from '../kit/index.ts';

/**
 * `get` may find nothing, so ids sent by clients are tried with it before `row` is used.
 */
export const mines = table(DragonVeinTpl);
export const robots = table(DragonVeinRobotTpl);
export const buffs = table(DragonVeinBuffTpl);
export const additions = table(DragonVeinAdditionTpl, { status: ['#状态|s', Number] });
export const pioneers = table(DragonVeinPioneerTpl);

/*
 * Gives access to the contest's tables by id, group or type, and remembers one mine for the whole
 * module. The detail window stores that mine whenever it renders, and `DragonVeinFormat` reads its
 * row through `getMineTpl` to learn how many actions a hero needs.
 */
import type { stDragonVeinMineInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { DragonVeinAdditionTpl } from './tpl/DragonVeinAdditionTpl.ts';
import { DragonVeinBuffTpl } from './tpl/DragonVeinBuffTpl.ts';
import { DragonVeinPioneerTpl } from './tpl/DragonVeinPioneerTpl.ts';
import { DragonVeinRobotTpl } from './tpl/DragonVeinRobotTpl.ts';
import { DragonVeinTaskTpl } from './tpl/DragonVeinTaskTpl.ts';
import { DragonVeinTpl } from './tpl/DragonVeinTpl.ts';

/**
 * Undefined until the first `setMineData`; later calls replace it, and nothing clears it.
 */
let selected: stDragonVeinMineInfo | undefined;

/** The tables of the contest, and the mine whose detail was opened last. */
export const DragonVeinData = {
  getDragonVeinMineById: (id: number) => DragonVeinTpl.peek(id),
  getDragonVeinGroupTplByGoup: (group: number): DragonVeinTpl[] =>
    DragonVeinTpl.all.filter((row) => row.group === group),
  /** The pages of a group, the first at 0. */
  getDragonVeinTplByGroup(group: number): DragonVeinTpl[][] {
    const pages: DragonVeinTpl[][] = [];
    // Pages count from 1 in the table and from 0 here: rows of the pages 1, 1, 2 give two arrays,
    // of two rows and of one. Rows keep their table order.
    for (const row of this.getDragonVeinGroupTplByGoup(group))
      pages[row.page - 1] = [...(pages[row.page - 1] ?? []), row];
    return pages;
  },
  getDragonVeinBuffByType: (type: number): DragonVeinBuffTpl[] =>
    DragonVeinBuffTpl.all.filter((row) => row.buffType === type),
  getBuff: (id: number) => DragonVeinBuffTpl.peek(id),
  getAddition: (id: number) => DragonVeinAdditionTpl.peek(id),
  getAdditions: () => DragonVeinAdditionTpl.all,
  getPioneer: (id: number) => DragonVeinPioneerTpl.peek(id),
  getTasks: () => DragonVeinTaskTpl.all,
  getRobot: (mine?: DragonVeinTpl): DragonVeinRobotTpl | undefined => mine && DragonVeinRobotTpl.peek(mine.robot),
  // An `Id` need not be a number, but the robots' keys are looked up as numbers.
  isRot: (onlyId: Id): boolean => typeof onlyId === 'number' && DragonVeinRobotTpl.has(onlyId),

  setMineData(info: stDragonVeinMineInfo): void {
    selected = info;
  },
  getMineData: (): stDragonVeinMineInfo | undefined => selected,
  getMineTpl: (): DragonVeinTpl | undefined => selected && DragonVeinTpl.peek(selected.mineId),
};

import type { stDragonVeinMineInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { DragonVeinAdditionTpl } from './tpl/DragonVeinAdditionTpl.ts';
import { DragonVeinBuffTpl } from './tpl/DragonVeinBuffTpl.ts';
import { DragonVeinPioneerTpl } from './tpl/DragonVeinPioneerTpl.ts';
import { DragonVeinRobotTpl } from './tpl/DragonVeinRobotTpl.ts';
import { DragonVeinTaskTpl } from './tpl/DragonVeinTaskTpl.ts';
import { DragonVeinTpl } from './tpl/DragonVeinTpl.ts';

function bound<Row>(...[name, template]: Parameters<typeof TplBase.registerTpl>) {
  TplBase.registerTpl(name, template);
  const table = TplTable.getTbl<Row>(name);
  return {
    get: (key: number): Row | undefined => table.peek(key),
    all: (): readonly Row[] => table.getTplInfo(0, null, true).list ?? [],
  };
}

const mines = bound<DragonVeinTpl>('mydb_longmai_tbl', DragonVeinTpl);
const robots = bound<DragonVeinRobotTpl>('mydb_longmaijiqiren_tbl', DragonVeinRobotTpl);
const buffs = bound<DragonVeinBuffTpl>('mydb_longmaibuff_tbl', DragonVeinBuffTpl);
const additions = bound<DragonVeinAdditionTpl>('mydb_longmaijiacheng_tbl', DragonVeinAdditionTpl);
const pioneers = bound<DragonVeinPioneerTpl>('mydb_kaituozhe_tbl', DragonVeinPioneerTpl);
const tasks = bound<DragonVeinTaskTpl>('mydb_longmairenwu_tbl', DragonVeinTaskTpl);

let selected: stDragonVeinMineInfo | undefined;

/** The tables of the contest, and the mine whose detail was opened last. */
export const DragonVeinData = {
  getDragonVeinMineById: mines.get,
  getDragonVeinGroupTplByGoup: (group: number): DragonVeinTpl[] => mines.all().filter((row) => row.group === group),
  /** The pages of a group, the first at 0. */
  getDragonVeinTplByGroup(group: number): DragonVeinTpl[][] {
    const pages: DragonVeinTpl[][] = [];
    for (const row of this.getDragonVeinGroupTplByGoup(group))
      pages[row.page - 1] = [...(pages[row.page - 1] ?? []), row];
    return pages;
  },
  getDragonVeinBuffByType: (type: number): DragonVeinBuffTpl[] => buffs.all().filter((row) => row.buffType === type),
  getBuff: buffs.get,
  getAddition: additions.get,
  getAdditions: additions.all,
  getPioneer: pioneers.get,
  getTasks: tasks.all,
  getRobot: (mine?: DragonVeinTpl): DragonVeinRobotTpl | undefined => mine && robots.get(mine.robot),
  isRot: (onlyId: Id): boolean => typeof onlyId === 'number' && robots.get(onlyId) !== undefined,

  setMineData(info: stDragonVeinMineInfo): void {
    selected = info;
  },
  getMineData: (): stDragonVeinMineInfo | undefined => selected,
  getMineTpl: (): DragonVeinTpl | undefined => selected && mines.get(selected.mineId),
};

// The two sides of a battle as the cells of both championships take them.

import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { pbFightBriefingObj, pbFightBriefingPlayer, stCrsChampionSideCamp } from '#game/kyr/netconnection/command';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import type { TableSkill } from '#game/resource/pattern/itemLists';
import { getRobot } from '../arena/robots.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { briefedGrid, briefedRelics } from '../video/briefings.ts';

export interface SideRecord {
  name: string;
  cp: number;
  /** The nine cells of the grid. */
  card: (Card | null)[];
  /** The three slots of relics, or none. */
  skill: (TableSkill | null)[];
  /** Not while the battle is open. */
  won?: boolean;
}

type Shown = Pick<pbFightBriefingPlayer, 'name' | 'fightscore' | 'fightobjs'>;

export function sideRecord(player: Shown | null | undefined, isLeft: boolean, won?: boolean): SideRecord {
  const { name = '', fightscore = 0, fightobjs = [] } = player ?? {};
  const card = briefedGrid(fightobjs, isLeft).map((hero) => hero?.card ?? null);
  return { name, cp: Number(fightscore), card, skill: briefedRelics(fightobjs), won };
}

/** Of a robot a server's championship tells only the number of its row. */
export function playerOf(camp: stCrsChampionSideCamp | null): Shown | null | undefined {
  if (!camp?.robot) return camp?.playerinfo;
  const id = camp.playerinfo?.onlyid ?? 0;
  const robot = getRobot(id);
  if (!robot) {
    AlertBox.show('提示', `未找到机器人数据id${id}`);
    return undefined;
  }
  const unraised = { cardlev: robot.lev, iscrystalslothero: 0, lifepercent: 100, spiritlv: 0, limitoverlv: 0 };
  const fightobjs = splitAsPair(robot.card).map(
    ({ type, value }): pbFightBriefingObj => ({ ...unraised, cardid: type, fightpos: value }),
  );
  return { name: robot.name, fightscore: robot.fightscore, fightobjs };
}

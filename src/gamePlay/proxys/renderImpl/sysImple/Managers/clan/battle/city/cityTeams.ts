// The teams that stand in a city, as its panels show them.
import type {
  pbFullDataFormationCard,
  pbSingleGodWeaponEx,
  stClanWarSingleTeamDetail,
} from '#game/kyr/netconnection/command';
import type { Card } from '../../../card/cardBase/Card.ts';
import { heroGrid } from '../../../card/format/teamSets.ts';
import { monsterGrid } from '../../../card/format/teamSides.ts';
import { genCard, getNewCard } from '../../../card/shownHeroes.ts';
import { CBTools } from '../CBTools.ts';
import { playerName } from './cityWords.ts';

/** A team in a row. */
export interface TeamRow {
  name: string;
  cp: number;
  cards: readonly Card[];
}

/** A team on its grid. */
export interface TeamGrid {
  name: string;
  cp: number;
  fmts: readonly (Card | null)[];
  /** A garrison has none. */
  godweapon: pbSingleGodWeaponEx | null;
}

/**
 * A card without its cardinfo is left out rather than leaving a gap, and a level of 0 is shown as
 * 1.
 */
export const shownHeroes = (cards: readonly pbFullDataFormationCard[]): Card[] =>
  cards.flatMap(({ cardinfo: hero }) =>
    hero ? genCard(hero.cardid, hero.cardlev || 1, hero.spiritlv, true, hero.limitoverlv) : [],
  );

export function robotRow(index: number): TeamRow {
  // An index without a template gives an empty name, a strength of 0 and no cards, so a row can
  // still be drawn.
  const { name = '', fightScore = 0, fmt = [] } = CBTools.getRobotTpl(index) ?? {};
  return { name, cp: fightScore, cards: fmt.map(([monster]) => getNewCard(monster!, true)) };
}

export function teamRow({ team, szName, onlyId, robot }: stClanWarSingleTeamDetail): TeamRow {
  // For a garrison's team onlyId is the index of its template, not a player's id, so this has to
  // be settled before playerName is asked.
  if (robot) return robotRow(Number(onlyId));
  return {
    name: playerName(szName, onlyId),
    cp: Number(team?.fightscoreval ?? 0),
    cards: shownHeroes(team?.cardinfos ?? []),
  };
}

/** `cells` say where each position is shown. */
export function teamGrid(detail: stClanWarSingleTeamDetail, cells: readonly number[]): TeamGrid {
  const { team, onlyId, robot } = detail;
  // Name and strength come from teamRow, so that the row and the grid of a team agree.
  const { name, cp } = teamRow(detail);
  // The garrison's formation comes from its template and ignores the cells; only players' heroes
  // are placed by them.
  const fmts = robot
    ? monsterGrid(CBTools.getRobotTpl(Number(onlyId))?.fmt ?? [])
    : heroGrid(cells, team?.cardinfos ?? []);
  return { name, cp, fmts, godweapon: team?.godweapons ?? null };
}

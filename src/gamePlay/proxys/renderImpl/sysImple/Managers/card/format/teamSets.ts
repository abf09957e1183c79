// The three teams of a mode between players: as they are saved, and as a rival's are shown.
import type {
  Partly,
  pbFullDataFormationCard,
  pbSetFormation,
  pbSetFullDataFormation,
} from '#game/kyr/netconnection/command';
import { CretType } from '#gamePlay/proxys/logicImpl/CretType';
import type { Card } from '../cardBase/Card.ts';
import { MonsCard } from '../cardBase/MonsCard.ts';
import { genCard } from '../shownHeroes.ts';
import { onGrid } from './teamSides.ts';
import { type EditedTeam, slotsOf, toFormation, toFullData } from './teams.ts';

export const hasEmptyTeam = (teams: readonly EditedTeam[]): boolean => teams.some((team) => !slotsOf(team).length);

export const asAttack = (teams: readonly EditedTeam[]): pbSetFormation[] =>
  teams.map((team, i) => toFormation(team, i + 1));

export const asDefence = (teams: readonly EditedTeam[]): Partly<pbSetFullDataFormation>[] =>
  teams.map((team, i) => toFullData(team, i + 1));

/** Somebody's heroes on the `cells` of a grid. They are only looked at, so nothing of their strength is worked out. */
export const heroGrid = (cells: readonly number[], cards: readonly pbFullDataFormationCard[]): (Card | null)[] =>
  onGrid(
    cells,
    cards.map(({ cardpos, cardinfo: hero }) => [
      cardpos,
      hero && genCard(hero.cardid, hero.cardlev || 1, hero.spiritlv, true, hero.limitoverlv),
    ]),
  );

/** A robot's, from pairs of a monster or a hero and its position. */
export const robotGrid = (cells: readonly number[], pairs: readonly { type: number; value: number }[]) =>
  onGrid(
    cells,
    pairs.map(({ type, value }) => [value, type ? new MonsCard({}, CretType.getCardMonTpl(type)) : null]),
  );

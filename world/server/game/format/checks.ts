import { FmtType } from '#features/card/format/FmtType';
import { relicSlotsAt, relicsIn } from '#features/card/format/formatRules';
import { DEFAULT_TACTIC } from '#features/card/format/tactical/tacticRules';
import type { pbSetFormation, pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import { need, type Player, parameter } from '../kit/index.ts';
import { relicOf } from '../relic/owned.ts';
import { levelOf } from '../role.ts';
import { usableTactic } from './tactical.ts';
import { findHero, type LineUp, rulesOf, type Team, teamFrom } from './teams.ts';

/** The codes of `CardFormatCmd.RET_FORMAT`. A mode that saves line-ups by a message of its own names its codes in the same words. */
export const Code = {
  NO_SUCH_TYPE: 1,
  NOBODY: 2,
  TOO_MANY: 2,
  NO_SUCH_HERO: 5,
  NOT_HIRED: 5,
  HERO_TWICE: 4,
  KIND_TWICE: 7,
  BAD_CELL: 8,
  NO_SUCH_RELIC: 9,
  NO_SUCH_TACTIC: 11,
  WRONG_CAMP: 17,
  RELIC_TWICE: 18,
  TOO_MANY_RELICS: 19,
  NOT_ADMITTED: 20,
  DEAD: 3,
};
type Codes = Readonly<Partial<typeof Code>>;

/** For a message that has one code for whatever is wrong with a team. */
export const oneCode = (code: number): Codes => Object.fromEntries(Object.keys(Code).map((fault) => [fault, code]));

/** Those of `CardFormatCmd.RET_ADVFORMAT`. */
export const FullDataCode: typeof Code = {
  NO_SUCH_TYPE: 1,
  NOBODY: 1,
  TOO_MANY: 10,
  NO_SUCH_HERO: 4,
  NOT_HIRED: 12,
  HERO_TWICE: 6,
  KIND_TWICE: 7,
  BAD_CELL: 2,
  NO_SUCH_RELIC: 3,
  NO_SUCH_TACTIC: 15,
  WRONG_CAMP: 5,
  RELIC_TWICE: 16,
  TOO_MANY_RELICS: 17,
  NOT_ADMITTED: 5,
  DEAD: 9,
};

/** What a client asks for, in either of its two forms. */
export function lineUpIn(player: Player, wish: pbSetFormation | pbSetFullDataFormation): LineUp {
  const places =
    'cardids' in wish
      ? wish.cardids.map(({ cardonlyid, postype }) => ({ id: cardonlyid, cell: postype }))
      : wish.setinfos.map(({ cardonlyid, cardpos, playeronlyid }) => ({
          id: cardonlyid,
          cell: cardpos,
          ...(playeronlyid && playeronlyid !== player.id ? { lender: playeronlyid } : {}),
        }));
  const hidden = 'ishide' in wish && wish.ishide;
  return { places, tactic: wish.zhenfatype || DEFAULT_TACTIC, relics: relicsIn(wish.godweaponindex), hidden };
}

interface Limits {
  type?: number;
  /** How many heroes it holds at least, and at most. */
  least?: number;
  most?: number;
  codes?: Codes;
}

const differ = (all: readonly unknown[]) => new Set(all).size === all.length;

/** Refuses a line-up that the rules forbid, and gives the team of one that they allow. */
export function checkTeam(player: Player, lineUp: LineUp, limits: Limits = {}): Team {
  const { type = FmtType.NONE, least = 1, most = FmtType.MAX_NUM, codes = Code } = limits;
  const { places } = lineUp;
  const { pos } = need(usableTactic(player, lineUp.tactic), codes.NO_SUCH_TACTIC);
  need(places.length >= least, codes.NOBODY);
  need(places.length <= most, codes.TOO_MANY);
  const cells = places.map(({ cell }) => cell);
  need(differ(cells) && cells.every((cell) => pos.includes(cell)), codes.BAD_CELL);
  for (const { id, lender } of places) {
    need(findHero(player, type, id, lender), lender ? codes.NOT_HIRED : codes.NO_SUCH_HERO);
  }

  const team = teamFrom(player, lineUp, type);
  checkApart([team], codes);
  const { camp, admits, hpOf } = rulesOf(player, type);
  for (const member of team.members) {
    need(camp === undefined || member.hero.camp === camp, codes.WRONG_CAMP);
    need(admits?.(player, member.hero) ?? true, codes.NOT_ADMITTED);
    need(hpOf?.(player, member) !== 0, codes.DEAD);
  }

  const relics = lineUp.relics.filter(Boolean);
  need(relics.length <= relicSlotsAt(levelOf(player), parameter), codes.TOO_MANY_RELICS);
  need(
    relics.every((relic) => relicOf(player, relic)),
    codes.NO_SUCH_RELIC,
  );
  return team;
}

/** Of teams that set out together, no two places hold the same hero, the same kind or the same relic. */
export function checkApart(teams: readonly Team[], codes: Codes = Code): void {
  const members = teams.flatMap(({ members }) => members);
  need(differ(members.map(({ owner, held }) => `${owner.id} ${held.cardonlyid}`)), codes.HERO_TWICE);
  need(differ(members.map(({ hero }) => hero.sign)), codes.KIND_TWICE);
  need(differ(teams.flatMap(({ relics }) => relics.filter(Boolean))), codes.RELIC_TWICE);
}

// The rules of the summit league, without its screens. The world asks them too.
import type { stBaseItemInfo, stSummitLimitHeroSkill } from '#game/kyr/netconnection/command';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Skill, Way } from '../card/strength/Way.ts';
import { TalentTpl } from '../talent/tpl/TalentTpl.ts';
import { GemSkillTpl } from './tpl/GemSkillTpl.ts';
import { SummitTpl } from './tpl/SummitTpl.ts';

export const SKILL_TYPE_GEM = 0;
export const SKILL_TYPE_TALENT = 1;

declare module '../card/strength/Way.ts' {
  interface Owner {
    /** What a player has had the heroes learn that the league lends him. */
    readonly leagueSkills?: readonly stSummitLimitHeroSkill[];
  }
}

/** From the lowest. */
export const divisions = (): readonly SummitTpl[] => SummitTpl.all;

export const divisionOf = (id: number): SummitTpl | undefined => SummitTpl.peek(id);

export const divisionName = (division = 0): string => divisionOf(division)?.divisionName ?? '';

/** Whether the reward for reaching a division waits for who has come as far as `reached`. */
export const isDue = (division: number, reached: number, claimed: readonly number[]): boolean =>
  division <= reached && !claimed.includes(division);

/** The skills of a kind that limited heroes choose from: each as the last of its rows has it. */
export function offeredSkills(type: number): stBaseItemInfo[] {
  const kinds: readonly (readonly { skill: readonly number[] }[])[] =
    type === SKILL_TYPE_GEM ? GemSkillTpl.all : TalentTpl.all;
  return kinds.map((rows) => {
    const [itemid = 0, itemcount = 0] = rows.at(-1)!.skill;
    return { itemid, itemcount };
  });
}

/** What a limited hero has learnt. A skill that stands in several places works once. */
export function learntBy(sign: number, chosen: readonly stSummitLimitHeroSkill[]): Skill[] {
  const { gemstoneskill = [], talentskill = [] } = chosen.find(({ herotype }) => herotype === sign) ?? {};
  const levels = new Map([...gemstoneskill, ...talentskill].map(({ itemid, itemcount }) => [itemid, itemcount]));
  return [...levels].map(([dwBaseId, dwLevel]) => ({ dwBaseId, dwLevel }));
}

export const leagueLessons: Way = {
  name: '联赛技能',
  kind: AttrDisType.CARD_INS,
  skills: ({ sign }, { leagueSkills }) => (leagueSkills ? learntBy(sign, leagueSkills) : []),
};

/**
 * How much of the bar along the ladder a score fills. `needs` are the scores of its icons from the lowest, which stand `step`
 * apart; the bar begins `foot` before the middle of the first.
 */
export function ladderShare(
  score: number,
  needs: readonly number[],
  foot: number,
  step: number,
  length: number,
): number {
  const at = needs.findIndex((need) => need >= score);
  if (at < 0) return 1;
  if (at === 0) return (foot * (score / needs[0]! || 1)) / length;
  const [from, to] = [needs[at - 1]!, needs[at]!];
  return (foot + step * (at - 1 + (score - from) / (to - from))) / length;
}

/** The wins of both sides, out of results that are 1 for the left, -1 for the right and 0 for a draw. */
export const winsIn = (results: readonly number[]): [left: number, right: number] => [
  results.filter((result) => result > 0).length,
  results.filter((result) => result < 0).length,
];

/**
 * The number of the team that a side sends into each battle, by the kinds of its heroes there. One that has won stays, though
 * perhaps with fewer heroes, and keeps its number.
 */
function teamNumbers(innings: readonly (readonly number[])[]): number[] {
  const teamOfKind = new Map<number, number>();
  let teams = 0;
  return innings.map((kinds) => {
    if (!kinds.length) return 1;
    const known = kinds.find((kind) => teamOfKind.has(kind));
    const team = known === undefined ? ++teams : teamOfKind.get(known)!;
    for (const kind of kinds) teamOfKind.set(kind, team);
    return team;
  });
}

/** A battle of a match: the kinds of both sides' heroes, and its result. */
interface Inning {
  left: readonly number[];
  right: readonly number[];
  result: number;
}

/** What stands over each battle: the score before it, and the numbers of its two teams. */
export function scoresOf(innings: readonly Inning[]): { res: string; leftIndex: number; rightIndex: number }[] {
  const results = innings.map(({ result }) => result);
  const [lefts, rights] = [
    teamNumbers(innings.map(({ left }) => left)),
    teamNumbers(innings.map(({ right }) => right)),
  ];
  return innings.map((_, i) => ({
    res: winsIn(results.slice(0, i)).join(':'),
    leftIndex: lefts[i]!,
    rightIndex: rights[i]!,
  }));
}

// The heroes that the league lends to everybody for a week, and the skills that each player gives them.

import { GEM_CNT, LIMITED_OWNER, SummitCode, TALENT_CNT } from '#features/summit/SummitCmd';
import { learntBy, offeredSkills, SKILL_TYPE_GEM, SKILL_TYPE_TALENT } from '#features/summit/summitRules';
import type { stBaseItemInfo, stSummitLimitHeroSkill } from '#game/kyr/netconnection/command';
import { type HeldHero, raised, roster } from '../card/index.ts';
import type { LineUpRules } from '../format/index.ts';
import { kept, need, type Player, type Zone } from '../kit/index.ts';
import { levelAt } from '../Resident.ts';

const ROTATION_DAYS = 7;
const Count = { ALL: 9, BUFFED: 3 };
const LEAST_RARITY = 4;
/** They wear nothing, and make up for it by levels: so many for each of a keen resident's. */
const LEVELS = 1.9;
/** Their ids are their kinds above this, beyond any that a player's heroes get. */
const FIRST_ID = 9_000_000;

/** By the hero's kind: they wait for him until he is lent again. */
const skillsOf = kept('summit.skills', (): Record<number, stSummitLimitHeroSkill> => ({}));

interface Limited {
  sign: number;
  held: HeldHero;
  hasBuff: boolean;
}

function firstDayOfRotation(zone: Zone): number {
  const { day } = zone.host;
  return day - ((day - 1) % ROTATION_DAYS);
}

/** In seconds. */
export const nextRotation = (zone: Zone): number => zone.host.startOf(firstDayOfRotation(zone) + ROTATION_DAYS);

export function limitedHeroes(zone: Zone): Limited[] {
  const day = firstDayOfRotation(zone);
  const rare = roster().filter(({ tx }) => tx >= LEAST_RARITY);
  return zone.host
    .chance('summit', 'limited', day)
    .some(rare, Count.ALL)
    .map((kind, i) => ({
      sign: kind.sign,
      held: { ...raised(kind, LEVELS * levelAt(day, 1)), cardonlyid: FIRST_ID + kind.sign },
      hasBuff: i < Count.BUFFED,
    }));
}

export const chosenSkills = (player: Player): stSummitLimitHeroSkill[] => Object.values(skillsOf(player));

export const lent: LineUpRules = {
  hired(player, lender, id) {
    const hero =
      lender === LIMITED_OWNER.onWire && limitedHeroes(player.zone).find(({ held }) => held.cardonlyid === id);
    if (!hero) return undefined;
    return { held: hero.held, owner: player, isAlone: true, skills: learntBy(hero.sign, chosenSkills(player)) };
  },
};

function needOffered(skills: readonly stBaseItemInfo[], type: number, count: number): void {
  const offered = offeredSkills(type);
  const isOffered = ({ itemid, itemcount }: stBaseItemInfo) =>
    offered.some((one) => one.itemid === itemid && one.itemcount === itemcount);
  need(skills.length === count && skills.every(isOffered), SummitCode.BAD_SKILL);
}

export function saveSkills(player: Player, wishes: readonly stSummitLimitHeroSkill[]): void {
  const signs = limitedHeroes(player.zone).map(({ sign }) => sign);
  for (const { herotype, gemstoneskill, talentskill } of wishes) {
    need(signs.includes(herotype), SummitCode.BAD_HERO);
    needOffered(gemstoneskill, SKILL_TYPE_GEM, GEM_CNT);
    needOffered(talentskill, SKILL_TYPE_TALENT, TALENT_CNT);
    skillsOf(player)[herotype] = structuredClone({ herotype, gemstoneskill, talentskill });
  }
}

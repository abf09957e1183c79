import { cardIdOf } from '#features/card/heroTables';
import { skillsOfStar } from '#features/card/strength/innateSkills';
import { powerOf, sumAttrs, withMeta } from '#features/card/strength/strength';
import { InsMonTpl } from '#features/combat/InsMonTpl';
import { getRelicTpl } from '#features/relic/tpl/RelicTpl';
import { getRelicLevelTpl } from '#features/relic/tpl/RelicUpLevelTpl';
import { type AttrEntry, splitAsPair } from '#game/resource/pattern/attrLists';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { heroKinds, type Strength } from '../card/index.ts';
import type { Team } from '../format/index.ts';
import { nameplateOf, type Person, table } from '../kit/index.ts';
import { relicOf } from '../relic/owned.ts';
import { skillsOfCreature } from './battle/troops.ts';
import { instances } from './compose.ts';
import { ATTRIBUTE_OF } from './rules/words.ts';
import type { Fighter, Levelled, Remains, Side } from './setup.ts';

const monsters = table(MonsterTpl);
const groups = table(InsMonTpl);

/** What every boss has: it is hard to control. */
const LORDLY: Levelled = [900003, 1];

export function heroFighter({ hero, attrs, skills, skin }: Omit<Strength, 'power'>, slot: number): Fighter {
  return {
    key: Number(hero.cardonlyid) || undefined,
    sign: hero.sign,
    card: hero.cardid,
    level: hero.lev,
    star: hero.star,
    spirit: hero.spiritlv,
    limitBreak: hero.limitoverlv,
    skin,
    slot,
    attrs,
    skills: skills.map(({ dwBaseId, dwLevel }) => [dwBaseId, dwLevel]),
  };
}

/** With so many times his hit points, attack and defence. */
export function scaled(fighter: Fighter, factor: number): Fighter {
  const { health, attack, defence } = ATTRIBUTE_OF;
  const grown = [health, attack, defence].map((type) => [type, (fighter.attrs[type] ?? 0) * factor]);
  return { ...fighter, attrs: { ...fighter.attrs, ...Object.fromEntries(grown) } };
}

const powerOfFighter = ({ attrs }: Fighter) =>
  powerOf(Object.entries(attrs).map(([type, value]) => ({ type: Number(type), value })));

/** As strong as a power says, by the measure of heroes. Speed isn't touched: it only decides who comes first. */
export function withPower(fighter: Fighter, power: number): Fighter {
  return scaled(fighter, power / powerOfFighter(fighter));
}

/** A creature of any kind at a level, with all of its skills. */
export function creatureFighter(
  sign: number,
  level: number,
  star: number,
  slot: number,
  extra: readonly AttrEntry[] = [],
): Fighter {
  const { baseAttr, growAttr } = heroKinds.row(sign);
  const grown = growAttr.map(({ type, value }) => ({ type, value: value * level }));
  const attrs = AttrType.arr2Dic(withMeta(sumAttrs([baseAttr, grown, extra])));
  const ofHero = skillsOfStar(cardIdOf(sign, star)).map(({ dwBaseId, dwLevel }): Levelled => [dwBaseId, dwLevel]);
  const card = ofHero.length ? cardIdOf(sign, star) : sign;
  return { sign, card, level, star, slot, attrs, skills: ofHero.length ? ofHero : skillsOfCreature(sign) };
}

/** A monster has the power that its row shows to players; its kind and level only say how that is made up. */
export function monsterFighter(id: number, slot: number): Fighter {
  const { sign, level, star, attrs, skill, cp, isBoss } = monsters.row(id);
  const creature = creatureFighter(sign, level, star, slot, attrs);
  const extra = splitAsPair(skill).flatMap(({ type, value }): Levelled[] => (type ? [[type, value]] : []));
  const skills = [...creature.skills, ...extra, ...(isBoss ? [LORDLY] : [])];
  return { ...(cp ? withPower(creature, cp) : creature), card: id, monster: id, boss: Boolean(isBoss), skills };
}

/** The monsters of a battle's row, or those of a text such as "10011_0|10012_2". */
export function monsterSide(group: number | string): Side {
  const list = splitAsPair(typeof group === 'number' ? groups.row(group).monInfo : group);
  const fighters = list.map(({ type: id, value: slot }) => monsterFighter(id, slot));
  return wildSide(fighters, typeof group === 'number' ? instances.row(group).name : undefined);
}

/** Creatures whom no player leads: the head box shows their boss, or else the first of them. */
export function wildSide(fighters: Fighter[], szName?: string): Side {
  const leader = fighters.find(({ boss }) => boss) ?? fighters[0];
  if (!leader) return { fighters, who: { szName } };
  const { name, icon } = heroKinds.row(leader.sign);
  return { fighters, who: { szName: szName ?? name, headId: Number.parseInt(String(icon), 10) } };
}

/** A relic strikes with its own attack and with half of that of those who carry it, so that it never falls behind. */
export function relicFighter(
  sign: number,
  star: number,
  slot: number,
  bearers: readonly Fighter[],
  level = 0,
): Fighter {
  const { model, relicAtk, relicSkill } = getRelicTpl(sign, star)!;
  const own = relicAtk + getRelicLevelTpl(sign, level)!.relicAtk;
  const { attack } = ATTRIBUTE_OF;
  const theirs = bearers.reduce((sum, { attrs }) => sum + (attrs[attack] ?? 0) / bearers.length, 0);
  const skills = [[relicSkill[0]!, relicSkill[1]!] as const];
  return { sign, card: sign, model, level, star, slot, attrs: { [attack]: own + theirs / 2 }, skills };
}

/** Somebody as the head box of a battle shows him. */
export function whoIs(person: Person): NonNullable<Side['who']> {
  const { onlyId, myname, headId, headframeid, lev } = nameplateOf(person);
  return { onlyId, szName: myname, headId, headfarmeId: headframeid, level: lev };
}

/** Somebody's line-up, just as strong as his screens show it. */
declare module '../Feature.ts' {
  interface Feature {
    /** What it adds to somebody's hero only in battles between players. It is no part of the hero's power. */
    inDuels?(person: Person, hero: Strength['hero']): { attrs: readonly AttrEntry[]; skills: Strength['skills'] };
  }
}

function withDuelBonus(fighter: Fighter, { owner, hero }: Team['members'][number]): Fighter {
  const bonuses = owner.zone.game.features.having('inDuels').map(({ inDuels }) => inDuels(owner, hero));
  const [attrs, skills] = [bonuses.flatMap((one) => one.attrs), bonuses.flatMap((one) => one.skills)];
  if (!attrs.length && !skills.length) return fighter;
  const levelled = skills.map(({ dwBaseId, dwLevel }): Levelled => [dwBaseId, dwLevel]);
  return { ...fighter, inDuels: { attrs: AttrType.arr2MetaDic(attrs), skills: levelled } };
}

export function teamSide({ person, members, relics, power }: Team): Side {
  const fighters = members.map((member) => withDuelBonus(heroFighter(member, member.cell), member));
  return {
    fighters,
    relics: relics.flatMap((sign, slot) => {
      const relic = relicOf(person, sign);
      return relic ? relicFighter(sign, relic.star, slot, fighters, relic.lev) : [];
    }),
    who: { ...whoIs(person), scoreVal: power },
  };
}

/** As they were left by an earlier battle. Whom that didn't know is fresh. */
export function carried(side: Side, hp: Remains['hp']): Side {
  return { ...side, fighters: side.fighters.map((one) => ({ ...one, hp: hp[one.key ?? one.slot] ?? one.hp })) };
}

/** All of them share so many hit points in equal parts, of which `left` are still there. */
export function pooled(side: Side, most: number, left = most): Side {
  const maxHp = Math.ceil(most / side.fighters.length);
  return { ...side, fighters: side.fighters.map((one) => ({ ...one, maxHp, hp: left / most })), isPool: true };
}

/** Where a pack stands, in the order in which it is named. */
const PACK_PLACES = [1, 0, 2, 4, 3, 5];
/**
 * How strong a pack is against the power that it asks of a team: one that just has it wins more often than not. Power counts no
 * skills, and those of the strong do ever more, so a pack that asks for much has more than it says. A few who share its power
 * among them last longer than many, so a small pack has less.
 */
const packShare = (power: number, foes: number): number =>
  0.65 * Math.max(1, power / 8000) ** 0.2 * (foes / PACK_PLACES.length) ** 0.4;

/** What a team that keeps its wounds from one battle to the next still has of its power, as a rule. */
export const WEARY = 0.8;

/** Creatures by their kinds, such as "5001|5011|5102", for a team of some power: for ladders too long for rows of monsters. */
export function packSide(ins: number, kinds: string, power: number): Side {
  const signs = kinds.split('|').map(Number);
  const level = Math.round(Math.sqrt(power) / 4);
  const star = Math.min(10, 3 + Math.floor(level / 25));
  const fighters = signs.map((sign, i) =>
    withPower(
      creatureFighter(sign, level, star, PACK_PLACES[i]!),
      (power * packShare(power, signs.length)) / signs.length,
    ),
  );
  return wildSide(fighters, instances.row(ins).name);
}

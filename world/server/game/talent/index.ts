/*
 * Keeps the talents a player has learned, raises their stars and levels for a price, and puts them
 * into the slots of heroes. A talent is learned once per player, while each hero who wears it
 * stores a packed copy, so both have to change together: grow replaces the learned record and then
 * repacks it into its wearers. The requests check their conditions first, then pay where there is
 * a price, then change the state and answer. Residents have their talents worked out from their
 * level instead.
 */
import { toHero } from '#features/card/strength/Hero';
import { isSlotOpen, openSlots, SlotSystem, slotRows } from '#features/fate/heroSlots';
import { TakeOffCode, TalentCmd, TalentCode, WearCode } from '#features/talent/TalentCmd';
import {
  getTplByLevel,
  getTplByStar,
  levelObstacle,
  packTalent,
  starObstacle,
  TALENT_MAX_CNT,
  type Talent,
  talentIds,
  totalLevelOf,
  wornTalentIds,
} from '#features/talent/talentRules';
import type { sttalent_single } from '#game/kyr/netconnection/command';
import { bestHeroesOf, changeHero, type HeldHero, heroesOf, needHero } from '../card/index.ts';
import { canPay, did, FAILED, type Feature, facet, give, kept, need, type Player, pay } from '../kit/index.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the talent. Learning one is its first star. */
    starredTalent: Plain;
    levelledTalent: Plain;
  }
}

/** Residents learn one more every few levels from here on. */
const Residents = { FROM: 55, LEVELS_EACH: 10 } as const;
/** The levels of the first talents; the others he has yet to learn. */
const VETERANS = [20, 16, 12, 10, 8, 5, 0];
const STUDY_ITEMS = '300021_1500|300001_1500';

const stateOf = kept('talent', () => ({ learned: [] as Talent[] }));

/**
 * The star is read from the row of the level, so the two agree; a level without a row gets star 1.
 */
const atLevel = (id: number, level: number): Talent => ({ id, level, star: getTplByLevel(id, level)?.star ?? 1 });

export const talentsOf = facet<readonly Talent[]>('talent', {
  player: (player) => stateOf(player).learned,
  resident({ level }, chance) {
    // Level 55 gives 0, 56 gives ceil(0.1) = 1 and 76 gives ceil(2.1) = 3. Far below 55 the result
    // turns negative, and without the max a slice(0, -1) would hand out almost the whole list.
    const count = Math.max(0, Math.ceil((level - Residents.FROM) / Residents.LEVELS_EACH));
    return talentIds()
      .slice(0, count)
      .map((id) => atLevel(id, chance.between(1, Math.min(20, 2 * count))));
  },
});

const learnedOf = (player: Player, id: number) => talentsOf(player).find((talent) => talent.id === id);

const wearersOf = (player: Player, id: number) => heroesOf(player).filter((hero) => wornTalentIds(hero).includes(id));

/**
 * The two lists run in parallel: the nth site is the slot in which the nth hero wears the talent.
 */
function recordOf(player: Player, talent: Talent): sttalent_single {
  const wearers = wearersOf(player, talent.id);
  return {
    ...talent,
    equip_card_onlyid: wearers.map(({ cardonlyid }) => cardonlyid),
    equip_card_site: wearers.map((hero) => wornTalentIds(hero).indexOf(talent.id)),
  };
}

function tell(player: Player): void {
  const talents = talentsOf(player);
  player.send(TalentCmd.MSG_TALENT, {
    total_level: totalLevelOf(talents),
    info: talents.map((one) => recordOf(player, one)),
  });
}

function putInto(player: Player, hero: HeldHero, site: number, talent?: Talent): void {
  // The list is padded with 0 to its full length first, since with() throws on an index beyond the
  // end. A call without a talent writes 0, which empties the slot.
  const talents = Array.from({ length: TALENT_MAX_CNT }, (_, slot) => hero.talents[slot] ?? 0);
  changeHero(player, hero, { talents: talents.with(site, talent ? packTalent(talent) : 0) });
}

/** Heroes carry star and level of what they wear, so they change with it. */
function grow(player: Player, talent: Talent): sttalent_single[] {
  const state = stateOf(player);
  // Dropping the old record before adding the new one keeps one entry per id, whether the talent
  // is new or known. It moves to the end of the list.
  state.learned = [...state.learned.filter(({ id }) => id !== talent.id), talent];
  for (const hero of wearersOf(player, talent.id))
    putInto(player, hero, wornTalentIds(hero).indexOf(talent.id), talent);
  did(player, 'strengthChanged');
  return [recordOf(player, talent)];
}

const openSlotsOf = (hero: HeldHero) => openSlots(SlotSystem.TALENT, toHero(hero));

/** Talents are learned once for all heroes; each hero may wear four of them for their skills. */
export const talent: Feature = {
  after: ['card'],
  enter: tell,

  requests: {
    [TalentCmd.REQ_UP_STAR](player, { id }) {
      need(getTplByStar(id, 1));
      // A talent not yet learned counts as star 0 and level 0, so its first star goes through the
      // same checks and payment as later ones and leaves it at star 1, level 0.
      const { star = 0, level = 0 } = learnedOf(player, id) ?? {};
      const obstacle = starObstacle(id, star, totalLevelOf(talentsOf(player)), (price) => canPay(player, price));
      need(!obstacle, obstacle);
      pay(player, getTplByStar(id, star + 1)!.upStarCost);
      player.send(TalentCmd.RET_UP_STAR, { id, new_data: grow(player, { id, star: star + 1, level }) });
      did(player, 'starredTalent', { of: id });
    },
    [TalentCmd.REQ_UP_LEVEL](player, { id }) {
      // Unlike a star, a level needs a talent that is already learned.
      const learned = need(learnedOf(player, id));
      const obstacle = levelObstacle(learned, (price) => canPay(player, price));
      need(!obstacle, obstacle);
      pay(player, getTplByLevel(id, learned.level + 1)!.upLevCost);
      player.send(TalentCmd.RET_UP_LEVEL, { id, new_data: grow(player, { ...learned, level: learned.level + 1 }) });
      did(player, 'levelledTalent', { of: id });
    },
    [TalentCmd.REQ_TALENT_ON](player, request) {
      const hero = needHero(player, request.only_id);
      // A site without a row is refused here, before it can serve as an index in putInto.
      const slot = need(slotRows(SlotSystem.TALENT)[request.site]);
      const learned = need(learnedOf(player, request.talent_id), WearCode.NOT_LEARNED);
      const wearer = toHero(hero);
      need(!wornTalentIds(hero).includes(learned.id), WearCode.ALREADY_WORN);
      // A closed slot is explained by the star if the hero has too few, and otherwise by the
      // spirit.
      need(isSlotOpen(slot, wearer), wearer.star < slot.star ? WearCode.STAR_TOO_LOW : WearCode.SPIRIT_TOO_LOW);
      // Whatever the slot held is overwritten; nothing has to be taken off first.
      putInto(player, hero, request.site, learned);
      player.send(TalentCmd.RET_TALENT_ON, { ...request, result: TalentCode.DONE });
    },
    [TalentCmd.REQ_TALENT_OFF](player, request) {
      const hero = needHero(player, request.only_id);
      const { id } = need(learnedOf(player, request.talent_id), TakeOffCode.NOT_LEARNED);
      need(wornTalentIds(hero).includes(id), TakeOffCode.NOT_WORN);
      // The slot is looked up by the talent, not taken from the request.
      putInto(player, hero, wornTalentIds(hero).indexOf(id));
      player.send(TalentCmd.RET_TALENT_OFF, { ...request, result: TalentCode.DONE });
    },
  },
  refused: (player, code, cmd) =>
    player.send(cmd as typeof TalentCmd.RET_UP_STAR, { result: code === FAILED ? TalentCode.FAILED : code }),

  deeds: {
    heroWeakened(player, { hero }) {
      // The gid of a slot's row is compared with the index in hero.talents.
      const open = openSlotsOf(hero).map(({ gid }) => gid);
      const talents = hero.talents.map((worn, slot) => (open.includes(slot) ? worn : 0));
      // Nothing is written if the closed slots were empty already. Talents taken off here stay
      // learned.
      if (talents.some((worn, slot) => worn !== hero.talents[slot])) changeHero(player, hero, { talents });
    },
  },

  owns: (person) => ({ talents_info: talentsOf(person).map(packTalent) }),
  outfit(hero, resident, chance) {
    const learned = talentsOf(resident);
    // The smaller count bounds the draw: 5 learned talents and 2 open slots give 2, packed from
    // index 0 on.
    hero.talents = chance.some(learned, Math.min(learned.length, openSlotsOf(hero).length)).map(packTalent);
  },

  veteran(player) {
    const learned = VETERANS.map((level, i) => atLevel(talentIds()[i]!, level));
    stateOf(player).learned = learned;
    // The first hero gets the first talent, the next one the second, and so on, each in slot 0.
    for (const [i, hero] of bestHeroesOf(player).entries()) putInto(player, hero, 0, learned[i]);
    give(player, STUDY_ITEMS);
  },
  wishes: {
    '养成/全部天赋': {
      hint: '等级，例如 20',
      grant(player, level = 1) {
        // Each talent must have a row for this level. That is checked before the first one
        // changes, so a bad level leaves nothing half done.
        need(talentIds().every((id) => getTplByLevel(id, level)));
        for (const id of talentIds()) grow(player, atLevel(id, level));
        tell(player);
      },
    },
  },
};

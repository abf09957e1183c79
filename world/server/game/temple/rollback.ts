/*
 * Sets a hero back to a lower star and returns the heroes and goods that went into it since.
 * `plan` works out the whole outcome without changing the hero, and both the preview and the real
 * rollback start from it, so they reckon alike. The rollback then makes its remaining checks,
 * takes the price, and only after that touches the ledger and the hero. `cappedAt` and `shedBy`
 * also serve transfers.
 */
import { CardCmd } from '#features/card/CardCmd';
import { spentOn, summed } from '#features/card/cardMain/refundRules';
import { Hold } from '#features/card/Hold';
import { cardIdOf } from '#features/card/heroTables';
import { RollbackCode } from '#features/card/temple/TempleCmd';
import { priceOfRollback, ROLLBACK_TO, rollbackKindOf, UNDONE_BY_ROLLBACK } from '#features/card/temple/templeRules';
import { badgesShed } from '../badge.ts';
import {
  changeHero,
  freePlaces,
  giveHero,
  type HeldHero,
  heroLevels,
  heroStars,
  needFree,
  needHero,
  noteHero,
} from '../card/index.ts';
import { type Returns, tellReturns } from '../cardMain/index.ts';
import { goodsOf } from '../cardMain/levels.ts';
import { fatesShed } from '../fate/index.ts';
import { gemsShed } from '../gem/sockets.ts';
import { NO_TREASURE, spentOnTreasure } from '../jewel.ts';
import {
  asItems,
  did,
  FunID,
  type Goods,
  give,
  need,
  needOpen,
  needRoom,
  type Player,
  parameter,
  pay,
  type Zone,
} from '../kit/index.ts';
import { guestOf } from '../levCrystal/state.ts';
import { runesShed } from '../rune/index.ts';
import { fedSince, forgetSince, ledgerOf } from '../star/ledger.ts';
import { booksShed } from '../talent/grimoires.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** It may have fewer stars or levels now, and with them have lost places for what it wears. */
    heroWeakened: { hero: HeldHero };
  }
}

/**
 * The refusal codes for a hero that is held somewhere; here too the nightmare answers with the
 * code of the team.
 */
const HELD = {
  [Hold.IN_TEAM]: RollbackCode.IN_TEAM,
  [Hold.IN_NIGHTMARE]: RollbackCode.IN_TEAM,
  [Hold.LOCKED]: RollbackCode.LOCKED,
  [Hold.IN_CRYSTAL]: RollbackCode.IN_CRYSTAL,
  [Hold.IN_VALHALLA]: RollbackCode.IN_VALHALLA,
  [Hold.TRANSFORMING]: RollbackCode.TRANSFORMING,
};

/** A hero's level and grade if it may be no higher than this, and what those above it have cost. */
export function cappedAt(hero: HeldHero, cap: number): { lev: number; insqua: number; refund: Goods } {
  // A hero exactly at the cap takes the second branch, so its grade is still limited to what the
  // row of that level allows.
  const left = hero.lev < cap ? hero : { lev: cap, insqua: Math.min(hero.insqua, heroLevels.row(cap).insqua) };
  // The cost of what stays is counted as negative, so that summing leaves the difference. If 500
  // of one type were spent and the capped level accounts for 300, 200 come back; types that cancel
  // out are filtered away.
  const kept = spentOn(left).map(({ type, value }) => ({ type, value: -value }));
  const refund = summed([...spentOn(hero), ...kept]).filter(({ value }) => value > 0);
  return { lev: left.lev, insqua: left.insqua, refund: goodsOf(refund) };
}

/** What falls off a hero who is set back so, as the places for it close. */
export const shedBy = (hero: HeldHero, after: Partial<HeldHero>, zone: Zone): Returns => ({
  items: [...runesShed(hero, after), ...gemsShed(hero, after, zone), ...booksShed(hero, after)],
  fates: fatesShed(hero, after, zone),
  badges: badgesShed(hero, after),
});

function plan(player: Player, id: number) {
  needOpen(player, FunID.HEROROLLBACK, RollbackCode.CLOSED);
  const hero = needHero(player, id, RollbackCode.NO_SUCH_HERO);
  const { sign, star } = heroStars.row(hero.cardid);
  // A star without a rollback becomes -1, which finds no entry on the next line and so is refused
  // with WRONG_STAR.
  const kind = rollbackKindOf(star, parameter) ?? -1;
  const to = need(ROLLBACK_TO[kind], RollbackCode.WRONG_STAR);
  // The star to go back to. It picks the new card and also marks how far back the ledger's steps
  // are undone.
  const since = parameter(to.star);
  const steps = fedSince(player, hero, since);
  // what the crystal lends a hero stays there
  const own = { ...hero, ...guestOf(player, id)?.own };
  const { refund, ...level } = cappedAt(own, parameter(to.level));
  // A hero without a treasure keeps its empty value; one that has a treasure gets NO_TREASURE
  // instead.
  const undone = { task: 0, spiritlv: 0, danyao: [], zhuanshu: hero.zhuanshu && NO_TREASURE };
  const after = { cardid: cardIdOf(sign, since), ...level, ...undone };
  return {
    hero,
    kind,
    since,
    price: need(priceOfRollback(star, kind), RollbackCode.WRONG_STAR),
    after,
    shed: shedBy(own, after, player.zone),
    heroes: steps.flatMap(({ heroes }) => heroes),
    goods: [steps.map(({ goods }) => goods), refund, hero.danyao, spentOnTreasure(hero)],
  };
}

/**
 * Shed items are merged with the goods for the answer, while the returned heroes are listed one by
 * one with a count of 1. Preview and rollback differ only in the command.
 */
function tell(player: Player, cmd: string, { after, heroes, goods, shed }: ReturnType<typeof plan>): void {
  tellReturns(player, cmd, { ...shed, items: asItems([goods, shed.items]) }, RollbackCode.DONE, {
    parm1: after.cardid,
    parm2: after.lev,
    items: heroes.map(({ cardid }) => ({ itemid: cardid, itemcount: 1 })),
  });
}

/**
 * Doesn't check holds, room or price, so a hero in a team can be previewed though its rollback
 * would be refused.
 */
export const previewRollback = (player: Player, id: number): void =>
  tell(player, CardCmd.REQ_CARD_BACK, plan(player, id));

export function rollBack(player: Player, id: number, wanted: number): void {
  // Has to be first: it reads the ledger steps and the hero's old values, which are forgotten and
  // overwritten below.
  const planned = plan(player, id);
  const { hero, kind, since, price, after, heroes, goods } = planned;
  // The client names the kind it expects, and the rollback is refused if the hero's present star
  // leads to another.
  need(kind === wanted, RollbackCode.WRONG_STAR);
  needFree(player, hero, HELD, UNDONE_BY_ROLLBACK);
  // The hero itself keeps its place, so three returned heroes need three free ones.
  need(heroes.length <= freePlaces(player), RollbackCode.HEROES_FULL);
  needRoom(player, goods, RollbackCode.BAG_FULL);
  // The last step that can refuse by a code of its own; the ledger and the hero are still
  // untouched here.
  pay(player, goodsOf([price]), RollbackCode.TOO_POOR);
  forgetSince(player, hero, since);
  changeHero(player, hero, after);
  for (const { cardid, steps } of heroes) {
    // A returned hero gets a new id, so the steps it had when it was fed are filed under that id.
    // Its own history is thereby there for a later rollback.
    ledgerOf(player).steps[giveHero(player, cardid).cardonlyid] = steps;
    noteHero(player, cardid);
  }
  give(player, goods);
  did(player, 'heroWeakened', { hero });
  tell(player, CardCmd.REQ_CARD_RECOVERY, planned);
}

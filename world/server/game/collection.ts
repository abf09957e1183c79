/*
 * Raises collectibles star by star against payment, and runs a queue of timed prayers that turn
 * tributes into rewards. A client's order must find the feature open, goes to its entry in
 * `OPERATIONS` and is answered with that entry's code; refusals are answered by `refused`. All of
 * it works on one kept record per player, `museumOf`, and the operations report through `tell`,
 * which sends the whole state of the prayer along with the collectibles that are named. The two
 * halves meet in the prayer level, whose raising depends on the total of stars.
 */
import { CollectionCmd, LATTICES_PARAM, MuseumCode, Operate } from '#features/collection/CollectionCmd';
import { CollectionTpl } from '#features/collection/CollectionTpl';
import {
  asOwned,
  type Collectible,
  nextRow,
  specialValue,
  starRowsOf,
  taskSteps,
  totalStars,
} from '#features/collection/collectionRules';
import { PrayTpl } from '#features/collection/Pray/PrayTpl';
import {
  allTributes,
  canRaisePrayer,
  levelOfLattice,
  prayerSeconds,
  prayLevelRow,
} from '#features/collection/Pray/prayRules';
import type { Requests } from '#game/kyr/netconnection/command';
import {
  countOf,
  did,
  FAILED,
  type Feature,
  FunID,
  facet,
  type Goods,
  give,
  HOUR,
  isOpen,
  kept,
  need,
  needOpen,
  type Player,
  parameter,
  pay,
  reward,
  table,
} from './kit/index.ts';
import { mallValueOf } from './spMall.ts';
import { SPType } from './vip/index.ts';

/** The note names the deed that a collectible's task counts. */
const rows = table(CollectionTpl, { deed: '#计数|s' });
const tributes = table(PrayTpl);
/**
 * A collectible has a row for each star, so only those of the first star are taken; otherwise one
 * with several stars would be counted several times.
 */
const kinds = rows.all.filter(({ star }) => star === 1);

declare module './kit/deeds.ts' {
  interface Deeds {
    /** `of` is the star that it has reached. */
    raisedCollectible: Plain;
    prayed: Plain;
  }
}

const VETERANS = {
  stars: { 200001: 3, 200002: 5, 200003: 2, 200006: 2, 200008: 1, 200011: 2 } as Record<number, number | undefined>,
  level: 4,
  bag: '200004_24|200005_8|200009_12|200003_25',
};

/** Residents make a collectible whole at this level and another with every so many; each rises a star with more. */
const RESIDENTS = { from: 62, every: 9, levelsAStar: 25 };

/** `whole` has the collectibles that have a star, `busy` the lattices with a tribute: both by id. */
const museumOf = kept('collection', () => ({
  whole: {} as Record<number, Collectible>,
  busy: {} as Record<number, { itemID: number; endTime: number }>,
  level: 1,
  prayers: 0,
}));

const wholeOf = (player: Player) => Object.values(museumOf(player).whole);
/**
 * For a collectible without a star this is a fresh record that isn't stored. It enters the museum
 * only when `UPSTAR` writes its successor back.
 */
const recordOf = (player: Player, id: number): Collectible => museumOf(player).whole[id] ?? { id, lv: 0, actVal: 0 };

/** What somebody's collectibles give his heroes. */
const shownOf = facet('collection', {
  player: (player) => asOwned(wholeOf(player)),
  resident: ({ level }, chance) =>
    asOwned(
      chance.some(kinds).map(({ collectionID: id }, i) => {
        // At level 62 the first gets 1 + floor(0 / 25) = 1 star and the second 1 + floor(-9 / 25)
        // = 0. At 71 the second has its first star, and at 87 the first has its second.
        const stars = 1 + Math.floor((level - RESIDENTS.from - i * RESIDENTS.every) / RESIDENTS.levelsAStar);
        return { id, lv: Math.min(stars, starRowsOf(id).length), actVal: 0 };
      }),
    ),
});

export const prayedFor = (): Goods => tributes.all.map(({ reward: goods }) => goods);

/** The prayer, and these collectibles. */
function tell(player: Player, ids: readonly number[] = []): void {
  const { busy, level, prayers } = museumOf(player);
  // A free lattice is listed too, with nothing but its `boxID`, since spreading a missing entry
  // adds no fields.
  player.send(CollectionCmd.MSG_SYNC, {
    cangpin: ids.map((id) => recordOf(player, id)),
    box: Array.from({ length: parameter(LATTICES_PARAM) }, (_, boxID) => ({ boxID, ...busy[boxID] })),
    qiyuanLv: level,
    qiyuanNum: prayers,
  });
}

function tellAll(player: Player): void {
  tell(
    player,
    kinds.map(({ collectionID }) => collectionID),
  );
}

/** Its prayer begins when those before it have ended. */
function place(player: Player, boxid: number, tribute: PrayTpl): void {
  const { busy, level } = museumOf(player);
  pay(player, [tribute.itemId, 1], MuseumCode.NO_TRIBUTE);
  // Prayers that have ended but aren't claimed yet are in the list too, and lose against `now`.
  // With `now` at 1000 and ends at 900 and 1600, this one starts at 1600. Its length is fixed by
  // the present level, so raising the level later doesn't change it.
  const start = Math.max(player.now, ...Object.values(busy).map(({ endTime }) => endTime));
  busy[boxid] = { itemID: tribute.itemId, endTime: start + prayerSeconds(tribute, level) };
}

/** Whenever the first lattice is free and he has a tribute. */
function placeByPrivilege(player: Player): void {
  if (museumOf(player).busy[0] || !mallValueOf(player, SPType.PRAY_AUTO_EAT) || !isOpen(player, FunID.COLLECTION))
    return;
  // The last in the order of `allTributes` of which he has at least one, so that the single item
  // that `place` takes is there.
  const tribute = allTributes().findLast(({ itemId }) => countOf(player, itemId));
  if (!tribute) return;
  place(player, 0, tribute);
  tell(player);
}

type Order = Requests[typeof CollectionCmd.REQ_OPERATE];

/** Each gives the code of its success. */
const OPERATIONS: Record<number, ((player: Player, order: Order) => number) | undefined> = {
  [Operate.UPSTAR](player, { id }) {
    need(starRowsOf(id).length, MuseumCode.NO_SUCH);
    const one = recordOf(player, id);
    // The price stands in the row of the next star, and no such row means the top. It is paid
    // before the record changes, so that a refusal leaves the star as it was.
    pay(player, need(nextRow(one), MuseumCode.AT_TOP).upStar, MuseumCode.ITEMS_SHORT);
    // A new record replaces the old one. `one` keeps its former level, which is why `one.lv + 1`
    // still names the star just reached further down.
    museumOf(player).whole[id] = { ...one, lv: one.lv + 1 };
    tell(player, [id]);
    did(player, 'raisedCollectible', { of: one.lv + 1 });
    did(player, 'strengthChanged');
    return MuseumCode.DONE;
  },
  [Operate.WISHUPLV](player) {
    const museum = museumOf(player);
    // The existence of the next level is checked first, so at the top he is told that, and not
    // that he lacks stars.
    need(prayLevelRow(museum.level + 1), MuseumCode.LEVEL_AT_TOP);
    need(canRaisePrayer(museum.level, totalStars(wholeOf(player))), MuseumCode.LEVEL_UNREACHED);
    museum.level++;
    tell(player);
    return MuseumCode.LEVEL_RAISED;
  },
  [Operate.WISH](player, { boxid, itemid }) {
    const { busy, level } = museumOf(player);
    need(boxid >= 0 && levelOfLattice(boxid) <= level, MuseumCode.NO_LATTICE);
    // `place` doesn't look whether the lattice is free: without this check a new tribute would
    // overwrite a running prayer.
    need(!busy[boxid], MuseumCode.LATTICE_BUSY);
    place(
      player,
      boxid,
      need(
        tributes.all.find(({ itemId }) => itemId === itemid),
        MuseumCode.WRONG_TRIBUTE,
      ),
    );
    tell(player);
    return MuseumCode.PLACED;
  },
  [Operate.WISH_REWARD](player, { boxid }) {
    const museum = museumOf(player);
    const { itemID, endTime } = need(museum.busy[boxid], MuseumCode.NOTHING_TO_CLAIM);
    need(endTime <= player.now, MuseumCode.NOT_ENDED);
    // Freed before the reward is given, so that a second claim finds nothing. The reward is looked
    // up by the item that was placed; if the table lacks it, the prayer counts but brings nothing.
    delete museum.busy[boxid];
    museum.prayers++;
    reward(player, tributes.all.find(({ itemId }) => itemId === itemID)?.reward ?? []);
    tell(player);
    did(player, 'prayed');
    return MuseumCode.CLAIMED;
  },
  [Operate.OPEN_UI](player) {
    tellAll(player);
    return MuseumCode.DONE;
  },
};

/** The museum: collectibles out of fragments, and the prayer that their stars raise. */
export const collection: Feature = {
  huntBonus: (player, kind) => specialValue(wholeOf(player), kind),
  enter: tellAll,
  afterwards: placeByPrivilege,

  requests: {
    [CollectionCmd.REQ_OPERATE](player, order) {
      needOpen(player, FunID.COLLECTION, MuseumCode.NO_SUCH);
      const ret = need(OPERATIONS[order.operate], MuseumCode.NO_SUCH)(player, order);
      player.send(CollectionCmd.RET_OPERATE, { ...order, ret });
    },
  },
  // only the refusals of a star have words, and their codes come before all others
  refused: (player, code) =>
    player.send(CollectionCmd.RET_OPERATE, { ret: code === FAILED ? MuseumCode.NO_SUCH : code }),

  anyDeed(player, { name, count }) {
    for (const kind of kinds) {
      // Only collectibles that already have a star count deeds. What he did before that is not
      // made up for.
      const one = kind.deed === name && museumOf(player).whole[kind.collectionID];
      if (!one) continue;
      // The progress is added each time, but the client and the strength hear of it only when the
      // number of steps changes. Comparing before and after also covers a `count` that passes
      // several steps at once.
      const steps = taskSteps(kind, one.actVal);
      one.actVal += count;
      if (taskSteps(kind, one.actVal) === steps) continue;
      tell(player, [one.id]);
      did(player, 'strengthChanged');
    }
  },
  owns: shownOf,

  veteran(player) {
    const museum = museumOf(player);
    for (const { collectionID: id, taskParam } of kinds) {
      const lv = VETERANS.stars[id];
      if (!lv) continue;
      museum.whole[id] = { id, lv, actVal: taskParam * 3 };
      // One put at 3 stars reports 1, 2 and 3, as if it had been raised step by step.
      for (let star = 1; star <= lv; star++) did(player, 'raisedCollectible', { of: star });
    }
    museum.level = VETERANS.level;
    for (const [i, { itemId }] of allTributes().slice(0, 3).entries()) {
      // The ends lie at once, in 2 hours and in 4 hours, so the first prayer can be claimed
      // immediately and the others follow as in a queue.
      museum.busy[i] = { itemID: itemId, endTime: player.now + i * 2 * HOUR };
    }
    give(player, VETERANS.bag);
  },
};

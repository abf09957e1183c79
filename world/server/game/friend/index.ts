/*
 * Moves people between a player's lists of friends, applicants, blocked and waiting gifts. A
 * request finds the other person, checks with need, which ends it with a code that refused sends
 * back, and only then strikes, enlists and notifies. Friendship is entered on both sides, a block
 * only on the blocker's. An application is kept in the list of whoever receives it. The
 * suggestions last sent are remembered, because a later request to add them all refers to them.
 * Gifts run through two records, given and collected, each with its own limit.
 */
import { FriendCmd, FriendEvent, FriendLimit, RelationType, Verdict } from '#features/friend/FriendCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import {
  Coin,
  did,
  FAILED,
  type Feature,
  FunID,
  isOpen,
  need,
  type Person,
  type Player,
  parameter,
  Resident,
  refuse,
  reward,
  tally,
} from '../kit/index.ts';
import { levelOf } from '../role.ts';
import { duel } from './duel.ts';
import {
  circleOf,
  enlist,
  entryOf,
  friendsOf,
  giftsOf,
  hasBlocked,
  isIn,
  LISTS,
  listOf,
  notify,
  notifyFriends,
  peopleIn,
  strike,
  tellList,
} from './relations.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    madeFriend: Plain;
    gaveGift: Plain;
  }
}

const { FRIEND, BLOCKED, APPLICANT, GIFT } = RelationType;

const Code = {
  DONE: 0,
  CLOSED: 1,
  FRIENDS_FULL: 2,
  BLACKLIST_FULL: 3,
  IS_BLOCKED: 4,
  NOBODY: 5,
  ALREADY_FRIENDS: 6,
  NOT_FRIENDS: 7,
  NOT_BLOCKED: 8,
  ALREADY_BLOCKED: 9,
  NO_APPLICATION: 10,
  BEFRIENDS_HIMSELF: 11,
  BLOCKS_HIMSELF: 12,
  NO_NAME: 13,
  COLLECTED_ENOUGH: 14,
  NO_GIFT: 15,
  COLLECTED: 16,
  GIVEN_ENOUGH: 17,
  ALREADY_GIVEN: 18,
  GIVEN: 19,
  SEARCHES_TOO_OFTEN: 20,
  ALREADY_APPLIED: 21,
  OTHERS_FRIENDS_FULL: 22,
};

const POINTS_A_GIFT = 10;
const SUGGESTIONS = 5;
const HITS = 20;

/**
 * Residents have room for any number of friends. For players the limit itself is full: with 50
 * allowed, the 50th friend still fits at 49.
 */
const hasPlace = (person: Person) =>
  person instanceof Resident || listOf(person, FRIEND).length < parameter(FriendLimit.FRIENDS);

/**
 * Residents answer at once and keep no applications, so there is nothing to look up for them.
 */
const hasApplied = (player: Player, to: Person) => !(to instanceof Resident) && isIn(to, APPLICANT, player.id);

/** By his id; by his name only where a request has none. */
function whom(player: Player, { dwOnlyId, szName }: { dwOnlyId: Id; szName: string }): Person {
  need(dwOnlyId || szName, Code.NO_NAME);
  // An id is looked up in the whole game, a name only in the player's zone, where the first exact
  // match is taken.
  return need(dwOnlyId ? player.game.personOf(dwOnlyId) : player.zone.named((name) => name === szName)[0], Code.NOBODY);
}

// ---- friendship ----

function befriend(player: Player, other: Person): void {
  // Each step is done for both sides, so neither can have a friend who lacks him. Places aren't
  // checked here; callers must do that first.
  for (const [one, another] of [
    [player, other],
    [other, player],
  ] as const) {
    // Struck on both sides, since each may have applied to the other.
    strike(one, APPLICANT, another);
    enlist(one, FRIEND, another);
    notify(one, FriendEvent.ADD, another);
    // who is let go and taken again is no further friend
    if (!(one instanceof Resident) && listOf(one, FRIEND).length > tally(one, 'madeFriend')) did(one, 'madeFriend');
  }
}

function part(player: Player, other: Person): void {
  strike(player, FRIEND, other);
  // The other is told only if he really had the player as a friend, so block can call this for
  // strangers too.
  if (strike(other, FRIEND, player)) notify(other, FriendEvent.LOST, player);
}

/**
 * The order decides which code the player sees when several reasons apply. Whether the other has
 * room isn't asked here; apply deals with that.
 */
function needMayApply(player: Player, other: Person): void {
  need(other.id !== player.id, Code.BEFRIENDS_HIMSELF);
  need(!isIn(player, FRIEND, other.id), Code.ALREADY_FRIENDS);
  need(!isIn(player, BLOCKED, other.id), Code.IS_BLOCKED);
  need(!hasApplied(player, other), Code.ALREADY_APPLIED);
  need(hasPlace(player), Code.FRIENDS_FULL);
}

/** A resident says yes at once, and so has whoever asked first. Who is blocked isn't told that he is. */
function apply(player: Player, other: Person): void {
  // Somebody who has applied to the player himself is taken as a friend right away if he has room.
  // The player's own room must have been checked before.
  if (other instanceof Resident || (isIn(player, APPLICANT, other.id) && hasPlace(other))) befriend(player, other);
  else if (!hasBlocked(other, player.id) && listOf(other, APPLICANT).length < parameter(FriendLimit.APPLICANTS)) {
    // If the other has blocked him or has too many applicants, nothing is kept, and the player
    // isn't told.
    enlist(other, APPLICANT, player);
  }
}

function block(player: Player, other: Person): void {
  need(other.id !== player.id, Code.BLOCKS_HIMSELF);
  need(!isIn(player, BLOCKED, other.id), Code.ALREADY_BLOCKED);
  need(listOf(player, BLOCKED).length < parameter(FriendLimit.BLOCKED), Code.BLACKLIST_FULL);
  // Friendship, applications both ways and the waiting gift go before the block is entered, so
  // nothing is left of what was between them.
  part(player, other);
  strike(player, APPLICANT, other);
  strike(player, GIFT, other);
  // Left in place, this application could still be accepted by the other, who would then befriend
  // somebody who has blocked him.
  strike(other, APPLICANT, player);
  enlist(player, BLOCKED, other);
  notify(player, FriendEvent.BLOCKED, other);
}

function turnDown(player: Player, other: Person): void {
  strike(player, APPLICANT, other);
  notify(other, FriendEvent.OFF_VERIFY, player);
}

/** Those of his zone with whom he has nothing to do yet, the nearest to his level first. */
function strangers(player: Player): Person[] {
  // Those he has asked himself are in none of his own lists, which is why hasApplied is needed as
  // well below.
  const known = new Set([player.id, ...LISTS.flatMap((type) => listOf(player, type))]);
  const level = levelOf(player);
  // Sorting works on the new array that filter makes, so the zone's own order is untouched.
  return player.zone.people
    .filter((one) => !known.has(one.id) && !hasApplied(player, one))
    .sort((a, b) => Math.abs(levelOf(a) - level) - Math.abs(levelOf(b) - level));
}

/** Real players who are there come first. Whoever is to stay keeps his place: it may be the next under the finger. */
function suggest(player: Player, staying: readonly Id[] = []): void {
  const all = strangers(player);
  const there = all.filter(({ id }) => player.game.players.has(id));
  // Drawn from the 30 nearest in level, so that the window doesn't show the same five each time.
  const near = player.chance.some(all.slice(0, 6 * SUGGESTIONS), SUGGESTIONS);
  // The set drops who is both there and near, and whoever stays is taken out so that he isn't
  // shown twice.
  const others = [...new Set([...there, ...near])].filter(({ id }) => !staying.includes(id));
  const places = Array.from({ length: SUGGESTIONS }, (_, i) => staying[i]);
  // If a, b, c, d, e were shown and b is a stranger no more, the next of the others takes the
  // second place and the rest don't move. With nobody left to fill a place, the list gets shorter.
  const people = places.flatMap((stays) => all.find(({ id }) => id === stays) ?? others.shift() ?? []);
  circleOf(player).suggested = people.map(({ id }) => id);
  player.send(FriendCmd.UPDATE_REC_LIST, { _infos: people.map(entryOf) });
}

// ---- gifts ----

function tellGifts(player: Player): void {
  const { given, collected } = giftsOf(player);
  player.send(FriendCmd.INFO_GIFT_LOG, { Give: given.length, Recieve: collected.length, onlyids: given });
}

/** A resident gives once a day: in the morning, or in return. */
function hand(giver: Resident, player: Player): void {
  // A resident whose gift has been collected is in that record, so a gift in return after the
  // morning's is dropped.
  if (!giftsOf(player).collected.includes(giver.id)) enlist(player, GIFT, giver);
}

/** Some residents think of a friend in the morning; the others return what he gives. */
function receiveMorningGifts(player: Player): void {
  // Drawn from the player, the purpose and the day, apart from other uses of chance.
  const chance = player.zone.chance(player.id, 'gifts', player.zone.day);
  for (const one of friendsOf(player)) if (one instanceof Resident && chance.happens(0.5)) hand(one, player);
}

function tellAll(player: Player): void {
  for (const type of LISTS) tellList(player, type);
  tellGifts(player);
}

/** Friends and their gifts, applications, the blacklist. */
export const friend: Feature = {
  funcId: FunID.FRIEND,
  closed: Code.CLOSED,

  enter(player) {
    tellAll(player);
    notifyFriends(player, FriendEvent.ONLINE);
  },
  leave: (player) => notifyFriends(player, FriendEvent.OFFLINE),
  // Gifts and the new applicant are entered first, so that the lists sent at the end contain them.
  newDay(player) {
    receiveMorningGifts(player);
    if (isOpen(player, FunID.FRIEND) && !listOf(player, APPLICANT).length) {
      // Strangers come sorted, so this is the resident nearest to his level.
      const neighbour = strangers(player).find((one) => one instanceof Resident);
      if (neighbour && player.zone.chance(player.id, 'asked', player.zone.day).happens(0.4))
        enlist(player, APPLICANT, neighbour);
    }
    tellAll(player);
  },

  requests: {
    [FriendCmd.REQ_RELATION_LIST]: (player, { btType }) =>
      tellList(player, LISTS.find((type) => type === btType) ?? refuse()),
    [FriendCmd.REQ_ADD_RELATION](player, request) {
      const other = whom(player, request);
      if (request.btType === FRIEND) {
        needMayApply(player, other);
        player.result(FriendCmd.APPLIED, Code.DONE);
        // Called after the answer, which is thus the same whether the application is kept, dropped
        // or accepted at once.
        apply(player, other);
        return;
      }
      if (request.btType === BLOCKED) block(player, other);
      else {
        // What is left is the acceptance of an application; any other type ends here with the same
        // code.
        need(request.btType === APPLICANT && isIn(player, APPLICANT, other.id), Code.NO_APPLICATION);
        need(hasPlace(player), Code.FRIENDS_FULL);
        need(hasPlace(other), Code.OTHERS_FRIENDS_FULL);
        befriend(player, other);
      }
      player.result(FriendCmd.RESULT, Code.DONE);
    },
    [FriendCmd.REQ_DEL_RELATION](player, request) {
      const other = whom(player, request);
      if (request.btType === FRIEND) {
        need(isIn(player, FRIEND, other.id), Code.NOT_FRIENDS);
        part(player, other);
      } else if (request.btType === BLOCKED) {
        // strike tells whether it removed anything, so removal and check are one step.
        need(strike(player, BLOCKED, other), Code.NOT_BLOCKED);
        notify(player, FriendEvent.DIS_BLOCKED, other);
      } else {
        need(request.btType === APPLICANT && isIn(player, APPLICANT, other.id), Code.NO_APPLICATION);
        turnDown(player, other);
      }
      player.result(FriendCmd.RESULT, Code.DONE);
    },
    [FriendCmd.REQ_ALLDISPOSE](player, { nType }) {
      const applicants = peopleIn(player, APPLICANT);
      need(nType === Verdict.ACCEPT || nType === Verdict.REFUSE);
      need(applicants.length, Code.NO_APPLICATION);
      for (const other of applicants) {
        // Room is asked anew for each, as every friendship uses some: with 2 places and 5
        // applicants, two are accepted and three stay.
        if (nType === Verdict.REFUSE) turnDown(player, other);
        else if (hasPlace(player) && hasPlace(other)) befriend(player, other);
      }
      // If he still has room after the loop, whoever remains was kept out by his own full list.
      const whoseIsFull = hasPlace(player) ? Code.OTHERS_FRIENDS_FULL : Code.FRIENDS_FULL;
      player.result(FriendCmd.RESULT, listOf(player, APPLICANT).length ? whoseIsFull : Code.DONE);
    },

    [FriendCmd.REQ_SEARCH_AND_ADD](player, { szName }) {
      need(szName, Code.NO_NAME);
      // Only a search at the very same time as the last successful one is refused.
      need(circleOf(player).searched !== player.now, Code.SEARCHES_TOO_OFTEN);
      const hits = player.zone.named((name) => name.includes(szName)).filter(({ id }) => id !== player.id);
      // His own name was filtered out of the hits, so a search that matches nobody else gets a
      // code of its own.
      need(hits.length, player.name.includes(szName) ? Code.BEFRIENDS_HIMSELF : Code.NOBODY);
      circleOf(player).searched = player.now;
      // Each hit contains the text, so an exact match is the shortest and comes first: "Lin"
      // before "Linda". This must precede the cut to 20.
      hits.sort((a, b) => a.name.length - b.name.length);
      player.send(FriendCmd.RET_SEARCH, { _infos: hits.slice(0, HITS).map(entryOf) });
    },
    [FriendCmd.REQ_REFRESH_REC](player) {
      // he has opened the window, and friends grow, come and go without a word
      for (const type of LISTS) tellList(player, type);
      suggest(player);
    },
    [FriendCmd.REQ_ADD_FROM_REC](player, { onlyid }) {
      const { suggested } = circleOf(player);
      // Without an id all those suggested are meant, less those who have ceased to be strangers
      // since.
      const people = onlyid
        ? [whom(player, { dwOnlyId: onlyid, szName: '' })]
        : strangers(player).filter(({ id }) => suggested.includes(id));
      // One check is enough for several, since strangers has sorted out the others already; only
      // his room can change, and the loop asks for that again.
      needMayApply(player, need(people[0], Code.NOBODY));
      player.result(FriendCmd.APPLIED, Code.DONE);
      for (const other of people) if (hasPlace(player)) apply(player, other);
      suggest(player, suggested);
    },

    [FriendCmd.REQ_GIVE_GIFT](player, { onlyids }) {
      const { given } = giftsOf(player);
      // Repeated ids count once, and ids of people who aren't friends are dropped without a word.
      const friends = [...new Set(onlyids)].filter((id) => isIn(player, FRIEND, id));
      need(friends.length, Code.NOT_FRIENDS);
      // he may have chosen them before he heard who has had a gift
      const without = friends.filter((id) => !given.includes(id));
      need(without.length, Code.ALREADY_GIVEN);
      // Only as many as the limit leaves: with 20 allowed and 18 given, the first two get a gift.
      // At the limit none remain, and the request is refused.
      const ids = without.slice(0, parameter(FriendLimit.GIVE) - given.length);
      need(ids.length, Code.GIVEN_ENOUGH);
      given.push(...ids);
      for (const other of friendsOf(player).filter(({ id }) => ids.includes(id))) {
        // A resident needs no gift entered for him; he gives one back instead.
        if (other instanceof Resident) hand(other, player);
        else enlist(other, GIFT, player);
      }
      did(player, 'gaveGift', { count: ids.length });
      tellGifts(player);
      player.result(FriendCmd.RESULT, Code.GIVEN);
    },
    [FriendCmd.REQ_GET_GIFT](player, { onlyids }) {
      const { collected } = giftsOf(player);
      const waiting = peopleIn(player, GIFT).filter(({ id }) => onlyids.includes(id));
      need(waiting.length, Code.NO_GIFT);
      // Gifts beyond the limit aren't struck and go on waiting.
      const givers = waiting.slice(0, parameter(FriendLimit.COLLECT) - collected.length);
      need(givers.length, Code.COLLECTED_ENOUGH);
      collected.push(...givers.map(({ id }) => id));
      for (const giver of givers) strike(player, GIFT, giver);
      // Three gifts bring 30 points.
      reward(player, [Coin.SHIP_POINT, POINTS_A_GIFT * givers.length]);
      tellGifts(player);
      player.result(FriendCmd.RESULT, Code.COLLECTED);
    },

    [FriendCmd.REQ_FIGHT]: (player, { taronlyid }) => duel(player, taronlyid),
  },
  refused(player, code, cmd) {
    // A refused duel is answered by the message that would have brought its result, with the code
    // in it; a plain failure goes the common way.
    if (cmd === FriendCmd.REQ_FIGHT && code !== FAILED) player.send(FriendCmd.RET_FIGHT, { thecode: code });
    else player.result(FriendCmd.RESULT, code);
  },

  veteran(player) {
    const ids = player.zone
      .chance('veteran', 'friends')
      .some(player.zone.residents.slice(0, 200), 13)
      .map(({ id }) => id);
    // The 13 ids are split without overlap into 9 friends, 3 applicants and 1 blocked.
    const friends = ids.slice(0, 9);
    Object.assign(circleOf(player), { friends, applicants: ids.slice(9, 12), blocked: ids.slice(12) });
    did(player, 'madeFriend', { count: friends.length });
    // Must follow the new friends, as it goes through them to find who gives.
    receiveMorningGifts(player);
  },
};

import { FriendCmd, RelationType } from '#features/friend/FriendCmd';
import type { Partly, stRelationInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { lastVisitOf } from '../clan/visits.ts';
import { glanceAt } from '../glance.ts';
import { DAILY, HOUR, kept, lookOf, type Person, type Player, Resident } from '../kit/index.ts';

const { FRIEND, BLOCKED, APPLICANT, GIFT } = RelationType;
export const LISTS = [FRIEND, BLOCKED, APPLICANT, GIFT] as const;
type ListType = (typeof LISTS)[number];

export const circleOf = kept('friend', () => ({
  friends: [] as Id[],
  blocked: [] as Id[],
  applicants: [] as Id[],
  suggested: [] as Id[],
  /** When he last searched. */
  searched: 0,
}));

/** Whom he has given a gift today, whose gifts wait for him, also from earlier days, and whose he has collected today. */
export const giftsOf = kept(
  'friend.gifts',
  () => ({ given: [] as Id[], waiting: [] as Id[], collected: [] as Id[] }),
  DAILY,
  ({ waiting }) => ({ waiting }),
);

export function listOf(player: Player, type: ListType): Id[] {
  if (type === GIFT) return giftsOf(player).waiting;
  const { friends, blocked, applicants } = circleOf(player);
  return type === FRIEND ? friends : type === BLOCKED ? blocked : applicants;
}

export const isIn = (player: Player, type: ListType, id: Id): boolean => listOf(player, type).includes(id);

export const peopleIn = (player: Player, type: ListType): Person[] =>
  listOf(player, type).flatMap((id) => player.game.personOf(id) ?? []);

export const friendsOf = (player: Player): Person[] => peopleIn(player, FRIEND);

/** Residents block nobody. */
export const hasBlocked = (person: Person, id: Id): boolean =>
  !(person instanceof Resident) && isIn(person, BLOCKED, id);

/** When residents have last said something to somebody. */
const wordsIn = kept('friend.words', (): Record<Id, number> => ({}));

/** Whoever speaks is there. */
export function noteWord(speaker: Person): void {
  if (speaker instanceof Resident) wordsIn(speaker.zone)[speaker.id] = speaker.zone.game.clock.seconds;
}

/** Residents come and go by the hour, the keen ones more often. */
export const isAbout = ({ zone, id, zeal }: Resident, at: number): boolean =>
  zone.chance(id, 'there', Math.floor(at / HOUR)).happens(0.03 + 0.4 * zeal ** 2);

/** When somebody left; nothing while he is there. A resident is there at least when he visits his guild. */
export function awaySince(person: Person): number | undefined {
  const { game } = person.zone;
  if (!(person instanceof Resident))
    return game.players.has(person.id) ? undefined : glanceAt(game.world.store, person.id).left;
  const { seconds } = game.clock;
  const hour = Math.floor(seconds / HOUR);
  const known = Math.max(lastVisitOf(person, seconds), wordsIn(person.zone)[person.id] ?? 0);
  let last = hour;
  while (last > Math.floor(known / HOUR) && !isAbout(person, last * HOUR)) last--;
  return last === hour ? undefined : (last + 1) * HOUR;
}

/** Somebody as the friends' lists show him. */
export function entryOf(person: Person): Partly<stRelationInfo> {
  const look = lookOf(person);
  const left = awaySince(person);
  return {
    dwOnlyId: person.id,
    szName: person.name,
    nSex: person.sex,
    btState: Number(left === undefined),
    dwLastOnlineTime: left,
    dwLevel: look.lev,
    dwFightScore: look.fightscore?.[0],
    headId: look.headId,
    headFrameId: look.headframeid,
    headFrameEndTime: look.headframeendtime,
  };
}

export function tellList(player: Player, btType: ListType): void {
  if (player.line)
    player.send(FriendCmd.UPDATE_RELATION_LIST, { btType, friendlist: peopleIn(player, btType).map(entryOf) });
}

/** Puts somebody on a list of another. Residents keep none, so for them this does nothing, and the two below neither. */
export function enlist(owner: Person, btType: ListType, person: Person): void {
  if (owner instanceof Resident || isIn(owner, btType, person.id)) return;
  listOf(owner, btType).push(person.id);
  if (owner.line) owner.send(FriendCmd.INFO_ADD_RELATION, { btType, friendinfo: entryOf(person) });
}

/** Gives whether he was on it. */
export function strike(owner: Person, btType: ListType, { id, name }: Person): boolean {
  if (owner instanceof Resident || !isIn(owner, btType, id)) return false;
  const list = listOf(owner, btType);
  list.splice(list.indexOf(id), 1);
  owner.send(FriendCmd.INFO_DEL_RELATION, { btType, szName: name, dwOnlyId: id });
  return true;
}

/** Tells somebody a `FriendEvent` about another. */
export function notify(owner: Person, onlineState: number, { id, name }: Person): void {
  if (!(owner instanceof Resident))
    owner.send(FriendCmd.INFO_FRIEND_OL, { onlineState, szName: name, dwOnlyId: id, dwLastOfflineTime: owner.now });
}

/** Tells a player's friends that he has come, gone or taken another name. */
export function notifyFriends(player: Player, event: number): void {
  for (const friend of friendsOf(player)) notify(friend, event, player);
}

import { ChatSpecialType, ChatType } from '#features/chat/ChatCmd';
import { VideoCmd, VideoCode, VideoLimit, VideoList, VideoOperType } from '#features/video/VideoCmd';
import type { pbFightRecordOperate } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { isSilenced, say } from '../chat/lines.ts';
import { compose, type Fought, type Setup, teamSide } from '../combat/index.ts';
import { teamOf } from '../format/index.ts';
import { DUEL } from '../friend/duel.ts';
import {
  type Chance,
  Coin,
  countOf,
  DAILY,
  DAY,
  FAILED,
  type Feature,
  FunID,
  give,
  kept,
  nameplateOf,
  need,
  needOpen,
  type Person,
  type Player,
  parameter,
  pay,
  type Zone,
} from '../kit/index.ts';
import {
  type Briefing,
  briefingOf,
  briefingsOf,
  FightType,
  hold,
  holdLast,
  keepBattle,
  kinds,
  LISTED,
  ownOf,
  reportOf,
  shelfOf,
} from './records.ts';

export * from './records.ts';

declare module '../Feature.ts' {
  interface Feature {
    /** By `FightType`: lets residents fight some battles and keeps them. It is asked once a day, if anybody looks. */
    exhibits?: Readonly<Record<number, (zone: Zone, chance: Chance) => void>>;
    /** By `FightType`: fights what is due of a contest that otherwise waits until somebody looks at it. */
    catchesUp?: Readonly<Record<number, (zone: Zone) => void>>;
  }
}

type Wish = pbFightRecordOperate;

/** What was shared last in a room of the chat stays there about as long as so many others. */
const SHARES = 50;
const SHARED = '【录像分享】';
/**
 * From where among the residents those come whose battles are shown, by shares of all: each pair from among ten. Arena and
 * duels together have as many as a player may like on a day.
 */
const SHOWN_FROM = [0, 0.07, 0.24, 0.4, 0.57];

/** Those that are fought across servers. Each battle is kept where its left side is from, and shown wherever they meet. */
const ACROSS_SERVERS: readonly number[] = [FightType.CS_CHAPION, FightType.CS_ARENA];

const byTime = (a: Briefing, b: Briefing) => a.timetick - b.timetick;

const viewerOf = kept('video', () => ({ collected: [] as Id[], shared: 0 }));
const todayOf = kept('video.today', () => ({ liked: [] as Id[] }), DAILY);
/** Of a zone, by the rooms of its chat. */
const sharedIn = kept('video.shared', (): Record<string, number[]> => ({}));
const exhibitedOf = kept('video.exhibited', () => ({ kinds: [] as number[] }), DAILY);

/** Clients forget what is collected when they hear of midnight, which is after `newDay`. */
const forgetful = new WeakSet<Player>();

/** Battles among some of a zone's residents, from the keenest to beginners, as of some time earlier today. */
export function exhibitions(
  zone: Zone,
  chance: Chance,
  setupOf: (one: Person, other: Person) => Setup,
  residents = zone.residents,
): Fought[] {
  return SHOWN_FROM.flatMap((share) => {
    const from = Math.round(share * residents.length);
    const [one, other] = chance.some(residents.slice(from, from + 10), 2);
    const time = chance.between(zone.startOf(zone.day), zone.game.clock.seconds);
    return one && other ? compose(setupOf(one, other), chance, time) : [];
  });
}

/** By the residents, who like what they see now and then. */
function watch(briefing: Briefing, chance: Chance): void {
  briefing.replaycount = chance.between(20, 90);
  briefing.thumbupcount = chance.between(3, 20);
  briefing.sharecount = chance.between(0, 5);
}

function recordsOf(zone: Zone, type: number): Briefing[] {
  const zones = ACROSS_SERVERS.includes(type) ? zone.neighbourhood : [zone];
  const host = zones[0]!;
  const shown = exhibitedOf(host).kinds;
  if (!shown.includes(type)) {
    shown.push(type);
    const known = shelfOf(host, type);
    const chance = host.chance('video', type, host.day);
    for (const { exhibits } of host.game.features.having('exhibits')) exhibits[type]?.(host, chance);
    for (const briefing of shelfOf(host, type)) if (!known.includes(briefing)) watch(briefing, chance);
  }
  // a young zone's first championship was played so that its hall has somebody to honour: nobody there can have seen it
  return zones.flatMap((one) => shelfOf(one, type).filter(({ timetick }) => timetick >= one.opened)).sort(byTime);
}

const fameOf = ({ thumbupcount = 0, sharecount = 0, replaycount = 0 }: Briefing) =>
  3 * (thumbupcount + sharecount) + replaycount;

/** The client lists them by their time: what nobody has watched would often come first. */
function hottest({ zone, now }: Player): Briefing[] {
  return kinds
    .flatMap((type) => recordsOf(zone, type))
    .filter((briefing) => briefing.timetick > now - 7 * DAY && fameOf(briefing) > 0)
    .sort((a, b) => fameOf(a) - fameOf(b));
}

function list(player: Player, rettype: number, infos: Briefing[], fightresulttype = 0): void {
  player.send(VideoCmd.MSG_VIDEO, { rettype, fightresulttype, infos: infos.slice(-LISTED) });
}

function tellMarks(player: Player): void {
  player.send(VideoCmd.MSG_LIKE, { recordindexs: todayOf(player).liked, collectindexs: viewerOf(player).collected });
}

function like(player: Player, briefing: Briefing): void {
  const { liked } = todayOf(player);
  need(!liked.includes(briefing.fightindex), VideoCode.LIKED);
  need(liked.length < parameter(VideoLimit.LIKE), VideoCode.NO_LIKES);
  liked.push(briefing.fightindex);
  briefing.thumbupcount = (briefing.thumbupcount ?? 0) + 1;
  give(player, [Coin.VIDEO_LIKE, 1]);
}

function share(player: Player, briefing: Briefing, { chattype }: Wish): void {
  const { fightindex, resulttype, leftPlayer, rightPlayer } = briefing;
  const isHis = chattype === ChatType.WORLD || (chattype === ChatType.GUILD && nameplateOf(player).clanid);
  need(isHis && !isSilenced(player), VideoCode.FAILED);
  // a second less than the client waits: one request may travel faster than the one before
  need(player.now >= viewerOf(player).shared + parameter(VideoLimit.SHARE) - 1, VideoCode.TOO_SOON);
  viewerOf(player).shared = player.now;
  briefing.sharecount = (briefing.sharecount ?? 0) + 1;
  // in our own words: those of the client would pass the chat's checks by
  const szChatMsg = `${SHARED}${leftPlayer?.name}vs${rightPlayer?.name}`;
  const link = { chatspecialtype: ChatSpecialType.RECORD_SHARE, i64parm1: fightindex, i32parm1: resulttype };
  say(player, chattype, { szChatMsg, ...link });
  // it can be watched for as long as its line is there
  const room = chattype === ChatType.GUILD ? `guild${nameplateOf(player).clanid}` : 'world';
  const shared = sharedIn(player.zone);
  shared[room] ??= [];
  holdLast(player.zone, shared[room], fightindex, SHARES);
}

function collect(player: Player, { fightindex }: Briefing): void {
  const { collected } = viewerOf(player);
  need(!collected.includes(fightindex), VideoCode.COLLECTED);
  need(collected.length < parameter(VideoLimit.COLLECT), VideoCode.FULL);
  collected.push(fightindex);
  hold(player.zone, fightindex, 1);
}

function uncollect(player: Player, { fightindex }: Briefing): void {
  const { collected } = viewerOf(player);
  need(collected.includes(fightindex), VideoCode.NOT_COLLECTED);
  collected.splice(collected.indexOf(fightindex), 1);
  hold(player.zone, fightindex, -1);
}

const DEEDS: Record<number, (player: Player, briefing: Briefing, wish: Wish) => void> = {
  [VideoOperType.REQ_LIKE]: like,
  [VideoOperType.REQ_SHARE]: share,
  [VideoOperType.REQ_COLLECT]: collect,
  [VideoOperType.REQ_CANCEL]: uncollect,
};

function replay(player: Player, recordindex: Id): void {
  const briefing = need(briefingOf(player.zone, recordindex), VideoCode.NO_RECORD);
  briefing.replaycount = (briefing.replaycount ?? 0) + 1;
  player.send(VideoCmd.RET_REPLAY, { recordindex, fightrecord: reportOf(player.zone, recordindex) });
}

function useHall(player: Player, wish: Wish): void {
  const { opttype, fightresulttype: type, recordindex } = wish;
  const { zone } = player;
  needOpen(player, FunID.VIDEO, VideoCode.FAILED);
  if (opttype === VideoOperType.REQ_MY) list(player, VideoList.MINE, briefingsOf(zone, ownOf(player)).sort(byTime));
  else if (opttype === VideoOperType.REQ_MYCEL)
    list(player, VideoList.COLLECTED, briefingsOf(zone, viewerOf(player).collected));
  else if (opttype !== VideoOperType.REQ_INFO) {
    const deed = need(DEEDS[opttype], VideoCode.FAILED);
    deed(player, need(briefingOf(zone, recordindex), VideoCode.NO_RECORD), wish);
    tellMarks(player);
    player.send(VideoCmd.RET_OPER, { opttype, fightresulttype: type, recordindex });
  } else if (type === FightType.HOT) list(player, VideoList.ALL, hottest(player), type);
  else {
    need(kinds.includes(type), VideoCode.FAILED);
    for (const { catchesUp } of player.game.features.having('catchesUp')) catchesUp[type]?.(zone);
    list(player, VideoList.BY_TYPE, recordsOf(zone, type), type);
  }
}

/** The replay hall, and the replays of every mode. */
export const video: Feature = {
  enter: tellMarks,
  newDay(player) {
    const given = countOf(player, Coin.VIDEO_LIKE);
    if (given) pay(player, [Coin.VIDEO_LIKE, given]);
    forgetful.add(player);
  },
  meanwhile(player) {
    if (forgetful.delete(player)) tellMarks(player);
  },

  requests: {
    [VideoCmd.REQ_OPER](player, wish) {
      if (wish.opttype === VideoOperType.REQ_REPLAY) replay(player, wish.recordindex);
      else useHall(player, wish);
    },
  },
  refused: (player, code) => player.send(VideoCmd.RET_OPER, { errcode: code === FAILED ? VideoCode.FAILED : code }),

  exhibits: {
    [FightType.FIGHT](zone, chance) {
      const duel = (one: Person, other: Person) => ({
        ins: DUEL,
        left: teamSide(teamOf(one)),
        right: teamSide(teamOf(other)),
      });
      for (const fought of exhibitions(zone, chance, duel)) keepBattle(zone, FightType.FIGHT, fought);
    },
  },
};

import { ChatCmd, ChatType } from '#features/chat/ChatCmd';
import { isLocked, needsGuild } from '#features/chat/chatRules';
import { ChatCfgTpl } from '#features/chat/tpl/ChatCfgTpl';
import type { Partly, pbDisPlayFormationSingle, stCretChat } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { bubbleOf } from '../feature/index.ts';
import { hasBlocked, noteWord } from '../friend/relations.ts';
import { Coin, kept, lookOf, nameplateOf, need, type Person, type Player, pay, Resident, table } from '../kit/index.ts';
import { levelOf, vipOf } from '../role.ts';

export type Line = Partly<stCretChat>;

export const Code = { TOO_SOON: 0, LOCKED: 1, NO_GUILD: 2, NOT_FRIENDS: 3, BANNED: 4, TOO_POOR: 5 };
/** A hero is shared by another request, which has its own codes. */
const ShareCode = { TOO_SOON: 5, LOCKED: 6, NO_GUILD: 6, NOT_FRIENDS: 6, BANNED: 7, TOO_POOR: 7 };

/** So many lines of a channel are told to whoever comes later, and so many of each private talk at each login. */
const HISTORY = 30;
/** Of a talk so many wait for an answer, which tells that they have been read. No client has room for more. */
const UNANSWERED = 100;
/** Of all his private lines, also with those who are no friends any more. */
const WHISPERS = 2000;

export const channels = table(ChatCfgTpl);
/** When he last spoke in each channel. */
const talkOf = kept('chat', () => ({ spoke: {} as Record<number, number> }));
/** What he and others have whispered to each other. */
export const whispersOf = kept('chat.whispers', () => ({ lines: [] as Line[] }));
/** Until when people are banned from speaking. */
export const bansOf = kept('chat.bans', (): Record<Id, number> => ({}));

export const isSilenced = ({ id, zone }: Person): boolean => (bansOf(zone)[id] ?? 0) > zone.game.clock.seconds;

/** All who have the same room in a channel hear each other there. Who is in no guild has none in the guilds'. */
function roomOf(person: Person, channel: number): string | undefined {
  if (channel === ChatType.GUILD) {
    const { clanid } = nameplateOf(person);
    return clanid ? `guild${person.zone.id}.${clanid}` : undefined;
  }
  const isLocal = channel === ChatType.WORLD || channel === ChatType.CHAPIONSHIP || channel === ChatType.SYSTEM;
  return isLocal ? `${channel}.zone${person.zone.id}` : `${channel}.all`;
}

/** The last lines of the room that somebody has in a channel. They may be changed in place. */
export function historyOf(person: Person, channel: number): Line[] {
  const room = roomOf(person, channel);
  return room ? person.zone.game.world.store.get(`chat.room.${room}`, () => ({ lines: [] as Line[] })).lines : [];
}

function remember(lines: Line[], line: Line): void {
  lines.push(line);
  lines.splice(0, lines.length - HISTORY);
}

/** A line with all that the server knows of its speaker. */
export function lineOf(speaker: Person, channel: number, what: Line): Line {
  const look = lookOf(speaker);
  return {
    btChatType: channel,
    dwSendTime: speaker.zone.game.clock.seconds,
    dwSrcOnlyId: speaker.id,
    szName: speaker.name,
    cretSex: speaker.sex,
    nLev: look.lev,
    btVipLv: look.viplev,
    headId: look.headId ?? 0,
    headframeid: look.headframeid ?? 0,
    titleid: look.titleid ?? 0,
    peeragelev: look.peeragelevel ?? 0,
    chatframeid: bubbleOf(speaker),
    platformid: look.platid,
    zoneid: look.zoneid,
    ...what,
  };
}

/** Lets somebody say something in a public channel, unchecked. Those who have blocked him don't hear it. */
export function say(speaker: Person, channel: number, what: Line): void {
  const room = roomOf(speaker, channel);
  if (!room) return;
  noteWord(speaker);
  const line = lineOf(speaker, channel, what);
  remember(historyOf(speaker, channel), line);
  for (const listener of speaker.zone.game.players.values()) {
    if (roomOf(listener, channel) === room && !hasBlocked(listener, speaker.id))
      listener.send(ChatCmd.MSG_CHAT_INFO, line);
  }
}

/** Keeps a private line by its talk: a talkative friend wipes out nothing that another has said. */
function keepWhisper(owner: Player, partner: Id, line: Line): void {
  const whispers = whispersOf(owner);
  const isOfTalk = (one: Line) => one.dwSrcOnlyId === partner || one.dwDestOnlyId === partner;
  const talk = [...whispers.lines.filter(isOfTalk), line];
  const unanswered = talk.length - 1 - talk.findLastIndex(({ dwSrcOnlyId }) => dwSrcOnlyId === owner.id);
  const stay = new Set(talk.slice(-Math.max(HISTORY, Math.min(unanswered, UNANSWERED))));
  whispers.lines = [...whispers.lines, line].filter((one) => !isOfTalk(one) || stay.has(one)).slice(-WHISPERS);
}

/** A private line goes to both. They are told it again when they come back: they may not have read it. */
export function whisper(speaker: Person, listener: Person, what: Line): void {
  noteWord(speaker);
  const line = lineOf(speaker, ChatType.PRIVATE, { ...what, dwDestOnlyId: listener.id, szTargetName: listener.name });
  for (const [one, other] of [
    [speaker, listener],
    [listener, speaker],
  ] as const) {
    if (one instanceof Resident) continue;
    keepWhisper(one, other.id, line);
    one.send(ChatCmd.MSG_CHAT_INFO, line);
  }
}

/** In how many seconds a player may speak in a channel again. */
export const pauseIn = (player: Player, channel: number): number =>
  Math.max(0, (talkOf(player).spoke[channel] ?? 0) + (channels.get(channel)?.reqTime ?? 0) - player.now);

/** Refuses unless a player may speak in a channel now, and takes what it costs: the last of a request's checks. */
export function takeTheWord(player: Player, channel: number, codes = Code): void {
  const rules = need(channel !== ChatType.SYSTEM && channels.get(channel), codes.LOCKED);
  need(!isLocked(rules, levelOf(player), vipOf(player)), codes.LOCKED);
  need(!needsGuild(rules) || nameplateOf(player).clanid, codes.NO_GUILD);
  need(!isSilenced(player), codes.BANNED);
  // a second less than the client waits: one line may travel faster than the one before
  need(pauseIn(player, channel) <= 1, codes.TOO_SOON);
  if (rules.reqGold) pay(player, [Coin.GOLD, rules.reqGold], codes.TOO_POOR);
  talkOf(player).spoke[channel] = player.now;
}

/** Shows a hero in the chat, and how strong he makes it: the record by itself has only what it wears. */
export function shareHero(
  player: Player,
  channel: number,
  sharecardinfo: pbDisPlayFormationSingle,
  power: number,
): void {
  need(channel !== ChatType.PRIVATE, ShareCode.LOCKED);
  takeTheWord(player, channel, ShareCode);
  // as it is now: the line is kept, and the hero goes on growing
  say(player, channel, { sharecardinfo: structuredClone(sharecardinfo), i32parm1: power });
}

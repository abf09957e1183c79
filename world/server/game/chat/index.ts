/*
 * Takes in what players write, checks it, and passes it on to a channel, to a friend, or back to
 * the writer alone. On entering, a player gets the earlier lines in bundles; after that, the
 * residents' talk reaches him line by line. Both ways draw on overhear, which keeps the last turn
 * heard by each player, so no turn is told twice. Lines pass heardBy before they are sent from
 * here, which drops those of people he has blocked.
 */
import { ChatCmd, ChatType, MsgPos } from '#features/chat/ChatCmd';
import { isBanned } from '../../banned.ts';
import { friendsOf, hasBlocked } from '../friend/relations.ts';
import { did, type Feature, HOUR, need, type Player, Resident } from '../kit/index.ts';
import { announce, announcements } from './announce.ts';
import {
  bansOf,
  Code,
  channels,
  historyOf,
  type Line,
  lineOf,
  say,
  takeTheWord,
  whisper,
  whispersOf,
} from './lines.ts';
import { ANSWERS, heardAt, TURN } from './residents.ts';

export { announce } from './announce.ts';
export { pauseIn, say, takeTheWord, whisper } from './lines.ts';

/**
 * Merged into the interface of the kit, so that did() accepts this deed and its type is checked.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    /** Its kind is the channel. */
    chatted: Plain;
  }
}

const { SYSTEM, PRIVATE, GUILD, WORLD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP } = ChatType;
/** What a bundle of earlier lines is: its `updateType`. */
const Earlier = { PUBLIC: 0, GUILD: 1, PRIVATE: 2 };
/**
 * Row ids in the table of announcements.
 */
const Announcement = { VIP: 11, LEVEL: 103 };
/** Every so many levels are worth an announcement. */
const ROUND_LEVELS = 50;
/** How many turns of the residents' talk a player catches up on. */
const CATCH_UP = 6;

/** The last turn that each who is there has heard. */
const heardUntil = new WeakMap<Player, number>();

/** What the residents have said since he last listened. Their announcements he is told at once. */
function overhear(player: Player): Line[] {
  const now = Math.floor(player.now / TURN);
  // Somebody new at turn 20 starts from 14 and hears turns 15 to 20. Had he heard 18, he would get
  // 19 and 20, and within the same turn nothing.
  const from = Math.max(heardUntil.get(player) ?? 0, now - CATCH_UP);
  heardUntil.set(player, now);
  const heard = Array.from({ length: Math.max(0, now - from) }, (_, i) => heardAt(player.zone, from + i + 1));
  // Sent from here on entering too, and without regard to whom he has blocked; just the lines are
  // returned to the caller.
  for (const { notice } of heard) if (notice) player.send(ChatCmd.MSG_NOTICE, notice);
  return heard.flatMap(({ line }) => line ?? []);
}

const heardBy = (player: Player, lines: Line[]) =>
  lines.filter(({ dwSrcOnlyId = 0 }) => !hasBlocked(player, dwSrcOnlyId));

function tellEarlier(player: Player, updateType: number, lines: Line[]): void {
  // The filter has made a new array, so sorting it leaves the stored history in its order. Each
  // line needs its time, or the comparison gives NaN.
  const chatmsgs = heardBy(player, lines).sort((a, b) => a.dwSendTime! - b.dwSendTime!);
  if (chatmsgs.length) player.send(ChatCmd.MSG_CS_CACHE, { chatmsgs, updateType, playeronlyid: player.id });
}

/** Chinese signs count double. */
const lengthOf = (text: string) => text.replace(/[^\0-\x7f]/g, '  ').length;

function proclaim({ zone, now }: Player, szChatMsg: string, nChatStyle: number): void {
  for (const listener of zone.present)
    listener.send(ChatCmd.MSG_CHAT_INFO, { btChatType: SYSTEM, szChatMsg, nChatStyle, dwSendTime: now });
}

/** Carries lines to those who are to hear them. */
export const chat: Feature = {
  enter(player) {
    // One bundle for all of these, so that the channels and the residents' talk are sorted
    // together by time.
    tellEarlier(player, Earlier.PUBLIC, [
      ...[WORLD, CS, PF, CHAPIONSHIP, CS_CHAPIONSHIP].flatMap((one) => historyOf(player, one)),
      ...overhear(player),
    ]);
    tellEarlier(player, Earlier.GUILD, historyOf(player, GUILD));
    tellEarlier(player, Earlier.PRIVATE, whispersOf(player).lines);
  },
  meanwhile(player) {
    for (const line of heardBy(player, overhear(player))) player.send(ChatCmd.MSG_CHAT_INFO, line);
  },

  requests: {
    // of all that a client can put into a line, only its words are passed on
    [ChatCmd.MSG_CHAT_INFO](player, { btChatType: channel, szChatMsg, dwDestOnlyId, forceself }) {
      // A channel that is not in the list has a limit of 0, so no text passes. As signs outside
      // ASCII count double, '灯a' is 3 long.
      need(szChatMsg && lengthOf(szChatMsg) <= (channels.get(channel)?.maxCharLen ?? 0));
      const partner =
        channel === PRIVATE
          ? need(
              friendsOf(player).find(({ id }) => id === dwDestOnlyId),
              Code.NOT_FRIENDS,
            )
          : undefined;
      // Comes after the checks, so a line that fails them never gets this far, and before the
      // branches, so it holds for all of them.
      takeTheWord(player, channel);
      // The writer gets his own line back as if it had been said, and nobody else receives it. It
      // still counts as a deed below.
      if (forceself || isBanned(szChatMsg)) {
        player.send(
          ChatCmd.MSG_CHAT_INFO,
          lineOf(player, channel, { szChatMsg, dwDestOnlyId: partner?.id, szTargetName: partner?.name }),
        );
      } else if (partner) {
        whisper(player, partner, { szChatMsg });
        // A resident has no client to write with, so his answer is given at once.
        if (partner instanceof Resident) whisper(partner, player, { szChatMsg: player.chance.pick(ANSWERS) });
      } else say(player, channel, { szChatMsg });
      did(player, 'chatted', { of: channel });
    },
  },

  deeds: {
    // Before he has entered nothing is sent, as enter() brings the guild's history anyway.
    joinedClan: (player) => player.entered && tellEarlier(player, Earlier.GUILD, historyOf(player, GUILD)),
    reachedVip: (player, { level }) => player.entered && announce(player, Announcement.VIP, { numbers: [level] }),
    reachedLevel(player, { level }) {
      if (player.entered && level % ROUND_LEVELS === 0) announce(player, Announcement.LEVEL, { numbers: [level] });
    },
  },

  after: ['friend'],
  // Needs two friends at least, hence the order after 'friend': both are taken as given.
  veteran(player) {
    const [first, second] = friendsOf(player);
    whisper(first!, player, { szChatMsg: '今天的灯送你了，记得回一盏。{i:104}' });
    whisper(second!, player, { szChatMsg: '你那套站位借我抄抄？' });
    whisper(second!, player, { szChatMsg: '抄完了，没过。{i:204}' });
  },
  wishes: {
    '聊天/公告': {
      hint: '公告编号 数字…，例如 102 320001 5',
      // The first value is the row and the rest fill its numbers: 102 320001 5 gives row 102 with
      // [320001, 5].
      grant: (player, id = Announcement.LEVEL, ...numbers) =>
        announce(player, need(announcements.get(id)).id, { numbers }),
    },
    '聊天/横幅': {
      hint: '不用填',
      grant: (player) => proclaim(player, '点灯司提醒：天黑了，记得添油。', MsgPos.NOTICE),
    },
    '聊天/弹幕': { hint: '不用填', grant: (player) => proclaim(player, '满城的灯都亮了', MsgPos.BULLET) },
    '聊天/禁言': {
      hint: '世界频道最后发言的玩家，禁言几小时',
      grant(player, hours = 1) {
        const lines = historyOf(player, WORLD);
        // The last line tells who is meant; with no lines yet there is no id, and need() stops it
        // here.
        const id = need(lines.at(-1)?.dwSrcOnlyId);
        bansOf(player.zone)[id] = player.now + hours * HOUR;
        // Changed in place, as a new array would leave the one that historyOf returned with his
        // lines still in it.
        lines.splice(0, lines.length, ...lines.filter(({ dwSrcOnlyId }) => dwSrcOnlyId !== id));
        for (const listener of player.game.players.values())
          listener.send(ChatCmd.MSG_BLOCK, { blockplayeronlyid: id });
      },
    },
  },
};

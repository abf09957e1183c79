import type { stCretChat } from '#game/kyr/netconnection/command';

export const ChatCmd = {
  /** A line, on its way out or in. Its results are all refusals: one that was taken comes back like anybody's. */
  MSG_CHAT_INFO: '2.9',
  MSG_NOTICE: '2.28',
  /** What was said before the player came. */
  MSG_CS_CACHE: '2.76',
  /** Somebody was banned from the chat. */
  MSG_BLOCK: '2.146',
  /** A feature puts a line of its own into the chat. */
  ADD_NOTICE_CHAT: 'addNotice2Chat',
  /** A channel has one line more. */
  LINE_KEPT: 'chatLineKept',
} as const;

/** Asking for somebody's card, and the card. */
export const PlayerInterCmd = { EQUIP_INOF: '2.16', INOF_BACK: '2.17' } as const;

/** The channels. */
export const ChatType = {
  SHOW_ALL: -1,
  SYSTEM: 0,
  PRIVATE: 1,
  GUILD: 2,
  WORLD: 3,
  /** A group of servers. */
  CS: 4,
  /** The whole platform. */
  PF: 5,
  CHAPIONSHIP: 6,
  CS_CHAPIONSHIP: 7,
} as const;

/** Where a line is shown: the bits of its `nChatStyle`. */
export const MsgPos = { NONE: 0, NORMAL: 1, BULLET: 2, NOTICE: 4, MARQUEE: 8, LINK: 16, GM: 32, TOAST: 64 } as const;

export const ChatSpecialType = { NORMAL: 0, RECORD_SHARE: 1, TEAMARENA_RECRUIT: 2 } as const;

/** A line of the chat. One that a feature has made needs no more than a channel and a text. */
export interface ChatLine extends Partial<Omit<stCretChat, 'btChatType' | 'nChatStyle'>> {
  btChatType: number;
  szChatMsg: string;
  nChatStyle?: number;
  /** Its text is finished rich text. */
  isNotice?: boolean;
  /** It was made in this client, so its markup and its links are ours. */
  isLocal?: boolean;
}

declare module '#gamePlay/proxys/renderImpl/sysImple/notices' {
  interface Calls {
    /** Whatever a player wrote must have gone through `StrTools.playerText`. */
    [ChatCmd.ADD_NOTICE_CHAT]: { notice: ChatLine };
    [ChatCmd.LINE_KEPT]: ChatLine;
  }
}

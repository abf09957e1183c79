import { type ChatLine, ChatType } from './ChatCmd.ts';
import type { ChatCfgTpl } from './tpl/ChatCfgTpl.ts';

const FOR_GUILDS = 2;

/** Either the level or the VIP level opens a channel. */
export const isLocked = ({ reqLev, reqVip }: ChatCfgTpl, level: number, vip: number): boolean =>
  level < reqLev && vip < reqVip;

export const needsGuild = ({ type }: ChatCfgTpl): boolean => type === FOR_GUILDS;

/** The channels that are there only now and then, and whether they are. */
const seasonal = new Map<number, () => boolean>();

/** A feature has a channel of its own, which shows while `isOn`. */
export const showChannelWhile = (channel: number, isOn: () => boolean): void => {
  seasonal.set(channel, isOn);
};

export const hasChannel = (channel: number): boolean => seasonal.get(channel)?.() ?? true;

/** Whether the game itself speaks, and no player. */
export const isSystemLine = ({ btChatType, szName }: ChatLine): boolean =>
  btChatType === ChatType.SYSTEM || (btChatType === ChatType.GUILD && !szName);

export const hasStyle = ({ nChatStyle = 0 }: ChatLine, bit: number): boolean => (nChatStyle & bit) !== 0;

/** A partner's name in the room of four and a half Chinese signs. The last sign may stick out: the dots would too. */
export function shortName(name: string): string {
  const signs = [...name];
  let width = 0;
  for (const [i, sign] of signs.entries()) {
    width += sign.codePointAt(0)! > 255 ? 22 : 11;
    if (width >= 99 && i < signs.length - 1) return `${signs.slice(0, i).join('')}…`;
  }
  return name;
}

import { localStore } from '#engine';
import { parseRecord } from '#game/kyr/bootstrap/web';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { type ChatLine, ChatType } from './ChatCmd.ts';

/** Of each public channel, and of each private talk: nobody who talks much wipes out what others have said. */
const MAX_LINES = 100;
/** Under this key the device keeps, for each channel, the second before which its lines were seen or counted. */
const CHAT_TIP_TIME = 'chatTipTime';

/** Each private talk goes by its two people: what one of them hasn't read yet is unread after a reload, too. */
const keyOf = (channel: number, partnerId: Id): string =>
  channel === ChatType.PRIVATE ? `${LoginInfo.loginOnlyID}.${partnerId}` : String(channel);

/** Somebody whom the player talks to in private. */
export interface Partner {
  dwOnlyId: Id;
  szName: string;
  dwLevel?: number;
  nSex?: number;
  headId?: number;
  headframeid?: number;
  unread: number;
}

export const isMe = (id?: Id): boolean => id === LoginInfo.loginOnlyID;

/** With whom a private line was exchanged. */
export const partnerIdOf = ({ dwSrcOnlyId = 0, dwDestOnlyId = 0 }: ChatLine): Id =>
  isMe(dwSrcOnlyId) ? dwDestOnlyId : dwSrcOnlyId;

/** By channel or private talk, up to when it was seen. */
export type SeenUntil = Readonly<Partial<Record<string, number>>>;

const storedTimes = (): SeenUntil => parseRecord<Record<string, number>>(localStore.get(CHAT_TIP_TIME) ?? '') ?? {};

/** What has been said, by whom, and how much of it the player hasn't read. */
export class ChatLog {
  /** In the order in which they came. */
  readonly partners = new Map<Id, Partner>();
  readonly banned = new Set<Id>();
  /** The head with which each was last seen. */
  readonly heads = new Map<Id, number>();

  private readonly rooms = new Map<string, readonly ChatLine[]>();
  /** Of the public channels; each partner has his own. */
  private readonly counts = new Map<number, number>();
  private times?: SeenUntil;

  /** The oldest first. */
  lines(channel: number, partner: Id = 0): readonly ChatLine[] {
    return this.rooms.get(keyOf(channel, partner)) ?? [];
  }

  linesWith(partner: Id): readonly ChatLine[] {
    return this.lines(ChatType.PRIVATE, partner);
  }

  add(line: ChatLine): void {
    const { btChatType: channel, dwSrcOnlyId, headId } = line;
    if (dwSrcOnlyId && headId) this.heads.set(dwSrcOnlyId, headId);
    const partner = partnerIdOf(line);
    this.rooms.set(keyOf(channel, partner), [...this.lines(channel, partner).slice(1 - MAX_LINES), line]);
    if (channel === ChatType.PRIVATE) this.meet(line);
  }

  /** One who is known keeps his place, and may have another name or level by now. */
  addPartner(partner: Omit<Partner, 'unread'>): void {
    const known = this.partners.get(partner.dwOnlyId);
    if (known) Object.assign(known, partner);
    else this.partners.set(partner.dwOnlyId, { ...partner, unread: 0 });
  }

  /** The player's own line tells only the partner's name; the rest is known once he answers. */
  private meet(line: ChatLine): void {
    const dwOnlyId = partnerIdOf(line);
    if (!dwOnlyId) return;
    const { szName = '', szTargetName = '', nLev: dwLevel, cretSex: nSex, headId, headframeid } = line;
    const known = isMe(line.dwSrcOnlyId) ? { szName: szTargetName } : { szName, dwLevel, nSex, headId, headframeid };
    this.addPartner({ dwOnlyId, ...known });
  }

  /** Somebody with whom the player had ended his talk is a partner again, as he was when they last talked. */
  takeUp(partner: Id): void {
    if (!this.partners.has(partner)) for (const line of this.linesWith(partner)) this.meet(line);
  }

  // ---- what is unread ----

  unread(channel: number): number {
    if (channel !== ChatType.PRIVATE) return this.counts.get(channel) ?? 0;
    return [...this.partners.values()].reduce((sum, { unread }) => sum + unread, 0);
  }

  /** A private line that is told again at a login. */
  has(line: ChatLine): boolean {
    return this.linesWith(partnerIdOf(line)).some(
      ({ dwSendTime, dwSrcOnlyId, szChatMsg }) =>
        dwSendTime === line.dwSendTime && dwSrcOnlyId === line.dwSrcOnlyId && szChatMsg === line.szChatMsg,
    );
  }

  get seenUntil(): SeenUntil {
    this.times ??= storedTimes();
    return this.times;
  }

  /** What he has said himself isn't, nor what he had seen by then when it is told again at a login. */
  isNews(line: ChatLine, seenUntil: SeenUntil = {}): boolean {
    const { btChatType: channel, dwSendTime = 0, dwSrcOnlyId } = line;
    return !isMe(dwSrcOnlyId) && dwSendTime >= (seenUntil[keyOf(channel, partnerIdOf(line))] ?? 0);
  }

  countUnread(line: ChatLine): void {
    const channel = line.btChatType;
    const partner = this.partners.get(partnerIdOf(line));
    if (channel === ChatType.PRIVATE) {
      if (partner) partner.unread++;
      return;
    }
    this.counts.set(channel, this.unread(channel) + 1);
    this.stamp(keyOf(channel, 0), line.dwSendTime);
  }

  /** The player has a channel before his eyes; of the private one only one partner. */
  markRead(channel: number, partnerId: Id = 0): void {
    const partner = this.partners.get(partnerId);
    if (channel !== ChatType.PRIVATE) this.counts.delete(channel);
    else if (partner) partner.unread = 0;
    const newest = this.lines(channel, partnerId).at(-1);
    this.stamp(keyOf(channel, partnerId), (newest?.dwSendTime ?? 0) + 1);
  }

  private stamp(key: string, atLeast = 0): void {
    // the device's idea of the server's time may lag behind the line that has just come
    const now = Math.max(Math.floor(serverTime()), atLeast);
    if (this.seenUntil[key] === now) return;
    // somebody else may play on this device in another tab
    this.times = { ...storedTimes(), [key]: now };
    localStore.set(CHAT_TIP_TIME, JSON.stringify(this.times));
  }

  // ---- what goes ----

  ban(id: Id): void {
    this.banned.add(id);
    this.dropLinesOf(id);
  }

  dropLinesOf(id: Id): void {
    for (const [room, lines] of this.rooms) {
      const others = lines.filter(({ dwSrcOnlyId }) => dwSrcOnlyId !== id);
      this.rooms.set(room, others);
    }
  }

  clear(channel: number): void {
    this.rooms.delete(keyOf(channel, 0));
    this.counts.delete(channel);
  }
}

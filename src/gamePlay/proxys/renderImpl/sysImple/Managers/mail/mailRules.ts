import type { stMailGotItemLog, stMailSummary } from '#game/kyr/netconnection/command';
import { agoText } from '#game/kyr/render/sysTools/agoText';
import { DAY, HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';

const TITLE_SIGNS = 12;
const Text = { DAYS_LEFT: 455, HOURS_LEFT: 456, EXPIRED: 517 };

export const hasAttachments = (mail: stMailSummary) => mail.stItems.length > 0;

/** There is still something to do with it: the red dot, the order and the envelope all go by this. */
export const isPending = (mail: stMailSummary) => !mail.boRead || hasAttachments(mail);

export const titleOf = (mail: stMailSummary) => StrTools.shortStr(mail.szTitle, TITLE_SIGNS);

/** Pending mails first, and the newer before the older; or all the other way round. */
export function sortByStateOrTime<Mail extends stMailSummary>(mails: readonly Mail[], oldFirst: boolean): Mail[] {
  const sorted = mails.toSorted((a, b) => Number(isPending(b)) - Number(isPending(a)) || b.tSendTime - a.tSendTime);
  return oldFirst ? sorted.reverse() : sorted;
}

/** How long ago it was sent. */
export const getSendTStr = ({ tSendTime }: stMailSummary, now: number): string =>
  agoText(Math.max(MINUTE, now - tSendTime));

/** How long the server still keeps it. */
export function getExpireTStr({ tSendTime, keepDay }: stMailSummary, now: number): string {
  const left = tSendTime + keepDay * DAY - now;
  if (left > DAY) return StrTools.toStr(Text.DAYS_LEFT, [Math.floor(left / DAY)]);
  return left > 0 ? StrTools.toStr(Text.HOURS_LEFT, [Math.floor(left / HOUR)]) : StrTools.toStr(Text.EXPIRED);
}

export interface LogDay {
  date: string;
  entries: stMailGotItemLog[];
}

/** What was claimed, by the day of the player's calendar, the latest first. */
export function groupByDay(log: readonly stMailGotItemLog[]): LogDay[] {
  const days: LogDay[] = [];
  for (const entry of log.toSorted((a, b) => Number(b.dwtime) - Number(a.dwtime))) {
    const date = formatByMiniSec('[yy].[momo].[dd]', Number(entry.dwtime) * 1000);
    if (days.at(-1)?.date !== date) days.push({ date, entries: [] });
    days.at(-1)!.entries.push(entry);
  }
  return days;
}

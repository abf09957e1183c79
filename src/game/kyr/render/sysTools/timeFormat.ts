import { dateOf } from './calendar.ts';

const DAY = 86_400_000;
const HOUR = 3_600_000;
const MINUTE = 60_000;

const two = (value: number) => String(value).padStart(2, '0');

/** What stands for each token of a format. `part` reads a part of the date, the rest counts the whole time. */
const TOKENS: Record<string, (part: DateParts, ms: number) => number | string> = {
  '[yy]': ({ year }) => year,
  '[momo]': ({ month }) => month,
  '[dd]': ({ day }) => day,
  '[hh]': ({ hour }) => two(hour),
  '[h]': ({ hour }) => hour,
  '[mm]': ({ minute }) => two(minute),
  '[m]': ({ minute }) => minute,
  '[ss]': ({ second }) => two(second),
  '[s]': ({ second }) => second,
  '[day]': (_, ms) => Math.floor(ms / DAY),
  '[hour]': (_, ms) => Math.floor(ms / HOUR),
  '[hourhour]': (_, ms) => two(Math.floor(ms / HOUR)),
  '[minute]': (_, ms) => Math.floor(ms / MINUTE),
};

type DateParts = Record<'year' | 'month' | 'day' | 'hour' | 'minute' | 'second', number>;

function partsOf(date: Date, utc: boolean): DateParts {
  const read = utc ? date : dateOf(date.getTime() / 1000);
  return {
    year: read.getUTCFullYear(),
    month: read.getUTCMonth() + 1,
    day: read.getUTCDate(),
    hour: read.getUTCHours(),
    minute: read.getUTCMinutes(),
    second: read.getUTCSeconds(),
  };
}

/**
 * Fills in a format such as "[yy]-[momo]-[dd] [hh]:[mm]": in the world's time, or with `utc` as a length of time. All lengths
 * read alike, whatever their formats say: 07:00:20, but 7小时5分.
 */
export function formatByDate(format: string, date: Date, utc = false): string {
  const parts = partsOf(date, utc);
  // without days, all hours count: a clock that is a second late gives what lasts for a day a little more
  if (utc && !format.includes('[day]')) parts.hour = Math.floor(date.getTime() / HOUR);
  return format.replace(/\[\w+\](?=(:| ?(?:小时|[时分秒]))?)/g, (token, next?: string) => {
    const value = TOKENS[token]?.(parts, date.getTime());
    if (value === undefined) return token;
    if (!utc || !next) return String(value);
    return next === ':' ? two(Number(value)) : String(Number(value));
  });
}

export function formatByMiniSec(format: string, ms: number, utc = false): string {
  return formatByDate(format, new Date(ms), utc);
}

/** The format that suits a remaining time. */
export function getDismode(ms: number): string {
  if (ms > DAY) return '[day]天[hh]小时';
  if (ms > HOUR) return '[hh]小时[mm]分钟';
  return ms > 0 ? '[mm]分钟[ss]秒' : '';
}

/** A remaining time in its largest unit. */
export function getDownStrBySec(ms: number, utc = true): string {
  if (ms <= 0) return '';
  const format = ms >= DAY ? '[day]天' : ms >= HOUR ? '[hh]小时' : ms >= MINUTE ? '[mm]分钟' : '[ss]秒';
  return formatByMiniSec(format, ms, utc);
}

/** In its two largest units, in the words of the text table: days, hours, minutes and seconds, and minutes after hours. */
export function formatByUnits(
  ms: number,
  [days, hours, minutes, seconds]: readonly string[],
  hourMinutes: string,
): string {
  if (ms <= 0) return '';
  let format = `[ss]${seconds}`;
  if (ms >= DAY) format = `[day]${days}[hh]${hours}`;
  else if (ms >= HOUR) format = `[hh]${hours}[mm]${hourMinutes}`;
  else if (ms >= MINUTE) format = `[mm] ${minutes}[ss]${seconds}`;
  return formatByMiniSec(format, ms, true);
}

/** Green while there is time, red in the last minute; `dark` on parchment. */
export function getDownColor(ms: number, dark = false): string {
  if (ms <= 0) return '';
  if (ms < MINUTE) return '#fa5050';
  return dark ? '#3b9063' : '#50bc83';
}

/** On parchment: red on the last day. */
export function getDownColor2(ms: number): string {
  return ms >= DAY ? '#493333' : '#bc3131';
}

import { DAY, HOUR, MINUTE } from './durations.ts';
import { StrTools } from './StrTools.ts';

const Text = { MINUTES_AGO: 416, HOURS_AGO: 417, DAYS_AGO: 418 };

/** "5分钟前", "3小时前" or "2天前", for something that is so many seconds old. */
export function agoText(age: number): string {
  if (age < HOUR) return StrTools.toStr(Text.MINUTES_AGO, [Math.floor(age / MINUTE)]);
  if (age < DAY) return StrTools.toStr(Text.HOURS_AGO, [Math.floor(age / HOUR)]);
  return StrTools.toStr(Text.DAYS_AGO, [Math.floor(age / DAY)]);
}

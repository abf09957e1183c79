import { DAY, HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { cStr } from '#game/kyr/render/sysTools/richText';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';

const Text = { MINUTES_AGO: 416, HOURS_AGO: 417, DAYS_AGO: 418, JUST_NOW: 978 };

export const CLAN_ATLAS = 'guild.json';
export const GREY = '#bebebe';
export const LACKING = '#d93c3c';
/** What a guild's name may be made of. */
export const IDEOGRAPHS = '[一-龥]';

export const clanPicture = (name: string): string => getFullResUrl('uiAtlasClip', 'guild', name);

/** The words of a question before a price. */
export const asked = (html: string): string => cStr(html, GREY, 28);

/** How long ago a moment of the server's was. */
export function ageOf(moment: number): string {
  const passed = serverTime() - moment;
  if (passed >= DAY) return StrTools.toStr(Text.DAYS_AGO, [Math.floor(passed / DAY)]);
  if (passed > HOUR) return StrTools.toStr(Text.HOURS_AGO, [Math.floor(passed / HOUR)]);
  if (passed > MINUTE) return StrTools.toStr(Text.MINUTES_AGO, [Math.floor(passed / MINUTE)]);
  return StrTools.toStr(Text.JUST_NOW);
}

/** "held/needed" */
export const heldOf = (held: number, needed: number): string =>
  `${StrTools.getCurrencyStr(held)}/${StrTools.getCurrencyStr(needed)}`;

/** How long it is until a moment of the server's; nothing once that has come. */
export function timeUntil(moment: number): string {
  const left = moment - serverTime();
  return left > 0 ? TimerServer.getDownStrBySec2(left * 1000) : '';
}

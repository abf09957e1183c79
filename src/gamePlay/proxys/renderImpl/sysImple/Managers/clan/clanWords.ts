import { agoText } from '#game/kyr/render/sysTools/agoText';
import { MINUTE } from '#game/kyr/render/sysTools/durations';
import { cStr } from '#game/kyr/render/sysTools/richText';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';

const JUST_NOW_TEXT = 978;

export const CLAN_ATLAS = 'guild.json';
export const GREY = '#bebebe';
export const LACKING = '#d93c3c';
/** What a guild's name may be made of. */
export const IDEOGRAPHS = '[一-龥]';

export const clanPicture = (name: string): string => getFullResUrl('uiAtlasClip', 'guild', name);

/** The words of a question that is about a price, or a bid. */
export const asked = (html: string): string => cStr(html, GREY, 28);

/** How long ago a moment of the server's was. */
export function ageOf(moment: number): string {
  const passed = serverTime() - moment;
  return passed > MINUTE ? agoText(passed) : StrTools.toStr(JUST_NOW_TEXT);
}

/** How long it is until a moment of the server's; nothing once that has come. */
export function timeUntil(moment: number): string {
  const left = moment - serverTime();
  return left > 0 ? TimerServer.getDownStrBySec2(left * 1000) : '';
}

import { overflowOf } from '#features/dragonVein/mineRules';
import { Coin, HOUR, type Player, parameter, type Zone } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';

const TUESDAY = 2;
const WEEK = 7;
const OPENS_AT = 12 * HOUR;

/** The season of a moment: from Tuesday noon until Monday is over. It is known by its `begin`, which is the same in all zones. */
export function seasonOf(zone: Zone, at = zone.game.clock.seconds) {
  const tuesday = zone.day - ((zone.weekday - TUESDAY + WEEK) % WEEK);
  const firstDay = tuesday + WEEK * Math.floor((zone.dayOf(at) - tuesday) / WEEK);
  return { firstDay, begin: zone.startOf(firstDay, OPENS_AT), end: zone.startOf(firstDay + WEEK) };
}

/** 0 while the mines rest. */
export function secondsLeft(zone: Zone): number {
  const { begin, end } = seasonOf(zone);
  const { seconds } = zone.game.clock;
  return seconds < begin ? 0 : end - seconds;
}

/** Pays for the points that a paid war book had beyond its last level. */
export function mailOverflow(player: Player, points: number, lastLevel: number): void {
  const jade = overflowOf(points, lastLevel, parameter);
  const text = '战书写满了，多出来的积分折成龙玉，随信奉上。';
  if (jade) sendMail(player, { title: '战书额外奖励', text, goods: [Coin.DOMAIN, jade] });
}

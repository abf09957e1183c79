import { heroesOf, heroStars } from './card/index.ts';
import { did, type Feature, kept, type Player } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** A kind of hero is new to the player, or has a star that it never had. */
    collected: Plain;
  }
}

/** The highest star that each kind of hero has ever had, by its sign. */
export const maxStarsOf = kept('libra', (): Record<number, number> => ({}));

function tell(player: Player): void {
  const log = Object.entries(maxStarsOf(player)).map(([sign, maxStarLv]) => ({
    cardBelongType: Number(sign),
    maxStarLv,
  }));
  player.send('3.127', { log });
}

function note(player: Player, heroes = heroesOf(player)): void {
  const maxStars = maxStarsOf(player);
  const higher = heroes
    .map(({ cardid }) => heroStars.row(cardid))
    .filter(({ sign, star }) => star > (maxStars[sign] ?? 0));
  if (!higher.length) return;
  for (const { sign, star } of higher) maxStars[sign] = Math.max(star, maxStars[sign] ?? 0);
  tell(player);
  did(player, 'collected');
}

/** The log of all heroes that a player has had. */
export const libra: Feature = {
  after: ['card', 'role'],
  begin: (player) => note(player),
  enter: tell,
  deeds: { gotHero: (player, { hero }) => note(player, [hero]), strengthChanged: (player) => note(player) },
};

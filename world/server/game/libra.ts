import { CardLibraCmd, PrizeCode } from '#features/card/libra/CardLibraCmd';
import { CardLibraTpl } from '#features/card/libra/CardLibraTpl';
import { heroesOf, heroStars } from './card/index.ts';
import { Coin, did, FAILED, type Feature, kept, need, type Player, reward, table } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** A kind of hero is new to the player, or has a star that it never had. */
    collected: Plain;
    /** A kind of hero is new to the player. */
    foundKind: Plain;
  }
}

const pages = table(CardLibraTpl);

/** The highest star that each kind of hero has ever had, by its sign. */
export const maxStarsOf = kept('libra', (): Record<number, number> => ({}));
/** The kinds whose reward for the first find was claimed. */
const prizesOf = kept('libra.prizes', () => ({ claimed: [] as number[] }));

function tell(player: Player): void {
  const { claimed } = prizesOf(player);
  const log = Object.entries(maxStarsOf(player)).map(([sign, maxStarLv]) => ({
    cardBelongType: Number(sign),
    prize: Number(claimed.includes(Number(sign))),
    maxStarLv,
  }));
  player.send(CardLibraCmd.LOG, { log });
}

function note(player: Player, heroes = heroesOf(player)): void {
  const maxStars = maxStarsOf(player);
  const higher = heroes
    .map(({ cardid }) => heroStars.row(cardid))
    .filter(({ sign, star }) => star > (maxStars[sign] ?? 0));
  if (!higher.length) return;
  const known = Object.keys(maxStars).length;
  for (const { sign, star } of higher) maxStars[sign] = Math.max(star, maxStars[sign] ?? 0);
  tell(player);
  did(player, 'collected');
  const count = Object.keys(maxStars).length - known;
  if (count) did(player, 'foundKind', { count });
}

function claim(player: Player, heroId: number, ball: boolean): void {
  const { claimed } = prizesOf(player);
  const found = pages.all.filter(({ sign }) => (ball || sign === heroId) && sign in maxStarsOf(player));
  const due = found.filter(({ sign, yb }) => yb && !claimed.includes(sign));
  need(found.length, PrizeCode.NOT_COLLECTED);
  need(due.length, PrizeCode.CLAIMED_BEFORE);
  claimed.push(...due.map(({ sign }) => sign));
  reward(player, [Coin.YB, due.reduce((sum, { yb }) => sum + yb, 0)]);
  player.send(CardLibraCmd.PRIZE, { heroId, ball, retcode: PrizeCode.CLAIMED });
  if (ball) tell(player);
}

/** The log of all heroes that a player has had, with diamonds for each first find. */
export const libra: Feature = {
  after: ['card', 'role'],
  begin: (player) => note(player),
  enter: tell,
  requests: { [CardLibraCmd.PRIZE]: (player, { heroId, ball }) => claim(player, heroId, ball) },
  refused(player, retcode, cmd) {
    if (retcode === FAILED) player.result(cmd, retcode);
    else player.send(CardLibraCmd.PRIZE, { retcode });
  },
  deeds: { gotHero: (player, { hero }) => note(player, [hero]), strengthChanged: (player) => note(player) },
};

import { numberOf, tableOf } from '../tables.ts';
import type { Feature } from './Feature.ts';
import type { Player } from './Player.ts';

/** How often each kind was watched today. */
const watchedOf = (player: Player) => player.state('videos', (): Record<number, number> => ({}));

function tell(player: Player): void {
  const watched = watchedOf(player);
  const infos = [...tableOf('mydb_guanggao_tbl').keys()].map((type) => ({
    ntype: Number(type),
    ndailyUsed: watched[Number(type)] ?? 0,
  }));
  player.send('28.112', { infos });
}

/** Chances that a player has by watching a video, some a day. */
export const advert: Feature = {
  enter: tell,
  newDay(player) {
    for (const type of Object.keys(watchedOf(player))) delete watchedOf(player)[Number(type)];
    tell(player);
  },
  requests: {
    '28.113'(player, { ntype }) {
      const watched = watchedOf(player);
      const used = watched[ntype] ?? 0;
      if (used < numberOf('mydb_guanggao_tbl', ntype, '次数')) watched[ntype] = used + 1;
      tell(player);
    },
  },
};

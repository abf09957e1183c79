/*
 * Counts the videos that a player watches each day by kind, reports each as a deed, pays out the
 * chest for one kind, and sends the counts anew whenever they change or he enters.
 */
import { AdvCmd, AdvType } from '#features/Others/AdvCmd';
import { AdvertTpl } from '#features/Others/AdvertTpl';
import { Coin, Counter, DAILY, did, type Feature, type Goods, need, type Player, reward, table } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    watchedVideo: Plain;
  }
}

const kinds = table(AdvertTpl);
const watched = new Counter('videos', DAILY);
/** What the chest in the city holds. */
const TREASURE: Goods = [
  [Coin.YB, 20],
  [Coin.GOLD, 20_000],
];

function tell(player: Player): void {
  player.send(AdvCmd.UPDATE_INFO, {
    infos: kinds.all.map(({ id }) => ({ ntype: id, ndailyUsed: watched.of(player, id) })),
  });
}

/** Chances that a player has by watching a video, some a day. */
export const advert: Feature = {
  enter: tell,
  newDay: tell,
  requests: {
    [AdvCmd.REQ_COMPLETE_AD](player, { ntype }) {
      // An unknown kind is refused as well. With a `chance` of 3, the third video passes at 2 < 3
      // and a fourth fails.
      need(watched.of(player, ntype) < need(kinds.get(ntype)).chance);
      watched.add(player, 1, ntype);
      did(player, 'watchedVideo', { of: ntype });
      if (ntype === AdvType.TREASURE_BOX) reward(player, TREASURE);
      tell(player);
    },
  },
};

// What comes out of the things that are used up.
import { ItemType } from '#game/resource/pattern/ItemKind';
import { idleEarnings } from './campaign.ts';
import { Coin, type Goods, items, type Player, times } from './kit/index.ts';

/** What one of them gives. */
type Contents = Goods | ((player: Player) => Goods);

/** Some things of a type and at most so rare, the common ones more often. */
const anyOf =
  (type: number, best: number, least = 1, most = least) =>
  ({ chance }: Player): Goods => {
    const rows = items.all.filter((row) => row.type === type && row.quality <= best);
    return [chance.pick(rows, ({ quality }) => 2 ** -quality).id, chance.between(least, most)];
  };

const all =
  (...parts: Contents[]) =>
  (player: Player): Goods =>
    parts.map((part) => (typeof part === 'function' ? part(player) : part));

/** What the heroes earn in so many minutes. */
const earned = (minutes: number) => (player: Player) => idleEarnings(player, minutes);

const gem = anyOf(ItemType.GEM, 2);
const treat: Goods = [Coin.ENERGY, 5];

const CONTENTS: Record<number, Contents> = {
  300032: '170009_1',
  310001: anyOf(ItemType.MATERIAL, 2, 1, 5),
  310002: anyOf(ItemType.MATERIAL, 2, 5, 15),
  310003: anyOf(ItemType.MATERIAL, 3, 8, 20),
  310004: all(anyOf(ItemType.MATERIAL, 4, 10, 30), [Coin.YB, 20]),
  310008: all(gem, gem, gem),
  310009: anyOf(ItemType.RUNE, 4),
  310010: anyOf(ItemType.FATE, 4),
  310011: anyOf(ItemType.BADGE, 5),
  310012: '701002_888|701003_200000|320002_5|300002_20',
  310013: '701003_10000|701008_3000|320001_2|300001_10',
  310014: all(anyOf(ItemType.CARD_FRAGMENT, 5, 5, 10), anyOf(ItemType.TICKET, 4)),
  330001: [Coin.CARD_EXP, 500],
  330002: [Coin.CARD_EXP, 2000],
  330003: [Coin.CARD_EXP, 10_000],
  330004: [Coin.GOLD, 5000],
  330005: [Coin.GOLD, 20_000],
  330006: [Coin.GOLD, 120_000],
  330007: earned(30),
  330008: earned(8 * 60),
  330009: [Coin.ENERGY, 50],
  330013: [Coin.ENERGY, 20],
  360001: treat,
  360002: treat,
  360003: treat,
  360004: treat,
  360005: treat,
  360006: treat,
};

/** What so many of an item give; nothing for one that isn't used up. Each is opened by itself. */
export function contentsOf(player: Player, base: number, count: number): Goods | undefined {
  const contents = CONTENTS[base];
  if (typeof contents === 'function') return Array.from({ length: count }, () => contents(player));
  return contents && times(contents, count);
}

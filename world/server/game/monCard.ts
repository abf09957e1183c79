import { LARGE_CARD, MonCardCmd, MonCardCode } from '#features/monCard/MonCardCmd';
import { MonCardTpl } from '#features/monCard/MonCardTpl';
import { type Feature, kept, need, type Player, reward, table, times } from './kit/index.ts';

const cards = table(MonCardTpl);

interface Card {
  /** What was paid towards it, while it wasn't active. */
  recharge: number;
  isopen: number;
  /** Days whose rewards wait. They gather also before the card is active. */
  accumulate: number;
  getcount: number;
  /** The day of the zone until which they have gathered. */
  lasttime: number;
  /** Its last reward was claimed today. */
  islastdayreward: number;
  /** How many of the extras that it adds to a day have been taken. */
  extras?: number;
}

const heldOf = kept('monCard', (): Record<number, Card> => ({}));

/** A card as it is today. */
function cardOf(player: Player, { type, days, maxCumulative }: MonCardTpl): Card {
  const { day } = player.zone;
  const held = heldOf(player);
  held[type] ??= { recharge: 0, isopen: 0, accumulate: 1, getcount: 0, lasttime: day, islastdayreward: 0 };
  const card = held[type];
  if (day > card.lasttime) {
    if (!card.isopen) card.getcount = 0;
    card.accumulate = Math.min(card.accumulate + day - card.lasttime, maxCumulative || days, days - card.getcount);
    card.lasttime = day;
    card.islastdayreward = 0;
  }
  return card;
}

/** It is active, or has had its last day today. */
export function hasMonthCard(player: Player, type: number): boolean {
  const { isopen, islastdayreward } = cardOf(player, cards.row(type));
  return Boolean(isopen || islastdayreward);
}

/** The large one adds a prize to each of its days, of which it has no more for leaving its own rewards unclaimed. */
export function hasDailyExtra(player: Player): boolean {
  const row = cards.row(LARGE_CARD);
  return hasMonthCard(player, LARGE_CARD) && (cardOf(player, row).extras ?? 0) < row.days;
}

export function noteDailyExtra(player: Player): void {
  const card = cardOf(player, cards.row(LARGE_CARD));
  card.extras = (card.extras ?? 0) + 1;
}

function tell(player: Player): void {
  player.send(MonCardCmd.INFO, { info: cards.all.map((row) => ({ monthcardtype: row.type, ...cardOf(player, row) })) });
}

/** Month cards aren't bought: each becomes active when enough has been paid for anything. */
export const monCard: Feature = {
  enter: tell,
  newDay: tell,
  deeds: {
    recharged(player, { count }) {
      for (const row of cards.all) {
        const card = cardOf(player, row);
        if (!card.isopen) card.recharge += count;
        if (card.recharge >= row.money)
          Object.assign(card, { recharge: 0, isopen: 1, getcount: 0, islastdayreward: 0, extras: 0 });
      }
      tell(player);
    },
  },
  requests: {
    [MonCardCmd.CLAIM](player, { type }) {
      const row = need(cards.get(type), MonCardCode.NO_SUCH_CARD);
      const card = cardOf(player, row);
      need(card.isopen, MonCardCode.NOT_ACTIVE);
      const days = need(card.accumulate, MonCardCode.CLAIMED_TODAY);
      card.accumulate = 0;
      card.getcount += days;
      if (card.getcount >= row.days) Object.assign(card, { isopen: 0, islastdayreward: 1 });
      reward(player, times(row.rwds, days));
      tell(player);
      player.result(MonCardCmd.CLAIM, MonCardCode.CLAIMED);
    },
  },
  veteran(player) {
    for (const row of cards.all) {
      Object.assign(cardOf(player, row), row.type === LARGE_CARD ? { isopen: 1, getcount: 12 } : { recharge: 1200 });
    }
  },
};

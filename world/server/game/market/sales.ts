// A day's lots of one guild, from the first bid to the dividend. Whatever is due is worked out when somebody looks.

import { MarketStatus } from '#features/market/MarketCmd';
import { dividendOf, goodsOf, MarketTpl, nextBid } from '#features/market/marketRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { countResidentFighters, windowOf } from '../clan/chieftain.ts';
import { Guild } from '../clan/guilds.ts';
import { zoneIdOf } from '../clan/rolls.ts';
import type { GameServer } from '../index.ts';
import { type Chance, Coin, FunID, type Person, type Player, parameter, type Resident, table } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import type { Zone } from '../Zone.ts';

export const lotKinds = table(MarketTpl);

const LOTS = 10;
/** Of the lots that their own guild doesn't want, so many go on to the other servers. */
const PASSED_ON = 0.8;
/** A resident who was outbid comes back after so many seconds. */
const SECOND_THOUGHTS = [30, 150] as const;

/** A resident who wants a lot: when he will next look at it, and up to what price he goes. */
interface Rival {
  id: Id;
  looks: number;
  limit: number;
}

export interface Lot {
  id: number;
  kind: number;
  price: number;
  bidder?: Id;
  soldAt?: number;
  isLost?: boolean;
  rival?: Rival;
}

export interface Sale {
  guild: number;
  /** The day of the guild's zone. */
  day: number;
  /** The last `MarketStatus` that has been worked out. */
  status: number;
  lots: Lot[];
  /** The real players who have fought that day's chieftain. */
  shareholders: Id[];
  /** How many residents have, if their guild was dissolved since. */
  others?: number;
}

/** Hears of a lot that has changed, and of a player who has lost his lead. */
export interface Crier {
  changed(sale: Sale, lot: Lot): void;
  outbid(player: Player, sale: Sale, lot: Lot, price: number): void;
}

export const salesOf = ({ world }: GameServer) => world.store.get('market.sales', () => ({ sales: [] as Sale[] }));

const sellerOfSale = (game: GameServer, { guild }: Sale): Guild => new Guild(game.zone(zoneIdOf(guild)), guild);

/** Where a day's auctions stand, and until when. */
export function stageOf(zone: Zone, day = zone.day): { status: number; endTime: number } {
  const [own, cross] = [windowOf(zone, FunID.MARKET_CLAN, day), windowOf(zone, FunID.MARKET_CROSS, day)];
  const stages = [
    { status: MarketStatus.READY, endTime: own.start },
    { status: MarketStatus.OPENIN_CLAN, endTime: own.end },
    { status: MarketStatus.WAIT, endTime: cross.start },
    { status: MarketStatus.OPENIN_ALLSERVER, endTime: cross.end },
  ];
  return (
    stages.find(({ endTime }) => zone.game.clock.seconds < endTime) ?? {
      status: MarketStatus.FINISH,
      endTime: cross.end,
    }
  );
}

function rivalFor(kind: MarketTpl, among: readonly Resident[], hours: { start: number; end: number }, chance: Chance) {
  if (!among.length || chance.happens(0.5)) return undefined;
  const looks = hours.start + Math.floor((hours.end - hours.start) * chance.next() ** 3);
  return {
    id: chance.pick(among).id,
    looks,
    limit: kind.startPrice.amount + kind.oncePrice.amount * chance.between(0, 6),
  };
}

/** Today's, which is laid out when somebody first asks. */
export function saleOf(guild: Guild): Sale {
  const { zone, id } = guild;
  const { sales } = salesOf(zone.game);
  const known = sales.find((sale) => sale.guild === id && sale.day === zone.day);
  if (known) return known;
  const chance = zone.chance('lots', id, zone.day);
  const onOffer = lotKinds.all.filter(({ openDay }) => openDay <= zone.day);
  const { residents } = guild;
  const lots = Array.from({ length: LOTS }, (_, i): Lot => {
    const kind = chance.pick(onOffer, ({ dropRate }) => dropRate);
    const rival = rivalFor(kind, residents, windowOf(zone, FunID.MARKET_CLAN), chance);
    return { id: i + 1, kind: kind.id, price: kind.startPrice.amount, rival };
  });
  sales.push({ guild: id, day: zone.day, status: MarketStatus.OPENIN_CLAN, lots, shareholders: [] });
  return sales.at(-1)!;
}

/** A guild is about to be dissolved, and its auction goes on: everybody has his share all the same. */
export function settleShares(guild: Guild): void {
  const { sales } = salesOf(guild.zone.game);
  for (const sale of sales) if (sale.guild === guild.id) sale.others = countResidentFighters(guild, sale.day);
}

const isOnOffer = ({ soldAt, isLost }: Lot): boolean => !soldAt && !isLost;

function handOver(game: GameServer, lot: Lot, time: number): void {
  const buyer = game.playerOf(lot.bidder!);
  lot.soldAt = time;
  const text = `${goodsOf(lot.kind)?.name}以${lot.price}钻石成交，归你了。`;
  if (buyer) sendMail(buyer, { title: '竞拍成功', text, goods: lotKinds.row(lot.kind).rwd }, time);
}

/** Takes a bid that has been paid for. Who led before gets his money back. */
export function placeBid(sale: Sale, lot: Lot, bidder: Person, price: number, time: number, crier: Crier): void {
  const { game } = bidder.zone;
  const { fixedPiece } = lotKinds.row(lot.kind);
  const [former, paid] = [lot.bidder ? game.playerOf(lot.bidder) : undefined, lot.price];
  Object.assign(lot, { bidder: bidder.id, price });
  if (lot.rival)
    lot.rival.looks = Math.max(lot.rival.looks, time + bidder.zone.chance('rival', time).between(...SECOND_THOUGHTS));
  if (former) {
    const name = goodsOf(lot.kind)?.name;
    const text =
      former.id === bidder.id
        ? `你已用一口价买下${name}，先前出的${paid}钻石原数退回。`
        : `你为${name}出的${paid}钻石被更高的价钱盖过了，原数退回。`;
    sendMail(former, { title: '竞拍退款', text, goods: [fixedPiece.coinType, paid] }, time);
    if (former.id !== bidder.id) crier.outbid(former, sale, lot, paid);
  }
  if (price >= fixedPiece.amount) handOver(game, lot, time);
  crier.changed(sale, lot);
}

function letRivalsBid(game: GameServer, sale: Sale, end: number, crier: Crier): void {
  for (const lot of sale.lots.filter(isOnOffer)) {
    const { rival } = lot;
    if (!rival || rival.id === lot.bidder || rival.looks > Math.min(game.clock.seconds, end - 1)) continue;
    const price = nextBid(lotKinds.row(lot.kind), lot.price, Boolean(lot.bidder));
    if (price <= rival.limit) placeBid(sale, lot, game.personOf(rival.id)!, price, rival.looks, crier);
  }
}

function payDividend(guild: Guild, { lots, shareholders, others, day }: Sale, time: number): void {
  const participants = shareholders.length + (others ?? countResidentFighters(guild, day));
  const bids = lots.reduce((sum, { bidder, price }) => sum + (bidder ? price : 0), 0);
  const share = Math.floor(dividendOf(bids, participants, parameter) / participants);
  const text = `公会拍卖收了${bids}钻石。打过酋长的${participants}个人平分红利，这是你的一份。`;
  if (!share) return;
  for (const id of shareholders)
    sendMail(guild.zone.game.playerOf(id)!, { title: '拍卖分红', text, goods: [Coin.YB, share] }, time);
}

function passOn({ zone, id }: Guild, sale: Sale): void {
  const chance = zone.chance('leftovers', id, sale.day);
  for (const lot of sale.lots.filter(isOnOffer)) {
    lot.isLost = !chance.happens(PASSED_ON);
    lot.rival = rivalFor(lotKinds.row(lot.kind), zone.residents, windowOf(zone, FunID.MARKET_CROSS, sale.day), chance);
  }
}

/** Brings all sales up to now, and forgets those of earlier days. */
export function runSales(game: GameServer, crier: Crier): void {
  const book = salesOf(game);
  for (const sale of book.sales) {
    const guild = sellerOfSale(game, sale);
    while (sale.status !== MarketStatus.FINISH) {
      const isOwn = sale.status === MarketStatus.OPENIN_CLAN;
      const { end } = windowOf(guild.zone, isOwn ? FunID.MARKET_CLAN : FunID.MARKET_CROSS, sale.day);
      letRivalsBid(game, sale, end, crier);
      if (guild.now < end) break;
      for (const lot of sale.lots) if (lot.bidder && isOnOffer(lot)) handOver(game, lot, end);
      if (isOwn) {
        payDividend(guild, sale, end);
        passOn(guild, sale);
      }
      sale.status = isOwn ? MarketStatus.OPENIN_ALLSERVER : MarketStatus.FINISH;
    }
  }
  book.sales = book.sales.filter((sale) => sale.day === game.zone(zoneIdOf(sale.guild)).day);
}

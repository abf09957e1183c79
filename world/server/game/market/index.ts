/*
 * Lets players look at the auctions and bid in them, and tells those who are looking what changes.
 * An opened page first lays out the day's sales with `saleOf`, then brings them up to now with
 * `runSales`, then sends what the player may bid on. After that, single lots reach him through the
 * crier handed to `runSales` and `placeBid`, and a full page follows when the stage changes. Who
 * is watching, and what status he was last told, is held in memory by player and isn't part of the
 * saved sales.
 */
import { AuctionType, MarketCmd, MarketStatus, OfferCode, PlayerPage } from '#features/market/MarketCmd';
import { nextBid } from '#features/market/marketRules';
import type { pbAuctionPlayerOfferPirce } from '#game/kyr/netconnection/command';
import { windowOf } from '../clan/chieftain.ts';
import { guildOf, guildsOf, needGuild } from '../clan/guilds.ts';
import { zoneIdOf } from '../clan/rolls.ts';
import type { GameServer } from '../index.ts';
import { FAILED, type Feature, FunID, need, needOpen, type Player, pay } from '../kit/index.ts';
import { savedOf } from '../savedData.ts';
import { type Crier, type Lot, lotKinds, placeBid, runSales, type Sale, saleOf, salesOf, stageOf } from './sales.ts';

/** Those who have a page of the auction open. */
const watching = new WeakSet<Player>();
/** The status that each was last told. */
const toldStatus = new WeakMap<Player, number>();

/** The slots of saved data in which a client notes the day of its last invitation. */
const INVITED_SLOTS = [15, 16];

function asRecords(game: GameServer, sale: Sale, lots: readonly Lot[]) {
  const saleItem = lots.map(({ id, kind, price, bidder, soldAt, isLost }) => {
    const person = bidder ? game.personOf(bidder) : undefined;
    const auctionPlayer = person && {
      platID: game.platform,
      zoneID: person.zone.id,
      playerID: person.id,
      nickName: person.name,
    };
    return {
      itemOnlyID: id,
      saleID: kind,
      price,
      isSaled: Boolean(soldAt),
      saleTime: soldAt,
      isLose: isLost,
      auctionPlayer,
    };
  });
  return { platID: game.platform, zoneID: zoneIdOf(sale.guild), clanID: sale.guild, saleItem };
}

/** In which he may bid now. */
function salesFor(player: Player): Sale[] {
  // The stage is that of the player's own zone. Before, between and after the two auctions the
  // list is empty, and so it is for a player without a guild while the guilds bid among
  // themselves, since no sale has an undefined guild.
  const { status } = stageOf(player.zone);
  const { sales } = salesOf(player.game);
  if (status === MarketStatus.OPENIN_ALLSERVER) return sales;
  return status === MarketStatus.OPENIN_CLAN ? sales.filter(({ guild }) => guild === guildOf(player)?.id) : [];
}

const crierOf = (game: GameServer): Crier => ({
  changed(sale, lot) {
    for (const player of game.players.values()) {
      const stage = stageOf(player.zone);
      // A sale whose status differs from the stage in the player's zone is one that he can't bid
      // in now, so its changes are kept from him.
      if (!watching.has(player) || stage.status !== sale.status || !salesFor(player).includes(sale)) continue;
      player.send(MarketCmd.RET_MARKET_INFO, { ...stage, clanSaleItem: [asRecords(game, sale, [lot])] });
    }
  },
  // `price` is what the player had paid himself, not the bid that beat him. `placeBid` has mailed
  // the refund before this call, so he gets his money back even when the notice is dropped here.
  outbid(player, { status }, { kind }, price) {
    if (status !== stageOf(player.zone).status) return;
    const auctionType = status === MarketStatus.OPENIN_CLAN ? AuctionType.CLAN : AuctionType.CROSS;
    player.send(MarketCmd.RET_MARKET_NOTICE, { saleID: kind, price, auctionType });
  },
});

function tellAll(player: Player): void {
  const { game, zone } = player;
  const stage = stageOf(zone);
  const guild = guildOf(player);
  // Called for its effect: it lays out today's sale if nobody has asked for it yet. That must come
  // before `runSales`, which takes a sale first seen during the cross-server auction through its
  // guild stage as well.
  if (guild) saleOf(guild);
  if (stage.status === MarketStatus.OPENIN_ALLSERVER) {
    // guilds of residents, here and next door, bring their leftovers too
    for (const stranger of [zone.id - 1, zone.id, zone.id + 1]
      .filter((id) => game.hasZone(id))
      .flatMap((one) => guildsOf(game.zone(one))[1] ?? []))
      saleOf(stranger);
  }
  runSales(game, crierOf(game));
  const clanSaleItem = salesFor(player).map((sale) => asRecords(game, sale, sale.lots));
  player.send(MarketCmd.RET_MARKET_INFO, {
    ...stage,
    isStatusChange: toldStatus.get(player) !== stage.status,
    clanSaleItem,
  });
  // Set after the message, which compares the stage with the old value. A player who hasn't been
  // told anything yet has no entry, so his first page counts as a change.
  toldStatus.set(player, stage.status);
}

/**
 * The sales move on whether or not this player is watching; the full page is sent just to a
 * watcher whose stage has changed.
 */
function keepUp(player: Player): void {
  runSales(player.game, crierOf(player.game));
  if (watching.has(player) && toldStatus.get(player) !== stageOf(player.zone).status) tellAll(player);
}

function offer(player: Player, { clanID, itemOnlyID, newPrice, status }: pbAuctionPlayerOfferPirce): void {
  const { game, zone, now } = player;
  const guild = needGuild(player, OfferCode.NO_GUILD);
  const present = stageOf(zone).status;
  const isOwn = present === MarketStatus.OPENIN_CLAN;
  need(present !== MarketStatus.FINISH, OfferCode.OVER);
  // The client sends the status that it believes in, so a bid that was meant for the guild auction
  // isn't taken for the one across servers.
  need(present === status && (isOwn || present === MarketStatus.OPENIN_ALLSERVER), OfferCode.WRONG_STATUS);
  needOpen(player, isOwn ? FunID.MARKET_CLAN : FunID.MARKET_CROSS, OfferCode.WRONG_STATUS);
  need(!isOwn || clanID === guild.id, OfferCode.OTHER_GUILD);
  const sale = need(
    salesFor(player).find((one) => one.guild === clanID && one.status === present),
    OfferCode.NO_SUCH_LOT,
  );
  const lot = need(
    sale.lots.find(({ id, isLost }) => id === itemOnlyID && !isLost),
    OfferCode.NO_SUCH_LOT,
  );
  const kind = lotKinds.row(lot.kind);
  need(!lot.soldAt, OfferCode.SOLD);
  need(newPrice <= kind.fixedPiece.amount, OfferCode.TOO_HIGH);
  // With a fixed price of 100, a bid of 101 is too high and one of 100 buys the lot at once, even
  // for the player who leads. Anything lower must be exactly the next step from the current price,
  // which turns down a bid based on an outdated page.
  if (newPrice < kind.fixedPiece.amount) {
    need(lot.bidder !== player.id, OfferCode.ALREADY_AHEAD);
    need(newPrice === nextBid(kind, lot.price, Boolean(lot.bidder)), OfferCode.OUTDATED);
  }
  // Comes after all the checks and before `placeBid`, which takes the bid as paid for and refunds
  // the former leader.
  pay(player, [kind.fixedPiece.coinType, newPrice], OfferCode.TOO_POOR);
  placeBid(sale, lot, player, newPrice, now, crierOf(game));
  player.send(MarketCmd.RET_MARKET_RET, {
    zoneID: zone.id,
    playerID: player.id,
    price: newPrice,
    ret: OfferCode.ACCEPTED,
  });
}

/** The daily auctions: first within each guild, then across servers for what is left. */
export const market: Feature = {
  enter: keepUp,
  newDay: keepUp,
  meanwhile: keepUp,
  refused(player, code, cmd) {
    if (cmd === MarketCmd.REQ_MARKET_PRICE && code !== FAILED) player.send(MarketCmd.RET_MARKET_RET, { ret: code });
    else player.result(cmd, FAILED);
  },

  requests: {
    [MarketCmd.REQ_OPENORCLOSE](player, { pageInfo }) {
      const page = pageInfo.findLast(({ pageType }) => pageType === PlayerPage.AUCTION);
      if (!page) return;
      // He is taken off the list while the page is put together, or the changes that `runSales`
      // makes in `tellAll` would reach him lot by lot ahead of the full page.
      watching.delete(player);
      if (!page.openOrClose) return;
      tellAll(player);
      watching.add(player);
    },
    [MarketCmd.REQ_MARKET_PRICE]: offer,
    [MarketCmd.REQ_CLAN_MARKET_LOG](player) {
      const { game, zone } = player;
      const sale = saleOf(needGuild(player, FAILED));
      // Until the guild auction starts the log is empty, though the lots have been laid out by
      // then.
      const lots = stageOf(zone).status === MarketStatus.READY ? [] : sale.lots;
      player.send(MarketCmd.RET_CLAN_MARKET_LOG, {
        clanSaleItem: asRecords(game, sale, lots),
        endTime: windowOf(zone, FunID.MARKET_CLAN).end,
      });
    },
  },

  deeds: {
    foughtChieftain(player) {
      const sale = saleOf(guildOf(player)!);
      // whoever changes his guild during the day has a share in the last one only
      for (const one of salesOf(player.game).sales) {
        // This takes him out of his present guild's sale too, so that the push below leaves him
        // with one share however often he fights.
        if (one.day === sale.day) one.shareholders = one.shareholders.filter((id) => id !== player.id);
      }
      sale.shareholders.push(player.id);
    },
  },

  veteran(player) {
    // on the day that he comes, he is spared the invitations
    const data = String(player.zone.day);
    savedOf(player).datas.push(...INVITED_SLOTS.map((type) => ({ type, data })));
  },
};

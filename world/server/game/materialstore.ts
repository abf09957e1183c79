/*
 * Sells packs in two ways that end in the same `hand`. A pack without a `moneyid` is bought by
 * request and paid for here; one with a `moneyid` goes through the `seller` functions, which look
 * it up by that tier. Both ways share one counter of purchases, which is held against `buynum`
 * before anything is handed out.
 */
import { MaterialstoreCmd, MaterialstoreCode } from '#features/materialstore/MaterialstoreCmd';
import { MaterialstoreTpl } from '#features/materialstore/MaterialstoreTpl';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { FAILED, type Feature, FunID, need, needOpen, type Player, pay, reward, table, times } from './kit/index.ts';
import { LimitCounter } from './shop/LimitCounter.ts';

export const materialPacks = table(MaterialstoreTpl);
const bought = new LimitCounter('materialstore');

const packOfTier = (tier: number) => materialPacks.all.find(({ moneyid }) => moneyid === tier);

function tell(player: Player): void {
  player.send(MaterialstoreCmd.RET_materialstore_SYNC, {
    giftinfos: materialPacks.all.map((tpl) => ({ giftid: tpl.id, buyTime: bought.of(player, tpl) })),
  });
}

/**
 * The purchase is counted before `tell`, so the client sees the new number.
 */
function hand(player: Player, tpl: MaterialstoreTpl, count: number): void {
  bought.add(player, tpl, count);
  reward(player, times(tpl.rwd, count));
  tell(player);
}

/** Packs of materials: free, for a currency, or as a tier. */
export const materialstore: Feature = {
  funcId: FunID.MATERIAL,
  closed: MaterialstoreCode.NOT_ON_SALE,
  enter: tell,
  newDay: tell,
  requests: {
    [MaterialstoreCmd.REQ_materialstore_BUY](player, { giftid }) {
      const tpl = need(materialPacks.get(giftid), MaterialstoreCode.NO_SUCH_PACK);
      // An empty `moneytype` comes to 0 of coin 0, so a free pack takes the same path as one with
      // a price.
      const [coinType = 0, coinNum = 0] = tpl.moneytype;
      // A pack sold as a tier is refused here, or it could be had without paying for the tier.
      need(!tpl.moneyid, MaterialstoreCode.NO_SUCH_PACK);
      need(bought.of(player, tpl) < tpl.buynum, MaterialstoreCode.LIMIT_REACHED);
      pay(player, [coinType, coinNum], MaterialstoreCode.NOT_ENOUGH);
      hand(player, tpl, 1);
      player.send(MaterialstoreCmd.REQ_materialstore_BUY, { giftid, code: MaterialstoreCode.BOUGHT });
    },
  },
  refused(player, code) {
    player.send(MaterialstoreCmd.REQ_materialstore_BUY, { code: code === FAILED ? MaterialstoreCode.FAILED : code });
  },
  seller: {
    // Packs without a tier may have a `moneyid` of 0, which a tier of 0 would match.
    sells: (tier) => tier > 0 && packOfTier(tier) !== undefined,
    check(player, tier, count) {
      const tpl = packOfTier(tier)!;
      needOpen(player, FunID.MATERIAL, BuyCode.NOT_ON_SALE);
      // The whole count must fit: with a limit of 5 and 3 bought, 2 more pass and 3 don't.
      need(bought.of(player, tpl) + count <= tpl.buynum, BuyCode.LIMIT_REACHED);
    },
    deliver: (player, tier, count) => hand(player, packOfTier(tier)!, count),
  },
};

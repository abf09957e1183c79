import { clock } from '#engine';
import type { stshop_single_good, stshop_struct } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ShopTpl } from './tpl/ShopTpl.ts';
import type { ShopTypeTpl } from './tpl/ShopTypeTpl.ts';

/** What stands at one place of a shelf. */
export interface ShopGoods {
  /** Its place, which is all that a purchase names. */
  readonly index: number;
  readonly tpl: ShopTpl;
  readonly item: { dwBaseId: number; dwCount: number };
  ins: stshop_single_good;
  /** Is called when it has been bought. */
  fun?: () => void;
}

/** A screen that shows a shop. It enters itself by `ShopManager.addView`, and hears of all shops. */
export interface ShopView {
  /** A shop's record has come, and all its goods are new objects. */
  checkUpdateInfo(entry: ShopEntry): void;
  checkUpdateGoods(goods: ShopGoods): void;
}

/** A shop, with what the server has last said of it. */
export class ShopEntry {
  ins?: stshop_struct;
  /** When that came: its seconds count from there. */
  startT = 0;
  goodsArr: readonly ShopGoods[] = [];
  /** By their places. */
  indexDic: Readonly<Record<number, ShopGoods>> = {};

  constructor(readonly tpl: ShopTypeTpl) {}

  take(record: stshop_struct): void {
    this.ins = record;
    this.startT = clock.now;
    this.goodsArr = record.items.flatMap((ins, index) => {
      const tpl = ShopTpl.peek(ins.goods_id);
      return tpl ? [{ index, ins, tpl, item: { dwBaseId: tpl.itemID, dwCount: tpl.itemNum } }] : [];
    });
    this.indexDic = Object.fromEntries(this.goodsArr.map((goods) => [goods.index, goods]));
  }

  /** The ms that are left of so many seconds of its record. */
  msLeftOf(seconds: number): number {
    return seconds * 1000 - (clock.now - this.startT);
  }

  /** The currency or item that it shows the player's balance of. */
  get balance(): number {
    return this.tpl.costItemID || this.tpl.wealthType;
  }

  /** Something that its keeper says. */
  pickWords(): string {
    const phrases = this.tpl.speakWords ? StrTools.toStr(this.tpl.speakWords).split('|') : [];
    return phrases[Math.floor(Math.random() * phrases.length)] ?? '';
  }
}

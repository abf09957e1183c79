import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { TplBase } from '#game/resource/pattern/TplBase';
import { TplTable } from '#game/resource/pattern/TplTable';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { CoinTpl } from './tpl/CoinTpl.ts';

TplBase.registerTpl('mydb_ziyuanmeiju_tbl', CoinTpl);

/** Items have larger numbers. */
const FIRST_ITEM = 1000;

/** What the server counts for the player, by its numbers. */
export class CoinType {
  static readonly ALL = 0;
  static readonly GOLD = 1;
  /** Diamonds. */
  static readonly YB = 2;
  static readonly EXP = 3;
  static readonly SHIP_POINT = 4;
  static readonly KING_YB = 5;
  static readonly CLAN_CONTRI = 6;
  static readonly JJ_POINT = 7;
  static readonly CARD_EXP = 8;
  static readonly HERO_EXPD_POINT = 9;
  static readonly RECRUIT_POINT = 10;
  static readonly FELLOW_SPIRIT = 11;
  static readonly EXPERIENCE = 12;
  static readonly USED_YB = 13;
  /** In hundredths of a yuan, as the next one. */
  static readonly RECHARGED_YB = 14;
  static readonly TODAY_YB = 15;
  static readonly CARD_SOUL = 16;
  static readonly VAULT_GOLD = 17;
  static readonly DAILY_SCORE = 18;
  static readonly WAR_SCORE = 19;
  static readonly LEVEL = 20;
  static readonly MAX_EXP = 21;
  static readonly KR_RANK = 25;
  static readonly TIME_ZL_POINT = 26;
  static readonly RUNE_POINT = 27;
  static readonly CARD_SCORE1 = 28;
  static readonly CARD_SCORE2 = 29;
  static readonly WISH_POINT = 30;
  static readonly CLAN_EXP = 31;
  static readonly CS_CHAPION = 32;
  static readonly PREST = 33;
  static readonly LADDER = 34;
  static readonly DOMAIN = 35;
  static readonly VIP_EXP = 36;
  static readonly JUN_GONG = 37;
  static readonly VIDEO_LIKE = 38;
  static readonly REBORN_TIMES = 39;
  static readonly BLESS_EXP = 40;
  static readonly ENERGY = 41;
  static readonly TURNTABLE = 42;
  static readonly CHOICE_SEAL = 43;
  static readonly CLAN_BOOK = 44;
  static readonly AFK1 = 45;
  static readonly LICENCE_SCORE = 55;
  static readonly LADDER_SCORE = 64;
  static readonly TREASURE = 65;
  static readonly CLAN_WAR_ARMS = 66;
  static readonly ARENA_SCORE = 74;
  static readonly SUMMIT_SCORE = 76;
  static readonly COLOR_DIAMOND = 99;
  static readonly EXCHANGE_1 = 101;
  /** The item that stands for colour diamonds among what was obtained. */
  static readonly COLOR_DIAMOND_ITEMID = 701099;

  /** Where more of a currency can be had. Features enter their own way; for all others there isn't one yet. */
  static readonly ways = new Map<number, () => void>([[CoinType.YB, () => {}]]);

  static getTpl(type: number): CoinTpl | null {
    return TplTable.getTbl<CoinTpl>('mydb_ziyuanmeiju_tbl').getTplInfo(type);
  }

  static getCoinName(type: number): string {
    return CoinType.getTpl(type)?.name ?? '';
  }

  static getCoinItem(type: number): number {
    const row = CoinType.getTpl(type);
    if (!row) SendMsgTools.message(`资源没有对应道具道具 资源类型${type}`);
    return row?.item ?? 0;
  }

  static getItemIcon(itemId: number): string {
    return String(TplTable.getTbl<ItemTpl>('mydb_item_base_tbl_utf8').getTplInfo(itemId)?.icon ?? '');
  }

  static getCoinResId(type: number): string {
    const item = CoinType.getTpl(type)?.item;
    return item ? CoinType.getItemIcon(item) : '';
  }

  static getCoinIcon(type: number): string {
    const icon = CoinType.getCoinResId(type);
    return icon && getFullResUrl('icon', icon);
  }

  /** How much the player has. */
  static getCoinNum(type: number): number {
    return Math.max(0, MyLogicData.data?.wealth.getNumByType(type) ?? 0);
  }

  /** How many of an item are in the bag. */
  static getItemNum(itemId: number): number {
    return MyLogicData.data?.bag.getItemCountByBaseId(itemId) ?? 0;
  }

  static isCoin(id: number): boolean {
    return id < FIRST_ITEM;
  }

  static getCoinWay(type: number): void {
    const way = CoinType.ways.get(type);
    if (way) way();
    else SendMsgTools.notYet();
  }
}

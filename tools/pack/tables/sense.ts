// Faults that no cell has by itself: rows and tables that don't go together, so that a player is misled or misses something.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Standing } from '#features/funcOpen/conditions';
import { FunID } from '#features/funcOpen/FunID';
import { SPType } from '#features/spMall/SPType';
import type { Deeds } from '../../../world/server/game/kit/deeds.ts';
import { type GivenUp, oldNameIn } from '../givenUp.ts';
import { oddSignIn } from '../signs.ts';
import { PackError } from '../step.ts';
import { type NamedRow, nameOf, type SourceRow, type SourceTable } from './source.ts';

/** A row by caption, and where it stands. */
interface Row extends Pick<SourceRow, 'file' | 'line'> {
  is: NamedRow;
}

interface World {
  tables: readonly SourceTable[];
  /** The rows of a table, by name; none if it isn't there. */
  rows(name: string): readonly Row[];
  givenUp: GivenUp;
  /** By table, the columns that are meant to say nothing in any row. */
  unused: ReadonlyMap<string, readonly string[]>;
}

type Fault = [at: Pick<SourceRow, 'file' | 'line'>, problem: string];

/** Columns of a name and its value, which the program parts at their colon. */
const PAIRS = ['攻血成长提升', '技能提升'];

const isNothing = (cell: string | undefined) => !cell || cell === '0';
const levelOf = (cell: string | undefined) => Number(cell) || 1;
const idsIn = (cell: string) => cell.split('|').map((entry) => entry.split('_')[0]!);

/** How much of each thing a list such as "701_5|702_1" holds. */
function amountsIn(list: string): Map<string, number> {
  const amounts = new Map<string, number>();
  for (const [id, amount] of list.split('|').map((entry) => entry.split('_'))) {
    if (amount) amounts.set(id!, (amounts.get(id!) ?? 0) + Number(amount));
  }
  return amounts;
}

const by = (rows: readonly Row[], caption: string) => new Map(rows.map((row) => [row.is[caption]!, row]));

/** What is sold as a whole, with the columns of its price and its content. */
const PACKS = [
  ['mydb_rmblibao_tbl', '消耗资源购买', '奖励道具'],
  ['mydb_cailiaoshop_tbl', '资源购买', '礼包奖励'],
  ['mydb_paimaihang_tbl', '一口价', '奖励物品'],
] as const;

const pricedGoods = (rows: World['rows']) => rows('mydb_ShopMall_tbl').filter(({ is }) => !isNothing(is.物品价格));
const priceOfOne = ({ is }: Row) => Number(is.物品价格) / Number(is.单次购买获得物品数量);

/** What one piece costs at least where it isn't reduced; infinity if no shop has it for this currency. */
function fullPrice(rows: World['rows'], item: string, coin: string): number {
  const full = pricedGoods(rows).filter(
    ({ is }) => is.物品id === item && is.货币类型 === coin && isNothing(is.折扣文字),
  );
  return Math.min(...full.map(priceOfOne));
}

/** The tables by whose rows a thing is used up. */
function takersOf(tables: World['tables']): Map<string, Set<string>> {
  const takers = new Map<string, Set<string>>();
  for (const { name, captions, rows } of tables) {
    if (SELLERS.includes(name)) continue;
    // some have a row for each thing that they take
    const isByThing = name in FUNCTION_OF_MATERIALS;
    const places = captions.flatMap((caption, i) => ((!i && isByThing) || takes(caption) ? [i] : []));
    for (const { cells } of rows) {
      for (const id of places.flatMap((i) => idsIn(cells[i]!))) takers.set(id, (takers.get(id) ?? new Set()).add(name));
    }
  }
  return takers;
}

/** By a thing, where it is of use first: a function's number, if only functions that open later take it. */
function firstUses({ tables, rows }: Pick<World, 'tables' | 'rows'>): (item: string) => string | undefined {
  const functions = by(rows('mydb_FunctionOpen_tbl'), '功能ID');
  const takers = takersOf(tables);
  const opens = (functionId: string) => levelOf(functions.get(functionId)?.is.开启等级);
  return (item) => {
    const uses = [...(takers.get(item) ?? [])].map((table) => String(FUNCTION_OF_MATERIALS[table]));
    return uses.toSorted((a, b) => opens(a) - opens(b))[0];
  };
}

type Counted = keyof Deeds | Standing;

/** What somebody has to have open before he can do what an event counts. */
const FUNCTION_OF_DEED: Partial<Record<Counted, number>> = {
  boughtInShop: FunID.SHOP,
  chatted: FunID.CHAT,
  clearedDungeon: FunID.DAILYINS,
  divined: FunID.FATE,
  donatedToClan: FunID.CLAN,
  exchangedGold: FunID.GOLD,
  finishedOrder: FunID.ORDER,
  finishedTask: FunID.DAILY_TASK,
  foughtClanBoss: FunID.CLAN_BOSS,
  foughtInArena: FunID.ARENA,
  foughtQuickly: FunID.QUICKHUNT,
  gaveGift: FunID.FRIEND,
  mergedGems: FunID.GEM_COM,
  raisedAstral: FunID.XINGPAN,
  raisedRelic: FunID.RELIC,
  spunWheel: FunID.NORMAL_TABLE,
  summoned: FunID.SUMMON,
  synthesisedEquipment: FunID.SYSTHESISE,
  topFloor: FunID.PRACTICE_TOWER,
  wished: FunID.WISHING,
  wonInArena: FunID.ARENA,
  wonInExpedition: FunID.HERO_EXPEDITION,
};

/** Where each privilege of the mall allows more. */
const FUNCTION_OF_PRIVILEGE: Readonly<Record<number, number>> = {
  [SPType.FREE_GOLD_CNT]: FunID.GOLD,
  [SPType.PAY_GOLD_CNT]: FunID.GOLD,
  [SPType.ORDER_ORANGE]: FunID.ORDER,
  [SPType.ORDER_RED]: FunID.ORDER,
  [SPType.FREE_QUICK_HUNT]: FunID.QUICKHUNT,
  [SPType.PAY_QUICK_HUNT]: FunID.QUICKHUNT,
  [SPType.WISH_FREE_CNT]: FunID.WISHING,
  [SPType.ELEINS_FREE]: FunID.ELEINS,
  [SPType.ELEINS_PAY]: FunID.ELEINS,
  [SPType.PRAY_AUTO_EAT]: FunID.COLLECTION,
};
/** What the materials of a table are for. */
const FUNCTION_OF_MATERIALS: Readonly<Record<string, number>> = {
  mydb_Cangpin_tbl: FunID.COLLECTION,
  mydb_baoshi_tbl: FunID.GEM,
  mydb_equipjuexing_tbl: FunID.EQUIP_WAKE,
  mydb_equipqianghua_tbl: FunID.EQUIP_INTEN,
  mydb_fuwenshuxing_tbl: FunID.AMULET,
  mydb_juexing_tbl: FunID.CARD_AWAKENING,
  mydb_modian_tbl: FunID.GRIMOIRES,
  mydb_shenge_tbl: FunID.CARD_GODHOOD,
  mydb_shenqi_tbl: FunID.RELIC,
  mydb_shenqishengji_tbl: FunID.RELIC,
  mydb_shengshoushengjie_tbl: FunID.SACRED_ANI,
  mydb_tianfu_tbl: FunID.TALENT,
  mydb_wenzhang_tbl: FunID.BADGE,
  mydb_xingpanye_tbl: FunID.XINGPAN,
  mydb_xunlian_tbl: FunID.CARD_TRAIN,
  mydb_xunliantupo_tbl: FunID.CARD_TRAIN,
  mydb_zhuangbeimingwen_tbl: FunID.GLORY_EQUIP,
  mydb_zhuangbeiqianghua_tbl: FunID.GLORY_EQUIP,
  mydb_zhuangbeishengji_tbl: FunID.GLORY_EQUIP,
  mydb_zhuanshu_tbl: FunID.JEWEL,
};
/** What everybody has, and so can spend on something that is of no use to him yet. */
const COMMON_COINS = ['1', '2'];
/** What opens by this level is open within the first hour. */
const SOON = 10;

/** What nobody can do for ever: each of these is done once, and gear is found only in the first chapters. */
const COMES_TO_AN_END: readonly string[] = [
  'clearedStage',
  'clearedTowerFloor',
  'collected',
  'foundKind',
  'raisedEndlessTop',
  'reachedLevel',
  'synthesisedEquipment',
  'wonGemStars',
] satisfies Counted[];

/** Things that one has only to use them up, and the columns that take them. */
const TO_BE_USED = ['券', '材料', '消耗品', '货币', '道具'];
const TAKES = /消耗|花费|所需|材料|货币|价格|资源购买/;
const RETURNS = /返还/;
/** What they name is sold or explained there, not used up. */
const SELLERS = ['mydb_ShopMall_tbl', 'mydb_Shop_tbl', 'mydb_item_base_tbl_utf8', 'mydb_huoqutujing_tbl'];
const takes = (caption: string) => TAKES.test(caption) && !RETURNS.test(caption);
/** The program itself takes these: a horse, a writ against a dragon, the guild's oil; and a divination that failed. */
const TAKEN_BY_PROGRAM = ['207000', '320150', '701006', '600000'];

const RULES: ((world: World) => Iterable<Fault>)[] = [
  /** A column that says the same nothing in every row leaves what is built for it unseen. */
  function* silentColumns({ tables, unused }) {
    for (const { name, file, captions, rows } of tables) {
      const meant = unused.get(name) ?? [];
      for (const [i, caption] of captions.entries()) {
        const column = nameOf(caption);
        if (caption.startsWith('#') || rows.length < 2) continue;
        const isSilent = rows.every(({ cells }) => isNothing(cells[i]));
        if (isSilent && !meant.includes(column))
          yield [{ file, line: 1 }, `${column} says nothing in any row: fill it, or list it in unused.txt`];
        if (!isSilent && meant.includes(column))
          yield [{ file, line: 1 }, `${column} is in use: unused.txt has it for one that isn't`];
      }
    }
  },

  /** One currency, one item, one name. */
  function* doubleNames({ rows }) {
    const items = by(rows('mydb_item_base_tbl_utf8'), '物品编号');
    const seen = new Map<string, string>();
    for (const row of rows('mydb_ziyuanmeiju_tbl')) {
      const { ID: id, 资源说明: name, 对应物品: item } = row.is as Record<'ID' | '资源说明' | '对应物品', string>;
      const called = items.get(item)?.is.物品名称_su8;
      if (called && called !== name) yield [row, `currency ${id} is called ${name}, and its item ${called}`];
      if (seen.has(item)) yield [row, `item ${item} already stands for currency ${seen.get(item)}`];
      seen.set(item, id);
    }
  },

  /** Whatever is to be used up can be. */
  function* uselessThings({ tables, rows }) {
    const coins = by(rows('mydb_ziyuanmeiju_tbl'), 'ID');
    const taken = new Set(TAKEN_BY_PROGRAM);
    for (const { name, captions, rows } of tables) {
      if (name === 'mydb_item_base_tbl_utf8') continue;
      const places = captions.flatMap((caption, i) => (!i || name === 'mydb_quanju_tbl' || takes(caption) ? [i] : []));
      for (const { cells } of rows) {
        for (const id of places.flatMap((i) => idsIn(cells[i]!))) taken.add(coins.get(id)?.is.对应物品 ?? id);
      }
    }
    for (const row of rows('mydb_item_base_tbl_utf8')) {
      const { 物品编号: id, 物品名称_su8: name, 道具类型说明: kind, 可以使用: canUse } = row.is;
      if (TO_BE_USED.includes(kind!) && isNothing(canUse) && !taken.has(id!)) yield [row, `nothing takes ${name}`];
    }
  },

  /** A level announces what opens at it. */
  function* falseAnnouncements({ rows }) {
    const functions = by(rows('mydb_FunctionOpen_tbl'), '功能ID');
    for (const row of rows('mydb_exp_tbl')) {
      for (const id of idsIn(row.is.功能预告!)) {
        const level = levelOf(functions.get(id)?.is.开启等级);
        const name = functions.get(id)?.is.功能名称;
        if (name && level !== Number(row.is.等级)) yield [row, `${name} is announced here, and opens at ${level}`];
      }
    }
  },

  /** Who is let into an event can do what it counts, and a way into one stands open no sooner than the event. */
  function* earlyEntrances({ rows }) {
    const functions = by(rows('mydb_FunctionOpen_tbl'), '功能ID');
    const events = by(rows('mydb_huodongqianduan_tbl'), '活动id');
    const told = new Set<Row>();
    for (const { is } of rows('mydb_huodongxiangqing_tbl')) {
      const event = events.get(is.活动id!);
      const needed = functions.get(String(FUNCTION_OF_DEED[is.游戏行为 as Counted]))?.is;
      if (!event || !needed || told.has(event) || levelOf(event.is.前端用开启等级) >= levelOf(needed.开启等级))
        continue;
      told.add(event);
      yield [
        event,
        `${event.is.活动名称} counts ${is.游戏行为}, for which ${needed.功能名称} opens at ${needed.开启等级}`,
      ];
    }
    for (const button of rows('mydb_zhujiemiantubiao_tbl')) {
      const { 索引: id, 功能名称: name, 等级条件: from, 是否常驻: stays } = button.is;
      const within = [...events.values()].filter(({ is }) => is.主界面图标id === id);
      const first = Math.min(...within.map(({ is }) => levelOf(is.前端用开启等级)));
      if (within.length && !isNothing(stays) && levelOf(from) < first)
        yield [button, `${name} is always there from ${levelOf(from)}, and its first event opens at ${first}`];
    }
    for (const way of rows('mydb_huoqutujing_tbl')) {
      const level = levelOf(events.get(way.is.功能id!)?.is.前端用开启等级);
      if (levelOf(functions.get(way.is.功能id!)?.is.开启等级) < level)
        yield [way, `${way.is.获取途径} leads to an event that opens at ${level}: so must function ${way.is.功能id}`];
    }
  },

  /**
   * Nobody is sold a ticket or a privilege for a place that is still closed to him, nor a material for a way to grow that he
   * doesn't have yet. In an event's own shop he may lay some by: what he pays with is worth nothing afterwards.
   */
  function* earlySales({ tables, rows }) {
    const functions = by(rows('mydb_FunctionOpen_tbl'), '功能ID');
    const items = by(rows('mydb_item_base_tbl_utf8'), '物品编号');
    const ways = by(rows('mydb_huoqutujing_tbl'), '行为id');
    const groups = by(rows('mydb_tequan_tbl'), '特权组id');
    const shops = by(rows('mydb_Shop_tbl'), '商店编号');
    const faultOf = (from: string | undefined, functionId: string | undefined) => {
      const needed = functions.get(functionId!)?.is;
      const opens = levelOf(needed?.开启等级);
      return opens > Math.max(SOON, levelOf(from)) && `is for ${needed!.功能名称}, which opens at ${opens}`;
    };
    const firstUseOf = firstUses({ tables, rows });
    for (const ware of rows('mydb_ShopMall_tbl')) {
      const { 物品id: item, 物品名称: name, 货币类型: coin, 商店编号: shop, 开启等级: from } = ware.is;
      const seller = shops.get(shop!)?.is;
      if (!seller) continue;
      const goal = ways.get(items.get(item!)?.is.是否弹出对应面板 ?? '')?.is.功能id;
      const fault =
        (COMMON_COINS.includes(coin!) && faultOf(from, goal)) || (!seller['#活动'] && faultOf(from, firstUseOf(item!)));
      if (fault) yield [ware, `${name} ${fault}`];
    }
    for (const gift of rows('mydb_tequanlibao_tbl')) {
      const [privilege] = idsIn(groups.get(gift.is.特权组id!)?.is['#特权'] ?? '');
      const fault = faultOf(gift.is.前端显示等级, String(FUNCTION_OF_PRIVILEGE[Number(privilege)]));
      if (fault) yield [gift, `${gift.is.礼包标题} ${fault}`];
    }
  },

  /** Who is given a material before he can use it reads from when on he can. */
  function* unsaidUses({ tables, rows }) {
    const functions = by(rows('mydb_FunctionOpen_tbl'), '功能ID');
    const firstUseOf = firstUses({ tables, rows });
    for (const row of rows('mydb_item_base_tbl_utf8')) {
      const { 物品编号: id, 物品名称_su8: name, 道具类型说明: kind, 物品下方显示文字: words } = row.is;
      if (kind !== '材料') continue;
      const opens = levelOf(functions.get(firstUseOf(id!)!)?.is.开启等级);
      const [, said] = /(\d+)级起可用/.exec(words ?? '') ?? [];
      if (opens > SOON && levelOf(said) < opens)
        yield [row, `${name} is of use from level ${opens}: its text has to say "${opens}级起可用"`];
    }
  },

  /** A goal that is set again and again can be reached each time. */
  function* vainRepetitions({ rows }) {
    const events = by(rows('mydb_huodongqianduan_tbl'), '活动id');
    const repeated = (event: string) => events.get(event)?.is['#日程']?.includes('every');
    const goals = [
      ...rows('mydb_meirimubiao_tbl').map((row) => [row, row.is.目标类型] as const),
      ...rows('mydb_huodongxiangqing_tbl').flatMap((row) =>
        repeated(row.is.活动id!) ? [[row, row.is.游戏行为] as const] : [],
      ),
      ...rows('mydb_panshengjihua_tbl').flatMap((row) =>
        repeated(row.is.功能活动id!) ? [[row, row.is.任务需求枚举] as const] : [],
      ),
    ];
    for (const [row, deed] of goals)
      if (COMES_TO_AN_END.includes(deed!)) yield [row, `${deed} comes to an end, and is asked for again and again`];
  },

  /** Who has done nothing takes no part in a ranking, and isn't promised what is for all who did. */
  function* emptyPromises({ rows }) {
    for (const row of rows('mydb_paihangbang_tbl')) {
      if (isNothing(row.is.上榜条件)) yield [row, `上榜条件: ${row.is.名称} counts players who have done nothing`];
    }
  },

  /** What a reward track promises to who buys it is what its levels give him. */
  function* falsePromises({ rows }) {
    const levels = rows('mydb_ZhanLing_tbl');
    const trackOf = ({ is }: Row) => [is.战令类型, is.轮数, is.组数].join();
    for (const first of levels) {
      const track = levels.filter((level) => trackOf(level) === trackOf(first));
      const given = amountsIn(track.map(({ is }) => is.付费奖励).join('|'));
      for (const [id, promised] of amountsIn(first.is.前端展示奖励!)) {
        const amount = given.get(id) ?? 0;
        if (amount !== promised) yield [first, `${promised} of ${id} are promised, and the paid levels give ${amount}`];
      }
    }
  },

  /** What is called reduced costs just so much less than at its full price, which bargains tell where no shop has it so. */
  function* falseBargains({ rows }) {
    const bargains = pricedGoods(rows).filter(({ is }) => !isNothing(is.折扣文字));
    const tenthsOf = ({ is }: Row) => Number.parseFloat(is.折扣文字!);
    for (const bargain of bargains) {
      const { 物品id: item, 货币类型: coin, 物品名称: name, 折扣文字: discount } = bargain.is;
      const alike = bargains.filter(({ is }) => is.物品id === item && is.货币类型 === coin);
      const told = Math.max(...alike.map((one) => (10 * priceOfOne(one)) / tenthsOf(one)));
      const least = fullPrice(rows, item!, coin!);
      const full = Number.isFinite(least) ? least : told;
      const tenths = (10 * priceOfOne(bargain)) / full;
      if (Math.abs(tenths - tenthsOf(bargain)) > 0.5)
        yield [bargain, `${name} is called ${discount}, and is ${tenths.toFixed(1)}折 of the usual ${full}`];
    }
  },

  /** Nobody pays more for a pack, or at an auction, than its things cost by themselves. */
  function* dearPacks({ rows }) {
    for (const [table, price, content] of PACKS) {
      for (const pack of rows(table)) {
        const [coin, cost] = pack.is[price]!.split('_');
        const things = [...amountsIn(pack.is[content]!)];
        const worth = things.reduce((sum, [id, amount]) => sum + amount * fullPrice(rows, id, coin!), 0);
        if (things.length && worth < Number(cost))
          yield [pack, `it costs ${cost}, and its things just ${worth} in a shop`];
      }
    }
  },

  /** Where all foes are one boss, their common bar leaves out whoever is marked as a boss of his own. */
  function* bossesApart({ rows }) {
    const monsters = by(rows('mydb_monster_tbl'), '怪物ID');
    const groups = by(rows('mydb_insgenmon_tbl'), '副本id');
    for (const { is } of rows('mydb_fightins_tbl').filter((row) => !isNothing(row.is.是否均为boss))) {
      for (const id of idsIn(groups.get(is.副本id!)?.is.刷怪 ?? '')) {
        const monster = monsters.get(id);
        if (monster && !isNothing(monster.is.是否boss))
          yield [monster, `the bar of all foes in battle ${is.副本id} leaves out a boss: mark him as none`];
      }
    }
  },

  /** One icon, one thing: where entrances stand side by side, no two have the same. */
  function* iconsShared({ rows }) {
    const seen = new Map<string, string>();
    const entrances = [
      ...rows('mydb_zhujiemiantubiao_tbl').map((row) => [row, row.is.按钮皮肤, row.is.功能名称, 'the city'] as const),
      ...rows('mydb_huodongqianduan_tbl').map(
        (row) => [row, row.is.页签资源, row.is.活动名称, row.is.主界面图标id] as const,
      ),
    ];
    for (const [row, icon, name, window] of entrances) {
      if (isNothing(icon) || isNothing(window)) continue;
      const place = `${window} ${icon}`;
      const other = seen.get(place);
      if (other) yield [row, `${name} has the icon of ${other}, which stands beside it`];
      seen.set(place, name!);
    }
  },

  function* oldNames({ tables, givenUp }) {
    for (const { captions, rows } of tables) {
      const texts = captions.flatMap((caption, i) => (caption.endsWith('|s') ? [i] : []));
      for (const row of rows) {
        const problem = oldNameIn(texts.map((i) => row.cells[i]).join('\n'), givenUp);
        if (problem) yield [row, problem];
      }
    }
  },

  function* oddSigns({ tables }) {
    for (const { captions, rows } of tables) {
      const texts = captions.flatMap((caption, i) =>
        caption.endsWith('|s') && !PAIRS.includes(nameOf(caption)) ? [i] : [],
      );
      for (const row of rows) {
        const problem = texts.map((i) => oddSignIn(row.cells[i]!)).find(Boolean);
        if (problem) yield [row, problem];
      }
    }
  },
];

/** Reads world/tables/unused.txt. */
export function readUnused(root: string): World['unused'] {
  const lines = readFileSync(join(root, 'world/tables/unused.txt'), 'utf8').split('\n');
  const entries = lines.filter((line) => line && !line.startsWith('#')).map((line) => line.split(': '));
  return new Map(entries.map(([table, columns]) => [table!, columns!.split(' ')]));
}

/** What is wrong between the rows and tables of a world, a line for each fault. */
export function checkSense(
  tables: readonly SourceTable[],
  { givenUp, unused }: Pick<World, 'givenUp' | 'unused'>,
): PackError[] {
  const known = new Map<string, Row[]>();
  const read = (name: string): Row[] => {
    const table = tables.find((one) => one.name === name);
    const captions = table?.captions.map(nameOf) ?? [];
    const asRow = ({ file, line, cells }: SourceRow): Row => {
      return { file, line, is: Object.fromEntries(captions.map((caption, i) => [caption, cells[i]!])) };
    };
    return table?.rows.map(asRow) ?? [];
  };
  const rows = (name: string) => {
    if (!known.has(name)) known.set(name, read(name));
    return known.get(name)!;
  };
  const world: World = { tables, rows, givenUp, unused };
  return RULES.flatMap((rule) =>
    [...rule(world)].map(([{ file, line }, problem]) => new PackError(file, line, problem)),
  );
}

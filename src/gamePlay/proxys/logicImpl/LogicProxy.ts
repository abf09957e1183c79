/*
 * Turns what the server says into the player's data and into calls for the rest of the client.
 * Notices enter through `execute`, which picks the handler by name; the handlers write to the
 * shared `data` and mostly send a call through `tell`. Wishes of the UI go the other way, from
 * `handleUICommand` to a request, and the bag changes when the server answers. The notice that a
 * server was entered has to come before the data of its session, because it sets the flags that
 * make the next bag and attributes replace the old ones.
 */
import { clock, report } from '#engine';
import type { ILogicProxy } from '#game/kyr/logic/ILogicProxy';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { LoginLeader } from '#game/kyr/login/LoginLeader';
import type {
  AnswerBody,
  AnswerId,
  stCretCharBase,
  stCretDeleteItem,
  stCretPackCellCountS,
  stCretValueChange,
  stServerBaseInfo,
  stVipInfo,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { RpcDecoderFac } from '#game/kyr/netconnection/RpcDecoderFac';
import { RpcEncoderFac } from '#game/kyr/netconnection/RpcEncoderFac';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { setClocks } from '#game/kyr/render/sysTools/calendar';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ExpTpl } from '#game/resource/pattern/ExpTpl';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { PfApi } from '#pf/PfApi';
import type { BundleContext } from '#vesk/framework/BundleContext';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { type BagRefresh, BagRefreshCus } from './BagRefreshCus.ts';
import { Coin } from './Coin.ts';
import { Data } from './Data.ts';
import type { Item } from './Item.ts';
import { ItemBatUseReqCus } from './ItemBatUseReqCus.ts';
import { ItemNotice } from './ItemNotice.ts';
import { ItemTool } from './ItemTool.ts';
import { type ItemUpdate, ItemUpdateCus } from './ItemUpdateCus.ts';
import { QueryTools } from './QueryTools.ts';

/**
 * Ties each command to the type of its own body, so a handler that expects another one doesn't
 * compile.
 */
type Handlers = { [Cmd in AnswerId]?: (body: AnswerBody<Cmd>) => void };

/** What else a change of a currency is called. */
const WEALTH_CALLS: Readonly<Record<number, string>> = {
  [Coin.EXP]: UINotice.MASTER_EXP_CHANGE,
  [Coin.MAX_EXP]: UINotice.MASTER_EXP_CHANGE,
  [Coin.RUNE_POINT]: UINotice.MASTER_RUNE_CHANGE,
  [Coin.VIDEO_LIKE]: UINotice.VIDEO_LIKE,
  [Coin.REBORN_TIMES]: UINotice.VCT_REBORN_TIMES,
  [Coin.BLESS_EXP]: UINotice.BLESS_EXP_CHANGE,
  [Coin.TURNTABLE]: UINotice.TURNTABLE,
};

/** How soon an item can be used after another, in ms: a double tap is one wish. */
const USE_SPACE = 500;
/** Without these there is no game. */
const NEEDED = ['Render', 'resource', 'map'];
/**
 * The values of btBagType that `handleBagSlotsChange` tells apart.
 */
const BAG = 1;
const VAULT = 2;

/**
 * Keeps the player's data as the server tells it, and lets the managers know of every change by a call. Of a new session
 * nothing is left of what the one before it said and this one doesn't: who reconnects stands where a new page would.
 */
export class LogicProxy implements ILogicProxy {
  readonly data = new Data();
  /**
   * Minus infinity lets the first use pass, whatever the clock says.
   */
  private lastUse = Number.NEGATIVE_INFINITY;
  /**
   * Set by the first attributes and not reset by a new session, so name, sex and login id are
   * taken over once for each proxy.
   */
  private reported = false;
  /** What is still that of the session before this one. */
  private oldBag = false;
  /**
   * Apart from `oldBag`, because bag and attributes come in different notices and each clears its
   * own flag.
   */
  private oldWealth = false;

  /**
   * The keys are also the list of notices that the constructor registers for, so an entry here is
   * enough to be both told and served.
   */
  private readonly handlers: Handlers = {
    [LogicCmd.INFO_GAME_SERVER_ENTERED]: () => this.beginSession(),
    [LogicCmd.UPDATE_ATTR]: (body) => this.handleBaseAttrChange(body),
    [LogicCmd.UPDATE_WEALTH]: (body) => this.handleWealthChange(body),
    [LogicCmd.UPDATE_VIP]: (body) => this.handleVipLevChange(body),
    [LogicCmd.MSG_SRV_DATA]: (body) => this.parseSrvData(body),
    [ItemNotice.BAG_REFRESH]: (body) => this.handleBagInit(body),
    [ItemNotice.ITEM_UPDATE]: (body) => this.handleItemUpdate(body),
    [ItemNotice.ITEM_DELETE]: (body) => this.handleItemDel(body),
    [ItemNotice.BAG_SLOTS_CHANGE]: (body) => this.handleBagSlotsChange(body),
  };

  constructor(context: BundleContext) {
    // Comes first, so that a failed start leaves no customizer or notice behind.
    if (NEEDED.some((totem) => !context.getLeaderByTotem(totem))) throw new Error('系统初始化错误');
    KYRRender.logicData = this.data;
    RpcEncoderFac.getIns().customize(ItemNotice.REQ_BATCH_USE, ItemBatUseReqCus);
    RpcDecoderFac.getIns().customize(ItemNotice.BAG_REFRESH, BagRefreshCus);
    RpcDecoderFac.getIns().customize(ItemNotice.ITEM_UPDATE, ItemUpdateCus);
    for (const cmd of Object.keys(this.handlers)) context.registerNotice(cmd, 'logic');
  }

  /**
   * A name without a handler is ignored. The cast is needed because a name known only at run time
   * can't be matched to its body type.
   */
  execute({ name, body }: TotemNotice): void {
    (this.handlers[name as AnswerId] as ((body: unknown) => void) | undefined)?.(body);
  }

  handleUICommand(name: string, body: unknown): void {
    if (name === 'logicItemUseReq') this.handleItemUseByOnlyId((body as { i64Id: Id }).i64Id);
  }

  /**
   * Removes nothing yet: the old data can still be read until the new one arrives to replace it.
   */
  private beginSession(): void {
    this.oldBag = true;
    this.oldWealth = true;
  }

  // ---- the role and what it has ----

  private handleBaseAttrChange(body: stCretCharBase): void {
    const { data } = this;
    const { mainRole, wealth } = data;
    // while the line was gone
    const gained = this.oldWealth && this.reported ? body.dwLevel - mainRole.level : 0;
    // Has to come before the amounts below are written, or it would wipe them too.
    if (this.oldWealth) wealth.forget();
    this.oldWealth = false;
    mainRole.level = body.dwLevel;
    wealth.setNumByType(Coin.LEVEL, body.dwLevel);
    wealth.setNumByType(Coin.MAX_EXP, Number(body.i64MaxExp));
    // Written after the level and the maximum above, so an entry of the same type here wins over
    // them.
    for (const { restype, resvalue } of body.resinfos) wealth.setNumByType(restype, Number(resvalue));
    data.createRoleDay = body.rolecreatetime;
    data.srvSysSec = body.dwSvrTime;
    data.PlatForm = { platform: body.platform, zoneid: body.zoneid };
    data.RenameTime = body.changenametime;
    data.worldLev = body.worldlev;
    data.maxStar = body.histopstar;
    LoginInfo.loginRoleCT = body.rolecreatets;
    if (!this.reported) {
      this.reported = true;
      mainRole.name = LoginInfo.loginRole;
      mainRole.feature.Feature.sex = body.nsex;
      data.OnlyId = LoginInfo.loginOnlyID;
      LoginLeader.screens.postLevInfo?.(true);
    }
    this.tell(UINotice.MASTER_BASE_ATTRI_CHANGE, body);
    // A level reached while offline is told like any other: with 10 kept and 12 received, `gained`
    // is 2, and the call says 10 to 12. The first attributes of a proxy give 0 and no call.
    if (gained > 0) this.tell(UINotice.PLAYER_LEVEL_CHANGE, { oldLv: body.dwLevel - gained, curLv: body.dwLevel });
  }

  private handleWealthChange(body: stCretValueChange): void {
    const { type } = body;
    const amount = Number(body.finalValue);
    // Only the level has consequences beyond its amount; its own calls go out before
    // UPDATE_WEALTH.
    if (type === Coin.LEVEL) this.levelUp(amount, Number(body.changed));
    this.data.wealth.setNumByType(type, amount);
    this.tell(UINotice.UPDATE_WEALTH, body);
    const call = WEALTH_CALLS[type];
    if (call) this.tell(call, body);
  }

  private levelUp(level: number, gained: number): void {
    const { mainRole, wealth } = this.data;
    mainRole.level = level;
    const maxExp = ExpTpl.get(level)?.lvlUpExp;
    const exp = { type: Coin.MAX_EXP, finalValue: maxExp };
    // Without a row for the level, the former maximum stays and no change of experience is told.
    if (maxExp !== undefined) {
      wealth.setNumByType(Coin.MAX_EXP, maxExp);
      this.tell(UINotice.MASTER_EXP_CHANGE, exp);
    }
    this.tell(UINotice.MASTER_LEVEL_CHANGE, exp);
    // The server sends the new level and the difference, so 12 with a change of 2 gives an old
    // level of 10.
    this.tell(UINotice.PLAYER_LEVEL_CHANGE, { oldLv: level - gained, curLv: level });
    PfApi.getMe().sendLevelChange();
    // False for a level gained in play; the first attributes pass true.
    LoginLeader.screens.postLevInfo?.(false);
  }

  private handleVipLevChange({ viplevel }: stVipInfo): void {
    const { data } = this;
    // The same level sent again causes no call.
    if (data.vipTpl?.level === viplevel) return;
    data.vipTpl = VIPTpl.get(viplevel);
    data.mainRole.feature.btVipLev = viplevel;
    this.tell(UINotice.VIP_LEV_CHANGE, { value: viplevel });
  }

  /**
   * No call goes out here; whoever needs these values reads them from `data`.
   */
  private parseSrvData({ svropendate, platid, clocks }: stServerBaseInfo): void {
    setClocks(clocks);
    this.data.openSrvSec = svropendate;
    this.data.PfID = platid;
  }

  // ---- the bag ----

  /** Each part of the bag comes by itself; together they are the whole. */
  private handleBagInit(body: BagRefresh): void {
    const { bag } = this.data;
    // Only the first part after a new session empties the bag. Clearing it for every part would
    // leave just the last one.
    if (this.oldBag) for (const id of [...bag.items.keys()]) bag.delRef(id);
    this.oldBag = false;
    const arItems: Item[] = [];
    const wrong: Item[] = [];
    for (const item of body.arItems) (this.takeIn(item) ? arItems : wrong).push(item);
    if (wrong.length) complain(`items without a row or a count: ${wrong.map(({ dwBaseId }) => dwBaseId)}`);
    // Listeners get the items that were taken in, not those that were refused.
    this.tell(UINotice.PROPS_INIT_BACK, { ...body, arItems });
  }

  private handleItemUpdate(body: ItemUpdate): void {
    const { btPosition, item } = body;
    // Looked up before `takeIn`, which puts the new item in its place; afterwards the former one
    // could no longer be passed on as oldItem.
    const held = this.data.bag.items.get(item.i64Id!);
    // For an item that is held, a count of 0 is an ordinary way to say that it is used up. A
    // negative one is reported, but removes it just the same.
    if (held && item.dwCount! <= 0) {
      if (item.dwCount! < 0) complain(`a count of ${item.dwCount} for item ${item.dwBaseId}`);
      this.handleItemDel({ btPosition, i64Id: item.i64Id! });
    } else if (this.takeIn(item)) this.tell(UINotice.PROPS_ADD_BACK, held ? { ...body, oldItem: held } : body);
    else complain(`an item ${item.dwBaseId} without a row or a count`);
  }

  /**
   * Also serves updates that bring a count down to nothing, so listeners hear of both in one way.
   * The call goes out even when the item wasn't there.
   */
  private handleItemDel({ btPosition, i64Id }: stCretDeleteItem): void {
    const item = this.data.bag.delRef(i64Id);
    if (!item) complain('an item is gone that was never there');
    // whoever hears of -1 takes it for any item
    this.tell(UINotice.PROPS_DELETE_BACK, { dwPos: btPosition, i64Id, dwBaseId: item?.dwBaseId ?? -1, item });
  }

  /** An item that the tables don't know, or of which there is nothing, stays out; the others are none the worse for it. */
  private takeIn(item: Item): boolean {
    // Written as a negation so that a missing count is refused too, which `<= 0` would let
    // through.
    if (!(item.dwCount! > 0)) return false;
    try {
      QueryTools.readItemTemplate(item);
    } catch {
      return false;
    }
    // Comes after the reading, since the bag expects items whose rows are there.
    this.data.bag.updateRef(item);
    return true;
  }

  private handleBagSlotsChange({ btBagType, btBagCount, buyCount, maxcount }: stCretPackCellCountS): void {
    const { bag, vault } = this.data;
    // The vault takes over its size silently; the call below is for the bag alone.
    if (btBagType === VAULT) vault.maxGrid = btBagCount;
    if (btBagType !== BAG) return;
    bag.maxGrid = btBagCount;
    bag.ybGrid = buyCount;
    bag.canMaxGrid = maxcount;
    this.tell(UINotice.BAG_SLOTS_CHANGE);
  }

  private handleItemUseByOnlyId(i64id: Id): void {
    // After a use at 1000, a tap at 1400 is dropped and one at 1500 passes. Dropped taps don't
    // prolong the wait.
    if (clock.now - this.lastUse < USE_SPACE) return;
    // Noted before the item is looked up, so a tap that leads to no request starts the wait as
    // well.
    this.lastUse = clock.now;
    const item = this.data.bag.items.get(i64id);
    if (!item) return;
    // An expired item gets a message instead of a request, and equipment gets neither.
    if (ItemTool.expired(item)) this.tell(UINotice.SYSTEM_MESSAGE, { szChatMsg: '物品已到使用期限' });
    else if (!ItemKind.isEquip(item)) KYRRender.net.checkSendSes2Srv(ItemNotice.REQ_ITEM_USE, { i64id });
  }

  private tell(call: string, body?: unknown): void {
    KYRRender._this.logicCommandHandler(call, body);
  }
}

/** The server has said what can't be right. The data stays as sound as before. */
function complain(about: string): void {
  report(new Error(about), 'the player’s data');
}

import type { Control } from '#engine';
import { type Id, readId } from '#game/kyr/netconnection/Id';
import { askedBy, followLink } from '#game/kyr/render/links';
import { frameOf, type PanelManager } from '#game/kyr/render/PanelManager';
import { UIStage } from '#game/kyr/render/UIStage';
import type { features } from '../../features.ts';
import { isMeant } from '../../isMeant.ts';
import { SysRef } from '../../SysRef.ts';
import { ChatItem } from '../chat/ChatItem.ts';
import { DragonVeinEnterPanel } from '../dragonVein/DragonVeinEnterPanel.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { LimitShopType } from '../limitShop/LimitShopCmd.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { playMiniGame } from '../miniGame/miniGames.ts';
import { RaceMainPanel } from '../race/RaceMainPanel.ts';
import { RewardType } from '../reward/RewardType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { OperType } from '../video/VideoCmd.ts';

/** What a link in the chat or a finished mini game says beside the action. */
interface ActionArg {
  value?: string;
  pass?: number;
  onlyid?: Id;
  parm?: number;
  /** What the player goes there for. */
  itemId?: number;
  /** He has it, and goes there to use it. */
  isHeld?: boolean;
}

/** A tab of the bag. */
const SPECIAL_THINGS = 3;

type Walk = (arg: ActionArg) => unknown;

/** Closed for as long as this function is. A feature that is named below knows that of itself. */
const behind = (funcId: number, walk: Walk) => ({ funcId, walk });

/** Each of these events takes the tickets for a chosen hero, and one of them always runs. */
const TICKET_EVENTS = [FunID.OPTION_SUMMON, FunID.NEW_CARD_SUMMON, FunID.APOLLO_SUMMON];
const ticketEvent = (): ManagerBase =>
  TICKET_EVENTS.flatMap((id) => SysRef.activityManager.modulesOf(id)).find(({ state }) => state) ?? SysRef.heroPoint;

/** To a feature by its name in `SysRef`, to the one that it is today, or wherever else. */
const WAYS: Readonly<
  Record<number, keyof typeof features | Walk | ReturnType<typeof behind> | { today(): ManagerBase }>
> = {
  1: 'trainingManager',
  2: 'arenaManager',
  3: 'divineManager',
  4: () => SysRef.funEntranceManager.changeUI2CombatMode(),
  5: 'practiceTower',
  6: 'dailyInsManager',
  7: behind(FunID.HERO_EXPEDITION, ({ itemId, isHeld }) => SysRef.heroExpdManager.enter(isHeld ? undefined : itemId)),
  8: 'summonMain',
  10: 'cardupstarMan',
  11: ({ value }) => SysRef.friendManager.replayDuel(Number(value ?? 0)),
  12: 'starrySky',
  13: 'equipSyn',
  14: 'relicSelect',
  15: 'levCrystalManager',
  16: 'shopManager',
  17: 'clanSkillManager',
  18: 'clanBossManager',
  19: behind(FunID.CLAN, () => SysRef.clanRedBagManager.openPanel()),
  20: behind(FunID.SHOP, () => SysRef.shopManager.openByShopID(ShopID.CLAN)),
  21: 'endlessPractice',
  22: behind(FunID.CLAN, () => SysRef.clanRedBagManager.openPanel(1)), // welfare
  23: 'clanLeaderMan',
  24: 'clanTaskManager',
  25: behind(FunID.GEM_COM, ({ itemId }) => SysRef.gemManager.openAllUp(itemId)),
  26: 'gemInsManager',
  27: 'clanTaskManager',
  28: 'quickHuntManager',
  29: 'friendManager',
  30: 'runeCom',
  31: 'rechargeManager',
  32: 'markManager',
  33: 'orderManager',
  34: 'divineManager',
  35: 'cardBackMan',
  36: 'turnTableManager',
  37: 'equipSyn',
  38: 'cardBagManager',
  39: 'chatManager',
  40: 'wishMan',
  41: 'talentStudyManager',
  42: 'ladderManager',
  45: 'goldManager',
  46: () => SysRef.welfareForever.openByType(FunID.FOREVERCARD),
  47: 'markCrossManager',
  48: 'chapionshipManager',
  49: 'eleInsManager',
  50: behind(FunID.CLAN, () => SysRef.openMe('clanManager')),
  51: behind(FunID.DRAGON_VEIN, () => DragonVeinEnterPanel.getMe().openMe()),
  52: 'csChapionManager',
  53: ({ value = '' }) => SysRef.othersManager.reqTargetInfo(readId(value)),
  54: 'monCard',
  55: behind(FunID.CROSS, () => SysRef.csManager.open(0)),
  56: 'teamArenaMan',
  57: behind(FunID.CLAN_BATTLE, () => SysRef.clanBattleManager.openPanel()),
  58: 'summitManager',
  59: 'xingpanManager',
  60: 'godCastManager',
  61: ({ pass = 1 }) => playMiniGame(({ MiniGame1 }) => MiniGame1.getMe().showMe(pass)),
  62: ({ pass = 2 }) => playMiniGame(({ Minigame2 }) => Minigame2.getMe().showMe(pass)),
  63: ({ pass = 3 }) => playMiniGame(({ MiniGame3 }) => MiniGame3.getMe().showMe(pass)),
  64: behind(FunID.MATERIAL, () => SysRef.materialstoreManager.openPanel(1)),
  65: 'csArenaManager',
  66: behind(FunID.DUAN_COMPETITION, () => SysRef.openMe('duanCompetitionHallMan')),
  67: 'tacticalManager',
  68: behind(FunID.LADDER, () => SysRef.csManager.open(1)),
  69: 'abysmManager',
  75: ({ value }) => {
    const shared = ChatItem.displayByChatMsg(Number(value));
    if (shared) SysRef.cardObServeMain.openRecord(shared.display, shared.onlyId, shared.power);
  },
  76: ({ onlyid = 0, parm = 0 }) => SysRef.chlgBookField.book.assist(onlyid, parm),
  77: 'limitShopManager',
  78: () => SysRef.wonderfulActManager.openByType(FunID.WARNOTE),
  79: ({ value }) => SysRef.clanManager.applyByLink(value),
  80: 'heroPoint',
  81: behind(FunID.DAILY_TASK, ({ itemId }) => SysRef.dailyTaskManager.openByType(2, itemId)), // achievements
  82: ({ value = '' }) => {
    const [index = 0, type = 0] = value.split('_').map(Number);
    SysRef.videoManager.replay(type, index, OperType.CHAT);
  },
  83: behind(FunID.LIMIT_SHOP, () => SysRef.limitShopManager.openByType(LimitShopType.DAY)),
  84: behind(FunID.LIMIT_SHOP, () => SysRef.limitShopManager.openByType(LimitShopType.WEEK)),
  85: behind(FunID.LIMIT_SHOP, () => SysRef.limitShopManager.openByType(LimitShopType.MONTH)),
  86: 'collectionManager',
  87: { today: ticketEvent },
  88: () =>
    SysRef.rewardManager.openMeByType(RewardType.LADDER_REWARD) ||
    [FunID.COLLECTION, FunID.LADDER].every((id) => SysRef.funcopenManager.sysAvailable(id, true)),
  89: () =>
    SysRef.activityManager.isActOpen(FunID.TAQING_SUMMON)
      ? SysRef.taqingMainManager.openByType(FunID.TAQING_SUMMON)
      : SysRef.newCardAct.openByType(FunID.NEW_CARD_SUMMON),
  90: 'signManager',
  91: behind(FunID.DAILY_TASK, ({ itemId }) => SysRef.dailyTaskManager.openFor(itemId)),
  92: () => SysRef.bagManager.openBag(SPECIAL_THINGS),
  93: 'fashionShopManager',
  94: () => SysRef.adventureMain.openByType(FunID.ADVENTURE_ACT),
  95: behind(FunID.HEROROLLBACK, () => SysRef.cardRecoveryManager.openSenior()),
  96: behind(FunID.ELEMENT, () => RaceMainPanel.getMe().openMe()),
  97: 'emengTowerMan',
  98: 'dilaoManager',
  99: 'campPrac',
  100: behind(FunID.CLAN_BATTLE, () => SysRef.clanBattleManager.openRoad('convoys')),
  101: behind(FunID.CLAN_BATTLE, () => SysRef.clanBattleManager.openRoad('raids')),
  102: behind(FunID.CLAN_BATTLE, () => SysRef.clanBattleManager.openTeams()),
  148: 'teamArenaMan', // where whoever looks for partners can be asked to join
};

/** A way as it is now, with its manager where it leads to a feature. */
function wayAt(id: number): { to?: ManagerBase; funcId?: number; walk?: Walk } {
  const way = WAYS[id];
  if (typeof way === 'string') return { to: SysRef[way] };
  if (typeof way === 'function') return { walk: way };
  return way && 'today' in way ? { to: way.today() } : { ...way };
}

/** Where a tap leads that the tables or a link name by a number: items and the ways to get them, tasks, buildings. */
export const GameAction = {
  /** For rows that are used again and again; other buttons are bound. */
  isClosed(id: number): boolean {
    const { to, funcId } = wayAt(id);
    if (to) return to.isClosed;
    return funcId !== undefined && !SysRef.funcopenManager.sysAvailable(funcId);
  },

  /** A button that leads there is gray for as long as that is closed. */
  bindWay(id: number, button: Control): void {
    const { to, funcId } = wayAt(id);
    if (to) to.bindWay(button);
    else if (funcId !== undefined) SysRef.funcopenManager.dimWay(button, funcId);
  },

  /** Gives false when nobody lets the player in there. A number without a way leads nowhere. */
  doAction(id: number, arg: ActionArg = {}): boolean {
    const { to, funcId, walk } = wayAt(id);
    // what was just got stays over everything else, also over the place where this leads
    ItemGetPanel.getMe().closeMe();
    // and the result of a battle belongs to its field: the player first comes back from there
    UIStage.getInstance().closeOtherChlgRetPanel();
    if (to) return to.leadHere(arg.itemId, arg.isHeld);
    if (funcId !== undefined && !SysRef.funcopenManager.sysAvailable(funcId, true)) return false;
    return walk !== undefined && followLink(() => walk(arg)) !== false;
  },

  /**
   * Leads from a goal to where it is worked for. Its window closes if that is named, and is there again for who has done so:
   * without a way that is behind it.
   */
  workFor(way: number, window?: ManagerBase, arg?: ActionArg): void {
    // the button that he goes on tapping has just brought a reward
    if (!isMeant('chosen')) return;
    if (!window) GameAction.doAction(way, arg);
    else if (way > 0) {
      const stage = UIStage.getInstance();
      const waysBack = stage.waysBackTo(window);
      const goal = GameAction.leaveFor(way, window, arg).at(-1);
      if (goal) stage.origins.putAside(window, waysBack, frameOf(goal));
    } else window.closeMe();
  },

  /**
   * For a mode's way out: whoever came there by a link is back where that was, and anybody else comes to the mode's hub. From
   * the idle fight only links lead to a mode: beneath a hub lies the city.
   */
  backTo(hub: number | (() => unknown)): void {
    if (UIStage.getInstance().leadsBack || SysRef.funEntranceManager.scene) return;
    if (typeof hub === 'number') GameAction.doAction(hub);
    else hub();
  },

  /**
   * Closes a window and leads on, by a number or by `way`. Whoever is let in nowhere, not even elsewhere instead, finds it again.
   * Gives whom this has asked to open.
   */
  leaveFor(way: number | (() => unknown), window: ManagerBase, arg?: ActionArg): PanelManager[] {
    const goBack = window.wayBack();
    window.closeMe();
    let isLetIn: unknown;
    const asked = askedBy(() => {
      isLetIn = typeof way === 'number' ? GameAction.doAction(way, arg) : way();
    });
    if (!isLetIn && !asked.length) followLink(goBack);
    return asked;
  },
};

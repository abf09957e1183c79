/*
 * Ties the names of controls on the main screen to what they open and to their red dots. The names
 * are the shared keys: `EntranceButtons` makes a button that the layout lacks only if its name is
 * listed here, then stores the button and its dot as fields of the view under these names.
 * `controlOf` reads the same fields back, and `dotsOf` gathers the dots for `HomeFolds`, which
 * shows one dot for the whole grid. A made button and its dot can therefore be found only after
 * `EntranceButtons.bind` has run; before that the lookup gives undefined.
 */
import type { Sprite } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { PfApi } from '#pf/PfApi';
import type { zhujiemian3UI } from '#ui/zhujiemian3UI';
import type { features } from '../../features.ts';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { CustomizePanel } from '../recharge/CustomizePanel.ts';
import { genType, RDType } from '../redDot/RDType.ts';

/**
 * Both parts may be missing: `btnHuntBadge` has only a dot, `btnkefu` only a target. A target
 * given as a string is checked against the keys of `features`, so a misspelt one doesn't compile,
 * while a dot's name is a plain string, and a wrong one is merely not found in the view. A target
 * given as a function puts off its look into `SysRef` until it is called; written as a plain
 * value, `SysRef.chlgBookField.book` would be read while this module loads. The `genType` calls do
 * run at that moment, so `FunID` and `RDType` must be ready by then. Two ways may share a target,
 * as `imgJuewei` and `imgJueweiEntrance` do.
 */
interface HomeWay {
  /** A feature by its name in `SysRef`, or wherever else it leads. */
  readonly opens?: keyof typeof features | (() => void);
  /** The name of its red dot, and what that is for. */
  readonly dot?: readonly [name: string, type: number];
}

/**
 * The ways of the main screen, by the names of their controls. A new one takes a line here, and a row in
 * `mydb_zhujiemiantubiao_tbl` for its caption, its picture and its place.
 */
export const HOME_WAYS: Readonly<Record<string, HomeWay>> = {
  btnNewSer: { opens: 'newSerAct', dot: ['imgTipNewSer', RDType.NEWSER] },
  btnReward: { opens: 'rewardManager', dot: ['imgTipReward', RDType.REWARD] },
  btnAdventure: { opens: 'adventureMain', dot: ['imgTipAdventure', RDType.ADVENTURE] },
  btnChlgBook: { opens: () => SysRef.chlgBookField.book.openMe(), dot: ['imgTipChlgBook', RDType.CHLG_BOOK] },
  btnHitRwd: { opens: 'hitRwdManager', dot: ['imgTipHitRwd', RDType.HIT_RWD] },
  btnleichonggoumai: { opens: 'leichonggoumai', dot: ['imgTiplcgm', RDType.Leichonggoumai] },
  btnOptionFanPai: { opens: 'fanPaiActManager', dot: ['imgTipOptionFanPai', RDType.OPTION_FANPAI] },
  btnWonderful: { opens: 'wonderfulActManager', dot: ['imgTipWonderful', RDType.WONDERFUL] },
  btnCaptain: { opens: 'captainManager', dot: ['imgTipCaptain', genType(FunID.CAPTAIN, 0)] },
  btnWeeklyCard: { opens: 'weeklycard', dot: ['imgTipWeeklyCard', genType(FunID.WeeklyCard, 0)] },
  btnOptionSummon: { opens: 'optionSummonMain', dot: ['imgTipOptionSummon', RDType.OPTION_SUMMON] },
  btnDevilChild: { opens: 'devilChild', dot: ['imgTipDevilChild', genType(FunID.DEVILCHILD, 0)] },
  btnFaction: { opens: 'factionMain', dot: ['imgTipFaction', genType(FunID.FACTION, 0, 1)] },
  btnGoddess: { opens: 'goddessManager', dot: ['imgTipGoddess', genType(FunID.GODDESS, 0)] },
  btnCrusade: { opens: 'crusadeMain', dot: ['imgCrusadeTip', RDType.CRUSADE] },
  btnTaqing: { opens: 'taqingMainManager', dot: ['btnTaqingTip', RDType.TAQING] },
  btnTreasure: { opens: 'treasure', dot: ['imgTreasureTip', RDType.TREASURE] },
  btnGrainRain: { opens: 'grainRain', dot: ['imgGrainRainTip', RDType.GRAINRAIN_MAIN] },
  btnWishHouse: { opens: 'wishHouse', dot: ['imgWishHouseTip', RDType.WISH_HOUSE_ACT] },
  btnLaodong: { opens: 'festival', dot: ['imgLaodongTip', RDType.FESTIVAL] },
  btnYanhou: { opens: 'newCardAct', dot: ['imgYanhouTip', RDType.NEW_CARD_ACT] },
  btnHalfMonth: { opens: 'halfMonthMan', dot: ['imgTipHalfMonth', genType(FunID.HALF_MONTH, 0)] },
  btnGrainBuds: { opens: 'grainBudsMain', dot: ['imgGrainBudsTip', RDType.GRAIN_BUDS] },
  btnkefu: { opens: () => PfApi.getMe().navi2Service() },
  btnMostPerfect: { opens: 'mostPerfectMan' },
  btndingzhi: { opens: () => CustomizePanel.getMe().openMe() },
  btnWorldBoss: { opens: 'worldBoss', dot: ['imgTipWorldBoss', genType(FunID.WORLD_BOSS, 0)] },
  btnLimitRank: { opens: 'limitRankActMan', dot: ['imgTipLimitRank', RDType.LIMIT_RANK] },
  btnStarryPavilion: { opens: 'starryPavilionMan', dot: ['imgTipStarryPavilion', genType(FunID.STARRY_PAVILION, 0)] },
  btnGameClub: { opens: 'newGameClubManager', dot: ['imgTipGameClub', genType(FunID.GAME_CLUB, 0)] },
  btnVIPService: { opens: 'vipServiceManager', dot: ['imgTipVIPService', RDType.VIPSERVICE] },
  btnWelfareForever: { opens: 'welfareForever', dot: ['imgTipWelfareForever', RDType.WELFARE_FOREVER] },
  btnSVIPRwd: { opens: () => LaunchConfig.page.pfSDK?.svip() },
  btnFollow: { opens: 'followManager', dot: ['imgTipFollow', RDType.FOLLOW] },
  btnHuntProreietary: { opens: 'actHuntMainManager', dot: ['imgTipProreietaryHunt', RDType.ACT_HUNT_PROPRIETARY] },
  btnHuntGrimoires: { dot: ['imgTipGrimoiresHunt', RDType.ACT_HUNT_GRIMOIRES] },
  btnHuntBadge: { dot: ['imgTipHuntBadge', RDType.ACT_HUNT_BADGE] },
  btnAddDesk: { opens: 'addDeskManager' },
  btnMergeActivity: { opens: 'mergeActivityActMan', dot: ['imgTipMergeActivity', RDType.MERGE_ACTIVITY] },
  btnYuanxiao: { opens: 'lanternFestivalActMan', dot: ['imgTipYuanxiao', RDType.LANTERN_FESTIVAL] },
  btnTaiyangshen: { opens: 'apolloActMan', dot: ['imgTipTaiyangshen', RDType.APOLLO] },
  btnCounterSale: { opens: 'zgtmManager' },
  btnAddCommon: { opens: 'addCommonManager' },
  btnWechat: { opens: 'wechatShareManager', dot: ['imgTipWechat', RDType.WXFX] },
  btnCharge: { opens: 'rechargeManager', dot: ['imgTipCharge', RDType.CHARGE] },
  btnWeafare: { opens: 'welfareManager', dot: ['imgTipWeafare', RDType.WELFARE] },
  btnDailyCharge: { opens: 'dailyCharge', dot: ['imgTipDailyCharge', RDType.DAILY_CHARGE] },
  btnFirstCharge: { opens: 'firstCharge', dot: ['imgTipFirstCharge', RDType.FIRST_CHARGE] },
  btnfashionshop: { opens: 'fashionShopManager', dot: ['imgTipfashionshop', RDType.FashionShop] },

  // the everyday ones, and what else has its place in the layout
  btnDailyTask: { opens: 'dailyTaskManager', dot: ['imgTipDailyTask', RDType.DAILY_TASK] },
  btnMail: { opens: 'mailManager', dot: ['imgTipMail', RDType.MAIL] },
  btnFriend: { opens: 'friendManager', dot: ['imgTipFriend', RDType.FRIEND] },
  btnRank: { opens: 'rankentranManager', dot: ['imgTipRank', RDType.RANK] },
  btnVideo: { opens: 'videoManager', dot: ['imgTipVideo', genType(FunID.VIDEO, 0)] },
  imgJueweiEntrance: { opens: 'jueweiManager', dot: ['imgTipJuewei', RDType.JUEWEI] },
  imgJuewei: { opens: 'jueweiManager' },
  btnTipEndless: { opens: () => SysRef.endlessPractice.buffPanel.openMe() },

  // houses open by themselves
  imgPalace: { dot: ['imgTipPalace', RDType.CARDPALACE] },
  imgCollection: { dot: ['imgTipCollection', genType(FunID.COLLECTION, 0)] },
  imgEpic: { dot: ['imgEpicTip', RDType.EPIC] },
  imgCombine: { dot: ['imgTipCombine', RDType.COMBINE] },
  imgFate: { dot: ['imgTipFate', RDType.FATE] },
  imgSummon: { dot: ['imgTipSum', genType(FunID.SUMMON, 99)] },
  imgShop: { dot: ['imgTipShop', RDType.SHOP] },
  imgRelic: { dot: ['imgRelicTip', genType(FunID.RELIC, 0)] },
  imgTurnTable: { dot: ['imgTipTurnTable', RDType.TURN_TABLE] },
  imgLevCrystal: { dot: ['imgTipLevCrystal', RDType.LEV_CRYSTAL] },
};

/** A way or its dot, whether the layout has it or a row of the table. */
export const controlOf = <Kind extends Sprite>(view: zhujiemian3UI, name: string): Kind | undefined =>
  Reflect.get(view, name);

/**
 * The dots that exist in this view, in the order of the table. A way without a dot, and a dot that
 * the view doesn't have, both end in `[]`, which `flatMap` drops, so callers get no gaps:
 * `btnMail` adds the control stored as `imgTipMail`, `btnkefu` adds nothing. The list is built
 * anew on each call, because dots of made buttons join the view later; a list kept from before
 * that would miss them. It also holds dots outside the grid, such as those of the houses, so
 * `HomeFolds` still has to ask whether `boxLT1` contains each one.
 */
export const dotsOf = (view: zhujiemian3UI): Sprite[] =>
  Object.values(HOME_WAYS).flatMap(({ dot }) => (dot && controlOf(view, dot[0])) ?? []);

import { AbysmField } from './Managers/abysm/AbysmField.ts';
import { AbysmManager } from './Managers/abysm/AbysmManager.ts';
import { AdventureActMainManager } from './Managers/activity/adventure/AdventureActMainManager.ts';
import { AdventureFieldManager } from './Managers/activity/adventure/AdventureFieldManager.ts';
import { CaptainManager } from './Managers/activity/captain/CaptainManager.ts';
import { DevilChildManager } from './Managers/activity/captain/DevilChildManager.ts';
import { CrusadeField } from './Managers/activity/crusade/CrusadeField.ts';
import { CrusadeMainManager } from './Managers/activity/crusade/CrusadeMainManager.ts';
import { DailyRecharge } from './Managers/activity/DailyRecharge.ts';
import { FactionActMain } from './Managers/activity/faction/FactionActMain.ts';
import { FactionField } from './Managers/activity/faction/FactionField.ts';
import { FactionFormatManager } from './Managers/activity/faction/FactionFormatManager.ts';
import { DailyCharge } from './Managers/activity/firstCharge/DailyCharge.ts';
import { FirstCharge } from './Managers/activity/firstCharge/FirstCharge.ts';
import { HalfMonthManager } from './Managers/activity/halfMonth/HalfMonthManager.ts';
import { HitRwdManager } from './Managers/activity/hitRwd/HitRwdManager.ts';
import { MergeActivityActManager } from './Managers/activity/merge/MergeActivityActManager.ts';
import { NewSerActManager } from './Managers/activity/newSer/NewSerActManager.ts';
import { NewSerBattleField } from './Managers/activity/newSer/NewSerBattleField.ts';
import { PanshengjihuaManager } from './Managers/activity/plan/PanshengjihuaManager.ts';
import { WonderfulActManager } from './Managers/activity/wonderful/WonderfulActManager.ts';
import { WorldBossField } from './Managers/activity/worldBoss/WorldBossField.ts';
import { WorldBossManager } from './Managers/activity/worldBoss/WorldBossManager.ts';
import { ArenaField } from './Managers/arena/ArenaField.ts';
import { ArenaManager } from './Managers/arena/ArenaManager.ts';
import { FightField } from './Managers/arena/FightField.ts';
import { BlessingManager } from './Managers/blessing/BlessingManager.ts';
import { CampPracField } from './Managers/CampPractice/CampPracField.ts';
import { CampPracticeManager } from './Managers/CampPractice/CampPracticeManager.ts';
import { BadgeManager } from './Managers/card/badge/BadgeManager.ts';
import { GodHoodManager } from './Managers/card/godHood/GodHoodManager.ts';
import { ChlgBossField } from './Managers/chlgBook/ChlgBossField.ts';
import { ClanBattleField } from './Managers/clan/battle/ClanBattleField.ts';
import { ClanBattleFormat } from './Managers/clan/battle/ClanBattleFormat.ts';
import { ClanBattleManager } from './Managers/clan/battle/ClanBattleManager.ts';
import { ClanBattlePlunderField } from './Managers/clan/battle/ClanBattlePlunderField.ts';
import { ClanBossField } from './Managers/clan/boss/ClanBossField.ts';
import { ClanBossManager } from './Managers/clan/boss/ClanBossManager.ts';
import { ClanManager } from './Managers/clan/ClanManager.ts';
import { ClanLeaderField } from './Managers/clan/leader/ClanLeaderField.ts';
import { ClanLeaderManager } from './Managers/clan/leader/ClanLeaderManager.ts';
import { ClanRedBagManager } from './Managers/clan/redBag/ClanRedBagManager.ts';
import { ClanSkillManager } from './Managers/clan/skill/ClanSkillManager.ts';
import { ClanTaskManager } from './Managers/clan/task/ClanTaskManager.ts';
import { CollectionManager } from './Managers/collection/CollectionManager.ts';
import { MuseumManager } from './Managers/collection/museum/MuseumManager.ts';
import { PrayManager } from './Managers/collection/Pray/PrayManager.ts';
import { RuinsManager } from './Managers/collection/ruins/RuinsManager.ts';
import { CrossServerManager } from './Managers/crossServer/CrossServerManager.ts';
import { CsArenaField } from './Managers/csArena/CsArenaField.ts';
import { CsArenaManager } from './Managers/csArena/CsArenaManager.ts';
import { DailyInsField } from './Managers/dailyIns/DailyInsField.ts';
import { DailyInsManager } from './Managers/dailyIns/DailyInsManager.ts';
import { DilaoField } from './Managers/dilao/DilaoField.ts';
import { DilaoManager } from './Managers/dilao/DilaoManager.ts';
import { DragonVeinField } from './Managers/dragonVein/DragonVeinField.ts';
import { DragonVeinFormat } from './Managers/dragonVein/DragonVeinFormat.ts';
import { DragonVeinManager } from './Managers/dragonVein/DragonVeinManager.ts';
import { EndlessPracField } from './Managers/EndlessPractice/EndlessPracField.ts';
import { EndlessPracticeManager } from './Managers/EndlessPractice/EndlessPracticeManager.ts';
import { PracticeMainManager } from './Managers/EndlessPractice/PracticeMainManager.ts';
import { EleInsField } from './Managers/eleIns/EleInsField.ts';
import { EleInsManager } from './Managers/eleIns/EleInsManager.ts';
import { EquipCrystalManager } from './Managers/equipCrystal/EquipCrystalManager.ts';
import { FashionManager } from './Managers/fashion/FashionManager.ts';
import { FashionShopManager } from './Managers/fashionShop/FashionShopManager.ts';
import { FundEmManager, FundLevelManager, FundPracticeManager } from './Managers/fund/ConditionFund.ts';
import { FundIndulgenceManager, FundLuxuryManager } from './Managers/fund/DailyClaimFund.ts';
import { FundDayManager } from './Managers/fund/FundDayManager.ts';
import { FundMainManager } from './Managers/fund/FundMainManager.ts';
import { GemManager } from './Managers/gem/GemManager.ts';
import { GemSummonManager } from './Managers/gem/GemSummonManager.ts';
import { GemInsField } from './Managers/gemIns/GemInsField.ts';
import { GemInsManager } from './Managers/gemIns/GemInsManager.ts';
import { GodCastField } from './Managers/godCast/GodCastField.ts';
import { GodCastManager } from './Managers/godCast/GodCastManager.ts';
import { CusGrowthGiftManager } from './Managers/growthGift/CusGrowthGiftManager.ts';
import { HExpdField } from './Managers/heroExpd/HExpdField.ts';
import { HeroExpdManager } from './Managers/heroExpd/HeroExpdManager.ts';
import { JewelManager } from './Managers/jewel/JewelManager.ts';
import { JueweiManager } from './Managers/juewei/JueweiManager.ts';
import { LadderField } from './Managers/ladder/LadderField.ts';
import { LadderManager } from './Managers/ladder/LadderManager.ts';
import { Leichonggoumai } from './Managers/leichonggoumai/Leichonggoumai.ts';
import { LevCrystalManager } from './Managers/levCrystal/LevCrystalManager.ts';
import { MarketCrossManager } from './Managers/market/MarketCrossManager.ts';
import { MarketManager } from './Managers/market/MarketManager.ts';
import { PelletManager } from './Managers/pellet/PelletManager.ts';
import { AddCommonManager } from './Managers/pfAct/AddCommonManager.ts';
import { AddDeskManager } from './Managers/pfAct/AddDeskManager.ts';
import { FollowManager } from './Managers/pfAct/FollowManager.ts';
import { NewGameClubManager } from './Managers/pfAct/NewGameClubManager.ts';
import { PfActManager } from './Managers/pfAct/PfActManager.ts';
import { VIPServiceManager } from './Managers/pfAct/VIPServiceManager.ts';
import { EmengTowerField } from './Managers/practice/emeng/EmengTowerField.ts';
import { EmengTowerFormatManager } from './Managers/practice/emeng/EmengTowerFormatManager.ts';
import { EmengTowerManager } from './Managers/practice/emeng/EmengTowerManager.ts';
import { PracticeTowerField } from './Managers/practice/PracticeTowerField.ts';
import { PracticeTowerManager } from './Managers/practice/PracticeTowerManager.ts';
import { RaceTowerField } from './Managers/race/RaceTowerField.ts';
import { RaceTowerManager } from './Managers/race/RaceTowerManager.ts';
import { RelicCombatWear } from './Managers/relic/RelicCombatWear.ts';
import { RelicManager } from './Managers/relic/RelicManager.ts';
import { RelicRefinementManager } from './Managers/relic/RelicRefinementManager.ts';
import { RelicSelectPanel } from './Managers/relic/RelicSelectPanel.ts';
import { RelicUnlockManager } from './Managers/relic/RelicUnlockManager.ts';
import { RelicUpLevelManager } from './Managers/relic/RelicUpLevelManager.ts';
import { RelicUpStarManager } from './Managers/relic/RelicUpStarManager.ts';
import { AbysmRewardManager } from './Managers/reward/AbysmRewardManager.ts';
import { CommonRewardManager } from './Managers/reward/CommonRewardManager.ts';
import { CsArenaRewardManager } from './Managers/reward/CsArenaRewardManager.ts';
import { RewardChooseGift } from './Managers/reward/RewardChooseGift.ts';
import { RewardManager } from './Managers/reward/RewardManager.ts';
import { RuneComPanel } from './Managers/rune/RuneComPanel.ts';
import { RuneManager } from './Managers/rune/RuneManager.ts';
import { StarrySkyTempleField } from './Managers/starrySky/StarrySkyTempleField.ts';
import { StarrySkyTempleManager } from './Managers/starrySky/StarrySkyTempleManager.ts';
import { TeamArenaField } from './Managers/teamArena/TeamArenaField.ts';
import { TeamArenaManager } from './Managers/teamArena/TeamArenaManager.ts';
import { TrainingManager } from './Managers/training/TrainingManager.ts';
import { ValhallaManager } from './Managers/valhalla/ValhallaManager.ts';
import { VideoManager } from './Managers/video/VideoManager.ts';
import { WechatShareActManager } from './Managers/wechatShare/WechatShareActManager.ts';
import { WeeklyCard } from './Managers/weeklyCard/WeeklyCard.ts';
import { AfkShopManager } from './Managers/welfare/afkShop/AfkShopManager.ts';
import { LifeLongRecharge } from './Managers/welfare/LifeLongRecharge.ts';
import { WealLeapManager } from './Managers/welfare/leap/WealLeapManager.ts';
import { QianChouManager } from './Managers/welfare/qianchou/QianChouManager.ts';
import { WelfareForeverManager } from './Managers/welfareForever/WelfareForeverManager.ts';
import { XingpanManager } from './Managers/xingpan/XingpanManager.ts';

// draws items wherever a layout wants one
import './Managers/item/IconGrid.ts';
import { ActivityManager } from './Managers/activity/ActivityManager.ts';
import { FanPaiActManager } from './Managers/activity/fanpai/FanPaiActManager.ts';
import { ApolloActManager } from './Managers/activity/festival/ApolloActManager.ts';
import { FestivalActMainManager } from './Managers/activity/festival/FestivalActMainManager.ts';
import { GrainBudsMainManager } from './Managers/activity/festival/GrainBudsMainManager.ts';
import { GrainRainMainManager } from './Managers/activity/festival/GrainRainMainManager.ts';
import { LanternFestivalActManager } from './Managers/activity/festival/LanternFestivalActManager.ts';
import { LimitRankActManager } from './Managers/activity/festival/LimitRankActManager.ts';
import { NewCardActMainManager } from './Managers/activity/festival/NewCardActMainManager.ts';
import { TaqingMainManager } from './Managers/activity/festival/TaqingMainManager.ts';
import { GoddessManager } from './Managers/activity/goddess/GoddessManager.ts';
import { HeroPointManager } from './Managers/activity/heroPoint/HeroPointManager.ts';
import { ActHuntMainManager } from './Managers/activity/hunt/ActHuntMainManager.ts';
import { MostPerfectManager } from './Managers/activity/mostPerfect/MostPerfectManager.ts';
import { OptionSummonActManager } from './Managers/activity/optionSummon/OptionSummonActManager.ts';
import { StarryPavilionManager } from './Managers/activity/starryPavilion/StarryPavilionManager.ts';
import { TreasureMainManager } from './Managers/activity/treasure/TreasureMainManager.ts';
import { WishHouseMainManager } from './Managers/activity/wishHouse/WishHouseMainManager.ts';
import { WishHouseManager } from './Managers/activity/wishHouse/WishHouseManager.ts';
import { ZGTMManager } from './Managers/activity/zgtm/ZGTMManager.ts';
import { BagManager } from './Managers/bag/BagManager.ts';
import { BianqiangManager } from './Managers/bianqiang/BianqiangManager.ts';
import { AutoHuntingManager } from './Managers/campaign/AutoHuntingManager.ts';
import { CampaignManager } from './Managers/campaign/CampaignManager.ts';
import { HuntHeadManager } from './Managers/campaign/HuntHeadManager.ts';
import { QuickHuntManager } from './Managers/campaign/QuickHuntManager.ts';
import { StageFieldManager } from './Managers/campaign/StageFieldManager.ts';
import { StageRwdManager } from './Managers/campaign/StageRwdManager.ts';
import { CardBagManager } from './Managers/card/CardBagManager.ts';
import { CardFrameManager } from './Managers/card/CardFrameManager.ts';
import { CardMainPanel } from './Managers/card/cardMain/CardMainPanel.ts';
import { CardReborn } from './Managers/card/cardMain/CardReborn.ts';
import { ForeordinationManager } from './Managers/card/foreordination/ForeordinationManager.ts';
import { CardFormatManager } from './Managers/card/format/CardFormatManager.ts';
import { SpecialFormatManager } from './Managers/card/format/SpecialFormatManager.ts';
import { SummitFormatManager } from './Managers/card/format/SummitFormatManager.ts';
import { TacticalHuntManager } from './Managers/card/format/tactical/TacticalHuntManager.ts';
import { TacticalManager } from './Managers/card/format/tactical/TacticalManager.ts';
import { CardRecommPanel } from './Managers/card/hot/CardRecommPanel.ts';
import { HotFormatPanel } from './Managers/card/hot/HotFormatPanel.ts';
import { HotMainPanel } from './Managers/card/hot/HotMainPanel.ts';
import { HotPanel } from './Managers/card/hot/HotPanel.ts';
import { CardLibraryManager } from './Managers/card/libra/CardLibraryManager.ts';
import { CardObServeBadge } from './Managers/card/observe/CardObServeBadge.ts';
import { CardObServeMain } from './Managers/card/observe/CardObServeMain.ts';
import { SacredAniManager } from './Managers/card/ScaredAni/SacredAniManager.ts';
import { CardBackManager } from './Managers/card/temple/CardBackManager.ts';
import { CardPalaceManager } from './Managers/card/temple/CardPalaceManager.ts';
import { CardRecoveryManager } from './Managers/card/temple/CardRecoveryManager.ts';
import { CardTransfer } from './Managers/card/temple/CardTransfer.ts';
import { CardUpStarManager } from './Managers/card/temple/CardUpStarManager.ts';
import { ChapionField } from './Managers/chapionship/ChapionField.ts';
import { ChapionshipManager } from './Managers/chapionship/ChapionshipManager.ts';
import { ChatManager } from './Managers/chat/ChatManager.ts';
import { NoticeManager } from './Managers/chat/NoticeManager.ts';
import { CombatChlgManager } from './Managers/combat/CombatChlgManager.ts';
import { CombatInfoManager } from './Managers/combat/CombatInfoManager.ts';
import { PreviewInsField } from './Managers/combat/PreviewInsField.ts';
import { CsChapionField } from './Managers/csChapion/CsChapionField.ts';
import { CsChapionManager } from './Managers/csChapion/CsChapionManager.ts';
import { DailyTaskManager } from './Managers/dailyTask/DailyTaskManager.ts';
import { DuanCompetitionField } from './Managers/duanCompetition/DuanCompetitionField.ts';
import { DuanCompetitionHallManager } from './Managers/duanCompetition/DuanCompetitionHallManager.ts';
import { DuanCompetitionHonorManager } from './Managers/duanCompetition/DuanCompetitionHonorManager.ts';
import { DuanCompetitionMainManager } from './Managers/duanCompetition/DuanCompetitionMainManager.ts';
import { CardEquipManager } from './Managers/equip/CardEquipManager.ts';
import { GloryEquipDetailManager } from './Managers/equip/glory/GloryEquipDetailManager.ts';
import { GloryEquipStrengthenManager } from './Managers/equip/glory/GloryEquipStrengthenManager.ts';
import { GloryEquipUpGrade } from './Managers/equip/glory/GloryEquipUpGrade.ts';
import { GloryInscriptionManager } from './Managers/equip/glory/GloryInscriptionManager.ts';
import { GloryOptionMain } from './Managers/equip/glory/GloryOptionMain.ts';
import { CardEquipSynthetic } from './Managers/equip/synthesis/CardEquipSynthetic.ts';
import { EquipSyntheticManager } from './Managers/equip/synthesis/EquipSyntheticManager.ts';
import { DivineManager } from './Managers/fate/DivineManager.ts';
import { FateBagManager } from './Managers/fate/FateBagManager.ts';
import { FateFuseManager } from './Managers/fate/FateFuseManager.ts';
import { FateMainManager } from './Managers/fate/FateMainManager.ts';
import { FateManager } from './Managers/fate/FateManager.ts';
import { BorderSetManager } from './Managers/feature/BorderSetManager.ts';
import { BubbleManager } from './Managers/feature/BubbleManager.ts';
import { FeatureManager } from './Managers/feature/FeatureManager.ts';
import { HeadSetManager } from './Managers/feature/HeadSetManager.ts';
import { ModelSetManager } from './Managers/feature/ModelSetManager.ts';
import { FormationManager } from './Managers/formation/FormationManager.ts';
import { PreFmtManager } from './Managers/formation/PreFmtManager.ts';
import { FriendManager } from './Managers/friend/FriendManager.ts';
import { FuncOpenManager } from './Managers/funcOpen/FuncOpenManager.ts';
import { ActEntranManager } from './Managers/funEntrance/ActEntranManager.ts';
import { FunEntranceManager } from './Managers/funEntrance/FunEntranceManager.ts';
import { GMPanelManager } from './Managers/GMTool/GMPanelManager.ts';
import { GoldManager } from './Managers/gold/GoldManager.ts';
import { GuideManager } from './Managers/guide/GuideManager.ts';
import { KeyboardManager } from './Managers/KeyboardManager.ts';
import { LevChange } from './Managers/level/LevChange.ts';
import { LimitShopManager } from './Managers/limitShop/LimitShopManager.ts';
import { MailManager } from './Managers/mail/MailManager.ts';
import { MaterialstoreManager } from './Managers/materialstore/MaterialstoreManager.ts';
import { GuysEntranManager } from './Managers/miniGame/guys/GuysEntranManager.ts';
import { MonCardManager } from './Managers/monCard/MonCardManager.ts';
import { AdvertManager } from './Managers/Others/AdvertManager.ts';
import { OthersManager } from './Managers/Others/OthersManager.ts';
import { OrderManager } from './Managers/order/OrderManager.ts';
import { RankEntranManager } from './Managers/rank/RankEntranManager.ts';
import { RankManager } from './Managers/rank/RankManager.ts';
import { RankRewardManager } from './Managers/rank/RankRewardManager.ts';
import { ReChargeManager } from './Managers/recharge/ReChargeManager.ts';
import { RechargeFrameManager } from './Managers/recharge/RechargeFrameManager.ts';
import { RoleInfoManager } from './Managers/Seting/RoleInfoManager.ts';
import { ShopManager } from './Managers/shop/ShopManager.ts';
import { SignInManager } from './Managers/sign/SignInManager.ts';
import { SoundCtrl } from './Managers/sound/SoundCtrl.ts';
import { SPMallManager } from './Managers/spMall/SPMallManager.ts';
import { SummitField } from './Managers/summit/SummitField.ts';
import { SummitManager } from './Managers/summit/SummitManager.ts';
import { SummonMainManager } from './Managers/summon/SummonMainManager.ts';
import { SummonManager } from './Managers/summon/SummonManager.ts';
import { SummonWishPanel } from './Managers/summon/SummonWishPanel.ts';
import { GrimoiresManager } from './Managers/talent/grimoires/GrimoiresManager.ts';
import { TalentManager } from './Managers/talent/TalentManager.ts';
import { TalentStudyManager } from './Managers/talent/TalentStudyManager.ts';
import { TitleManager } from './Managers/title/TitleManager.ts';
import { TurnTableManager } from './Managers/turnTable/TurnTableManager.ts';
import { VipManager } from './Managers/vip/VipManager.ts';
import { WelfareManager } from './Managers/welfare/WelfareManager.ts';
import { FellowTransManager } from './Managers/wish/FellowTransManager.ts';
import { StarSummonManager } from './Managers/wish/StarSummonManager.ts';
import { WishMainManager } from './Managers/wish/WishMainManager.ts';
import { WishSummonManager } from './Managers/wish/WishSummonManager.ts';
import { YingXiongWangZuo } from './Managers/yingxiongwangzuo/YingXiongWangZuo.ts';
import { ZhenxingManager } from './Managers/zhenxing/ZhenxingManager.ts';

/**
 * The features of the game, in the order in which their managers are made and hear of everything. A new one is a line here:
 * its name in `SysRef` and its class.
 */
export const features = {
  keyboardManager: KeyboardManager,
  gmManager: GMPanelManager,
  soundCtrl: SoundCtrl,
  funcopenManager: FuncOpenManager,
  guideManager: GuideManager,
  activityManager: ActivityManager,
  newSerAct: NewSerActManager,
  foreordinationManager: ForeordinationManager,
  funEntranceManager: FunEntranceManager,
  actEntranceManager: ActEntranManager,
  bagManager: BagManager,
  othersManager: OthersManager,
  combatChlgManager: CombatChlgManager,
  featureManager: FeatureManager,
  modelSetManager: ModelSetManager,
  headSetManager: HeadSetManager,
  borderSetManager: BorderSetManager,
  titleManager: TitleManager,
  fateMainMan: FateMainManager,
  welfareManager: WelfareManager,
  noticeManager: NoticeManager,
  cardFormatManager: CardFormatManager,
  yingxiongwangzuo: YingXiongWangZuo,
  cardMain: CardMainPanel,
  cardFrame: CardFrameManager,
  cardBagManager: CardBagManager,
  cardReborn: CardReborn,
  cardLibraManager: CardLibraryManager,
  trainingManager: TrainingManager,
  practiceTower: PracticeTowerManager,
  practiceTowerField: PracticeTowerField,
  csManager: CrossServerManager,
  arenaManager: ArenaManager,
  arenaField: ArenaField,
  dailyInsManager: DailyInsManager,
  dailyInsField: DailyInsField,
  runeManager: RuneManager,
  cardPalaceMan: CardPalaceManager,
  cardupstarMan: CardUpStarManager,
  cardBackMan: CardBackManager,
  fightField: FightField,
  pracMainMan: PracticeMainManager,
  endlessPractice: EndlessPracticeManager,
  endlessPracField: EndlessPracField,
  blessManager: BlessingManager,
  goldManager: GoldManager,
  gemManager: GemManager,
  turnTableManager: TurnTableManager,
  dailyTaskManager: DailyTaskManager,
  cardRecoveryManager: CardRecoveryManager,
  jueweiManager: JueweiManager,
  dailyCharge: DailyCharge,
  signManager: SignInManager,
  chlgBookField: ChlgBossField,
  firstCharge: FirstCharge,
  chapionshipManager: ChapionshipManager,
  chapionField: ChapionField,
  eleInsManager: EleInsManager,
  eleInsField: EleInsField,
  valhallaManager: ValhallaManager,
  csChapionManager: CsChapionManager,
  csChapionField: CsChapionField,
  devilChild: DevilChildManager,
  HotMainPanel: HotMainPanel,
  HotPanel: HotPanel,
  HotFormatPanel: HotFormatPanel,
  campPrac: CampPracticeManager,
  campField: CampPracField,
  wechatShareManager: WechatShareActManager,
  xingpanManager: XingpanManager,
  godCastManager: GodCastManager,
  godCastField: GodCastField,
  csArenaManager: CsArenaManager,
  csArenaField: CsArenaField,
  worldBoss: WorldBossManager,
  worldBossField: WorldBossField,
  dilaoManager: DilaoManager,
  dilaoFiled: DilaoField,
  formatManager: PreFmtManager,
  abysmManager: AbysmManager,
  abysmReward: AbysmRewardManager,
  abysmField: AbysmField,
  fashionShopManager: FashionShopManager,
  zhenxing: ZhenxingManager,
  campaign: CampaignManager,
  combatInfoManager: CombatInfoManager,
  quickHuntManager: QuickHuntManager,
  autoHuntingManager: AutoHuntingManager,
  stageField: StageFieldManager,
  huntHeadManager: HuntHeadManager,
  stageRwdManager: StageRwdManager,
  mailManager: MailManager,
  levChange: LevChange,
  shopManager: ShopManager,
  chatManager: ChatManager,
  levCrystalManager: LevCrystalManager,
  equipSYNMain: EquipSyntheticManager,
  equipManager: CardEquipManager,
  equipSyn: CardEquipSynthetic,
  summonMain: SummonMainManager,
  summon: SummonManager,
  summonWish: SummonWishPanel,
  cardRecomm: CardRecommPanel,
  roleInfoManager: RoleInfoManager,
  relicmanager: RelicManager,
  relicSelect: RelicSelectPanel,
  relicUnlock: RelicUnlockManager,
  relicUpLevel: RelicUpLevelManager,
  relicUpStar: RelicUpStarManager,
  divineManager: DivineManager,
  fateManager: FateManager,
  fateBagMan: FateBagManager,
  friendManager: FriendManager,
  talentManager: TalentManager,
  talentStudyManager: TalentStudyManager,
  heroExpdManager: HeroExpdManager,
  heroExpdField: HExpdField,
  wishMan: WishMainManager,
  starSummonMan: StarSummonManager,
  fellowTransMan: FellowTransManager,
  wishSummon: WishSummonManager,
  jewelMan: JewelManager,
  clanManager: ClanManager,
  clanBossManager: ClanBossManager,
  clanBossField: ClanBossField,
  clanSkillManager: ClanSkillManager,
  clanTaskManager: ClanTaskManager,
  clanRedBagManager: ClanRedBagManager,
  taqingMainManager: TaqingMainManager,
  starrySky: StarrySkyTempleManager,
  starrtSkyField: StarrySkyTempleField,
  relicComBatWear: RelicCombatWear,
  runeCom: RuneComPanel,
  raceTower: RaceTowerManager,
  sacredAniManager: SacredAniManager,
  raceTowerField: RaceTowerField,
  clanLeaderMan: ClanLeaderManager,
  clanLeaderField: ClanLeaderField,
  orderManager: OrderManager,
  videoManager: VideoManager,
  markManager: MarketManager,
  markCrossManager: MarketCrossManager,
  rechargeFrame: RechargeFrameManager,
  vipManager: VipManager,
  gemInsManager: GemInsManager,
  gemInsField: GemInsField,
  rechargeManager: ReChargeManager,
  rankentranManager: RankEntranManager,
  rankManager: RankManager,
  rankRewardManager: RankRewardManager,
  monCard: MonCardManager,
  panshengjihuaMan: PanshengjihuaManager,
  bubble: BubbleManager,
  spMallManager: SPMallManager,
  cardObServeMain: CardObServeMain,
  pelletManager: PelletManager,
  limitShopManager: LimitShopManager,
  materialstoreManager: MaterialstoreManager,
  rewardManager: RewardManager,
  rewardChooseGift: RewardChooseGift,
  fundMain: FundMainManager,
  fundLevel: FundLevelManager,
  fundPractice: FundPracticeManager,
  fundIndulgence: FundIndulgenceManager,
  fundLuxury: FundLuxuryManager,
  welLeapManager: WealLeapManager,
  ladderManager: LadderManager,
  ladderField: LadderField,
  specialFormat: SpecialFormatManager,
  heroPoint: HeroPointManager,
  wonderfulActManager: WonderfulActManager,
  previewInsField: PreviewInsField,
  newSerBattleField: NewSerBattleField,
  hitRwdManager: HitRwdManager,
  leichonggoumai: Leichonggoumai,
  weeklycard: WeeklyCard,
  fundDay: FundDayManager,
  equipCrystalManager: EquipCrystalManager,
  afkShopManager: AfkShopManager,
  dailyRecharge: DailyRecharge,
  fanPaiActManager: FanPaiActManager,
  captainManager: CaptainManager,
  cusGrowthGiftMan: CusGrowthGiftManager,
  adventureMain: AdventureActMainManager,
  adventureField: AdventureFieldManager,
  optionSummonMain: OptionSummonActManager,
  dragonVeinManager: DragonVeinManager,
  dragonVeinField: DragonVeinField,
  dragonVeinFormat: DragonVeinFormat,
  collectionManager: CollectionManager,
  museumManager: MuseumManager,
  ruinsManager: RuinsManager,
  prayManager: PrayManager,
  gloryOptionMain: GloryOptionMain,
  gloryStrengthenManager: GloryEquipStrengthenManager,
  gloryInscriptionManager: GloryInscriptionManager,
  gloryDetailManager: GloryEquipDetailManager,
  gloryUpGrade: GloryEquipUpGrade,
  goddessManager: GoddessManager,
  factionMain: FactionActMain,
  factionFmtManager: FactionFormatManager,
  factionField: FactionField,
  bianqiang: BianqiangManager,
  treasure: TreasureMainManager,
  grainRain: GrainRainMainManager,
  crusadeMain: CrusadeMainManager,
  crusadeField: CrusadeField,
  teamArenaMan: TeamArenaManager,
  teamArenaField: TeamArenaField,
  grainBudsMain: GrainBudsMainManager,
  wishHouse: WishHouseMainManager,
  newCardAct: NewCardActMainManager,
  festival: FestivalActMainManager,
  clanBattleManager: ClanBattleManager,
  clanBattleFormat: ClanBattleFormat,
  clanBattleield: ClanBattleField,
  clanBattlePlunderField: ClanBattlePlunderField,
  summitManager: SummitManager,
  summitFormatManager: SummitFormatManager,
  summitField: SummitField,
  halfMonthMan: HalfMonthManager,
  emengTowerMan: EmengTowerManager,
  emengTowerField: EmengTowerField,
  emengTowerFormatMan: EmengTowerFormatManager,
  guysEntran: GuysEntranManager,
  liftLongRecharge: LifeLongRecharge,
  cardTransfer: CardTransfer,
  fateFuseManager: FateFuseManager,
  fundEM: FundEmManager,
  formation: FormationManager,
  starrySkyTreasure: WishHouseManager,
  mostPerfectMan: MostPerfectManager,
  godhoodManager: GodHoodManager,
  limitRankActMan: LimitRankActManager,
  duanCompetitionMainMan: DuanCompetitionMainManager,
  duanCompetitionHallMan: DuanCompetitionHallManager,
  duanCompetitionHonorMan: DuanCompetitionHonorManager,
  duanCompetitionField: DuanCompetitionField,
  tacticalManager: TacticalManager,
  tacticalHuntManager: TacticalHuntManager,
  grimoiresManager: GrimoiresManager,
  relicRefinement: RelicRefinementManager,
  adManager: AdvertManager,
  pfActManager: PfActManager,
  vipServiceManager: VIPServiceManager,
  commonRewardMan: CommonRewardManager,
  csArenaRewardMan: CsArenaRewardManager,
  starryPavilionMan: StarryPavilionManager,
  badgeManager: BadgeManager,
  obBadgeManager: CardObServeBadge,
  welfareForever: WelfareForeverManager,
  fashionManager: FashionManager,
  newGameClubManager: NewGameClubManager,
  followManager: FollowManager,
  actHuntMainManager: ActHuntMainManager,
  addDeskManager: AddDeskManager,
  mergeActivityActMan: MergeActivityActManager,
  lanternFestivalActMan: LanternFestivalActManager,
  apolloActMan: ApolloActManager,
  qianChouManager: QianChouManager,
  zgtmManager: ZGTMManager,
  gemSummonManager: GemSummonManager,
  addCommonManager: AddCommonManager,
};

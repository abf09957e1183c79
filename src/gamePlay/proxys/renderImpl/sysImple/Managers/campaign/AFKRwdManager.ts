import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type { pbAdventureOptRet, stReturnAdventurePrizeMaybe } from '#game/kyr/netconnection/command';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { MINUTE } from '#game/kyr/render/sysTools/durations';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { AdPos } from '#pf/AdPos';
import { zhandou8UI } from '#ui/zhandou8UI';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AdvCmd, AdvType } from '../Others/AdvCmd.ts';
import { SubMsgManager, SubMsgSlot } from '../Seting/SubMsgManager.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { SPMallCmd } from '../spMall/SPMallCmd.ts';
import type { AutoHuntingTpl } from './AutoHuntingTpl.ts';
import { AdventureCode, AdventureOptType } from './CampaignCmd.ts';
import { HuntBonus, yieldsOf } from './campaignRules.ts';
import { unlessEnergyIsLost } from './energyOverflow.ts';
import { idleTimeText } from './IdleChest.ts';

const Text = { TIME_UNITS: 1051, ENERGY_LOST: 1151 };
/** Above this level the player is asked whether he wants to be told of a full chest. */
const SUBSCRIBER_LEVEL = 20;
/** More minutes than any chest holds: a quick battle lets all coins fly. */
const ALL_COINS = 1_200_000;

/** What the heroes have found while nobody looked. */
export class AFKRwdManager extends ManagerBase<zhandou8UI> {
  private stage?: AutoHuntingTpl;

  constructor() {
    super(zhandou8UI, { atlas: 'zhandou.json' });
  }

  override initManager(): void {
    this.listen(CombatCmd.RET_RWD_PREVIEW, this.takePreview);
    this.listen(CombatCmd.RET_CHLG_OPER, this.celebrate);
    this.listen(AdvCmd.UPDATE_INFO, this.redraw);
    // a privilege bought meanwhile brings more, also of what lies there
    this.listen([UINotice.VIP_LEV_CHANGE, SPMallCmd.REFRESHED], () => {
      this.redraw();
      if (this.isOpen) this.askServer();
    });
  }

  open(stage?: AutoHuntingTpl): void {
    this.stage = stage;
    this.openMe();
  }

  set afkTimer(ms: number) {
    if (!this._uiInited) return;
    this.view.labTime.text = idleTimeText(ms);
    // he waits at an empty chest for what the first minute brings
    if (!this.isOpen || !this.view.boxEmptyTip.visible || ms < 1000 * MINUTE) return;
    this.showEmpty(false);
    this.askServer();
  }

  override afterOpen(): void {
    this.view.listItems.array = [];
    this.showEmpty(SysRef.campaign.afkTime < 1000 * MINUTE);
  }

  override askServer(): void {
    this.sendRpcNotice(CombatCmd.REQ_RWD_PREVIEW);
  }

  /** The energy for bounty orders that waits in the chest. A quick tap comes before the preview. */
  private get energy(): number {
    const { afkTime, stageTpl } = SysRef.campaign;
    return Math.floor(afkTime / (1000 * MINUTE)) * (stageTpl?.orderEff ?? 0);
  }

  private takePreview({ prizes }: stReturnAdventurePrizeMaybe): void {
    if (!this.isOpen) return;
    const { listItems } = this.view;
    const isFirst = listItems.array.length === 0;
    listItems.array = ItemTool.querySrvItems(prizes);
    if (isFirst) listItems.getScript(ListPopComp)!.exe();
    this.showEmpty(prizes.length === 0);
  }

  private showEmpty(isEmpty: boolean): void {
    const { boxEmptyTip, btnRwd, btnAd } = this.view;
    boxEmptyTip.visible = btnRwd.gray = btnAd.gray = isEmpty;
  }

  private celebrate({ thecode, opttype, items }: pbAdventureOptRet): void {
    const isQuick = opttype === AdventureOptType.AOT_GETPRIZEQUICK;
    if (thecode !== AdventureCode.EC_SUCC || !(isQuick || opttype === AdventureOptType.AOT_GETPRIZENOMAL)) return;
    SysRef.combatInfoManager.showAni(ItemTool.querySrvItems(items), isQuick ? ALL_COINS : -1);
    SysRef.soundCtrl.playEffectSound(EventSoundRes.AFK_RWD);
    this.closeIfAskedHere();
  }

  override beforeOpen(): boolean {
    if (LaunchConfig.isSet('showSubMsg') && MyLogicData.getLevel() > SUBSCRIBER_LEVEL) {
      SubMsgManager.getMe().checkSubDailyMsg(SubMsgSlot.IDLE_REWARDS);
    }
    return true;
  }

  override initPanel(): void {
    const { btnRwd, btnAd } = this.view;
    btnRwd.on('tap', this, () => unlessEnergyIsLost(this.energy, Text.ENERGY_LOST, () => this.claim()));
    btnAd.on('tap', this, () => unlessEnergyIsLost(2 * this.energy, Text.ENERGY_LOST, () => this.watchVideo()));
  }

  override draw(): void {
    const { view } = this;
    const { afkTime, stageTpl } = SysRef.campaign;
    const stage = this.stage ?? stageTpl;
    const vipTpl = VIPTpl.peek(MyLogicData.VipLev);
    this.afkTimer = afkTime;
    view.btnAd.visible = view.labAdDesc.visible = SysRef.adManager.getLeftChance(AdvType.AFK_RWD) > 0;
    if (!stage || !vipTpl) return;
    const { gold, heroExp, exp, energy } = yieldsOf(stage, vipTpl, {
      gold: huntBonus(HuntBonus.GOLD),
      heroExp: huntBonus(HuntBonus.HERO_EXP),
    });
    const minute = StrTools.toStr(Text.TIME_UNITS).split('_')[2];
    view.labGold.text = `+${gold}/${minute}`;
    view.labHeroExp.text = `+${heroExp}/${minute}`;
    view.labExp.text = `+${exp}/${minute}`;
    view.labOrderEnergy.text = `+${energy}/${minute}`;
  }

  override afterClose(): void {
    this.showEmpty(false);
  }

  private claim(): void {
    this.keepIdleTime();
    SysRef.campaign.reqOperation(AdventureOptType.AOT_GETPRIZENOMAL);
  }

  /** The server answers the video with twice the rewards. */
  private watchVideo(): void {
    // nobody shall spend one on an empty chest
    if (this.view.boxEmptyTip.visible) {
      SendMsgTools.msgByOper(CombatCmd.RET_CHLG_OPER, AdventureCode.EC_NOPRIZE);
      return;
    }
    SysRef.adManager.watch(AdvType.AFK_RWD, AdPos.AFK_RWD, '看广告得双倍挂机奖励', () => this.keepIdleTime());
  }

  /** The coins that will fly are counted by the time that is being claimed. */
  private keepIdleTime(): void {
    SysRef.combatInfoManager.cumulativeTimer = SysRef.campaign.afkTime;
  }
}

/** What titles, those of the guild's country and the museum add, in ten-thousandths. */
function huntBonus(kind: number): number {
  const ofTitles = SysRef.titleManager.getExtraValByType(kind) + SysRef.clanBattleManager.getHuntBonus(kind);
  return ofTitles + SysRef.collectionManager.getSpecialValueByType(kind);
}

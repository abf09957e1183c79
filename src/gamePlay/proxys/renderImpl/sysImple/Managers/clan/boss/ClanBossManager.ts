/*
 * Runs the guild boss window: choosing a chapter, fighting or sweeping its boss, and buying fights
 * and a buff. Two streams from the server feed it: `info`, the state of the chain, and `rankings`,
 * which hold each boss's health and damage. `select` sets the chapter and asks for its ranking,
 * and `draw` derives everything shown from both. An action passes through a price or confirmation
 * box first, so what may have changed meanwhile is checked again on confirming. A fight bought for
 * immediate use is remembered in `boughtFor` until the purchase is answered.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type {
  stClanBossDamageDB_rank,
  stReturnClanBossDamageRank,
  stSyncClanBossInfo,
} from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { cStr } from '#game/kyr/render/sysTools/richText';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guildbossUI } from '#ui/guildbossUI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { ModelType } from '../../card/ModelType.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { MessageBoxCostA } from '../../Others/MessageBoxCostA.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { ClanCmd, ClanCode } from '../ClanCmd.ts';
import { ClanRoom, NoGuildText } from '../ClanRoom.ts';
import { ClanDot, takesPartIn } from '../clanDots.ts';
import { asked, clanPicture, GREY } from '../clanWords.ts';
import { BossGp, bossTerms, ClanBossRwdTpl, ClanBossTpl } from './bossRules.ts';
import { ClanBossCmd } from './ClanBossCmd.ts';
import { ClanBossDmgTip } from './ClanBossDmgTip.ts';
import { ClanBossRwdTip } from './ClanBossRwdTip.ts';

const Text = {
  RAISE: 12,
  TOO_POOR: 154,
  SWEEP: 345,
  FIGHT: 346,
  YES: 584,
  HELP: 875,
  ASK_BUY: 962,
  NO_RANKING: 963,
  ACTIVATE: 964,
  ASK_BUFF: 965,
  LOCKED: 966,
  ASK_SWEEP: 967,
  ASK_SWEEP_END: 968,
  SWEEPS_BY: 969,
  USED_UP: 970,
  ASK_BUY_AND_GO: 1018,
};
/**
 * Stands in until the first sync; its index of 0 makes `current` the first chapter.
 */
const NO_SYNC = { index: 0, daily: 0, buy: 0, buffLev: 0, buffSec: 0 };

const { BOSS_BOUGHT, BOSS_NO_BUYS, BOSS_YB } = ClanCode;
const chapters = () => ClanBossTpl.all;
const isMine = ({ ownerId }: stClanBossDamageDB_rank) => ownerId === LoginInfo.loginOnlyID;

/** The chain of bosses that a guild wears down together, one a chapter. */
export class ClanBossManager extends ClanRoom<guildbossUI> {
  protected override readonly noGuildText = NoGuildText.FOR_BATTLES;
  private info: stSyncClanBossInfo = NO_SYNC;
  /** By the boss. */
  private readonly rankings = new Map<number, stReturnClanBossDamageRank>();
  /**
   * Unset while the window is closed, which makes `draw` do nothing.
   */
  private selected?: ClanBossTpl;
  /** A fight is being bought to be used at once: in a battle, or else in a sweep. */
  private boughtFor?: boolean;
  private model?: PlayerUIRole | null;

  constructor() {
    super(guildbossUI, { funcId: FunID.CLAN_BOSS });
  }

  override initManager(): void {
    this.listen(ClanBossCmd.MSG_INFO, this.updateInfo);
    this.listen(ClanBossCmd.RET_DMG_RANK, (ranking) => {
      this.rankings.set(ranking.bossId, ranking);
      this.refresh();
    });
    this.onResult(ClanCmd.MSG_CODE, [BOSS_BOUGHT, BOSS_NO_BUYS, BOSS_YB], this.useBought);
    // Health and damage belong to the guild just left or to an earlier session, and a purchase
    // still pending there must not start a fight here.
    this.listen([ClanCmd.RET_EXITED, Session.ENTERED], () => {
      this.boughtFor = undefined;
      this.rankings.clear();
    });
    this.listen([ClanCmd.CLAN_UPDATED, UINotice.MASTER_LEVEL_CHANGE], this.refresh);
    // Fights that would have to be bought first don't light the dot. A boss whose ranking hasn't
    // come counts as alive.
    RDBinder.watch(this, ClanDot.BOSS, () => {
      return takesPartIn(FunID.CLAN_BOSS) && this.terms.fights > 0 && !this.isKilled(this.current);
    });
  }

  private get terms() {
    return bossTerms(this.info, serverTime(), (id) => this.getGpV(id));
  }

  private get current(): ClanBossTpl {
    // `index` counts from 1: 3 gives the third chapter, 0 the first, and one beyond the end the
    // last.
    return chapters()[(this.info.index || 1) - 1] ?? chapters().at(-1)!;
  }

  private isKilled({ id, bossID }: ClanBossTpl): boolean {
    // Chapters before the current one are over without asking. The current one needs a ranking
    // with a health of 0, which is how the last boss of the chain can be told to be dead.
    return id < this.current.id || this.rankings.get(bossID)?.bosshp === 0;
  }

  /** Of the selected chapter. */
  private get ranking(): stReturnClanBossDamageRank | undefined {
    return this.selected && this.rankings.get(this.selected.bossID);
  }

  private get bestDamage(): number {
    // Gives 0 both when the player hasn't hurt this boss and when its ranking isn't there yet.
    return Number(this.ranking?.infos.find(isMine)?.highestVal ?? 0);
  }

  /** Others fight on: who looks at an older chapter stays there. */
  private updateInfo(sync: stSyncClanBossInfo): void {
    // Read before `info` is replaced, because `current` is derived from it.
    const before = this.current;
    const follows = this.isOpen && this.selected === before;
    this.info = sync;
    // Who was on the current chapter moves on with the guild. If the chapter is the same,
    // selecting it again fetches a fresh ranking.
    if (follows && this.current !== before) this.autoSelect();
    else if (follows) this.select(before);
    this.refresh();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // If `openByCombating` gives true, this window stays closed.
    return super.beforeOpen() && !SysRef.clanBossField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    view.listBoss.selectHandler = (index) => this.onListSelect(index);
    view.btnChlg.on('tap', this, () => this.reqChlg(true));
    view.btnSweep.on('tap', this, () => this.reqChlg(false));
    view.btnAdd.on('tap', this, this.buyFight);
    view.btnBuff.on('tap', this, this.buyBuff);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnRank.on('tap', this, () =>
      this.ranking ? ClanBossDmgTip.getMe().open(this.ranking) : SendMsgTools.msgByID(Text.NO_RANKING),
    );
    view.btnRwd.on('tap', this, () => {
      const arr = ClanBossRwdTpl.all.filter((row) => row.bossID === this.selected?.id);
      // A player who isn't in the ranking gets -1 + 1 = 0, and the leader gets 1.
      ClanBossRwdTip.getMe().open({ arr, rank: (this.ranking?.infos.findIndex(isMine) ?? -1) + 1 });
    });
  }

  override afterOpen(): void {
    this.autoSelect();
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
    this.model?.dispose();
    // `selected` must go together with the model: `select` builds a model just when the chapter
    // changes, so reopening on the same chapter would otherwise show none.
    this.model = this.selected = undefined;
  }

  private autoSelect(): void {
    this.select(this.current);
    // Leaves earlier chapters in view: for id 5 it scrolls to index 2.
    this.view.listBoss.scrollTo(this.current.id - 3);
  }

  private onListSelect(index: number): void {
    const chapter = chapters()[index];
    if (!chapter) return;
    // The highlight comes from `isSelected`, so the list's own selection is reset and the same
    // cell can be chosen again. Should the handler be called with -1, it finds no chapter and
    // returns.
    this.view.listBoss.selectedIndex = -1;
    if (chapter.id > this.current.id) SendMsgTools.msgByID(Text.LOCKED);
    else if (chapter !== this.selected) this.select(chapter);
  }

  private select(chapter: ClanBossTpl): void {
    // Refreshing the same chapter keeps its model and just asks for the ranking.
    if (chapter !== this.selected) {
      const hero = QueryTools.getCretTpl(chapter.bossID, true);
      this.model?.dispose();
      this.model = hero && ModelType.getUIModel(hero.sign, false, true);
      if (this.model) this.view.boxModel.addChild(this.model);
    }
    this.selected = chapter;
    this.sendRpcNotice(ClanBossCmd.REQ_DMG_RANK, { bossId: chapter.bossID });
    this.draw();
  }

  override draw(): void {
    const { view, selected, ranking, terms } = this;
    if (!selected) return;
    // Rebuilt on each draw, since a sync or a ranking can change which chapters are locked or
    // killed.
    view.listBoss.array = chapters().map((tpl) => ({
      tpl,
      isSelected: tpl === selected,
      isLocked: tpl.id > this.current.id,
      isKilled: this.isKilled(tpl),
    }));
    view.labBossName.text = selected.bossName;
    view.labChapter.text = selected.desc;
    view.listChlgRwd.array = selected.chlgRwds;
    view.listKillRwd.array = selected.killRwds;
    // Three places are drawn however few have fought. `rank` comes after the spread so that it
    // holds for an empty place too, and `isUnknown` keeps a place from being called vacant before
    // the ranking has come.
    view.listDmg.array = [0, 1, 2].map((i) => ({ ...ranking?.infos[i], rank: i + 1, isUnknown: !ranking }));

    const isKilled = this.isKilled(selected);
    const life = isKilled ? 0 : Number(ranking?.bosshp ?? 0) / selected.maxhp;
    view.barHp.value = life;
    // Rounded up, so a living boss never reads 0%: 2,000 of 1,000,000 shows 1%. With no ranking
    // the text stays blank instead of claiming 0%.
    view.labHp.text = isKilled || ranking ? `${Math.ceil(life * 100)}%` : '';
    view.btnChlg.disabled = view.btnSweep.disabled = isKilled;
    // Grayed when no fight is left and none can be bought; `reqChlg` then tells the player so.
    view.btnChlg.gray = view.btnSweep.gray = !terms.fights && !terms.buys;
    // A sweep goes by the player's best damage, so he must have hurt the boss before.
    view.btnSweep.visible = isKilled || this.bestDamage > 0;
    view.imgTipChlg.visible = !isKilled && terms.fights > 0;
    view.labTimes.text = `${terms.fights}/${this.getGpV(BossGp.FREE_FIGHTS)}`;
    view.labBuyTimes.text = `${terms.buys}）`;
    view.btnAdd.gray = !terms.buys;
    this.showBuff();
  }

  private showBuff(): void {
    const { htmlBuff, btnBuff, labBuffTime } = this.view;
    const { buff, canRaiseBuff } = this.terms;
    // Without a buff the first level is described, as a preview of what activating gives.
    htmlBuff.html = this.describeBuff(buff || 1, 24);
    // Three cases: a buff in force can be raised, one that was bought but no longer counts has its
    // own picture, and the last is for none at all.
    btnBuff.skin = clanPicture(buff ? 'sbtn_shengji.png' : this.info.buffLev ? 'sbtn_jh.png' : 'sbtn_jihuo.png');
    btnBuff.visible = canRaiseBuff;
    // The redraw at the end lets the text and button follow the expired buff. Without a buff the
    // countdown gets 0.
    TimerServer.countDown(buff && this.info.buffSec, this, labBuffTime, this.redraw, '（[hh]:[mm]:[ss]后失效）');
  }

  /** In one colour and size, whatever the status has in battles. */
  private describeBuff(level: number, size: number): string {
    const levels = StatusTpl.peek(this.getGpV(BossGp.BUFF));
    // Takes out colour and size codes with a space after them: `c:ff0000 s:1a +5%` becomes `+5%`.
    return StrTools.formatHTML(levels?.[level]?.desc.replace(/c:[0-9a-f]{6} ?|s:[0-9a-f]{2} ?/g, ''), GREY, size);
  }

  // ---- what it sends ----

  private reqChlg(battle: boolean): void {
    // A fight in hand is used at once, a sweep after one more question. With none in hand the
    // player is offered to buy one and go, unless no purchase is left or one is still on its way.
    const { fights, buys, fightPrice } = this.terms;
    const word = StrTools.toStr(battle ? Text.FIGHT : Text.SWEEP);
    if (fights > 0) {
      if (battle) this.challenge(true);
      else this.askToSweep();
    } else if (!buys) SendMsgTools.msgByID(Text.USED_UP, [word]);
    else if (!this.isBuying()) {
      const sweepsBy = battle ? '' : asked(StrTools.toStr(Text.SWEEPS_BY, [this.bestDamage]));
      const desc = `${asked(StrTools.toStr(Text.ASK_BUY_AND_GO, [word]))}<br/>${sweepsBy}`;
      askPrice(Text.ASK_BUY_AND_GO, desc, fightPrice, Text.YES, () => {
        // The order matters: `orderFight` clears `boughtFor`, so the purpose is noted after it,
        // and just if the player could pay.
        if (this.orderFight(fightPrice)) this.boughtFor = battle;
      });
    }
  }

  private askToSweep(): void {
    const [start, end] = [StrTools.toStr(Text.ASK_SWEEP), `${StrTools.toStr(Text.ASK_SWEEP_END)}？`];
    const question = cStr(start, GREY) + cStr(String(this.bestDamage), '#bed580') + cStr(end, GREY);
    MessageBox.showMsg(question, () => this.challenge(false));
  }

  /** While he was asked whether he sweeps, somebody else may have felled the boss. */
  private challenge(battle: boolean): void {
    // `bestDamage` belongs to the selected chapter. If the boss fell while the box was open, the
    // window may have moved on to the next one, where the player has no damage yet.
    if (!battle && !this.bestDamage) SendMsgTools.msgByOper(ClanCmd.MSG_CODE, ClanCode.BOSS_FALLEN);
    else this.request(ClanBossCmd.REQ_CHLG, { battle }, [ClanCmd.MSG_CODE, ClanBossCmd.MSG_INFO]);
  }

  private useBought({ dwRet }: OperResult): void {
    const battle = this.boughtFor;
    // Cleared for a refusal as well, so that a later purchase doesn't set off this fight.
    this.boughtFor = undefined;
    // who has left meanwhile keeps it for later
    if (battle !== undefined && dwRet === BOSS_BOUGHT && this.isOpen) this.challenge(battle);
  }

  private buyFight(): void {
    const { buys, fightPrice } = this.terms;
    if (!buys) SendMsgTools.msgByOper(ClanCmd.MSG_CODE, ClanCode.BOSS_NO_BUYS);
    else if (!this.isBuying()) {
      const question = asked(StrTools.toStr(Text.ASK_BUY));
      askPrice(Text.ASK_BUY, question, fightPrice, Text.YES, () => this.orderFight(fightPrice));
    }
  }

  /** Each purchase raises the price of the next. */
  private isBuying(): boolean {
    return this.isOnItsWay(ClanBossCmd.REQ_BUY_TIME);
  }

  /** Gives whether the player could pay for it. */
  private orderFight(price: number): boolean {
    const canPay = MyLogicData.totalYB() >= price;
    // A plain purchase must not inherit the purpose of an earlier one.
    this.boughtFor = undefined;
    if (canPay) this.request(ClanBossCmd.REQ_BUY_TIME, undefined, ClanCmd.MSG_CODE);
    else SendMsgTools.msgByID(Text.TOO_POOR);
    return canPay;
  }

  private buyBuff(): void {
    // The level and price are those at the time of asking; the level is compared again on
    // confirming.
    const { buff, buffPrice } = this.terms;
    const verb = buff ? Text.RAISE : Text.ACTIVATE;
    // Spaces inside the button's word are taken out before it goes into the sentence.
    const question = asked(StrTools.toStr(Text.ASK_BUFF, [StrTools.toStr(verb).replaceAll(' ', '')]));
    // Describes the level being bought: 1 when there is no buff, 3 when the buff is at 2.
    askPrice(Text.ASK_BUFF, `${question}<br/>${this.describeBuff(buff + 1, 28)}`, buffPrice, verb, () => {
      // somebody else may have raised it meanwhile, and with it the price
      if (this.terms.buff !== buff) SendMsgTools.msgByOper(ClanCmd.MSG_CODE, ClanCode.BUFF_CHANGED);
      else this.request(ClanBossCmd.REQ_ADD_BUFF, undefined, [ClanCmd.MSG_CODE, ClanBossCmd.MSG_INFO]);
    });
  }
}

/**
 * `fun` runs after the player's answer, so callers put checks on money or on the buff's level
 * inside it, not before the call.
 */
function askPrice(about: number, desc: string, costNum: number, confirmText: number, fun: () => unknown): void {
  MessageBoxCostA.getMe().open({
    about,
    desc,
    costType: CoinType.YB,
    costNum,
    confirm: StrTools.toStr(confirmText),
    fun,
  });
}

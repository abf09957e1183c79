/*
 * Picks the boss and the reward rows of the current day from the period's tables, then derives
 * thresholds from them and from the server's record in `info`. The panel, the dot and the reward
 * list all read these thresholds, so they agree on what is waiting. A fight starts in the
 * formation window, whose save callback sends the request. When the record changes while the
 * reward list shows this event, the list is opened again with the new values.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { kaifuhuodongzi5UI } from '#ui/kaifuhuodongzi5UI';
import { SysRef } from '../../../SysRef.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { libraRowOf } from '../../card/libra/CardLibraTpl.ts';
import { shownHeroOf } from '../../card/libra/campPage.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { RankID } from '../../rank/RankID.ts';
import { ActOperate } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import { sendActOperate } from '../sendActOperate.ts';
import { NewSerBattleRwd } from './NewSerBattleRwd.ts';
import { NewSerBattleRwdTpl, NewSerBattleTpl } from './NewSerBattleTpl.ts';
import { isWaiting, type Threshold, thresholdsOf } from './thresholds.ts';

const Text = { DAY: 1221, RULES: 1275 };

/** The boss trial: another boss each day, rewards for the best damage of the day, and a ranking by the sum of those. */
export class NewSerBattle extends ActivityImpl<kaifuhuodongzi5UI> {
  private boss?: NewSerBattleTpl;
  private _battleRwdTpls: readonly NewSerBattleRwdTpl[] = [];
  private _cardModel?: ShownFigure;

  constructor(id: number, frame: ActFrameManager) {
    super(kaifuhuodongzi5UI, id, frame);
  }

  // ---- what it knows ----

  override renderTpls(): void {
    super.renderTpls();
    // `nDay` counts from 0 and the tables count from 1: on `nDay` 2 the rows of day 3 are taken.
    const isToday = ({ day }: { day: number }) => day === this.nDay + 1;
    this.boss = NewSerBattleTpl.peek(this.seqID)?.find(isToday);
    const rewards = NewSerBattleRwdTpl.peek(this.seqID) ?? [];
    this._battleRwdTpls = rewards.filter(isToday);
  }

  private get bestDamage(): number {
    // The best damage of the day is in `value`; the ranking button passes `value2` instead.
    return Number(this.info.value);
  }

  private get thresholds(): Threshold[] {
    return thresholdsOf(this._battleRwdTpls, this.bestDamage, (place) => this.isAwarded(place));
  }

  /** It also shines until the player has had a look. */
  override checkTip(): boolean {
    return !this._uiInited || this.thresholds.some(isWaiting);
  }

  override infoUpdate(): void {
    // The list keeps the thresholds computed when it was opened, so without this a claimed row
    // would go on waiting there.
    if (NewSerBattleRwd.getMe().isFor(this.actType)) this.showRewards();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // The battlefield is asked first: if `openByCombating` returns true, this answers false.
    return !SysRef.newSerBattleField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    this._cardModel = new ShownFigure(view.boxModel);
    view.btnRwd.on('tap', this, this.showRewards);
    view.btnRank.on('tap', this, () =>
      ActivityRankPanel.getMe().openByType(RankID.NEWSER_BATTLE, Number(this.info.value2), '', true, false, this._tpls),
    );
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
    // Nothing is sent on the tap itself. `battle` runs as the formation's save callback.
    view.btnBattle.on('tap', this, () =>
      SysRef.cardFormatManager.openID(FmtType.HUNT_ATK, { isChlg: true, reqSaveCallBack: () => this.battle() }),
    );
    this.refreshTip();
  }

  override renderPanel(): void {
    this.renderBoss();
    this.renderDamage();
  }

  private renderBoss(): void {
    const { view, boss } = this;
    this._cardModel!.show(boss?.model);
    view.labName.text = boss?.name ?? '';
    view.labDay.text = StrTools.toStr(Text.DAY, [this.nDay + 1]);
    view.htmlDesc.html = boss ? StrTools.formatHTML(boss.statusDesc) : '';
    view.btnBattle.disabled = !boss;
    // Signs without a row in the library are dropped, so the list can be shorter than `cards`.
    view.listCard.array = (boss?.cards ?? []).flatMap((sign) => libraRowOf(sign) ?? []).map(shownHeroOf);
    // `readSkillTemplate` is called for its effect on the record, so the record has to exist
    // before the call and is returned after it.
    view.listSkill.array = (boss?.skill ?? []).map(({ type: dwBaseId, value: dwLevel }) => {
      const skill = { dwBaseId, dwLevel, act: true };
      QueryTools.readSkillTemplate(skill);
      return skill;
    });
  }

  private renderDamage(): void {
    const { view, thresholds, bestDamage } = this;
    const last = thresholds.at(-1);
    // The bar aims at the first row not yet claimed, or at the last when all are. With rows at
    // 100, 500 and 1000, the first claimed and a best of 300, it shows 300/500 and stands at 0.6.
    // A row that is reached but unclaimed stays the target, and the cap at 1 keeps the bar full.
    const target = (thresholds.find(({ hasGet }) => !hasGet) ?? last)?.tpl.dmg;
    view.proVal.visible = target !== undefined;
    // A target of 0 or none leaves the bar at 0, which avoids dividing by zero.
    view.proVal.value = target ? Math.min(1, bestDamage / target) : 0;
    view.labPro.text = target ? `${bestDamage}/${target}` : '';
    view.imgRwdTip.visible = thresholds.some(isWaiting);
    // Shown until the damage reaches the last row; a day without rows shows nothing.
    view.imgTipBattle.visible = last !== undefined && !last.canGet;
  }

  override afterOpen(): void {
    super.afterOpen();
    SysRef.newSerBattleField.open2Combat = true;
  }

  override afterClose(): void {
    // Called without a model, as `renderBoss` also does on a day without a boss.
    this._cardModel!.show();
  }

  private showRewards(): void {
    NewSerBattleRwd.getMe().open(this._battleRwdTpls, this.info.awardedBit, this.bestDamage);
  }

  // ---- what it sends ----

  battle(): void {
    sendActOperate(this.actType, ActOperate.BATTLE, this.nDay + 1);
  }
}

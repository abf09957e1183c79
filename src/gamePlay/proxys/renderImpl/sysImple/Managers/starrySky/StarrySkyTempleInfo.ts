/*
 * Shows a single point with its holder, title and boss, and leads the player into the fight.
 * `open` sets the point and forgets the old detail; the answer to `askServer` brings the new one,
 * starts the cool-down and redraws. A broadcast that names another holder makes it ask again.
 * `challenge` goes from the refusal to the warning about leaving a point, then to the formation,
 * and sends the request from the formation's callback. `row`, `title` and `refusal` are derived
 * from `point` and `detail` at each use.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbReturnXingkongDetail, stXingkongData } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { xingkongshendian1UI } from '#ui/xingkongshendian1UI';
import { SysRef } from '../../SysRef.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { ModelType } from '../card/ModelType.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { TitleTpl } from '../title/TitleTpl.ts';
import { CHALLENGE_LEVELS, mayChallenge, StarrySkyCmd } from './StarrySkyCmd.ts';
import { StarrySkyTempleReport } from './StarrySkyTempleReport.ts';
import type { StarrySkyTpl } from './tpl/StarrySkyTpl.ts';

const Text = { CHALLENGE: 346, HIS_OWN: 636, RANK: 726 };
const TO_THE_ARENA = 2;
/** Whoever is taller is drawn smaller, so that wings and tail stay on his card. */
const TALLEST = 310;
const TAKEN = '这个位置刚刚易主，守护者更强了';
const LEAVES = '您已占领了一个位置。挑战成功后，原来的位置和称号都会失去，是否继续？';

/**
 * Gives 0 for a missing point, a missing owner and an empty id alike, so that these compare as the
 * same: nobody.
 */
const holderOf = (point?: stXingkongData | null) => point?.ownerinfo?.owneronlyid || 0;

/** One point of the temple, and the way to its boss. */
export class StarrySkyTempleInfo extends ManagerBase<xingkongshendian1UI> {
  private point = 1;
  /** Unknown until it has come. */
  private detail?: pbReturnXingkongDetail;
  /**
   * Owned by this panel: `showBoss` disposes of the old figure before it makes another.
   */
  private boss?: PlayerUIRole;
  private readonly coolDown = new TimerServer(TimerCountMode.COUNT_DOWN, true);

  constructor() {
    super(xingkongshendian1UI, { free: true });
  }

  open(point: number): void {
    this.point = point;
    // Without this the panel would show the holder and rank of the point visited before until the
    // answer comes.
    this.detail = undefined;
    this.openMe();
  }

  override initManager(): void {
    this.listen(StarrySkyCmd.RET_DETAIL_STATTYSKY, (detail) => {
      // An answer may come late, after the player has gone to another point or closed the panel;
      // it would then overwrite the wrong detail or start a count that nobody stops.
      if (detail.info?.index !== this.point || !this.isOpen) return;
      this.detail = detail;
      this.coolDown.startCount(detail.leftcd * 1000);
      this.redraw();
    });
    // somebody else may have taken it
    this.listen(StarrySkyCmd.MSG_UPDATA_STATTYSKY, ({ infos }) => {
      // Until the first detail is there, there is no holder to compare with.
      if (!this.isOpen || !this.detail) return;
      const now = infos.find(({ index }) => index === this.point);
      if (holderOf(now) !== holderOf(this.detail.info)) this.askServer();
    });
  }

  private get row(): StarrySkyTpl | undefined {
    // Level 1 stands in while the detail is unknown or its level is 0, so that title and boss can
    // be drawn at once.
    return SysRef.starrySky.getStarrySkyTpl(this.point, this.detail?.level || 1);
  }

  /** What the point brings to its holder. */
  get title(): TitleTpl | null {
    return this.row ? TitleTpl.get(this.row.title) : null;
  }

  override initPanel(): void {
    const { btnChallenge, btnReport, labToRank } = this.view;
    btnChallenge.on('tap', this, this.challenge);
    btnReport.on('tap', this, () => StarrySkyTempleReport.getMe().open(this.point));
    labToRank.on('tap', this, () => GameAction.doAction(TO_THE_ARENA));
    this.coolDown.timerListener = (left) => this.showCoolDown(Number(left));
  }

  override afterOpen(): void {
    this.view.radioGroup.selectedIndex = 0;
    // Frees the button and gives it its label, as the timer reports nothing before the detail has
    // started it.
    this.showCoolDown(0);
  }

  override askServer(): void {
    this.sendRpcNotice(StarrySkyCmd.REQ_DETAIL_STATTYSKY, { info: { index: this.point } });
  }

  override afterClose(): void {
    this.coolDown.stopCount();
    // Called without a model, it only disposes of the figure.
    this.showBoss();
  }

  override draw(): void {
    const { view, detail, row, title } = this;
    // An `ownerinfo` with an empty id counts as no holder.
    const holder = detail?.info?.ownerinfo?.owneronlyid ? detail.info.ownerinfo : undefined;
    FeatureTool.setTitleRes(view.imgTitle, title?.id ?? 0);
    view.listBaseAttr.array = splitAsPair(title?.attr ?? '');
    view.boxPlayer.visible = holder !== undefined;
    // Shown once it is known that nobody holds the point; while the detail is missing, neither
    // this nor the holder's box is visible.
    view.labNoTip.visible = detail !== undefined && !holder;
    view.labCondition.text = row?.condition ?? '';
    view.labRank.text = detail ? detail.racerank || '暂无' : '';
    view.labLevel.text = detail?.level ?? '';
    // Gray is only a look: the tap must still arrive, because `challenge` then tells the reason.
    // During the cool-down the button is really disabled.
    view.btnChallenge.gray = this.refusal !== undefined;
    this.showBoss(row?.model);
    if (!holder) return;
    view.imgPort.resID = FeatureTool.getIcon(holder.headid);
    FeatureTool.setCosPortBorder(view.imgBorder, holder.headframeid);
    view.labName.text = holder.szname;
  }

  private showBoss(model?: number): void {
    this.boss?.dispose();
    this.boss = model ? this.view.boxMedel.addChild(ModelType.createUIModel(model)) : undefined;
    this.boss?.fitInto(TALLEST);
  }

  private showCoolDown(ms: number): void {
    const { btnChallenge } = this.view;
    btnChallenge.disabled = ms > 0;
    btnChallenge.label = ms > 0 ? String(Math.round(ms / 1000)) : StrTools.toStr(Text.CHALLENGE);
  }

  /** Why he can't fight here: the arguments of the text that says so. */
  private get refusal(): Parameters<typeof SendMsgTools.msgByID> | undefined {
    const { detail, row } = this;
    // Unknown is not a refusal; `challenge` tests for missing data itself before it looks here.
    if (!detail || !row) return undefined;
    if (detail.info?.ownerinfo?.owneronlyid === LoginInfo.loginOnlyID) return [Text.HIS_OWN];
    // With a condition of 10, place 10 may fight, while 11 and 0, which is no place, are refused.
    return mayChallenge(detail.racerank, row.condition) ? undefined : [Text.RANK, [row.condition]];
  }

  private challenge(): void {
    // `detail` is held as it was at the tap, to be compared with `this.detail` when the formation
    // is done.
    const { detail, row, refusal, point: index } = this;
    if (!detail || !row) return;
    // Read now, before the formation opens: the third choice, index 2, means 10 levels more.
    const level = CHALLENGE_LEVELS[this.view.radioGroup.selectedIndex];
    const fight = () => {
      // The level is what tells a change of hands: an equal one means the boss is still the one he
      // chose to fight.
      if (this.detail?.level === detail.level) {
        this.request(StarrySkyCmd.REQ_BOSS_STATTYSKY, { index, level }, CombatCmd.INFO_COMBAT);
        return;
      }
      // whoever has taken it while he lined up has made its guardian stronger: he chooses anew
      SysRef.cardFormatManager.closeMe();
      SendMsgTools.message(TAKEN);
    };
    if (refusal) SendMsgTools.msgByID(...refusal);
    else
      this.askToLeave(() =>
        SysRef.cardFormatManager.openID(FmtType.HUNT_ATK, { isChlg: true, reqSaveCallBack: fight }),
      );
  }

  /** Nobody holds two points: who wins one leaves the other. */
  private askToLeave(goOn: () => void): void {
    // While the holders are unknown the list is empty, and he goes on without being asked.
    const holders = [...(SysRef.starrySky.starrySkyInfo?.values() ?? [])];
    if (holders.some(({ owneronlyid }) => owneronlyid === LoginInfo.loginOnlyID)) MessageBox.showMsg(LEAVES, goOn);
    else goOn();
  }
}

import type { pbReturnLordAndSlaveTargetDetail, stDisplayInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { dilao4UI } from '#ui/dilao4UI';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { relicsIn } from '../card/format/formatRules.ts';
import { relicSkill } from '../card/format/relics.ts';
import { onGrid } from '../card/format/teamSides.ts';
import { genCard, getCards } from '../card/shownHeroes.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { DilaoCmd, DilaoCode, DilaoQuery } from './DilaoCmd.ts';
import { picture, Sign, showFace } from './dilaoViews.ts';

const Text = { BEAT_HIM: 2046, BEAT_HIS_LORD: 2047, BEAT_MY_LORD: 2048 };

/** The player who has to be beaten: for a vassal, or for one's own freedom. */
export class TarInfoPanel extends ManagerBase<dilao4UI> {
  /** Whom it is about. That is another one than is shown if he has a lord. */
  private onlyid: Id = 0;
  private rival: Id = 0;
  private detail!: pbReturnLordAndSlaveTargetDetail;
  private isRevolt = false;

  constructor() {
    super(dilao4UI, { free: true });
  }

  override initManager(): void {
    this.onResult(DilaoCmd.REQ_OPER, DilaoCode.OTHER_RIVAL, () => {
      if (this.isOpen) this.ask(this.onlyid, this.onlyid);
    });
  }

  /** Asks for the rival who stands between the player and `onlyid`. The answer opens it. */
  ask(onlyid: Id, rival: Id): void {
    this.onlyid = onlyid;
    this.rival = rival;
    this.request(DilaoCmd.REQ_OPER, { qType: DilaoQuery.EQ_DETAIL, parm1: rival }, DilaoCmd.MSG_TAR);
  }

  showPanel(detail: pbReturnLordAndSlaveTargetDetail, isRevolt: boolean): void {
    // of two who were tapped in a row, the first would be shown and the second fought
    if (!this.onlyid || detail.target?.onlyId !== this.rival) return;
    const lord = !isRevolt && this.rival === this.onlyid && detail.target.lordOnlyId;
    if (lord) {
      // he was free when he was listed
      this.ask(this.onlyid, lord);
      return;
    }
    this.detail = detail;
    this.isRevolt = isRevolt;
    this.openMe();
  }

  /** Whoever is the player's lord by now is the one to revolt against; nobody, once he has been set free. */
  follow(lord: Id): void {
    this.redraw();
    if (!this.isOpen || !this.isRevolt || this.rival === lord) return;
    if (lord) this.ask(lord, lord);
    else this.closeMe();
  }

  override initPanel(): void {
    this.view.btnCha.on('tap', this, this.fight);
    this.view.btnFormat.on('tap', this, () => SysRef.cardFormatManager.openID(FmtType.HUNT_ATK));
  }

  override draw(): void {
    const { view, isRevolt } = this;
    const { target, displayinfo } = this.detail;
    const { myname = '', headId, headframeid } = displayinfo?.simpleinfo ?? {};
    const { power, maxPower } = SysRef.dilaoManager;
    const capture = target?.onlyId === this.onlyid ? Text.BEAT_HIM : Text.BEAT_HIS_LORD;
    view.labTitle.text = isRevolt ? '反叛领主' : '招募附庸';
    view.labTip.text = StrTools.toStr(isRevolt ? Text.BEAT_MY_LORD : capture);
    view.imgSign.skin = picture(isRevolt ? Sign.LORD : target?.lordOnlyId ? Sign.HELD : Sign.FREE);
    view.labName.text = SysRef.othersManager.getPlatformName(myname);
    view.boxCP.cp = Number(target?.scoreVal ?? 0);
    view.labPower.text = `${power}/${maxPower}`;
    view.btnCha.gray = power <= 0;
    showFace(view.imgHead, view.imgBorder, headId, headframeid);
    if (displayinfo) this.drawTeam(displayinfo);
  }

  private drawTeam(display: stDisplayInfo): void {
    const { view } = this;
    const heroes = getCards(display, FmtType.HUNT_ATK).map(
      (hero) => hero && genCard(hero.cardid, hero.lev, hero.spiritlv, true, hero.limitoverlv),
    );
    const worn = relicsIn(display.formationggw.find(({ belongtype }) => belongtype === FmtType.HUNT_ATK)?.godweapons);
    const skills = worn.flatMap((id) => relicSkill(display.godweapons.find(({ index }) => id && index === id)) ?? []);
    view.listGround.array = Camp.MON_POS.map(() => null);
    view.listCard.array = onGrid(Camp.MON_POS, [...heroes.entries()]);
    view.listSkill.array = skills;
    view.labNothing.visible = skills.length === 0;
  }

  override afterClose(): void {
    this.onlyid = 0;
  }

  private fight(): void {
    const qType = this.isRevolt ? DilaoQuery.EQ_REVOLD : DilaoQuery.EQ_FIGHT;
    if (SysRef.dilaoManager.power <= 0) SendMsgTools.message('精力不足');
    else this.request(DilaoCmd.REQ_OPER, { qType, parm1: this.onlyid }, DilaoCmd.RET_CHA);
  }
}

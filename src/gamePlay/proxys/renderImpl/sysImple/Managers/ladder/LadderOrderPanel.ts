/*
 * Compares the chosen rival's teams with the player's own and starts the challenge. `showPanel`
 * keeps the rival, and `draw` joins him with the current state of `SysRef.ladderManager`. From
 * there the buttons lead to the attack line-up, to a purchase or to the manager's `challenge`.
 * Apart from the rival no ladder state is kept here, so the manager redraws this panel when teams,
 * counts or the player's rank come in.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbFullDataFormationTeam, pbHeroInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { kuafujingji5UI } from '#ui/kuafujingji5UI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { asAttack, hasEmptyTeam, heroGrid } from '../card/format/teamSets.ts';
import { monsterGrid, ownSide, type TeamSide } from '../card/format/teamSides.ts';
import type { EditedTeam } from '../card/format/teams.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RankType } from '../rank/RankType.ts';
import { LadderCmd } from './LadderCmd.ts';
import { TEAMARR } from './ladderRules.ts';
import { isMe, isRot, showFace, showMyFace, shownName } from './rivals.ts';

/**
 * A robot's cards are reduced to pairs of card id and position for the monster grid, with 0 for a
 * missing card; a player's cards are laid out whole on `Camp.MON_POS`.
 */
function rivalSide(index: number, team: pbFullDataFormationTeam, isRobot: boolean): TeamSide {
  const { cardinfos, fightscoreval, godweapons } = team;
  const fmts = isRobot
    ? monsterGrid(cardinfos.map(({ cardinfo, cardpos }) => [cardinfo?.cardid ?? 0, cardpos]))
    : heroGrid(Camp.MON_POS, cardinfos);
  return { index, cp: Number(fightscoreval), fmts, godweapon: godweapons };
}

/** Before a challenge: the rival's three defences beside the player's three attacks. */
export class LadderOrderPanel extends ManagerBase<kuafujingji5UI> {
  private rivalInfo?: pbHeroInfo;

  constructor() {
    super(kuafujingji5UI, { free: true });
  }

  /** The player wants the result without the battles. */
  get skip(): boolean {
    // The manager asks this even if the panel has never been opened. The button doesn't exist
    // then, and the battles count as not skipped.
    return this._uiInited && this.view.btnSkip.selected;
  }

  showPanel(rival: pbHeroInfo): void {
    this.rivalInfo = rival;
    this.openMe();
  }

  override beforeOpen(): boolean {
    // `draw` and `challenge` take the rival and his `display` for granted, so the panel must not
    // open without them.
    return Boolean(this.rivalInfo?.display);
  }

  override initPanel(): void {
    this.view.btnFmt.on('tap', this, this.openAttackFmt);
    this.view.btnChlg.on('tap', this, this.challenge);
  }

  override afterOpen(): void {
    this.view.listTeam.scrollTo(0);
  }

  override draw(): void {
    const { view } = this;
    const { therank, emenyTeams, display } = this.rivalInfo!;
    const { szName, onlyId, lev, headId, headFrameId } = display!;
    const { myRank, attackTeams, canFight, canBuy } = SysRef.ladderManager;
    view.labName1.text = shownName(szName, onlyId);
    view.labLev1.text = lev;
    view.labRank1.text = therank;
    showFace(view.imgHead1, view.imgBorder1, headId, headFrameId);
    view.labName2.text = MyLogicData.name;
    view.labLev2.text = MyLogicData.getLevel();
    RankType.setRankRes(myRank, view.labRank2);
    showMyFace(view.imgHead2, view.imgBorder2);
    // without a challenge it offers one
    view.btnChlg.gray = canFight ? this.lacksTeam : !canBuy;
    // One row for each entry of `TEAMARR`, numbered from 1. If the rival has only two teams,
    // `other` is undefined in the third row.
    view.listTeam.array = TEAMARR.map((_, i) => ({
      other: emenyTeams[i] && rivalSide(i + 1, emenyTeams[i], isRot(onlyId)),
      my: ownSide(i + 1, attackTeams[i]),
    }));
  }

  openAttackFmt(): void {
    SysRef.specialFormat.openFormat(SysRef.ladderManager.attackTeams, true, {
      teamMax: TEAMARR,
      needed: TEAMARR.length,
      reqSaveFunc: (teams) => this.reqSave(teams),
    });
  }

  private reqSave(teams: readonly EditedTeam[]): void {
    // One empty team stops the saving of all three, and nothing is sent.
    if (hasEmptyTeam(teams)) {
      SendMsgTools.message('每个队伍必须上阵卡牌');
      return;
    }
    const body = { playeronlyid: LoginInfo.loginOnlyID, attackTeams: asAttack(teams) };
    const whenTaken = SysRef.specialFormat.closeUpon(LadderCmd.RET_TEAMS);
    this.request(LadderCmd.REQ_ATTACK_TEAMS, body, LadderCmd.RET_TEAMS, whenTaken);
  }

  private get lacksTeam(): boolean {
    // A team that hasn't come counts as empty. With 2, 4 and 0 cards the third one is lacking, so
    // this is true.
    return TEAMARR.some((_, i) => !SysRef.ladderManager.attackTeams[i]?.infos.length);
  }

  private challenge(): void {
    const ladder = SysRef.ladderManager;
    const { onlyId } = this.rivalInfo!.display!;
    if (isMe(onlyId)) return;
    // The order matches the gray state in `draw`: without a challenge left the purchase is offered
    // first, even if a team is still empty.
    if (!ladder.canFight) this.offerPurchase();
    else if (this.lacksTeam) SendMsgTools.message('进攻阵容必须上阵卡牌');
    else ladder.challenge(onlyId, () => this.closeIfAskedHere());
  }

  private offerPurchase(): void {
    const ladder = SysRef.ladderManager;
    // `buyFightTime` does its own checks and asks for consent. With neither challenges nor
    // purchases left the panel has no more use and closes.
    if (ladder.canBuy) ladder.buyFightTime();
    else {
      SendMsgTools.message('挑战次数和购买次数不足');
      this.closeMe();
    }
  }
}

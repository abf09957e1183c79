/*
 * Draws both sides of a city's fight: names come from the stored city entry, teams from the answer
 * the panel was opened with. Each drawing also starts the countdown again, and since the timer is
 * handed the redraw, the same code passes from the start of the attack to the end of the combat.
 * The button opens the formation editor, whose save and add calls go back to the war manager with
 * the city's id.
 */
import type { pbSyancCityBattleTeams, stClanWarSide, stClanWarSingleTeamDetail } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guildPK11UI } from '#ui/guildPK11UI';
import { SysRef } from '../../../../SysRef.ts';
import { Camp } from '../../../card/Camp.ts';
import { CBOptType, ClanBattleCmd, WarCode, WarGp } from '../cmd/ClanBattleCmd.ts';
import { hourOn } from '../warRules.ts';
import { CityPanel } from './CityPanel.ts';
import { attackTimeOf, type CityEntry, counterOf, holderOf, ROBOTS } from './cityRecords.ts';
import { teamGrid, teamRow } from './cityTeams.ts';
import { garrisonName, guildName } from './cityWords.ts';

const AT_LEAST_TEXT = 1818;

const nameOf = ({ clanName, clanId }: stClanWarSide) => guildName(clanName, clanId);

/** The teams of both sides of a city, and the way to send one more. */
export class CBCityAttackPanel extends CityPanel<guildPK11UI, pbSyancCityBattleTeams> {
  constructor() {
    // The empty settings replace CityPanel's default, which would set free.
    super(guildPK11UI, {});
  }

  override askAnew(): void {
    SysRef.clanBattleManager.ask(CBOptType.ET_ATTACK, { parm1: this.cityId });
  }

  protected get cityId(): number {
    return this.subject.cityId;
  }

  override initPanel(): void {
    this.view.btnFmt.on('tap', this, this.editTeam);
  }

  protected drawCity(city: CityEntry): void {
    const { view } = this;
    const { left } = city.info;
    const holder = holderOf(city.info);
    view.labTitle.text = city.tpl.name;
    // A missing attacker and robots both leave the label empty, and the image below is hidden by
    // that empty text.
    view.leftClanName.text = left && left.clanId !== ROBOTS ? nameOf(left) : '';
    view.imgLeftClan.visible = view.leftClanName.text !== '';
    view.rightClanName.text = holder ? nameOf(holder) : garrisonName(city);
    this.showSide('Left', this.subject.lefts, Camp.NORMAL_POS);
    this.showSide('Right', this.subject.rights, Camp.MON_POS);
    // The gray is a hint: editTeam makes the same check again and tells the player why he is
    // refused.
    view.btnFmt.gray = !SysRef.clanBattleManager.maySendTeam(city);
    this.countDown();
  }

  private showSide(
    side: 'Left' | 'Right',
    teams: readonly stClanWarSingleTeamDetail[],
    cells: readonly number[],
  ): void {
    const { view } = this;
    // The front team isn't counted among the others: of three teams one fills the box, the list
    // has two rows and the label says 2.
    const [front, ...others] = teams;
    view[`box${side}`].dataSource = front ? teamGrid(front, cells) : null;
    view[`lab${side}Teams`].text = others.length;
    view[`list${side}Team`].array = others.map(teamRow);
  }

  /** To the time that is set for the attack, and from then on to the end of the combat. */
  private countDown(): void {
    const { labTime, labUntil } = this.view;
    const { info } = this.city!;
    const now = serverTime();
    // The counter-attack's time counts only where the attack has none. With an attack set for
    // 20:30 and a truce hour of 23, the label runs to 20:30 at 20:10, and to 23:00 from 20:30 on.
    const begins = attackTimeOf(info) || (counterOf(info)?.time ?? 0);
    const end = begins > now ? begins : hourOn(now, this.getGpV(WarGp.TRUCE_HOUR));
    labUntil.text = begins > now ? '距离开战' : '距离战斗结束';
    TimerServer.countDown(end > now ? end : 0, this, labTime, this.redraw, '[hh]:[mm]:[ss]');
    // Past the truce hour the timer gets 0 as its end, and the label is set here.
    if (end <= now) labTime.text = 0;
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }

  private editTeam(): void {
    const { city } = this;
    const war = SysRef.clanBattleManager;
    if (!city) return;
    if (!war.maySendTeam(city)) {
      SendMsgTools.msgByOper(ClanBattleCmd.REQ_GUARD_FORAMTION, WarCode.TAR_CITY_ERR);
      return;
    }
    const [least = 0, most = 0] = city.tpl.heroNum;
    SysRef.clanBattleFormat.openFormat({
      reqSaveFunc: (teams) => war.reqSave(teams, city.cityid),
      addFunc: (card) => war.addCard(card, city.cityid),
      cards: war.allCards,
      teamMax: [most],
      desc: [{ desc: StrTools.toStr(AT_LEAST_TEXT, [least]) }],
    });
  }
}

/*
 * Shows the guild's country, means, notice, upkeep and log, with a countdown to the next day.
 * askServer sends the request, the answer arrives in openPanel, which stores it and redraws, and
 * draw reads it back through getClanInfo. Other news of the guild or the war redraws from what is
 * already stored. The countdown runs on its own timer from afterOpen to afterClose.
 */
import { clock } from '#engine';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guildPK1UI } from '#ui/guildPK1UI';
import { SysRef } from '../../../../SysRef.ts';
import { ClanCmd, Post } from '../../ClanCmd.ts';
import { timeUntil } from '../../clanWords.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBTools } from '../CBTools.ts';
import { CBOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { showLog } from '../runtime/CBCityRecordBox.ts';
import { WarPage } from '../WarPage.ts';
import { CBClanBuildPanel } from './CBClanBuildPanel.ts';
import { CBClanMaintainPanel } from './CBClanMaintainPanel.ts';
import { CBClanNoticePanel } from './CBClanNoticePanel.ts';
import { type GuildDetail, myUpkeep, showCountry, showUpkeep } from './guildMeans.ts';
import { milestonesAbove, progressOf } from './upkeepRules.ts';

const SECOND = 1000;

/** How the guild stands in the war: its country, its means, its notice, its upkeep and its log. */
export class CBClanDetailPanel extends WarPage<guildPK1UI> {
  private detail: GuildDetail | null = null;

  constructor() {
    super(guildPK1UI);
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_CLAN_DETAIL, this.openPanel);
    this.listen([ClanCmd.CLAN_UPDATED, ClanBattleCmd.RET_MAINUI, ClanBattleCmd.RET_CLAN_OPT], this.redraw);
    // the guild's means have changed, or a stage of the day
    this.listen(ClanBattleCmd.RET_MAINUI, () => this.isOpen && this.askAnew());
  }

  /**
   * This takes the server's answer, so it stores and redraws; it isn't what brings the panel up.
   */
  openPanel(detail: GuildDetail): void {
    this.detail = detail;
    this.redraw();
  }

  /** The last that the server has told of the guild in which the player is. */
  getClanInfo(): GuildDetail | null {
    // An answer about a guild that the player has since left is withheld. Before the first answer
    // the id becomes NaN, which equals nothing, so the result is null as well.
    return Number(this.detail?.claninfo?.dwID) === MyClanData.CalnId ? this.detail : null;
  }

  override initPanel(): void {
    const { imgBuild, btnNotice, btnIntro } = this.view;
    imgBuild.on('tap', this, this.build);
    btnNotice.on('tap', this, () => CBClanNoticePanel.getMe().openMe());
    // The details are fetched at the time of the tap, and are null while no fitting answer has
    // come.
    btnIntro.on('tap', this, () => CBClanMaintainPanel.getMe().openPanel(this.getClanInfo()));
  }

  override afterOpen(): void {
    clock.loop(SECOND, this, this.showTime);
    // The loop first fires after a second, so the time is shown once by hand to avoid an empty or
    // stale label until then.
    this.showTime();
    this.view.listRecord.scrollTo(0);
  }

  override askServer(): void {
    SysRef.clanBattleManager.ask(CBOptType.ET_DETAIL);
  }

  override afterClose(): void {
    // The same owner and method as in afterOpen are needed to find the timer; otherwise it would
    // go on ticking for a closed panel.
    clock.cancel(this, this.showTime);
  }

  override draw(): void {
    const { view } = this;
    const detail = this.getClanInfo();
    view.imgBuild.visible = SysRef.clanBattleManager.isBuild;
    view.btnNotice.visible = MyClanData.ClanPower > Post.MASS;
    view.labClanName.text = MyClanData.ClanName;
    view.labNotice.text = MyClanData.notice;
    // What stands above comes from data at hand and is shown at once. The rest needs the server's
    // answer, and until it comes the view keeps what it showed before.
    if (!detail) return;
    showCountry(view.imgFlag, view.labFlagName, detail.country, CBTools.getSkin('img_moreng.png'));
    view.labCost1.text = detail.clanRes;
    view.labCost2.text = detail.bidRes;
    showLog(view.listRecord, detail.events);
    view.labNoRecord.visible = detail.events.length === 0;

    showUpkeep(view, detail);
    // Only the marks above the total upkeep are shown. The list and the bar are given the same
    // ones, so that the bar's progress fits the marks beside it.
    const milestones = milestonesAbove(myUpkeep(detail).total);
    view.listBuff.array = milestones;
    view.proBuff.value = progressOf(
      Number(detail.ClanItems),
      milestones.map(({ totalGoods }) => totalGoods),
    );
  }

  /** Who has just founded a country isn't asked for another while the answer is on its way. */
  private build(): void {
    // Until the answer comes isBuild may still hold, and the picture would offer the founding
    // again, so the request under way is checked as well.
    const isFounding = this.isOnItsWay(ClanBattleCmd.REQ_CLAN_WAN_OPT, { etype: CBOptType.ET_BUILD });
    if (!isFounding) CBClanBuildPanel.getMe().openMe();
  }

  private showTime(): void {
    // The time left is worked out anew from the server's next day at each tick, so a late tick
    // adds no error.
    this.view.labTime.text = timeUntil(TimerServer.getNextDay());
  }
}

import type { pbClanWarReturnClanTransportTasks } from '#game/kyr/netconnection/command';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guildPK7UI } from '#ui/guildPK7UI';
import { IntroPanel } from '../../../Others/IntroPanel.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBTransportOptType, ClanBattleCmd, WarGp } from '../cmd/ClanBattleCmd.ts';
import { WarPage } from '../WarPage.ts';
import { hourOn } from '../warRules.ts';
import { CBPlunderRecordPanel } from './CBPlunderRecordPanel.ts';
import { CBTransportPlunderListPanel } from './CBTransportPlunderListPanel.ts';
import { CONVOY_HELP } from './convoyViews.ts';

/** So many seconds after the hour the first are on the road. */
const ON_THEIR_WAY = 2;

/** The guilds whose convoys are on the road. */
export class CBTransportPlunderPanel extends WarPage<guildPK7UI> {
  private overview?: pbClanWarReturnClanTransportTasks;

  constructor() {
    super(guildPK7UI);
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_CLAN_TRANSPORT_TASK, this.openPanel);
    // the one that he has just robbed isn't there any more when he comes back
    this.listen(ClanBattleCmd.RET_PLUNDER_RESULT, () => (this.overview = undefined));
    this.listen(
      ClanBattleCmd.RET_ALL_TRANSPORT_TASKS,
      (answer) => this.isOpen && CBTransportPlunderListPanel.getMe().openPanel(answer),
    );
  }

  openPanel(overview: pbClanWarReturnClanTransportTasks): void {
    this.overview = overview;
    this.redraw();
  }

  /** The raids that the player has left today. */
  get plunderNum(): number {
    return Math.max(0, this.getGpV(WarGp.RAIDS_A_DAY) - (this.overview?.plunderNum ?? 0));
  }

  override initPanel(): void {
    const { btnIntro, btnRefresh, btnRecord } = this.view;
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(CONVOY_HELP));
    btnRefresh.on('tap', this, this.askServer);
    btnRecord.on('tap', this, () => CBPlunderRecordPanel.getMe().openMe());
  }

  /** The convoys of a day all set out at its hour, or later. */
  override afterOpen(): void {
    const opens = hourOn(serverTime(), this.getGpV(WarGp.CONVOY_HOUR));
    if (opens > serverTime()) TimerServer.countDown(opens + ON_THEIR_WAY, this, null, this.askServer);
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }

  override askServer(): void {
    this.sendRpcNotice(ClanBattleCmd.REQ_TRANSPORT, { qtype: CBTransportOptType.EQT_PLUNDER });
  }

  override draw(): void {
    const { view } = this;
    const guilds = this.overview?.tasks.filter(({ clanId }) => clanId !== MyClanData.CalnId);
    view.listPlunder.array = guilds ?? [];
    view.boxEmptyTip.visible = guilds?.length === 0;
    view.labPlunderNum.text = guilds ? this.plunderNum : '';
  }
}

/*
 * Shows the convoys of one guild and starts raids on them. `askToSee` marks an answer as wanted
 * and sends the request; the answer comes in through `openPanel`, passed on by
 * `CBTransportPlunderPanel`, which also keeps the number of raids left. Convoys drop off the list
 * by themselves as they arrive, and a raid that comes too late makes the panel ask anew.
 */
import type {
  Partly,
  pbClanWarReturnAllTransportTasksFromClan,
  pbSetFullDataFormation,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guildPK6UI } from '#ui/guildPK6UI';
import { IntroPanel } from '../../../Others/IntroPanel.ts';
import { CBTransportOptType, ClanBattleCmd, WarCode } from '../cmd/ClanBattleCmd.ts';
import { WarRoom } from '../WarRoom.ts';
import { CBTransportPlunderPanel } from './CBTransportPlunderPanel.ts';
import { CONVOY_HELP, type Convoy, lineUp, toConvoy } from './convoyViews.ts';

const NO_RAIDS_TEXT = 1846;

/** The convoys of one guild, to be raided until they arrive. */
export class CBTransportPlunderListPanel extends WarRoom<guildPK6UI> {
  private convoys: readonly Convoy[] = [];

  constructor() {
    super(guildPK6UI, { free: true });
  }

  override initManager(): void {
    // it tells how many raids are left
    this.listen(ClanBattleCmd.RET_CLAN_TRANSPORT_TASK, this.redraw);
    // somebody else was faster
    this.onResult(ClanBattleCmd.REQ_PLUNDER_TASK, WarCode.TRANS_END, () => this.isOpen && this.askAnew());
  }

  /** Opens with the convoys of a guild, by their indexes. */
  askToSee(indexes: Id[]): void {
    // Marked before asking, so that `openPanel` can tell an answer that should open the panel from
    // one that merely refreshes it.
    this.want(ClanBattleCmd.RET_ALL_TRANSPORT_TASKS);
    this.ask(indexes);
  }

  private ask(parm1: Id[]): void {
    this.sendRpcNotice(ClanBattleCmd.REQ_TRANSPORT, { qtype: CBTransportOptType.EQT_RETURN_CLAN_TASK, parm1 });
  }

  openPanel({ task: views }: pbClanWarReturnAllTransportTasksFromClan): void {
    const isWanted = this.takeWanted(ClanBattleCmd.RET_ALL_TRANSPORT_TASKS);
    // whoever has closed it meanwhile isn't shown it again
    if (!isWanted && !this.isOpenOrComing) return;
    // Entries without a task are dropped.
    this.convoys = views.flatMap(({ task }) => (task ? toConvoy(task) : []));
    if (isWanted) this.openMe();
    else this.redraw();
  }

  override askAnew(): void {
    // The indexes come from the convoys last received, so a refresh asks for the same guild's.
    this.ask(this.convoys.map(({ task }) => task.tmpIndex));
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(CONVOY_HELP));
  }

  override draw(): void {
    const { view } = this;
    const convoys = this.convoys.filter(({ arrives }) => arrives > serverTime());
    // Without convoys this is 0; `Math.min` of nothing would be Infinity.
    const next = convoys.length && Math.min(...convoys.map(({ arrives }) => arrives));
    // The timer runs to the nearest arrival and redraws. With arrivals at 100 and 160, the redraw
    // at 100 drops the first, as the filter wants a strictly later moment, and sets the timer to
    // 160.
    TimerServer.countDown(next, this, null, this.redraw);
    view.listPlunder.array = convoys;
    view.boxEmptyTip.visible = convoys.length === 0;
    view.labPlunderNum.text = CBTransportPlunderPanel.getMe().plunderNum;
  }

  override afterOpen(): void {
    this.view.listPlunder.scrollTo(0);
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
  }

  raid({ task }: Convoy): void {
    if (!CBTransportPlunderPanel.getMe().plunderNum) {
      SendMsgTools.msgByID(NO_RAIDS_TEXT);
      return;
    }
    // Sent after the player has lined up his heroes, with the index of the convoy that he tapped.
    const send = (_formation: Partly<pbSetFullDataFormation>) => {
      const order = { taskIndex: task.tmpIndex, _formation };
      this.request(ClanBattleCmd.REQ_PLUNDER_TASK, order, ClanBattleCmd.RET_PLUNDER_RESULT);
    };
    lineUp(send, { isChlg: true });
  }
}

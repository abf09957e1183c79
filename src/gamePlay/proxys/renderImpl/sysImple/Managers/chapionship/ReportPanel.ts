import type { stCrsChampionGuesscell, stCrsChampionLog } from '#game/kyr/netconnection/command';
import { guanjunsai3UI } from '#ui/guanjunsai3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { FightType, OperType } from '../video/VideoCmd.ts';
import type { Championship } from './Championship.ts';
import { ChapionGp, ChapionOperType } from './ChapionShipCmd.ts';
import { payoutOf } from './chapionRules.ts';

/** The featured matches, with what the player has bet on them and what has come of it. */
export class ReportPanel extends ManagerBase<guanjunsai3UI> {
  /** The global parameter of the payout's ratio. */
  protected readonly val: number = ChapionGp.RATIO;
  private logs: readonly stCrsChampionGuesscell[] = [];

  constructor() {
    super(guanjunsai3UI, { atlas: 'pk.json', free: true, single: false });
  }

  protected get man(): Championship {
    return SysRef.chapionshipManager;
  }

  showMe(logs: readonly stCrsChampionGuesscell[]): void {
    this.logs = logs;
    this.showAnswer(this.man.kind.reqOper);
  }

  override askAnew(): void {
    this.man.ask(ChapionOperType.REQ_QUIZ_LOG);
  }

  /** What a row's button does, if there is anything to see. */
  protected lookAt({ fightId }: stCrsChampionLog): (() => void) | undefined {
    return fightId ? () => SysRef.videoManager.replay(FightType.CHAPION, fightId, OperType.CHAPIONSHIP) : undefined;
  }

  override draw(): void {
    const ratio = this.getGpV(this.val);
    const rows = this.logs.flatMap(({ stLog: log, side, nVal }) =>
      log
        ? { log, desc: this.man.roundDesc(log), look: this.lookAt(log), bet: { side, payout: payoutOf(nVal, ratio) } }
        : [],
    );
    this.view.boxEmpty.visible = !rows.length;
    this.view.listRecord.array = rows;
  }
}

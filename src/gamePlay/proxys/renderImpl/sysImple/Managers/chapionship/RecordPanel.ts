/*
 * Lists the player's past matches with a description and, where a fight can be watched, a handler
 * that opens it. The manager is asked for the records, and the listener sorts and stores them
 * before the redraw.
 */
import type { stCrsChampionLog } from '#game/kyr/netconnection/command';
import { guanjunsai7UI } from '#ui/guanjunsai7UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Championship } from './Championship.ts';
import { ChapionOperType, ChapionShipCmd } from './ChapionShipCmd.ts';

/** The player's own matches, the latest first. */
export class RecordPanel extends ManagerBase<guanjunsai7UI> {
  private records?: readonly stCrsChampionLog[];

  constructor() {
    super(guanjunsai7UI, { free: true, single: false });
  }

  protected get man(): Championship {
    return SysRef.chapionshipManager;
  }

  override initManager(): void {
    this.listen(ChapionShipCmd.MSG_RECORD, ({ infos }) => this.takeRecords(infos));
  }

  protected takeRecords(records: readonly stCrsChampionLog[]): void {
    // The stage counts before the round: stage 3, round 1 stands above stage 2, round 5. Sorting
    // makes a new array and leaves the message's own as it was.
    this.records = records.toSorted((a, b) => b.stage - a.stage || b.round - a.round);
    this.redraw();
  }

  protected canLook({ fightId }: stCrsChampionLog): boolean {
    return Boolean(fightId);
  }

  override askServer(): void {
    this.man.ask(ChapionOperType.REQ_RECORD);
  }

  override draw(): void {
    const { man, records } = this;
    // Before the first answer the records are undefined, so the empty notice stays hidden until a
    // list without entries has arrived.
    this.view.boxEmpty.visible = records?.length === 0;
    this.view.listRecord.array = (records ?? []).map((log) => ({
      log,
      desc: man.roundDesc(log),
      look: this.canLook(log) ? () => man.checkRace(log) : undefined,
    }));
  }
}

/*
 * Opens a window on one match handed to showMe and leaves its display and replay to a Duel. The
 * match is stored before opening, as beforeOpen refuses to open without one and draw relies on it.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stReturnCrsChampionBattleCell } from '#game/kyr/netconnection/command';
import { guanjunsai2UI } from '#ui/guanjunsai2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { Duel } from './Duel.ts';

/** One match of a server's championship. */
export class RacePanel extends ManagerBase<guanjunsai2UI> {
  private info?: stReturnCrsChampionBattleCell;
  private duel!: Duel;

  constructor() {
    super(guanjunsai2UI, { free: true });
  }

  showMe(info: stReturnCrsChampionBattleCell): void {
    this.info = info;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.info !== undefined;
  }

  override initPanel(): void {
    this.duel = new Duel(this.view);
  }

  override draw(): void {
    const info = this.info!;
    this.duel.show(info, `${info.rounds}/${info.roundmax}`);
    this.view.labRound.text = SysRef.chapionshipManager.roundDesc(info.briefinginfo!);
  }

  /** Only the player's own match begins by itself, and only while its round is fought. */
  autoEnterFight(): void {
    const { boxLeft, boxRight } = this.view;
    const { stage, round } = this.info!.briefinginfo!;
    const { actstage, roundval } = SysRef.chapionshipManager.data!;
    // The names come from what the Duel put in the boxes, so draw must have run first. The player
    // is recognised by name, on either side.
    const isOwn = [boxLeft, boxRight].some((box) => box.dataSource?.name === LoginInfo.loginRole);
    if (isOwn && stage === actstage && round === roundval) this.duel.playOnce();
  }
}

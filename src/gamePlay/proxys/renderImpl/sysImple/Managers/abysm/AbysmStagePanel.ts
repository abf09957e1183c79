/*
 * Lists the floor summaries handed to `showMe`, which stay as they were then until it is called
 * again. Entering a floor picks it in the manager and closes this window.
 */
import { shenyuanhuilang1UI } from '#ui/shenyuanhuilang1UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { FloorProgress } from './AbysmStageCell.ts';

/** All floors of the corridor, and how far the player is on each. */
export class AbysmStagePanel extends ManagerBase<shenyuanhuilang1UI> {
  private floors: readonly FloorProgress[] = [];

  constructor() {
    super(shenyuanhuilang1UI, { free: true });
  }

  showMe(floors: readonly FloorProgress[]): void {
    this.floors = floors;
    this.openMe();
  }

  override draw(): void {
    this.view.listStage.array = this.floors.map((progress) => ({
      ...progress,
      enter: () => this.enter(progress.floor),
    }));
  }

  private enter(floor: number): void {
    // The setter redraws the corridor with that floor.
    SysRef.abysmManager.lev = floor;
    this.closeMe();
  }
}

/*
 * Lists the fights of the last answer, newest first, or shows a hint when there are none.
 * `showPanel` stores them before it opens or redraws, since `draw` reads the stored list.
 */
import type { pbRaceFightLog, pbRaceFightSave } from '#game/kyr/netconnection/command';
import { ListSlideUpComp } from '#game/kyr/render/sysTools/comp/script/ListSlideUpComp';
import { jingjichang4UI } from '#ui/jingjichang4UI';
import { ManagerBase } from '../ManagerBase.ts';

/** The player's last attacks and defences. */
export class ArenaChaRecord extends ManagerBase<jingjichang4UI> {
  private logs: readonly pbRaceFightLog[] = [];

  constructor() {
    super(jingjichang4UI, { free: true });
  }

  showPanel({ infos }: pbRaceFightSave): void {
    // `toReversed` copies, so the message keeps its order. The sort is stable: logs of equal time
    // stay reversed.
    this.logs = infos.toReversed().sort((a, b) => b.thetime - a.thetime);
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  override draw(): void {
    const { listRecord, boxEmptyTip } = this.view;
    listRecord.array = this.logs;
    listRecord.visible = this.logs.length > 0;
    boxEmptyTip.visible = !listRecord.visible;
  }

  override afterOpen(): void {
    this.view.listRecord.scrollTo(0);
    this.view.listRecord.getScript(ListSlideUpComp)!.exe();
  }
}

/*
 * Keeps the monster string from `showMe` until `draw` splits it and fills one cell for each entry
 * of `MON_POS`, so the string has to be stored before the window opens.
 */
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { CretType } from '#gamePlay/proxys/logicImpl/CretType';
import { kapaiyulanUI } from '#ui/kapaiyulanUI';
import { Camp } from '../card/Camp.ts';
import { MonsCard } from '../card/cardBase/MonsCard.ts';
import { ManagerBase } from '../ManagerBase.ts';

const MOST = 6;

/** Shows the monsters that a fight will be against, each where it will stand. */
export class CardPreviewPanel extends ManagerBase<kapaiyulanUI> {
  private monsters = '';

  constructor() {
    super(kapaiyulanUI, { free: true });
  }

  /** Monsters with their positions, as in "10011_0|10012_4". */
  showMe(monsters: string): void {
    this.monsters = monsters;
    this.openMe();
  }

  override draw(): void {
    const cells: (MonsCard | null)[] = Camp.MON_POS.map(() => null);
    for (const { type: id, value: position } of splitAsPair(this.monsters).slice(0, MOST)) {
      // The position is an index into `MON_POS`, and the entry there is the cell: "10012_4" goes
      // to cell `MON_POS[4]`. A position without an entry is skipped.
      const cell = Camp.MON_POS[position];
      if (cell !== undefined) cells[cell] = new MonsCard({}, CretType.getTpl(id, true));
    }
    this.view.listGround.array = cells.map(() => null);
    this.view.listCard.array = cells;
  }
}

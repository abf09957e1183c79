/*
 * Keeps a provisional choice while a list of heroes is open and writes it to the summon's
 * `selectSummonType` only on confirmation. A subclass supplies `candidates` and calls `openFor`,
 * which copies in the summon's present choice before the window opens. `draw` fills the list and
 * marks the entry with that choice; cancelling closes the window and leaves the summon as it was.
 */
import type { Button, List, View } from '#engine';
import { libraRowOf } from '../../card/libra/CardLibraTpl.ts';
import { genCard } from '../../card/shownHeroes.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { type HeroDraw, SHOWN_LEVEL } from './HeroDraw.ts';

/** A hero on offer, and what is chosen with it. */
export interface Candidate {
  cardId: number;
  choice: number;
}

type Picker = View & { listCard: List; btnSure: Button; btnCancel: Button };

/** A window in which the hero of a summon is chosen. The choice counts once it is confirmed. */
export abstract class HeroPicker<Kind extends Picker> extends ManagerBase<Kind> {
  protected choice = 0;
  private module?: HeroDraw;

  protected abstract readonly candidates: readonly Candidate[];

  protected openFor(module: HeroDraw): void {
    this.module = module;
    this.choice = module.selectSummonType;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.module !== undefined;
  }

  override initPanel(): void {
    const { listCard, btnSure, btnCancel } = this.view;
    listCard.selectHandler = (index) => {
      // An index without a candidate, such as -1 for no selection, keeps the earlier choice.
      this.choice = this.candidates[index]?.choice ?? this.choice;
      btnSure.disabled = !this.choice;
    };
    btnCancel.on('tap', this, () => this.closeMe());
    btnSure.on('tap', this, () => {
      this.module!.selectSummonType = this.choice;
      this.closeMe();
    });
  }

  override draw(): void {
    const { candidates, choice } = this;
    const { listCard, btnSure } = this.view;
    btnSure.disabled = !choice;
    listCard.array = candidates.map(({ cardId }) => {
      const card = genCard(cardId, SHOWN_LEVEL);
      return { card, tpl: libraRowOf(card.Sign), needGray: false };
    });
    // A choice that is not among the candidates gives -1: no entry is marked, but `choice` stays
    // and can still be confirmed.
    listCard.selectedIndex = candidates.findIndex((one) => one.choice === choice);
  }
}

/*
 * Lets the player choose unstarred copies of one kind of fate to be used up for a star. showMe
 * keeps the request and passes the count, the callback and the earlier picks on to the picker. The
 * candidates are worked out from the bag at each reading, so drawing and quick choice follow its
 * present content.
 */
import { shenhunshengxing1UI } from '#ui/shenhunshengxing1UI';
import { SysRef } from '../../SysRef.ts';
import type { FateEntry } from './FateEntry.ts';
import { FatePicker } from './FatePicker.ts';
import { isWearable } from './fateRules.ts';

interface Wanted {
  /** The fate that gets the star, and its kind. */
  onlyid: number;
  id: number;
  needCnt: number;
  picked: readonly number[];
  cb(onlyIds: readonly number[]): void;
}

/** Picks the copies that a star takes. */
export class FateBagPanel extends FatePicker<shenhunshengxing1UI> {
  private wanted!: Wanted;

  constructor() {
    super(shenhunshengxing1UI);
  }

  showMe(wanted: Wanted): void {
    // Has to come before pick, since the candidates are derived from it.
    this.wanted = wanted;
    this.pick(wanted.needCnt, wanted.cb, wanted.picked);
  }

  /** The plain ones first: the quick choice takes from the front. */
  protected override get candidates(): FateEntry[] {
    const { onlyid, id } = this.wanted;
    return SysRef.fateManager.BagInfo.list
      .filter(({ data, tpl }) => data.baseId === id && data.onlyId !== onlyid && !data.starlv && isWearable(tpl))
      .sort((a, b) => a.data.expVal - b.data.expVal);
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnAuto.on('tap', this, () => {
      this.choice.fill(this.candidateIds);
      this.redraw();
    });
  }

  override draw(): void {
    super.draw();
    this.view.btnAuto.gray = !this.choice.canFill(this.candidateIds);
  }

  private get candidateIds(): number[] {
    return this.candidates.map(({ data }) => data.onlyId);
  }
}

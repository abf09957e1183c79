/*
 * Gathers up to `Batch.MELTED` runes, by single taps or by whole qualities, and hands them to
 * `MeltPanel`, which sends the request. `openFor` notes a rune, and `preOpen` makes it the first
 * choice. From then on each change goes through `choose`, which redraws, and refreshes of the bag
 * thin the choice out in the same way.
 */
import type { CheckBox } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { fuwen7UI } from '#ui/fuwen7UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { MeltPanel } from './MeltPanel.ts';
import type { Rune } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';
import { Batch } from './runeRules.ts';

const Text = { TOO_MANY: 192, PRECIOUS: 1369 } as const;
/** From this quality on the player is asked twice. */
const PRECIOUS = 4;

/** Where the runes are chosen that are to be melted. */
export class RuneMeltPanel extends ManagerBase<fuwen7UI> {
  private chosen: readonly Rune[] = [];
  /** The rune from which the player comes. */
  private origin = 0;

  constructor() {
    super(fuwen7UI, { free: true });
  }

  override initManager(): void {
    this.listen(RuneCmd.BAG_REFRESH, () => this.choose(SysRef.runeManager.stillThere(this.chosen)));
  }

  openFor({ onlyid }: Rune): void {
    this.origin = onlyid;
    this.openMe();
  }

  private get listed(): Rune[] {
    // Copied before sorting, because `allRune` is the manager's cached array and others rely on
    // its order by score.
    return [...SysRef.runeManager.allRune].sort((a, b) => b.dwBaseId - a.dwBaseId);
  }

  /** That of quality 1 first. */
  private get checks(): CheckBox[] {
    // The place in this array is the quality less 1; `qualityChecked` and `initPanel` count on
    // that.
    const { check1, check2, check3, check4 } = this.view;
    return [check1, check2, check3, check4];
  }

  private choose(runes: readonly Rune[]): void {
    this.chosen = runes;
    this.redraw();
  }

  private toggle(rune: Rune): void {
    if (this.chosen.includes(rune)) this.choose(this.chosen.filter((one) => one !== rune));
    else if (this.chosen.length >= Batch.MELTED) SendMsgTools.msgByID(Text.TOO_MANY);
    else this.choose([...this.chosen, rune]);
  }

  private qualityChecked(quality: number): void {
    // A quality beyond the four boxes finds no box here and so counts as unchecked.
    const isChecked = ({ runeTpl }: Rune) => this.checks[runeTpl.quality - 1]?.selected;
    // Ticking adds the runes of every ticked quality. Those already chosen stand first in the set,
    // so the cut at the limit falls on the new ones. Unticking drops all of that quality,
    // including those tapped one by one.
    if (this.checks[quality - 1]!.selected)
      this.choose([...new Set([...this.chosen, ...this.listed.filter(isChecked)])].slice(0, Batch.MELTED));
    else this.choose(this.chosen.filter(({ runeTpl }) => runeTpl.quality !== quality));
  }

  override initPanel(): void {
    for (const [i, check] of this.checks.entries()) check.on('change', this, () => this.qualityChecked(i + 1));
    this.view.btnMelt.on('tap', this, this.melt);
  }

  override preOpen(): void {
    // Leaves the choice empty if that rune isn't in the bag.
    this.chosen = this.listed.filter(({ onlyid }) => onlyid === this.origin);
  }

  override afterOpen(): void {
    this.view.listRune.reveal(this.listed.indexOf(this.chosen[0]!));
  }

  override draw(): void {
    const { view, chosen, listed } = this;
    view.listRune.array = listed.map((rune) => ({ rune, chosen: chosen.includes(rune), tap: () => this.toggle(rune) }));
    view.boxEmptyTip.visible = listed.length === 0;
    view.labCount.text = `${chosen.length}/${Batch.MELTED}`;
    view.btnMelt.gray = !chosen.length;
  }

  private melt(): void {
    const { chosen } = this;
    // Holds the runes chosen at the tap, whatever is chosen while the message box is up. One
    // precious rune among them is enough for that box to come first.
    const confirm = () => MeltPanel.getMe().open(chosen);
    if (!chosen.length) SendMsgTools.message('请先选择要分解的符文');
    else if (chosen.some(({ runeTpl }) => runeTpl.quality >= PRECIOUS))
      MessageBox.showMsg(StrTools.toStr(Text.PRECIOUS), confirm);
    else confirm();
  }
}

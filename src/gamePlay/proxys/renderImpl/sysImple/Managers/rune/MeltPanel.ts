/*
 * Shows what a given set of runes would yield before anything is sent, and asks the server to melt
 * exactly these once the player agrees. The runes come in as `_info`. Each refresh of the rune bag
 * is checked against them, so the question goes away as soon as one has left the bag or become
 * another kind.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { fuwen8UI } from '#ui/fuwen8UI';
import { SysRef } from '../../SysRef.ts';
import { itemOf } from '../card/backItems.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Rune } from './Rune.ts';
import { RuneCmd } from './RuneCmd.ts';
import { meltedOf } from './runeRules.ts';

const [WORDS, SIZE] = ['#bebebe', 22];

/** Says what some runes would be melted to, and asks. */
export class MeltPanel extends TipsBase<fuwen8UI, readonly Rune[]> {
  constructor() {
    super(fuwen8UI);
  }

  /** Some of them are gone: with what he has agreed to, or otherwise. */
  override initManager(): void {
    this.listen(RuneCmd.BAG_REFRESH, () => {
      // Comparing lengths is enough, since `stillThere` leaves runes out but adds none.
      if (this.isOpenOrComing && SysRef.runeManager.stillThere(this._info).length < this._info.length) this.closeMe();
    });
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnMelt.on('tap', this, () =>
      this.request(RuneCmd.REQ_MELT, { amuletonlyids: this._info.map(({ onlyid }) => onlyid) }, RuneCmd.RET_OPER),
    );
  }

  override renderInfo(): void {
    const items = meltedOf(this._info.map(({ runeTpl }) => runeTpl)).map(({ type, value }) => itemOf(type, value));
    const named = items.map(({ baseInfo, dwCount }) =>
      StrTools.getHtmlStr(`${baseInfo!.name}×${dwCount}`, QualityType.getColor(baseInfo!.quality), SIZE),
    );
    this.view.htmlDesc.html = StrTools.getHtmlStr('分解可获得：', WORDS, SIZE) + named.join(' ');
    // The icons and the text above come from the same items, so they can't disagree.
    this.view.listItem.array = items;
  }
}

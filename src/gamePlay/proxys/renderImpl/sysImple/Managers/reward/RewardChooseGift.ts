/*
 * Keeps the position of the highlighted gift while the dialog is open. A tap in the list moves it,
 * and only the confirming button hands the gift at that position to the manager.
 */
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zixuanlibao1UI } from '#ui/zixuanlibao1UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { Gift } from './OptionalTrack.ts';

/** Shows the gifts that stand for the groups of the optional track, and lets the player take one. */
export class RewardChooseGift extends TipsBase<zixuanlibao1UI, readonly Gift[]> {
  private index = 0;

  constructor() {
    super(zixuanlibao1UI, { forToday: true });
  }

  openWithInfo(gifts: readonly Gift[], index: number): void {
    // Set before opening, since renderInfo reads it. A position below 0, when nothing is chosen
    // yet, becomes the first gift.
    this.index = Math.max(0, index);
    this.open(gifts);
  }

  override initPanel(): void {
    const { listRwd, btnSure } = this.view;
    // A list reports -1 when its selection is cleared, and no gift stands there.
    listRwd.selectHandler = (index) => index >= 0 && this.select(index);
    btnSure.on('tap', this, () => {
      SysRef.rewardManager.setChooseGift(this._info[this.index]!);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { index } = this;
    const { listRwd } = this.view;
    listRwd.array = this._info.map((gift) => ({ ...gift, canOperate: true }));
    listRwd.selectedIndex = index;
    this.select(index);
  }

  private select(index: number): void {
    const { listChoose, htmlDesc, Boxdesc, Pdesc } = this.view;
    this.index = index;
    listChoose.array = [{ val: index, rwds: this._info }];
    htmlDesc.html = StrTools.formatHTML(this._info[index]!.baseInfo.desc, HTMLColor.NORMAL_BROWN, htmlDesc.fontSize);
    // Measured after the text is set. Heights of 100 and 60 give 20; text taller than its frame
    // starts at 0.
    Boxdesc.y = Math.max(0, (Pdesc.height - htmlDesc.height) / 2);
  }
}

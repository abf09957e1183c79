/*
 * Fills a page of the sale from the last of its rows, whose text becomes the description and whose
 * packs become the offers in the list. Title and help come from the control row instead. A notice
 * of bought packs draws the page again.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhuanguitemaiUI } from '#ui/zhuanguitemaiUI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { ActivityCmd } from '../ActivityCmd.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';

/** A counter of the sale: the packs of its period's last row. The text of its control row is its help. */
export class ZGTMList extends ActivityImpl<zhuanguitemaiUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(zhuanguitemaiUI, id, frame);
  }

  override initManager(): void {
    this.listen(ActivityCmd.PACKS_BOUGHT, this.redraw);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.actControlTpl.desc));
  }

  override renderPanel(): void {
    const { labTitle, htmlDesc, listGift } = this.view;
    // With no rows the empty object stands in and both defaults apply, so the page asks for the
    // offers of no packs instead of failing.
    const { rmbGift = [], desc = '' } = this._tpls.at(-1) ?? {};
    labTitle.text = this.actControlTpl.name;
    htmlDesc.html = StrTools.formatHTML(desc, '#f4f4f4');
    listGift.array = ActGiftManager.getMe().offersOf(rmbGift);
  }
}

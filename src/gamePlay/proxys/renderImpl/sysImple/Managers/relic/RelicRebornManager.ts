/*
 * Asks whether a relic is to be reborn, listing what its level template gives back, and sends the
 * request once the player agrees.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { yingxiongchongshengUI } from '#ui/yingxiongchongshengUI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { RelicCmd } from './RelicCmd.ts';
import type { RelicUpLevelTpl } from './tpl/RelicUpLevelTpl.ts';

const QUESTION = 233;

/** Shows what the rebirth of a relic at some level gives back, and asks. */
export class RelicRebornManager extends TipsBase<yingxiongchongshengUI, RelicUpLevelTpl> {
  constructor() {
    super(yingxiongchongshengUI, { single: false });
  }

  override initPanel(): void {
    const { labDesc, htmlDesc, imgDesc, btnDone } = this.view;
    // The view has other places for a description; only the plain label is used, widened and
    // centred for the question.
    htmlDesc.visible = imgDesc.visible = false;
    Object.assign(labDesc, { width: 556, wrap: true, align: 'center', text: StrTools.toStr(QUESTION) });
    btnDone.on('tap', this, () => {
      SysRef.relicmanager.reqUpRelic(this._info.sign, RelicCmd.REBORN);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { reborn, rebornSrc } = this._info;
    // `rebornSrc` names coins by their type, while the list takes item ids. They are translated
    // here so that they can stand behind the items of `reborn`.
    const coins = rebornSrc.map(({ dwBaseId, dwCount }) => ({ dwBaseId: CoinType.getCoinItem(dwBaseId), dwCount }));
    this.view.listItems.array = [...reborn, ...coins];
  }
}

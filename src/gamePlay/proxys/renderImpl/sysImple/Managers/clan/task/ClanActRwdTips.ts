import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { jianglitishiUI } from '#ui/jianglitishiUI';
import { TipsBase } from '../../Others/TipsBase.ts';

interface Preview {
  /** Rich text. */
  desc?: string;
  tpl?: readonly Item[];
  /** It has been claimed. */
  canGet?: boolean;
  /** A claimed one keeps its button, disabled, in place of the words. */
  nonVisible?: boolean;
  showBg?: boolean;
  sureCallBack?(): void;
}

/** Shows what is in a chest. */
export class ClanActRwdTips extends TipsBase<jianglitishiUI, Preview> {
  constructor() {
    super(jianglitishiUI, { single: false });
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, () => {
      this._info.sureCallBack?.();
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { html, listRwd, btnSure, labGet, boxTips } = this.view;
    const { desc = '', tpl = [], canGet = false, nonVisible = false, showBg = false } = this._info;
    html.html = desc;
    listRwd.array = tpl;
    btnSure.visible = nonVisible || !canGet;
    btnSure.disabled = canGet;
    labGet.visible = !btnSure.visible;
    boxTips.visible = showBg;
  }
}

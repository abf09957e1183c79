/*
 * Confirms a sacrifice with content that the caller supplies: the heroes, the items to list and a
 * callback. Confirming hands the same `backs` to `cb` and closes the window, while cancelling just
 * closes it. Nothing is calculated or sent from here.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { yingxiongshendian2UI } from '#ui/yingxiongshendian2UI';
import { mayAsk } from '../../Others/onAgreed.ts';
import { TipsBase } from '../../Others/TipsBase.ts';

interface Preview {
  /** The heroes that it is about. */
  backs: readonly number[];
  items: readonly Item[];
  cb(backs: readonly number[]): void;
  /**
   * Takes precedence over `all`, which merely picks one of two stock texts. An empty text counts
   * as given, since `??` passes over nothing but null and undefined.
   */
  desc?: string;
  all?: boolean;
  title?: string;
}

const Text = { ALL_OF_IT: 124, AFTER_SACRIFICE: 1283 } as const;

/** Shows what giving up some heroes will bring, before it is done. */
export class BackPrevTip2 extends TipsBase<yingxiongshendian2UI, Preview> {
  constructor() {
    super(yingxiongshendian2UI);
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnDone.on('tap', this, () => {
      this._info.cb(this._info.backs);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { labTitle, labDesc, listItems } = this.view;
    const { items, desc, all, title = '献祭预览' } = this._info;
    labTitle.text = title;
    labDesc.text = desc ?? StrTools.toStr(all ? Text.ALL_OF_IT : Text.AFTER_SACRIFICE);
    listItems.array = items;
  }
}

/*
 * Shows a hero's biography and lets the player claim its diamonds. beforeOpen turns down heroes
 * without a text, which is why the row getter can assert that there is a row. The claim goes out
 * through the library manager, which redraws this tip once the server has granted it.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { tujian1UI } from '#ui/tujian1UI';
import { SysRef } from '../../../SysRef.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { CoinType } from '../../shop/CoinType.ts';
import type { Card } from '../cardBase/Card.ts';
import { libraRowOf } from './CardLibraTpl.ts';
import { collection } from './collection.ts';

const NO_TEXT = '0';

/** A hero's biography, and the diamonds for having found it. */
export class CardLegendTip extends TipsBase<tujian1UI, Card> {
  constructor() {
    super(tujian1UI);
  }

  private get row() {
    return libraRowOf(this._info.Sign)!;
  }

  override beforeOpen(): boolean {
    // A missing row and a text of '0' both count as unwritten.
    const isWritten = (libraRowOf(this._info.Sign)?.desc ?? NO_TEXT) !== NO_TEXT;
    if (!isWritten) SendMsgTools.message('该英雄尚无人物志');
    return isWritten;
  }

  override initPanel(): void {
    this.view.btnGet.on('tap', this, () => SysRef.cardLibraManager.claim(this.row));
  }

  override renderInfo(): void {
    const { view, row, _info: card } = this;
    view.imgBust.resID = card.Tpl.bust || card.Head;
    view.labName.text = card.Name;
    view.htmlDesc.html = StrTools.formatHTML(row.desc);
    view.boxPrize.dataSource = { dwBaseId: CoinType.getCoinItem(Coin.YB), dwCount: row.yb };
  }

  override draw(): void {
    const { view, row } = this;
    // A claimed reward hides the button, a claimable one shows it lit with the tips, and
    // otherwise, as for a hero not yet found, it is grey.
    view.btnGet.visible = !collection.isClaimed(row);
    view.tipImg.visible = view.imgTip.visible = collection.isClaimable(row);
    view.btnGet.gray = !collection.isClaimable(row);
  }
}

import { localStore } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { dateOf } from '#game/kyr/render/sysTools/calendar';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { fanpantishiUI } from '#ui/fanpantishiUI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { itemOf } from '../../card/backItems.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { CoinType } from '../../shop/CoinType.ts';

/** Who asks, and how the key of his "not again today" ends. */
const SUFFIXES = { OptionFanPai: '.OptionFanPaiTips', CardBagBox: '.CardBagClickTips' } as const;
type Asker = keyof typeof SUFFIXES;

interface Question {
  /** Rich texts. */
  desc: string;
  desc1?: string;
  /** What it costs: so many of the item with this picture, or of a currency. */
  icon?: string;
  coin?: number;
  num?: number;
  /** Where the text begins. */
  pos?: number;
  /** It offers not to ask again today. */
  isTips?: boolean;
  funDesc?: Asker;
  fun(): void;
}

const TEXT_Y = 108;

function keyOf(asker: Asker): string {
  const now = dateOf(serverTime());
  const parts = [
    LoginInfo.sid,
    LoginInfo.qid,
    MyLogicData.data?.OnlyId,
    now.getUTCFullYear(),
    now.getUTCMonth(),
    now.getUTCDate(),
  ];
  return parts.join('') + SUFFIXES[asker];
}

export const isMutedToday = (asker: Asker): boolean => Boolean(localStore.get(keyOf(asker)));

/** A question, perhaps with a price, that the player can switch off for the day. */
export class OptionFanPaiMessageBox extends TipsBase<fanpantishiUI, Question> {
  constructor() {
    super(fanpantishiUI, { forToday: true });
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnConfirm.on('tap', this, this.confirm);
  }

  override renderInfo(): void {
    const { view } = this;
    const { desc, desc1 = '', icon, coin, num, pos = TEXT_Y, isTips = false } = this._info;
    view.htmlDesc.html = desc;
    view.htmlDesc1.html = desc1;
    view.htmlDesc1.visible = desc1 !== '';
    view.boxWords.y = pos;
    view.boxBg.visible = Boolean(icon || coin || num);
    view.imgItem.resID = icon ?? (coin ? itemOf(CoinType.getCoinItem(coin), 1).baseInfo!.icon || '' : '');
    view.labItem.text = num === undefined ? '' : StrTools.getCurrencyStr(num);
    view.checkTips.visible = isTips;
    view.checkTips.selected = false;
  }

  private confirm(): void {
    const { fun, isTips, funDesc } = this._info;
    fun();
    if (isTips && funDesc) {
      localStore.set(keyOf(funDesc), this.view.checkTips.selected ? '1' : '');
    }
    this.closeMe();
  }
}

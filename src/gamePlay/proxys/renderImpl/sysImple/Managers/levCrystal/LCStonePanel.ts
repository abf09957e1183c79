/*
 * Shows how many resonance stones are held and used, with the attributes they give, and sends the
 * request to use one more. The panel keeps no state: each draw reads the stone's id and the used
 * count from `levCrystalManager`, and the held number from the bag. A bag update redraws it, and
 * so does the manager once the server has confirmed a stone.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { wangzuo5UI } from '#ui/wangzuo5UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { mostStones, stoneRow } from './crystalRules.ts';
import { LevCrystalCmd } from './LevCrystalCmd.ts';

const Text = { WHAT_THEY_DO: 724, USED: 725 } as const;
const Colour = { WORDS: '#bebebe', ENOUGH: '#f4f4f4', SHORT: '#d93c3c' } as const;
const SIZE = 22;

/** Resonance stones, used one by one for all heroes of the crystal. */
export class LCStonePanel extends ManagerBase<wangzuo5UI> {
  constructor() {
    super(wangzuo5UI, { free: true });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
  }

  override initPanel(): void {
    const { view } = this;
    view.labDesc.text = StrTools.toStr(Text.WHAT_THEY_DO);
    view.imgIcon.resID = CoinType.getItemIcon(SysRef.levCrystalManager.stoneID);
    view.btnUse.on('tap', this, () => this.request(LevCrystalCmd.REQ_USE_STONE, {}));
  }

  override draw(): void {
    const { view } = this;
    const { stoneID, usedStoneNum } = SysRef.levCrystalManager;
    const held = CoinType.getItemNum(stoneID);
    const used = StrTools.getHtmlStr(`${usedStoneNum}/${mostStones()}`, Colour.ENOUGH, SIZE);
    // A count without a row in the table leaves both lists empty instead of failing.
    const { attr = [], nextAddAttr = [] } = stoneRow(usedStoneNum) ?? {};
    // Types that only the next stone brings go in with value 0, so that they are listed too: A 10
    // now, with A 2 and B 5 to come, puts A 10 and B 0 into the list.
    const all = AttrType.combineAttrs(
      attr,
      nextAddAttr.map(({ type }) => ({ type, value: 0 })),
    );
    view.labNum.text = held;
    view.labNum.color = held ? Colour.ENOUGH : Colour.SHORT;
    view.labUsedNum.html = StrTools.getHtmlStr(StrTools.toStr(Text.USED, [used]), Colour.WORDS, SIZE);
    view.listAttr.array = AttrType.makeUpgradeAttrArr(all, AttrType.arr2Dic(nextAddAttr)).map((entry) => ({
      ...entry,
      separator: '：',
      noPos: true,
    }));
    // With 11 rows in the table the limit is 10: the button stays up to 9 used stones, and at 10
    // the tip takes its place.
    view.btnUse.visible = usedStoneNum < mostStones();
    view.labMaxNumTip.visible = !view.btnUse.visible;
  }
}

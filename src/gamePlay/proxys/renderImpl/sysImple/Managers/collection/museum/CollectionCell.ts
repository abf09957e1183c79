/*
 * Draws a collectible as whole, as ready to unlock, or as lacking fragments; isWhole and raises
 * decide which. The bag is counted while drawing, so the cell has to be given its data again when
 * the bag changes.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { CollectionCellUI } from '#ui/cells/CollectionCellUI';
import { getTxMarkRes } from '../../card/rarities.ts';
import { CollectionTips } from '../CollectionTips.ts';
import { type Collectible, canRaise, currentRow, fragmentOf, nextRow } from '../collectionRules.ts';
import { heldInBag } from '../museumPanels.ts';

/** A collectible on its shelf: in the light once it is whole. */
export class CollectionCell extends CollectionCellUI<Collectible> {
  override onAwake(): void {
    this.on('tap', this, () => CollectionTips.getMe().open(this.dataSource!.id));
  }

  protected override showData(one: Collectible): void {
    const { name, quality, icon } = currentRow(one)!;
    const isWhole = one.lv > 0;
    const raises = canRaise(one, heldInBag);
    this.imgIcon.resID = String(icon);
    this.imgGround.skin = getFullResUrl('uiACBase', `cangpingdi_${quality}.png`);
    this.imgRarity.skin = getTxMarkRes(quality - 1);
    this.labName.text = name;
    this.labName.color = isWhole ? QualityType.getColor(quality) : '#b4b9cc';
    this.boxContent.gray = !isWhole;
    this.imgLight.visible = this.listStar.visible = isWhole;
    this.listStar.Star = one.lv;
    this.imgMax.visible = isWhole && !nextRow(one);
    this.labMissing.visible = !isWhole && !raises;
    this.imgCanAct.visible = !isWhole && raises;
    // Wider than imgCanAct: a whole collectible that can gain another star gets the tip too.
    this.imgTip.visible = raises;

    // If the first row names no cost, a count of 1 keeps the division below defined.
    const { dwBaseId = 0, dwCount = 1 } = fragmentOf(one) ?? {};
    this.proFragments.visible = this.labFragments.visible = !isWhole;
    // Capped for the bar only: 30 held of 20 needed fills it to 1 instead of 1.5, while the label
    // still reads 30/20.
    this.proFragments.value = Math.min(1, heldInBag(dwBaseId) / dwCount);
    this.labFragments.text = `${heldInBag(dwBaseId)}/${dwCount}`;
  }
}

import { type Image, type List, Script, type Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CardCamp } from './CardCamp.ts';

/** Makes a list one of camps to choose from. Each of its cells has a picture or a button "btnType". */
export class CampList extends Script {
  declare owner: List;
  private camps = CardCamp.allCampArr;

  override onAwake(): void {
    this.setArr(null);
  }

  setArr(camps: readonly number[] | null, render?: List['renderHandler'], select?: List['selectHandler']): void {
    this.camps = camps ?? CardCamp.allCampArr;
    this.owner.renderHandler = render ?? ((cell, index) => this.render(cell, index));
    this.owner.selectHandler = select ?? null;
    this.refresh();
  }

  refresh(): void {
    this.owner.array = this.camps;
  }

  private render(cell: Sprite, index: number): void {
    const camp = this.camps[index]!;
    cell.getChild<Image>('btnType')!.skin = getFullResUrl('uiACBase', `btn_job${camp === CardCamp.ALL ? 6 : camp}.png`);
  }
}

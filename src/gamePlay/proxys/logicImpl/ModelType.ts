import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { QueryTools } from './QueryTools.ts';

/** What skins say of the models: 0 where none is worn. Skins enter themselves once they exist. */
export interface Skins<Card = unknown> {
  GetFashionModelScene(sign: number, inPanel: boolean): number;
  getOtherCardSelectedFashionModel(card: Card, inPanel: boolean): number;
}

/** Which model shows a hero or a monster. */
export class ModelType {
  /** The place of the body among the models of somebody. */
  static readonly CLOTHS = 0;
  static skins?: Skins;

  static newModelArr(): [number, number] {
    return [0, 0];
  }

  /** The one for panels or for the stage, in the skin that is worn: by the player's own hero, or by `otherCard`. */
  static getModelID(
    id: number,
    inPanel = false,
    isMonster = false,
    withSkin = true,
    own = true,
    otherCard?: unknown,
  ): number {
    const row = QueryTools.getCretTpl(id, isMonster);
    if (!row) {
      AlertBox.show('提示', `未找到卡牌数据,id->${id}`);
      return 0;
    }
    const { skins } = ModelType;
    const skin = own
      ? skins?.GetFashionModelScene(row.sign, inPanel)
      : skins?.getOtherCardSelectedFashionModel(otherCard, inPanel);
    return (withSkin && skin) || (inPanel ? row.uiModel : row.sceneModel);
  }
}

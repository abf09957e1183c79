import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import type { PlayerRole } from '#gamePlay/proxys/avatarImpl/role/PlayerRole';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../SysRef.ts';
import { FmtType } from './format/FmtType.ts';
import type { HeroRecord } from './strength/Hero.ts';

/** A hero, as far as it can be shown off with. */
interface Strong {
  Cp: number;
  ModelUI: number;
}

/** Which model shows a hero or a monster. */
export class ModelType {
  /** The place of the body among the models of somebody. */
  static readonly CLOTHS = 0;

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
    otherCard?: { Data?: HeroRecord },
  ): number {
    const row = QueryTools.getCretTpl(id, isMonster);
    if (!row) {
      AlertBox.show('提示', `未找到卡牌数据,id->${id}`);
      return 0;
    }
    const skins = SysRef.fashionManager;
    const skin = own
      ? skins?.GetFashionModelScene(row.sign, inPanel)
      : skins?.getOtherCardSelectedFashionModel(otherCard, inPanel);
    return (withSkin && skin) || (inPanel ? row.uiModel : row.sceneModel);
  }

  /** The player's strongest hero, as panels show him; 0 while there is none. */
  static get maxCpModel(): number {
    const weak: Strong = { Cp: 0, ModelUI: 0 };
    const lineUp: readonly Strong[] = SysRef.cardFormatManager.getCardsByFmt(FmtType.HUNT_ATK);
    return lineUp.reduce((best, hero) => (hero.Cp > best.Cp ? hero : best), weak).ModelUI;
  }

  /** Somebody for a panel, who looks like this model. Whoever asks disposes of him, here and below. */
  static createUIModel(model: number, shadow = false): PlayerUIRole {
    const figure = { szModel: model };
    return shadow ? AvatarProxy.getShadowUIRole(figure) : AvatarProxy.getUIRole(figure);
  }

  /** The player's own hero, or a monster, as a figure for a panel. */
  static getUIModel(id: number, shadow = false, inPanel = false, isMonster = false, withSkin = true) {
    const model = ModelType.getModelID(id, inPanel, isMonster, withSkin);
    return model ? ModelType.createUIModel(model, shadow) : null;
  }

  /** A hero of somebody else, in the skin that it wears there. */
  static getOtherCardModel(
    card: { CardID: number; Data?: HeroRecord },
    shadow = false,
    inPanel = false,
    isMonster = false,
    withSkin = true,
  ) {
    const model = ModelType.getModelID(card.CardID, inPanel, isMonster, withSkin, false, card);
    return model ? ModelType.createUIModel(model, shadow) : null;
  }

  /** Somebody who fights or hunts. */
  static getSceneModel(cret: Cret, combat: boolean): PlayerRole {
    return AvatarProxy.getPlayerRole({ cret, arModels: cret.feature.Feature.arModels, combat });
  }
}

import { PlayerRole } from './role/PlayerRole.ts';
import { PlayerUIRole } from './role/PlayerUIRole.ts';
import type { RoleData } from './role/RoleBase.ts';
import { SPlayerUIRole } from './role/SPlayerUIRole.ts';

/** Who a panel shows: by a list of models, which it keeps to itself, or by one model. */
type Figure = Omit<RoleData, 'arModels' | 'cret'> & {
  arModels?: readonly (number | string)[];
  szModel?: number | string;
};

function born<Role extends PlayerRole>(role: Role, data: RoleData): Role {
  role.init(data);
  return role;
}

function dataOf({ arModels, szModel = 0, ...rest }: Figure): RoleData {
  return { ...rest, arModels: arModels ? [...arModels] : [szModel, 0] };
}

/**
 * Makes everybody whom the game shows. Whoever asks for a role disposes of it.
 *
 *     const hero = box.addChild(AvatarProxy.getUIRole({ szModel: 2101 }));
 *     hero.gotoAndPlay(false, 'attack');
 */
export const AvatarProxy = {
  /** Somebody who fights or hunts. */
  getPlayerRole: (data: RoleData): PlayerRole => born(new PlayerRole(), data),
  getUIRole: (figure: Figure): PlayerUIRole => born(new PlayerUIRole(), dataOf(figure)),
  getShadowUIRole: (figure: Figure): SPlayerUIRole => born(new SPlayerUIRole(), dataOf(figure)),
};

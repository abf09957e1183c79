/*
 * Draws a floor of the sword tower and plays what happens to its monster. The game panel builds
 * the floors of both towers from it, but calls showMonster only for the monsters' side. A beaten
 * monster is first shown dead, and its floor stays until the next attack, when hide lets it
 * crumble and removes it.
 */
import { clock, type Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { zhangjian3UI } from '#ui/zhangjian3UI';
import { FeatureTool } from '../../feature/FeatureTool.ts';

const Effect = { DIES: 1235, CRUMBLES: 1237 };
/**
 * The panel lowers the floors above in this same time, so both movements end together.
 */
export const CRUMBLE_T = 300;

/** Puts somebody into a box, in place of who stood there. */
export function stand(box: Sprite, look: number): PlayerUIRole {
  // Goes over a copy, so that destroying children can't upset the loop.
  for (const former of [...box.children]) former.destroy();
  return box.addChild(FeatureTool.getCosUIModel(look, true, 0, true));
}

/** A floor of either tower, and the monster that waits there. */
export class BattleSwordFloorBox extends zhangjian3UI {
  private monster?: PlayerUIRole;

  constructor(picture: string) {
    super();
    this.bg.skin = getFullResUrl('uiAtlasClip', 'zhangjian', picture);
    // A stage may be rebuilt while a floor still crumbles; the pending call of destroy must not
    // outlive the box.
    this.on('destroy', this, () => clock.cancelAll(this));
  }

  showMonster(look: number, power: number): void {
    this.monster = stand(this.model, look);
    this.fight.text = String(power);
  }

  showDead(): void {
    if (this.monster) this.monster.dead = true;
    this.fight.text = '';
    ResGetTools.playSkEffect(this.eff2, Effect.DIES);
  }

  hide(): void {
    ResGetTools.playSkEffect(this.eff1, Effect.CRUMBLES);
    clock.once(CRUMBLE_T, this, this.destroy);
  }
}

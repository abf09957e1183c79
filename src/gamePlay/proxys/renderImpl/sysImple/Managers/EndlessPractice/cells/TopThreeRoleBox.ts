import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { TopThreeRoleBoxUI } from '#ui/cells/TopThreeRoleBoxUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';

const NOBODY = 326;

export interface PodiumPlace {
  name: string;
  /** How far he has come, in words. */
  reached: string;
  model: number;
}

/** One of the first three on the page of a trial, or his empty stone: null if nobody stands there, undefined until that is known. */
export class TopThreeRoleBox extends TopThreeRoleBoxUI<PodiumPlace | null | undefined> {
  private figure?: PlayerUIRole;
  private look = 0;

  protected override showData(place?: PodiumPlace | null): void {
    const isEmpty = place === null;
    const { name, reached = isEmpty ? '--' : '', model = 0 } = place ?? {};
    this.bg.visible = !place;
    this.imgRank.visible = Boolean(place);
    this.labName.text = name ? StrTools.cutSrvSuffix(name) : isEmpty ? StrTools.toStr(NOBODY) : '';
    this.floor.text = reached;
    if (model === this.look) return;
    this.look = model;
    this.figure?.dispose();
    this.figure = model && FeatureTool.isLook(model) ? FeatureTool.getCosUIModel(model) : undefined;
    if (this.figure) this.model.addChild(this.figure);
  }
}

// What the corridor's windows share.
import type { Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { CretType } from '#gamePlay/proxys/logicImpl/CretType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../SysRef.ts';
import { MonsCard } from '../card/cardBase/MonsCard.ts';
import { ModelType } from '../card/ModelType.ts';
import { monstersOf } from '../combat/monstersOf.ts';
import type { AbysmTpl } from './AbysmTpl.ts';
import { bannedJob, lineUpFor, Path } from './abysmRules.ts';

const Text = { BANNED_AT_STAGE: 2074, BANNED_IN_AREA: 2075 };

/** Puts the first monster of a stage into a box, in the place of whoever stood there, and gives its level and name. */
export function showBoss(box: Sprite, { insid }: AbysmTpl): string {
  const [id] = monstersOf(insid)[0] ?? [];
  if (!id) return '';
  const model = ModelType.getModelID(id, false, true, false);
  const figure = box.children[0] as PlayerUIRole | undefined;
  if (!figure) box.addChild(ModelType.createUIModel(model));
  else if (Number(figure.models[ModelType.CLOTHS]) !== model) figure.changeModel({ type: ModelType.CLOTHS, model });
  return `Lv.${new MonsCard({}, CretType.getTpl(id, true)).Level}${QueryTools.getCretTpl(id, true)?.name ?? ''}`;
}

/** The editor of the line-up that fights a stage, closed to the job that it bans. */
export function openFormatFor(stage: AbysmTpl): void {
  const banned = bannedJob(stage);
  const words = StrTools.toStr(stage.type === Path.LEFT ? Text.BANNED_AT_STAGE : Text.BANNED_IN_AREA);
  SysRef.cardFormatManager.openID(lineUpFor(stage), { banOn: ({ Job }) => (Job === banned ? words : undefined) });
}

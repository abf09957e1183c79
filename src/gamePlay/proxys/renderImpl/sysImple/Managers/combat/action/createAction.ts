/*
 * Picks the action that plays one report detail, first by its type and then, for skills, by the
 * row that `skillOf` finds.
 */
import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { ActionType, AoeType } from '../CombatConst.ts';
import type { Battle } from '../field/Battle.ts';
import { hasLook } from '../skillRows.ts';
import { ActionBase } from './ActionBase.ts';
import { MoveAct } from './MoveAct.ts';
import { SkDisAct } from './SkDisAct.ts';
import { SkMeleeAct } from './SkMeleeAct.ts';
import { SkMultiMeleeAct } from './SkMultiMeleeAct.ts';
import { SkRetAct } from './SkRetAct.ts';
import { StatusAct } from './StatusAct.ts';

export function createAction(battle: Battle, detail: pbEffectDetail): ActionBase {
  if (detail.detailType === ActionType.STATUS) return new StatusAct(battle, detail);
  if (detail.detailType === ActionType.MOVE_CRET) return new MoveAct(battle, detail);
  // Types not handled here get the plain base action, so the caller always receives one.
  if (detail.detailType !== ActionType.SKILL) return new ActionBase(battle, detail);
  const skill = battle.units.skillOf(detail);
  // Has to come before the choice below, which reads the row and hands it to the constructor.
  // Range is tested before area, so a ranged area skill becomes `SkDisAct`.
  if (!hasLook(skill)) return new SkRetAct(battle, detail);
  const Kind = skill.isRange ? SkDisAct : skill.aoeType === AoeType.SINGLE ? SkMeleeAct : SkMultiMeleeAct;
  return new Kind(battle, detail, skill);
}

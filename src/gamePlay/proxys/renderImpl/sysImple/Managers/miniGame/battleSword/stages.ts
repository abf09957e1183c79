/*
 * Steps through the stages of a chapter and finds each one's table row.
 */
import { BattleSwordTpl } from '../tpl/BattleSwordTpl.ts';

/** Which stage is played, and how it stands. */
export interface StageState {
  level_challenge: number;
  stage_challenge: number;
  player_power: number;
  win?: boolean;
}

export const FIRST_STAGE: Readonly<StageState> = { level_challenge: 1, stage_challenge: 1, player_power: 0 };

/**
 * The copy leaves the given state untouched, and carries `win` along.
 */
export const following = (state: StageState): StageState => ({ ...state, stage_challenge: state.stage_challenge + 1 });

/**
 * Undefined where the table has no such stage, as after a chapter's last one.
 */
export function stageOf({ level_challenge: chapter, stage_challenge: stage }: StageState): BattleSwordTpl | undefined {
  return BattleSwordTpl.where({ chapter, stage })[0];
}

/*
 * Draws a group of cities under a heading, with an effect for their shared state, and sizes itself
 * by the number of cities.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CityStateCellUI } from '#ui/cells/CityStateCellUI';
import { STATE_EFFECTS, STATE_TEXTS, type StateGroup } from '../city/cityStates.ts';
import { playStateEffect, type StateEffect } from '../city/cityWords.ts';

const HEADING = 54;
const ROW = 110;

/**
 * Three cities give 54 + 3 × 110 = 384.
 */
export const heightOfGroup = ({ citys }: StateGroup): number => HEADING + ROW * citys.length;

/** The cities of the map's list that are in the same state. */
export class CityStateCell extends CityStateCellUI<StateGroup> {
  private effect: StateEffect = null;

  protected override showData(group: StateGroup): void {
    this.desc.text = StrTools.toStr(STATE_TEXTS[group.sort]);
    this.height = heightOfGroup(group);
    this.state.height = this.height - HEADING;
    this.state.array = group.citys;
    // The cell may be given another group, and the former effect would go on playing beneath the
    // new one.
    this.effect?.dispose();
    this.effect = playStateEffect(this.eff, STATE_EFFECTS[group.sort]);
  }
}

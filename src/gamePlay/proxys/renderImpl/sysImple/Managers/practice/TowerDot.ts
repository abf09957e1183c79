import { FunID } from '../funcOpen/FunID.ts';
import { genType } from '../redDot/RDType.ts';

const HUB = FunID.ELEMENT;

/** The red dots of the towers. */
export const TowerDot = {
  /** The way into all of them, and the ways from their hub into each. */
  HUB: genType(HUB, 0),
  TRIAL: genType(HUB, 1),
  EMENG: genType(HUB, 4),
  ofCamp: (camp: number) => genType(HUB, 1, camp + 1),
  /** The buttons of their targets. */
  TRIAL_TARGETS: genType(FunID.PRACTICE_TOWER, 0, 1),
  EMENG_TARGETS: genType(FunID.EMENG_TOWER, 0, 1),
  RACE_TARGETS: genType(HUB, 3),
  /** The server has said that there is something in the trial tower. */
  NEWS: genType(FunID.PRACTICE_TOWER, 0, 0),
};

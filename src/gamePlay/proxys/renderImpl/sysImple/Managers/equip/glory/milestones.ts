import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { strengthenRows } from '../equipTables.ts';
import type { Gear } from '../gearRules.ts';

const STRENGTHEN_TO_TEXT = 1496;

/** The levels of strengthening that bring something of their own. */
export const milestonesOf = ({ dwBaseID }: Gear) =>
  strengthenRows(dwBaseID).flatMap(({ level, desc }) =>
    desc && desc !== '0' ? { level, desc, goal: `${StrTools.toStr(STRENGTHEN_TO_TEXT)}+${level}` } : [],
  );

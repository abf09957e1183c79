import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { inscriptionRows, STAGES, strengthenRows } from '../equipTables.ts';
import { type Gear, gainOfStage } from '../gearRules.ts';

const STRENGTHEN_TO_TEXT = 1496;

/** The levels of strengthening that bring something of their own. */
export const milestonesOf = ({ dwBaseID }: Gear) =>
  strengthenRows(dwBaseID).flatMap(({ level, desc }) =>
    desc && desc !== '0' ? { level, desc, goal: `${StrTools.toStr(STRENGTHEN_TO_TEXT)}+${level}` } : [],
  );

/** The stages of a level of inscription, each with its words; the last also has those of the completed level. */
export const stagesOf = (gear: Gear, level: number): string[][] =>
  inscriptionRows(gear.dwBaseID)
    .filter((row) => row.level === level)
    .map(({ stage, desc: [words = '', ...completed] }) => {
      // the table's words are those of a piece that was never upgraded
      const gain = AttrType.getRoundAttrs(gainOfStage(gear, level * STAGES + stage));
      const grown = gain.map(({ type, value }) => `${AttrType.toName(type)}+${AttrType.toStr(type, value)}`);
      return [grown.join('　') || words, ...completed];
    });

import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import type { Card } from '../cardBase/Card.ts';
import type { EditedTeam, FullDataTeam, PlainTeam } from './teams.ts';

/** What a mode wants of the editor that it opens. */
export interface FormatOptions {
  /** The heroes to choose from, instead of the bag's. */
  cards?: readonly Card[];
  /** `false` refuses a hero, by hand and otherwise. It may float its reason. */
  addFunc?(card: Card, teams: readonly EditedTeam[]): boolean;
  /** What the mode has against a hero's kind, in words: such a one is greyed, and a tap on it floats them. */
  banOn?(card: Card): string | undefined;
  /** A hero who may not fight now, though its kind may. */
  isShutOut?(card: Card): boolean;
  /** Saves instead of the editor. `hiddenTeam` counts from 1; 0 is none. */
  reqSaveFunc?(teams: EditedTeam[], hiddenTeam: number): void;
  /** The server has taken the line-up, and the editor is still open. It doesn't close by itself. */
  reqSaveCallBack?(result: OperResult): void;
  /** A battle follows, and the button says so. */
  isChlg?: boolean;
  /** Conditions, shown above the grid. */
  desc?: readonly { desc: string; pic?: string; color?: string }[];
  /** How many heroes each team holds, where that isn't six. */
  teamMax?: readonly number[];
  teamCnt?: number;
  /** So many of the first teams fight, and none of them may be empty: the editor turns to one that is, and its button is gray. */
  needed?: number;
  /** Lets the player choose a team that others don't see, instead of this one. Counts from 1; 0 is none. */
  hidden?: number;
  /** Heroes keep their wounds, and show them. */
  showWounds?: boolean;
  /** Presets aren't offered. */
  noPresets?: boolean;
  /** For teams that were handed over: what they are now, asked whenever the server has told line-ups. */
  reload?(): readonly (PlainTeam | FullDataTeam)[];
}

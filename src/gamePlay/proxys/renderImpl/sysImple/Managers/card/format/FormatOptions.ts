import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import type { Card } from '../cardBase/Card.ts';
import type { EditedTeam, FullDataTeam, PlainTeam } from './teams.ts';

/** What a mode wants of the editor that it opens. */
export interface FormatOptions {
  /** The heroes to choose from, instead of the bag's. */
  cards?: readonly Card[];
  /** `false` refuses a hero, by hand and otherwise. It may float its reason. */
  addFunc?(card: Card, teams: readonly EditedTeam[]): boolean;
  /** `false` leaves a hero out of the automatic line-up, and makes a preset with it ask first. */
  autoAddFunc?(card: Card): boolean;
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
  /** Lets the player choose a team that others don't see. */
  showHide?: boolean;
  /** The camp of the camp trial, the job that the abyss bans, or the camps that the divisions ban. */
  opencamp?: number | readonly number[];
  /** Of a preset. */
  index?: number;
  /** For teams that were handed over: what they are now, asked whenever the server has told line-ups. */
  reload?(): readonly (PlainTeam | FullDataTeam)[];
}

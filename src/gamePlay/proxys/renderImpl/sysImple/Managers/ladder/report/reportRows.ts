// The rows that the lists of reports hand to their cells. They say all that differs between the modes.
import type { pbSimpleRecPlayerInfo, pbTiantiRecords } from '#game/kyr/netconnection/command';

export interface RobotLook {
  name: string;
  head: number;
  sex: number;
  lev: number;
}

/** One of the two in a report. */
export interface ReportSide extends pbSimpleRecPlayerInfo {
  win: boolean;
  robot?: RobotLook;
  /** What the series has made of his standing. */
  outcome: string;
}

export interface ReportRow {
  thetime: number;
  left: ReportSide;
  right: ReportSide;
  /** Opens its fights. */
  look(): void;
}

/** A report of a mode that counts points tells by how many those of the attacker have changed. */
export type Report = pbTiantiRecords & { changescore?: number };

export const rankOutcome = (rank: number): string => `排名：${rank > 0 ? rank : '暂无'}`;

export function scoreOutcome(change: number, win: boolean): string {
  if (!change) return '积分不变';
  return `积分：${win ? '+' : ''}${change}`;
}

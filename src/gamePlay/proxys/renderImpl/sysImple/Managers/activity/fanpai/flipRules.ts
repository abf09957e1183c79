// The rounds and the big prizes of the card flip, for both sides.
import type { pbTurnCardInfo } from '#game/kyr/netconnection/command';
import type { TableItem } from '#game/resource/pattern/itemLists';
import type { OptionFanPaiTpl } from './OptionFanPaiTpl.ts';

export const CARD_COUNT = 35;

export type FlipState = Omit<pbTurnCardInfo, 'tasks'>;
type Option = Pick<TableItem, 'dwBaseId' | 'dwCount' | 'tplArgs'>;
type Wins = Pick<FlipState, 'grandprizes'>;

/** Rounds beyond the table are played as its last. */
export const roundRow = (rows: readonly OptionFanPaiTpl[], round: number): OptionFanPaiTpl =>
  rows.find(({ loop }) => loop === round) ?? rows.at(-1)!;

/** The card under which this round's big prize was found. */
export const foundCard = ({ prizes, prizeid, prizecount }: FlipState) =>
  prizes.find(({ id, count }) => id === prizeid && count === prizecount);

export const limitOf = ({ tplArgs }: Option): number => tplArgs[2] ?? 0;

/** The same item may be a big prize of several rounds, and counts apart in each. */
export const wonOf = ({ grandprizes }: Wins, round: number, id: number, count: number) =>
  grandprizes.find((won) => won.round === round && won.id === id && won.count === count);

export const winsLeft = (wins: Wins, round: number, option: Option): number =>
  Math.max(0, limitOf(option) - (wonOf(wins, round, option.dwBaseId, option.dwCount)?.getcount ?? 0));

export const isEnterNextRound = (rows: readonly { loop: number; bigRwds: readonly Option[] }[], wins: Wins): boolean =>
  rows.some(({ loop, bigRwds }) => bigRwds.some((option) => winsLeft(wins, loop, option) > 0));

import type { stSyncHeroList } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { bagCards } from '../card/bagQueries.ts';
import { Camp } from '../card/Camp.ts';
import type { Card } from '../card/cardBase/Card.ts';
import type { FormatOptions } from '../card/format/FormatOptions.ts';
import { getHireArr } from '../card/hiredHeroes.ts';

/** Who can fight in a trial, and the line-up that does. */
export class TrialRoster {
  private readonly type: number;
  private list?: stSyncHeroList;
  private made?: Card[];

  constructor(type: number) {
    this.type = type;
  }

  take(list: stSyncHeroList): void {
    this.list = list;
    this.made = undefined;
  }

  get hasHired(): boolean {
    return Boolean(this.list?.hireHrros.length);
  }

  /** The player's heroes and the one that he has hired; unknown until the server has told them. */
  private get cards(): Card[] | undefined {
    this.made ??= this.list && getHireArr(this.list, false);
    return this.made;
  }

  /** The line-up in the cells of three by three. */
  get fightFormat(): (Card | undefined)[] {
    const heroes = SysRef.cardFormatManager.getAdvCardsByAdvFmt(this.type, this.cards ?? bagCards(), true);
    return Camp.NORMAL_POS.map((_, cell) => heroes[Camp.NORMAL_POS.indexOf(cell)]);
  }

  openEditor(options: FormatOptions): void {
    SysRef.cardFormatManager.openID(this.type, { cards: this.cards, isChlg: true, ...options });
  }

  /** Whoever is in the middle of a line-up goes on with it. */
  refreshEditor(): void {
    SysRef.cardFormatManager.offer(this.cards);
  }

  get isEdited(): boolean {
    const editor = SysRef.cardFormatManager;
    return editor.isOpen && editor.fmtType === this.type;
  }

  /** Those whom it offers may fight no longer. */
  closeEditor(): void {
    if (this.isEdited) SysRef.cardFormatManager.closeMe();
  }
}

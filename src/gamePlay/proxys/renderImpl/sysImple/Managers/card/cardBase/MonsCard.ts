import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { getTpl } from '../heroTables.ts';
import type { HeroRecord } from '../strength/Hero.ts';
import { Card, type CardSkill } from './Card.ts';

/** That of a monster, or of a hero at one of its stars. */
type Row = Pick<MonsterTpl, 'sign' | 'star'> &
  Partial<Pick<MonsterTpl, 'level' | 'cp' | 'attrs'>> & { name?: string; camp?: number; insqua?: number };

/** A monster or a robot's hero, for the cells that show heroes. It looks like the hero of its sign; its row says the rest. */
export class MonsCard extends Card {
  private readonly given?: Row | null;

  constructor(record: HeroRecord | null | undefined, row: Row | null | undefined) {
    super(record, getTpl(row?.sign ?? 0), true);
    this.given = row;
    this.isRobot = true;
  }

  get row(): Row {
    return this.given!;
  }

  override get isKnown(): boolean {
    return Boolean(this.given) && super.isKnown;
  }
  override get Name(): string {
    return this.row.name ?? '';
  }
  override get Camp(): number {
    return this.row.camp || this.Tpl.camp;
  }
  override get Level(): number {
    return this.row.level ?? 0;
  }
  override get Insqua(): number {
    return this.row.insqua ?? 0;
  }
  override get Star(): number {
    return this.row.star;
  }
  override get showSkills(): CardSkill[] {
    return [];
  }
  override get Attrs(): AttrEntry[] {
    return this.row.attrs ?? [];
  }
  override get Cp(): number {
    return this.row.cp ?? 0;
  }
}

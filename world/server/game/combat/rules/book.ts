import { type Rule, ruleOf } from './grammar.ts';
import { skillRows, statusRows } from './rows.ts';

export interface Skill extends Rule {
  id: number;
  level: number;
  kind: 'plain' | 'fury' | 'other';
  melee: boolean;
  /** It is shown as an attack. */
  harmful: boolean;
  /** It is shown before the one whom it answers has gone back to his place. */
  chained: boolean;
}

export interface Status extends Rule {
  id: number;
  level: number;
  name: string;
  /** "buff", "debuff", "control", which is a debuff too, or "mark", which nothing takes away. */
  kind: string;
}

const KINDS: Record<string, Skill['kind']> = { 普通攻击: 'plain', 怒气技能: 'fury' };

function read(what: string, text: string): Rule {
  try {
    return ruleOf(text);
  } catch (cause) {
    throw new Error(`the rule of ${what}: ${(cause as Error).message}`, { cause });
  }
}

/**
 * Finds what is written under a key, at a level. Of one that the table lacks, it is the highest below it. Each row is read
 * once, and then found by what was asked for.
 */
function chapter<Key, Row extends { level: number }, Entry>(
  what: string,
  rowsOf: (key: Key) => readonly Row[],
  entryOf: (row: Row) => Entry,
) {
  const entries = new Map<Row, Entry>();
  const asked = new Map<Key, Entry[]>();
  return (key: Key, wanted = 1): Entry => {
    const known = asked.get(key)?.[wanted];
    if (known) return known;
    const row = rowsOf(key).findLast(({ level }) => level <= wanted);
    if (!row) throw new Error(`there is no ${what} ${key} of level ${wanted}`);
    const entry = entries.get(row) ?? entryOf(row);
    entries.set(row, entry);
    const levels = asked.get(key) ?? [];
    levels[wanted] = entry;
    asked.set(key, levels);
    return entry;
  };
}

export const skillOf = chapter(
  'skill',
  (id: number) => skillRows.rows(id),
  ({ id, level, rule, typeName, baseID, isRange, isPositive, isToggle }): Skill => ({
    ...read(`skill ${id}`, rule),
    id,
    level,
    kind: KINDS[typeName] ?? 'other',
    melee: baseID !== 0 && !isRange,
    harmful: baseID !== 0 && !isPositive,
    chained: Boolean(isToggle),
  }),
);

/** Rules name a status by its name, tables by its id. */
export const statusOf = chapter(
  'status',
  (key: number | string) =>
    statusRows.rows(typeof key === 'number' ? key : (statusRows.all.find(({ name }) => name === key)?.id ?? 0)),
  ({ id, level, name, kind, rule }): Status => ({ ...read(`status ${id}`, rule), id, level, name, kind }),
);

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

/** Each row is read once. */
const skills = new Map<object, Skill>();
const statuses = new Map<object, Status>();

function read(what: string, text: string): Rule {
  try {
    return ruleOf(text);
  } catch (cause) {
    throw new Error(`the rule of ${what}: ${(cause as Error).message}`, { cause });
  }
}

/** Of a level that the table lacks, the highest below it. */
export function skillOf(id: number, wanted = 1): Skill {
  const row = skillRows.rows(id).findLast(({ level }) => level <= wanted);
  if (!row) throw new Error(`there is no skill ${id} of level ${wanted}`);
  if (!skills.has(row)) {
    skills.set(row, {
      ...read(`skill ${id}`, row.rule),
      id,
      level: row.level,
      kind: KINDS[row.typeName] ?? 'other',
      melee: row.baseID !== 0 && !row.isRange,
      harmful: row.baseID !== 0 && !row.isPositive,
      chained: Boolean(row.isToggle),
    });
  }
  return skills.get(row)!;
}

/** Rules name a status by its name, tables by its id. */
export function statusOf(key: number | string, wanted = 1): Status {
  const id = typeof key === 'number' ? key : statusRows.all.find(({ name }) => name === key)?.id;
  const row = statusRows.rows(id ?? 0).findLast(({ level }) => level <= wanted);
  if (!row) throw new Error(`there is no status ${key} of level ${wanted}`);
  if (!statuses.has(row)) {
    const { id, level, name, kind, rule } = row;
    statuses.set(row, { ...read(`status ${id}`, rule), id, level, name, kind });
  }
  return statuses.get(row)!;
}

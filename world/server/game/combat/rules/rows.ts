/*
 * Ties the skill and status tables to the extra columns that hold their rules, and matches words
 * against a status's name or kind. A `control` status also counts as a `debuff`; `needKind` throws
 * on an unknown word.
 */
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { table } from '../../kit/index.ts';
import type { Status } from './book.ts';

export const skillRows = table(SkillTpl, { rule: '#规则|s' });
export const statusRows = table(StatusTpl, { kind: '#类别|s', rule: '#规则|s' });

/** `word` is a kind of status, or the name of one. */
export const isOfKind = ({ name, kind }: Status, word: string): boolean =>
  word === name || word === kind || (word === 'debuff' && kind === 'control');

export function needKind(word: string): void {
  if (!statusRows.all.some(({ name, kind }) => word === name || word === kind)) throw new Error(`what is "${word}"?`);
}

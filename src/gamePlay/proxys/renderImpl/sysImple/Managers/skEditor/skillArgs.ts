import type { Draft } from '#game/resource/pattern/columns';
import { SkillBaseTpl } from '#game/resource/pattern/SkillBaseTpl';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';

/** What can be changed of how a skill looks. */
const FIELDS = [
  'flyEndOffLen',
  'flyEffDelay',
  'flyT',
  'explodeDelay',
  'explodeShake',
  'dotDmgs',
  'dmgDelayStr',
  'retDelay',
  'isRange',
  'aoeType',
  'castPosOffX',
  'infectionHit',
  'infectionDelay',
  'shakeScreen',
  'finishOffT',
  'moveDelay',
  'beatDown',
  'hilightCrets',
  'castEff',
  'explodeEff',
  'beatEff',
  'explodeSound',
  'castSound',
  'beatSound',
  'explodeMirror',
  'scale2Caster',
  'repulseDis',
] as const satisfies (keyof SkillBaseTpl)[];

export interface SkillArg {
  field: string;
  label: string;
  /** Otherwise it is a whole number. */
  isText: boolean;
  value: number | string;
}

export function argsOf(record: Draft): SkillArg[] {
  return FIELDS.map((field) => {
    const [label = '', type] = SkillBaseTpl.columnOf(field)!.caption.split('|');
    const isText = type === 's';
    return { field, label, isText, value: (record[field] as number | string | undefined) ?? (isText ? '' : 0) };
  });
}

/** The one place where a row of a table is written to: battles read that very row. */
export function applyArgs(record: Draft, args: readonly SkillArg[]): void {
  for (const { field, value } of args) {
    const convert = SkillTpl.columnOf(field)?.cus ?? SkillBaseTpl.columnOf(field)?.cus;
    record[field] = convert ? convert(value, record) : value;
  }
}

import type { pbAmuletAttr } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { RuneTpl } from '#game/resource/pattern/RuneTpl';
import { type Chance, table } from '../kit/index.ts';

export const runeKinds = table(RuneTpl);

/** Each level of a skill is so many times rarer than the one below. */
const RARER = 6;

/** What each attribute is rolled from. A rune that can be refined gets its third only then. */
export const attrPools = ({ attr1, attr2, attr3, refineId }: RuneTpl): (readonly AttrEntry[])[] =>
  [attr1, attr2, refineId ? [] : attr3].filter(({ length }) => length);

export const skillPools = ({ skill1, skill2 }: RuneTpl): (readonly number[])[] =>
  [skill1, skill2].filter(({ length }) => length);

export const asRolled = ({ type, value }: AttrEntry) => ({ attrtype: type, attrvalue: value });

export function roll(kind: RuneTpl, chance: Chance, lucky = false): pbAmuletAttr {
  const levels = Array.from({ length: kind.superLev }, (_, i) => i + 1);
  return {
    attrs: attrPools(kind).map((pool) => asRolled(chance.pick(pool))),
    skills: skillPools(kind).map((pool) => ({
      itemid: chance.pick(pool),
      itemcount: lucky ? kind.superLev : chance.pick(levels, (level) => RARER ** -level),
    })),
  };
}

/** It keeps its attributes and skills, as strong as the higher kind has them; what that has more is rolled. */
export function refined({ attrs, skills }: pbAmuletAttr, kind: RuneTpl, chance: Chance): pbAmuletAttr {
  const next = runeKinds.row(kind.refineId);
  const rises = [kind.skill1Up, kind.skill2Up];
  return {
    attrs: attrPools(next).map((pool, i) =>
      asRolled(pool.find(({ type }) => type === attrs[i]?.attrtype) ?? chance.pick(pool)),
    ),
    skills: skillPools(next).map((pool, i) => ({
      itemid: skills[i]?.itemid ?? chance.pick(pool),
      itemcount: Math.min(next.superLev, (skills[i]?.itemcount ?? 1) + (rises[i] ? 1 : 0)),
    })),
  };
}

import type { pbAmuletAttr } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { RuneTpl } from '#game/resource/pattern/RuneTpl';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Skill, Way } from '../card/strength/Way.ts';
import { RuneComTpl } from './tpl/RuneComTpl.ts';

/** How many runes are composed at once, and melted. */
export const Batch = { FEWEST: 2, MOST: 5, MELTED: 15 } as const;
/** The global parameter that says how many points make a rune. */
export const POINTS_A_RUNE = 147;

export const runeRow = (id: number): RuneTpl | undefined => RuneTpl.peek(id);

export const recipes = (): readonly RuneComTpl[] => RuneComTpl.all;

export const recipeOf = (quality: number, count: number): RuneComTpl | undefined =>
  recipes().find((row) => row.quality === quality && row.cnt === count);

export const attrsOfRoll = (roll?: pbAmuletAttr): AttrEntry[] =>
  (roll?.attrs ?? []).flatMap(({ attrtype, attrvalue }) => (attrvalue ? { type: attrtype, value: attrvalue } : []));

export const skillsOfRoll = (roll?: pbAmuletAttr): Skill[] =>
  (roll?.skills ?? []).flatMap(({ itemid, itemcount }) => (itemcount ? { dwBaseId: itemid, dwLevel: itemcount } : []));

/** By item, the lowest id first. */
export const meltedOf = (rows: readonly RuneTpl[]): AttrEntry[] =>
  Object.values(
    AttrType.addAttrs(
      {},
      rows.flatMap(({ back }) => back),
    ),
  );

/** Only the first roll of a rune counts: a second is a recast that isn't saved. */
export const runeBonus: Way = {
  name: '符文',
  kind: AttrDisType.CARD_INS,
  attrs: ({ amulets }) => amulets.flatMap(({ dattrs }) => attrsOfRoll(dattrs[0])),
  skills: ({ amulets }) => amulets.flatMap(({ dattrs }) => skillsOfRoll(dattrs[0])),
};

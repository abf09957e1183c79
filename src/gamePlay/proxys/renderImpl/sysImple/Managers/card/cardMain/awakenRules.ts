// Awakening raises all of a player's heroes of one kind. The world decides by the same rules.
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import { getTpl } from '../heroTables.ts';
import type { Owner, Way } from '../strength/Way.ts';
import { CardAwakenTpl } from '../tpl/CardAwakenTpl.ts';

/** The levels that heroes of a rarity have, by their number. */
export const awakeningsOf = (rarity: number) => CardAwakenTpl.peek(rarity) ?? {};

export const awakeningAt = (sign: number, level: number): CardAwakenTpl | undefined =>
  awakeningsOf(getTpl(sign)?.tx ?? -1)[level];

const skillStepsIn = onceFor((levels: ReturnType<typeof awakeningsOf>): readonly number[] =>
  Object.values(levels).flatMap((row) => (row?.upAwkLevel ? row.level : [])),
);

/** The levels at which the awakening skill of a kind rises, the lowest first. */
export const skillStepsOf = (sign: number): readonly number[] => skillStepsIn(awakeningsOf(getTpl(sign)?.tx ?? -1));

export const skillLevelAt = (sign: number, level: number): number =>
  1 + skillStepsOf(sign).filter((step) => step <= level).length;

const levelIn = ({ cardAwake = [] }: Owner, sign: number) => cardAwake.find(({ key }) => key === sign)?.val ?? 0;

export const awakening: Way = {
  name: '卡牌觉醒',
  kind: AttrDisType.CARD_BASE,
  attrs: ({ sign }, owner) => awakeningAt(sign, levelIn(owner, sign))?.attr ?? [],
  skills({ sign, insqua }, owner) {
    const level = levelIn(owner, sign);
    const [dwBaseId, , grade = 0] = getTpl(sign)!.awkSkill;
    return level && dwBaseId && insqua >= grade ? [{ dwBaseId, dwLevel: skillLevelAt(sign, level) }] : [];
  },
};

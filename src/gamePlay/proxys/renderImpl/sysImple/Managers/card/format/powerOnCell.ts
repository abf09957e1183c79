import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Card } from '../cardBase/Card.ts';
import type { Hero } from '../strength/Hero.ts';
import { powerOf, withMeta } from '../strength/strength.ts';
import { cellAttrs } from './tactical/tacticRules.ts';
import type { TacticalTpl } from './tactical/tpl/TacticalTpl.ts';

/** What was last worked out for a hero. Every move shows the power of the whole team, of which one hero has changed. */
const known = new WeakMap<Card, { hero: Hero; revision: number; bonus: unknown; power: number }>();

/** A hero's power with what a tactic gives to its cell. */
export function powerOnCell(card: Card, tactic: TacticalTpl | undefined, cell: number): number {
  const bonus = cellAttrs(tactic, cell);
  const { hero, revision } = card;
  const last = known.get(card);
  if (last?.bonus === bonus && last.hero === hero && last.revision === revision) return last.power;
  const power = powerOf(withMeta(AttrType.combineAttrs(card.Attrs, bonus)));
  known.set(card, { hero, revision, bonus, power });
  return power;
}

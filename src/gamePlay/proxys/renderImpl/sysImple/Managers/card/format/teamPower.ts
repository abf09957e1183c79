import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Card } from '../cardBase/Card.ts';
import type { Hero } from '../strength/Hero.ts';
import { powerOf, withMeta } from '../strength/strength.ts';
import { cellAttrs } from './tactical/tacticRules.ts';
import type { TacticalTpl } from './tactical/tpl/TacticalTpl.ts';

interface Placed {
  card: Card;
  cell: number;
}

/** What was last worked out for a hero. Every move shows the power of the whole team, of which one hero has changed. */
const known = new WeakMap<Card, { hero: Hero; revision: number; bonus: unknown; power: number }>();

/** The power of a team as its heroes are now, each with what the tactic gives to his cell. */
export const teamPower = (team: readonly Placed[], tactic: TacticalTpl | undefined): number =>
  team.reduce((sum, placed) => sum + powerOnCell(placed, tactic), 0);

function powerOnCell({ card, cell }: Placed, tactic: TacticalTpl | undefined): number {
  const bonus = cellAttrs(tactic, cell);
  const { hero, revision } = card;
  const last = known.get(card);
  if (last?.bonus === bonus && last.hero === hero && last.revision === revision) return last.power;
  const power = powerOf(withMeta(AttrType.combineAttrs(card.Attrs, bonus)));
  known.set(card, { hero, revision, bonus, power });
  return power;
}

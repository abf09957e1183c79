// The arena's sparring partners: teams out of a table, at the foot of the standings.

import { ArenaRobotTpl } from '#features/arena/tpl/ArenaRobotTpl';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { heroStars } from '../card/index.ts';
import { creatureFighter, type Side, withPower } from '../combat/index.ts';
import { table } from '../kit/index.ts';
import { FIRST_POINTS } from './Standings.ts';

const POINTS_APART = 4;

/** The strongest first. */
export const robots = table(ArenaRobotTpl);

/**
 * The last robot gets FIRST_POINTS and each one before it 4 more, so the first of three has
 * FIRST_POINTS + 8. The table's order therefore decides their strength in the standings.
 */
export const robotPoints = robots.all.map(({ id }, i, all) => ({
  id,
  points: FIRST_POINTS + POINTS_APART * (all.length - 1 - i),
}));

export function robotSide({ card, lev, fightscore, name, head }: ArenaRobotTpl): Side {
  const heroes = splitAsPair(card);
  const fighters = heroes.map(({ type: cardId, value: slot }) => {
    const { sign, star } = heroStars.row(cardId);
    // The row's fightscore is shared out evenly: 9000 among three heroes makes 3000 each.
    return withPower(creatureFighter(sign, lev, star, slot), fightscore / heroes.length);
  });
  // There is no onlyId here, so a fight's answer names a robot by botid.
  return { fighters, who: { szName: name, headId: head, level: lev, scoreVal: fightscore } };
}

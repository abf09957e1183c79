/*
 * Runs one battle to its end and gives back the client's report, the hit points left on the field
 * and the outcome for the server. The row of the instance decides whether both sides first take on
 * what they have for duels, and how many rounds there are if the setup doesn't say. Teams, losses
 * and rounds are read from the Battle only once it has been fought.
 */
import { CombatCardType } from '#features/combat/CombatConst';
import { InsTpl } from '#features/combat/InsTpl';
import type { Partly, pbFightResult } from '#game/kyr/netconnection/command';
import { type Chance, table } from '../kit/index.ts';
import { Battle } from './battle/Battle.ts';
import type { Outcome, Remains, Setup, Side } from './setup.ts';

export const instances = table(InsTpl);

export interface Fought {
  report: Partly<pbFightResult>;
  outcome: Outcome;
  /** Where the report leaves everybody who is still on the field, by his number in it. */
  hp: Record<number, number>;
  /** With `Chance.at(seed)` it gives the same battle again. */
  setup: Setup;
  seed: number;
}

function remainsOf(battle: Battle, side: number, { fighters }: Side): Remains {
  const members = battle.team(side).filter(({ isMember }) => isMember);
  const shares = fighters.map((fighter) => {
    // Fighters are matched by identity, so this needs the very side that the Battle was given,
    // after forDuel, and not the one in the setup. Who has no unit counts as 0.
    const unit = members.find((one) => one.fighter === fighter);
    return [fighter.key ?? fighter.slot, unit ? unit.hp / unit.maxHp : 0];
  });
  return {
    hp: Object.fromEntries(shares),
    pool: members.reduce((sum, { hp }) => sum + hp, 0),
    fallen: members.filter(({ alive }) => !alive).length,
  };
}

function forDuel(side: Side): Side {
  const fighters = side.fighters.map((fighter) => {
    if (!fighter.inDuels) return fighter;
    // The sums go into a copy, because the setup is handed back for fighting the battle again. 300
    // and 50 for duels make 350; an attribute he lacks starts from 0.
    const attrs = { ...fighter.attrs };
    for (const [type, value] of Object.entries(fighter.inDuels.attrs)) attrs[+type] = (attrs[+type] ?? 0) + value;
    return { ...fighter, attrs, skills: [...fighter.skills, ...fighter.inDuels.skills] };
  });
  return { ...side, fighters };
}

/** Fights a battle. It changes nothing and tells nobody; the same setup and chance give the same battle. */
export function compose(setup: Setup, chance: Chance, fighttime = 0): Fought {
  const { ins, rounds } = setup;
  const [left, right] = instances.row(ins).isPVP
    ? [forDuel(setup.left), forDuel(setup.right)]
    : [setup.left, setup.right];
  // Taken before the battle draws anything, or it would point past the first draw.
  const seed = chance.position;
  const battle = new Battle([left, right], chance);
  battle.fight(rounds ?? instances.row(ins).maxRound);
  // If both sides still hold when the rounds are over, the left one hasn't won.
  const win = battle.holds(0) && !battle.holds(1);
  return {
    setup,
    seed,
    report: {
      win: win || Boolean(right.isPool),
      insid: ins,
      carobjs: battle.lineUp,
      gridobjs: battle.units.filter(({ type }) => type === CombatCardType.GRID).map(({ record }) => record),
      newrounds: { rounds: battle.report.rounds },
      newroundsize: battle.round,
      fighttime,
      leftside: left.who ?? {},
      rightside: right.who ?? {},
    },
    hp: Object.fromEntries([...battle.team(0), ...battle.team(1)].map(({ id, hp }) => [id, hp])),
    outcome: {
      ins,
      win,
      rounds: battle.round,
      damage: battle.losses[1]!,
      left: remainsOf(battle, 0, left),
      right: remainsOf(battle, 1, right),
    },
  };
}

export interface Troop {
  hp: number;
  atk: number;
}

/** How many ticks a fight takes at most. */
export const roundMon = 5;
export const roundBoss = 10;

/** How many blows a troop stands. */
const stands = ({ hp }: Troop, { atk }: Troop) => (atk > 0 ? Math.ceil(hp / atk) : Number.POSITIVE_INFINITY);

/** What is left of both troops after each tick, until one has fallen. If neither can hurt the other, the player gives in. */
export function fightOf(player: Troop, enemy: Troop, ticks: number): [player: number, enemy: number][] {
  const length = Math.max(1, Math.min(stands(player, enemy), stands(enemy, player)));
  if (!Number.isFinite(length)) return [[0, enemy.hp]];
  const perTick = Math.ceil(length / ticks);
  return Array.from({ length: Math.ceil(length / perTick) }, (_, tick) => {
    const exchanges = Math.min(length, (tick + 1) * perTick);
    return [player.hp - exchanges * enemy.atk, enemy.hp - exchanges * player.atk];
  });
}

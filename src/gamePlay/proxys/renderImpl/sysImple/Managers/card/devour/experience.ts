// Badges and godhoods grow by devouring their like. Their experience is never reset: the level follows from all of it.
import { onceFor } from '#game/resource/pattern/onceFor';

/** A level, with the experience at which it is reached. A ladder has level 1 first. */
export interface Rung {
  readonly upExp: number;
}

/** What a table says of one kind, level by level. */
export const ladderOf = onceFor(<Row extends Rung>(levels: Readonly<Record<number, Row>>): readonly Row[] =>
  Object.values(levels),
);

export const levelAt = (ladder: readonly Rung[], exp: number): number =>
  Math.max(1, ladder.findLastIndex(({ upExp }) => upExp <= exp) + 1);

/** The first of these that together bring what is missing; all of them, if even they fall short. */
export function justEnough<Fodder>(
  fodder: readonly Fodder[],
  worth: (one: Fodder) => number,
  missing: number,
): Fodder[] {
  const taken: Fodder[] = [];
  let gathered = 0;
  for (const one of fodder) {
    if (gathered >= missing) break;
    taken.push(one);
    gathered += worth(one);
  }
  return taken;
}

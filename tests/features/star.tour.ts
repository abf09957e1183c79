import type { Hint } from '../../tools/tour/hints.ts';
import { changeHero, giveHero, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';

// no hero of water rises by tasks
const STAR_PAGE = ['btnCard', 'listType#2', 'listPar#1', '升星'];
/** A hero of eight stars stands above those whom nobody has raised, and rises by copies of five. */
const [LONER, COPY] = [210108, 210105];
/** Levels that tell two heroes from all others in the bag. */
const MARKS = [55, 56] as const;
/** The grade that they take. */
const GRADE = 2;

export default {
  // one of chaos, since only they rise by tasks, and one of whom he has no other copy
  prepare(player) {
    takeHeroes(
      player,
      heroesOf(player).filter(({ cardid }) => cardid === COPY),
    );
    for (const hero of heroesOf(player)) {
      if (MARKS.some((level) => level === hero.lev)) changeHero(player, hero, { lev: MARKS[0] - 1 });
    }
    giveHero(player, 270209, { lev: MARKS[0], insqua: GRADE });
    giveHero(player, LONER, { lev: MARKS[1], insqua: GRADE });
  },
  ways: {
    yingxiongshengxing: STAR_PAGE,
    yingxiongbeibao: [...STAR_PAGE, 'listCardStar#2'],
    shengxingrenwu: ['btnCard', `${MARKS[0]}`, '升星', '任务1'],
    daojutips16: ['btnCard', 'listType#2', `${MARKS[1]}`, '升星', 'listCardStar#1'],
  },
} satisfies Hint;

/*
 * Checks that moves in the line-up's editor hardly get slower as a player owns more heroes. Each
 * measurement has a world of its own, whose player is given heroes before the login; the editor is
 * then opened and the same move made many times. The row compares the median with 300 heroes to
 * that with 10.
 */
import { giveHero, heroesOf, raised, roster } from '../../world/server/game/card/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';

type Editor = NonNullable<Game['managers']['cardFormatManager']>;

const GOAL = 2;
const ROUNDS = 60;

/** The ms that a move takes for a player with so many heroes, of whom none stands on the grid before it. */
async function measure(heroes: number, move: (editor: Editor) => void): Promise<number> {
  const world = await openWorld();
  const game = await Game.enter(world, {
    before(player) {
      // Fills up from what the player already has, and adds nothing if that is enough. The roster
      // is gone through again and again, with a second argument from 1 to 100: hero 250 gets 51.
      for (let i = heroesOf(player).length; i < heroes; i++) {
        const hero = raised(roster()[i % roster().length]!, 1 + (i % 100));
        giveHero(player, hero.cardid, hero);
      }
    },
  });
  const editor = game.managers.cardFormatManager;
  editor.openID();
  await game.pass(1000);
  const times = Array.from({ length: ROUNDS }, () => {
    // The grid is cleared before the clock starts, so every round makes the move from the same
    // empty state.
    for (const id of editor.saveCard.keys()) editor.delCard(editor.getCard(id)!);
    const start = performance.now();
    move(editor);
    return performance.now() - start;
  });
  await world.close();
  return median(times);
}

function row(name: string, move: (editor: Editor) => void): BenchRow {
  return {
    name: `${name} among 300 heroes, against 10`,
    goal: atMostTimes(GOAL),
    async run() {
      // One after the other, as two worlds at once would disturb each other's times.
      const [few, many] = [await measure(10, move), await measure(300, move)];
      return compared(many, few, GOAL);
    },
  };
}

export const rows: BenchRow[] = [
  row('placing a hero', (editor) => editor.addCard(editor.getCard(1)!, true)),
  row('the automatic line-up', (editor) => editor.autoFormat()),
];

import { giveHero, heroesOf, raised, roster } from '../../world/server/game/card/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

type Editor = NonNullable<Game['managers']['cardFormatManager']>;

const GOAL = 2;
const QUICK_ENOUGH = 4;
const ROUNDS = 60;

/** The ms that a move takes for a player with so many heroes, of whom none stands on the grid before it. */
async function measure(heroes: number, move: (editor: Editor) => void): Promise<number> {
  const world = await openWorld();
  const game = await Game.enter(world, {
    before(player) {
      for (let i = heroesOf(player).length; i < heroes; i++) {
        const hero = raised(roster()[i % roster().length]!, 1 + (i % 100));
        giveHero(player, hero.cardid, hero);
      }
    },
  });
  const editor = game.managers.cardFormatManager!;
  editor.openID();
  await game.pass(1000);
  const times = Array.from({ length: ROUNDS }, () => {
    for (const id of editor.saveCard.keys()) editor.delCard(editor.getCard(id)!);
    const start = performance.now();
    move(editor);
    return performance.now() - start;
  });
  await world.close();
  return times.sort((a, b) => a - b)[ROUNDS / 2]!;
}

function row(name: string, move: (editor: Editor) => void): BenchRow {
  return {
    name: `${name} among 300 heroes, against 10`,
    goal: `at most ${GOAL}×, or under ${QUICK_ENOUGH} ms`,
    async run() {
      const [few, many] = [await measure(10, move), await measure(300, move)];
      const value = many / few;
      const text = `${value.toFixed(2)}× (${many.toFixed(2)} ms against ${few.toFixed(2)} ms)`;
      return { value, text, ok: value <= GOAL || many < QUICK_ENOUGH };
    },
  };
}

export const rows: BenchRow[] = [
  row('placing a hero', (editor) => editor.addCard(editor.getCard(1)!, true)),
  row('the automatic line-up', (editor) => editor.autoFormat()),
];

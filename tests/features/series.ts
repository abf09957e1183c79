// Steps that the tests of all series between players take.
import { giveHero, raised, roster } from '../../world/server/game/card/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterGame } from '../harness/index.ts';

type Field =
  | 'arenaField'
  | 'chapionField'
  | 'csArenaField'
  | 'csChapionField'
  | 'duanCompetitionField'
  | 'ladderField'
  | 'summitField'
  | 'teamArenaField';

export const DAY = 86_400_000;

/** A player of the server beside the veteran's, with heroes enough for three teams. */
export function neighbourOf({ world }: Game): Promise<Game> {
  world.game.world.store.set('played.anna', [{ serverid: 2, rolename: '', level: 1, head: '' }]);
  function before(player: Player): void {
    for (const kind of roster().slice(0, 18)) giveHero(player, raised(kind, 1).cardid);
  }
  return enterGame({ world, level: 70, before });
}

/** From the city, through the hub's second list. */
export async function openMode(game: Game, words: string): Promise<void> {
  game.managers.csManager.open(1);
  await game.settle();
  await game.row('listEpic', words).tap();
  await game.pass(400);
}

/** Skips so many battles as they come, and gives the score that stood over each. */
export async function watch(game: Game, name: Field, battles = 3): Promise<string[]> {
  const field = game.managers[name];
  const scores = [];
  for (let i = 0; i < battles; i++) {
    await game.until(() => field.combating && field.isOpen, 'a battle');
    scores.push(game.texts.find((text) => /^\d:\d$/.test(text)) ?? '');
    field.checkFinishChlg();
    await game.settle();
  }
  return scores;
}

/** The titles of the mails that have come. */
export const mailsOf = (player: Player): string[] =>
  player.state<{ mails: { title: string }[] }>('mail', () => ({ mails: [] })).mails.map(({ title }) => title);

/*
 * Measures what a big save costs a world. It fills a database with copies of one veteran's
 * records, lets a child process open it and time its answers, and does the same with a save that
 * holds nothing, as the measure to compare with. The row holds only if opening, memory and each of
 * the answers stay within their bounds.
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { GameServer } from '../../world/server/game/index.ts';
import type { Role } from '../../world/server/game/Player.ts';
import { callVeteran, VETERAN } from '../../world/server/game/veteran.ts';
import { Save } from '../../world/server/Save.ts';
import { Store } from '../../world/server/Store.ts';
import { BarePlayer } from '../harness/BarePlayer.ts';
import { atMostTimes, type BenchRow, compared } from './row.ts';

const PLAYERS = 3000;
const THERE = 100;
const OPENED = 100_000;
const NEWEST_ZONE = 24;
/**
 * OPENING is in ms, MEMORY in MB of the whole child process, and TIMES is how many times as long
 * as in the empty world an answer may take.
 */
const MOST = { OPENING: 3000, MEMORY: 500, TIMES: 1.5 };
/** So many players or accounts are written at once. */
const AT_ONCE = 50;

/** A save with so many players who are as far as the veteran, and so many accounts that were only ever opened. */
function fill(file: string, players: number, opened: number): void {
  const store = new Store();
  const game = new GameServer({ store, log() {} });
  callVeteran(game);
  const id = String(new BarePlayer(game, VETERAN).player.id);
  const records = JSON.parse(store.snapshot()) as [key: string, record: unknown][];
  // A key that ends in the veteran's id is a record of his own. The records become text again, so
  // that his id can be replaced both in the key and wherever the body mentions it.
  const own = records.filter(([key]) => key.endsWith(`.${id}`)).map(([key, record]) => [key, JSON.stringify(record)]);
  const save = new Save(file, () => {});
  for (let from = 0; from < players; from += AT_ONCE) {
    const changes = new Map<string, string>();
    for (let n = from; n < from + AT_ONCE; n++) {
      // Spreads the players over three zones: n = 4 goes to zone 23, as 24 - 4 % 3. The role below
      // has to name the same zone as the one that gave the id.
      const other = String(game.zone(NEWEST_ZONE - (n % 3)).idOf(n + 2));
      for (const [key, text] of own) changes.set(key!.replace(id, other), text!.replaceAll(id, other));
      const role = {
        id: Number(other),
        name: `守夜人${n}`,
        sex: 1,
        zone: NEWEST_ZONE - (n % 3),
        account: `a${n}`,
        created: 0,
      };
      // Comes after the copies, so that it takes the place of a role copied under the same key,
      // which would still bear the veteran's name and account.
      changes.set(`roles.${other}`, JSON.stringify(role satisfies Role));
    }
    save.write(changes);
  }
  const settings = JSON.stringify({ '-1.sys.userseting': { music: 1, sound: 1, effect: 1, fps: 60, quality: 2 } });
  // Writes 5000 accounts at a time, so 100,000 of them take 20 writes.
  for (let from = 0; from < opened; from += 100 * AT_ONCE) {
    save.write(new Map(Array.from({ length: 100 * AT_ONCE }, (_, i) => [`storage.1.b${from + i}`, settings])));
  }
  save.close();
  game.close();
}

/**
 * A process of its own keeps the memory and the work of filling the save out of the figures. It
 * needs tsx, since what it runs is TypeScript, and it reports in a single message.
 */
async function play(file: string, there: number) {
  const child = fork(join(import.meta.dirname, 'rowInWorld.ts'), [file, String(there)], {
    execArgv: ['--import', 'tsx'],
  });
  const [found] = await once(child, 'message');
  return found as { opening: number; answers: number[]; memory: number };
}

export const rows: BenchRow[] = [
  {
    name: `a world with ${PLAYERS} long-term players, of whom ${THERE} are there, and ${OPENED} accounts that were only opened`,
    goal: `opens within ${MOST.OPENING / 1000} s, takes ${MOST.MEMORY} MB, and gives a newcomer each answer as an empty one does: ${atMostTimes(MOST.TIMES)}`,
    async run() {
      const folder = mkdtempSync(join(tmpdir(), 'save-'));
      const [much, nothing] = [join(folder, 'much.db'), join(folder, 'nothing.db')];
      fill(much, PLAYERS, OPENED);
      const { opening, answers, memory } = await play(much, THERE);
      // Nobody has filled this save and no other players are there, so these answers are the least
      // that a newcomer waits.
      const { answers: alone } = await play(nothing, 0);
      rmSync(folder, { recursive: true });
      const all = answers.map((answer, i) => compared(answer, alone[i]!, MOST.TIMES));
      const slowest = answers.indexOf(Math.max(...answers));
      // Shows the first answer that takes too long, or else the slowest one. So `ok` is true here
      // only if all answers are within bounds.
      const { value, text, ok } = all.find((one) => !one.ok) ?? all[slowest]!;
      return {
        value,
        text: `${(opening / 1000).toFixed(1)} s, ${memory.toFixed(0)} MB, ${text}`,
        ok: ok && opening <= MOST.OPENING && memory <= MOST.MEMORY,
      };
    },
  },
];

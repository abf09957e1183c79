/*
 * Measures the client's own work without a browser: a login with a full bag, a burst of changes,
 * and the sum of combat power. A real game server writes the login messages as bytes, which `play`
 * puts into the client's connection before it advances frames until the queue is empty. The rows
 * share one running client: the first starts it and fills the bag, and the second uses up those
 * items, so they have to run in this order.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { advance, defineViews, type Label, startHeadless } from '#engine';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { AnswerId, Answers, Partly } from '#game/kyr/netconnection/command';
import type { NetConnectLeader } from '#game/kyr/netconnection/NetConnectLeader';
import { RpcRegistry } from '#game/kyr/netconnection/RpcRegistry';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { gamePlay } from '#gamePlay/gamePlay';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';
import { activators } from '#start/activators';
import { Framework } from '#vesk/framework/Framework';
import { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import { bagOf } from '../../world/server/game/bag.ts';
import { GameServer } from '../../world/server/game/index.ts';
import { items } from '../../world/server/game/kit/index.ts';
import type { Line } from '../../world/server/game/Line.ts';
import { Player } from '../../world/server/game/Player.ts';
import { schemas, writeAnswer } from '../../world/server/game/protocol.ts';
import { addRole } from '../../world/server/game/roles.ts';
import { Store } from '../../world/server/Store.ts';
import { openPictures, openTables } from '../pages.ts';
import { Purse } from '../panels/purse.ts';
import { workTime } from '../workTime.ts';
import type { BenchRow } from './row.ts';
import { inTime, repeated, timed } from './rowInTime.ts';

const ITEMS = 3000;
const LOGIN_GOAL = 100;
const CHANGES = 500;
const FRAME_GOAL = 16;
const LISTS = 300;
const POWER_GOAL = 2;

/**
 * Set once by `startGame`; `play` can't deliver anything before that.
 */
let line: NetConnectLeader;

/** The game as it stands when the server lets the player in: the main screen, and a panel on it. */
async function startGame(): Promise<void> {
  startHeadless();
  // Node loads this only when somebody first asks for something, and takes longer for it than the whole bag
  await fetch('data:,');
  await openPictures();
  // The client reads with the very schemas that the server writes with, so both agree on the
  // bytes.
  RpcRegistry.schemas = schemas;
  openTables();
  defineViews(JSON.parse(readFileSync(resolve(import.meta.dirname, '../../out/res/uiCfg/ui.json'), 'utf8')));
  const framework = Framework.getInstance();
  framework.setProperty('system.log', 'fatal');
  const { 'game.kyr.demo.Activator': _demo, ...others } = activators;
  framework.start(others);
  Logger.getMe().level = 'fatal';
  framework.totemManager.executeNotice(new TotemNotice('gamePlayLoaded', gamePlay));
  framework.totemManager.executeNotice(new TotemNotice('baseLoadingOk'));
  SysRef.openMe('actEntranceManager');
  Purse.getMe().openMe();
  // A panel opens over several frames. Between them `setImmediate` gives pending reads and
  // promises a turn, which a loop of `advance` alone would never do.
  while (!SysRef.actEntranceManager.isOpen) {
    await new Promise((next) => setImmediate(next));
    advance(16);
  }
  line = framework.totemManager.getLeaderByTotem('netconnection') as NetConnectLeader;
}

/** What the server says to a player with a full bag. */
function loginMessages(): Uint8Array[] {
  const said: Uint8Array[] = [];
  // Stands in for a connection: whatever the server sends is kept as bytes, in the order in which
  // it was said.
  const send = <Cmd extends AnswerId>(cmd: Cmd, body?: Partly<Answers[Cmd]>) => {
    said.push(writeAnswer(cmd, body as object));
  };
  const game = new GameServer({ store: new Store(), log: () => {} });
  // The ids of the role and of the items are larger than 32 bits can hold, yet small enough to be
  // exact as numbers. A client that cut them short would mix up its items.
  const role = { id: 2 ** 33 + 8193, name: '云游者', sex: 1, zone: 1, account: 'anna', created: 0 };
  const player = new Player(addRole(game.world.store, role).id, game, { game, send } as Line);
  const bases = items.all.map(({ id }) => id);
  // Goes through all the known items over and over, with counts from 1 to 99. Each entry has an id
  // of its own, so the same base fills many places of the bag.
  bagOf(player).items = Array.from({ length: ITEMS }, (_, i) => ({
    id: 2 ** 40 + i * 8191,
    base: bases[i % bases.length]!,
    count: 1 + (i % 99),
  }));
  game.features.tell('enter', player);
  game.close();
  return said;
}

/** Lets the messages arrive, and gives how long the longest frame worked until nothing was left to do, in ms. */
function play(messages: readonly Uint8Array[]): number {
  // Taking in the messages counts as a frame of its own: if that works 5 ms and the frames after
  // it 9 and 4, the result is 9. At least one frame runs, even if the queue is empty at once.
  const { totemManager } = Framework.getInstance();
  const start = workTime();
  for (const message of messages) line.receive(message);
  let longest = workTime() - start;
  do {
    const begin = workTime();
    advance(16);
    longest = Math.max(longest, workTime() - begin);
  } while (totemManager.queueLen);
  return longest;
}

/** Each of the items changes, goes, or is followed by a change of a currency. */
function changesOf(items: readonly Item[]): Uint8Array[] {
  // The index decides what happens, and starts from 0 in each burst. Of 500 items 167 bring a
  // change of wealth, 167 go, and 166 get a new count.
  return items.map(({ i64Id, dwBaseId }, i) => {
    if (i % 3 === 0) return writeAnswer(LogicCmd.UPDATE_WEALTH, { type: 1 + (i % 4), finalValue: i, changed: 1 });
    if (i % 3 === 1) return writeAnswer(ItemNotice.ITEM_DELETE, { i64Id });
    return writeAnswer(ItemNotice.ITEM_UPDATE, { item: { i64ItemID: i64Id, dwBaseID: dwBaseId, dwCount: 100 + i } });
  });
}

/** The formulas as one would write them by hand. */
type Values = Record<number, number>;
/**
 * A type that the list lacks counts as 0, so a formula may ask for types that are not there.
 */
const of = (values: Values, type: number) => values[type] || 0;
const BY_HAND: Record<number, (values: Values) => number> = {
  1: (v) => 0.15 * of(v, 1),
  2: (v) => 2.1 * of(v, 2),
  3: (v) => 3 * of(v, 3),
  4: (v) => 2 * of(v, 4),
  // With 1000 of type 2 and 2000 of type 17 this is 200 / (1 - 0.2) = 250, times 2.1 = 525. At
  // 10000 the divisor would be 0; the lists below stay under 4100.
  17: (v) => ((of(v, 2) * of(v, 17)) / 10000 / (1 - of(v, 17) / 10000)) * 2.1,
  18: (v) => ((of(v, 1) * of(v, 18)) / 10000 / (1 - of(v, 18) / 10000)) * 0.15,
  19: (v) => (of(v, 2) * of(v, 19) * of(v, 25) * 2.1) / 10000 / 10000,
  20: (v) => (of(v, 1) * of(v, 20) * of(v, 26) * 0.15) / 10000 / 10000,
  // Types 25 and 26 add nothing by themselves, but they are factors in 19 and 20. They still need
  // an entry here, because `powerByHand` calls a formula for each type it finds.
  25: () => 0,
  26: () => 0,
  27: (v) => (of(v, 2) * of(v, 27) * 1.4) / 10000,
  28: (v) => (of(v, 1) * of(v, 28) * 0.1) / 10000,
  31: (v) => of(v, 31) * 2,
  33: (v) => of(v, 33) * 3,
  37: (v) => (of(v, 2) * of(v, 37) * 0.7) / 10000,
  38: (v) => (of(v, 1) * of(v, 38) * 0.05) / 10000,
};

/**
 * Gathers the values first, since a formula may need a type that comes later in the list. If a
 * type is there twice, the last one counts; one without a formula throws. Only the sum is rounded
 * down, not the single parts.
 */
function powerByHand(list: readonly AttrEntry[]): number {
  const values: Values = {};
  for (const { type, value } of list) values[type] = value;
  let power = 0;
  for (const type in values) power += BY_HAND[type]!(values);
  return Math.floor(power);
}

export const rows: BenchRow[] = [
  inTime({
    name: `a login with ${ITEMS} items, from the first message to the last label`,
    most: LOGIN_GOAL,
    async measure() {
      const messages = loginMessages();
      await startGame();
      const timing = await timed(() => play(messages));
      // A login that lost its items would be fast, so the time counts only if the whole bag has
      // arrived.
      const held = MyLogicData.data!.bag.items.size;
      if (held !== ITEMS) throw new Error(`${held} items arrived`);
      return timing;
    },
  }),
  inTime({
    name: `the longest frame of a burst of ${CHANGES} changes with panels open`,
    most: FRAME_GOAL,
    async measure() {
      // A copy of the bag, from which each burst cuts its own 500 items. So no burst changes an
      // item that an earlier one has deleted, and 3000 items are enough for 6 bursts.
      const items = [...MyLogicData.data!.bag.items.values()];
      const bursts = await repeated(items.length / CHANGES, async () => {
        const changes = changesOf(items.splice(0, CHANGES));
        const { result: here, speed } = await timed(() => play(changes));
        return { here, speed };
      });
      const gold = Purse.getMe().view.boxHead.getChild('coin1')!.getChild<Label>('num')!.text;
      // The panel has to show the last change of type 1. Wealth changes at each third index i,
      // with type 1 + i % 4, so type 1 comes at 0, 12, 24 and so on; the last below 500 is 492,
      // and the value sent is the index.
      if (gold !== '492') throw new Error(`the panel shows ${gold} gold`);
      return bursts.at(-1)!;
    },
  }),
  {
    name: `the combat power of ${LISTS} lists of attributes, against formulas written by hand`,
    goal: `at most ${POWER_GOAL}×`,
    async run() {
      const types = Object.keys(BY_HAND).map(Number);
      // The values are made up but the same in each run, from 100 to 4099: list 10 gives type 2
      // the value 100 + (310 + 34) % 4000 = 444.
      const lists = Array.from({ length: LISTS }, (_, i) =>
        types.map((type) => ({ type, value: 100 + ((i * 31 + type * 17) % 4000) })),
      );
      const time = (work: (list: AttrEntry[]) => number) => {
        const start = performance.now();
        for (const list of lists) work(list);
        return performance.now() - start;
      };
      // Compares the results before any timing: a ratio means something only if both work out the
      // same power for each list.
      for (const list of lists) {
        const [ours, theirs] = [AttrType.getCPByArr(list, true), powerByHand(list)];
        if (ours !== theirs) throw new Error(`${ours} instead of ${theirs}`);
      }
      // The best of 200 rounds is the one least disturbed by other work. Both take turns within a
      // round, so a slow spell of the machine does not hit just one of them.
      let [ours, theirs] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
      for (let round = 0; round < 200; round++) {
        ours = Math.min(
          ours,
          time((list) => AttrType.getCPByArr(list, true)),
        );
        theirs = Math.min(theirs, time(powerByHand));
      }
      const value = ours / theirs;
      const text = `${value.toFixed(2)}× (${ours.toFixed(3)} ms against ${theirs.toFixed(3)} ms)`;
      return { value, text, ok: value <= POWER_GOAL };
    },
  },
];

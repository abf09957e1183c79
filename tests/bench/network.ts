/*
 * Compares the game's whole path for incoming messages with plain protobuf decoding of the same
 * payloads. The server's own code writes the login messages, which are then framed for our side
 * and stripped of their head for the library's side. Our side pushes frames through the reader,
 * the net leader and the notice queue to a listener that counts them. That count is checked at the
 * end, so a fast result cannot come from messages that got lost.
 */
import protobuf from 'protobufjs';
import { CardCmd } from '#features/card/CardCmd';
import type { AnswerId, Answers, Partly } from '#game/kyr/netconnection/command';
import { FrameReader } from '#game/kyr/netconnection/FrameReader';
import { HEAD, makeFrame } from '#game/kyr/netconnection/frame';
import { NetActivator } from '#game/kyr/netconnection/NetActivator';
import type { NetConnectLeader } from '#game/kyr/netconnection/NetConnectLeader';
import { RpcRegistry } from '#game/kyr/netconnection/RpcRegistry';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import type { BundleContext } from '#vesk/framework/BundleContext';
import { Framework } from '#vesk/framework/Framework';
import { Leader } from '#vesk/framework/Leader';
import { Logger } from '#vesk/tools/log/Logger';
import { GameServer } from '../../world/server/game/index.ts';
import type { Line } from '../../world/server/game/Line.ts';
import { Player } from '../../world/server/game/Player.ts';
import { answerType, schemas, schemaTexts, writeAnswer } from '../../world/server/game/protocol.ts';
import { addRole } from '../../world/server/game/roles.ts';
import { Store } from '../../world/server/Store.ts';
import type { BenchRow } from './row.ts';

const GOAL = 1.5;
const ROUNDS = 60;

/** What the server tells a player who enters, in an account that has been played for a year. */
function loginMessages(): { cmd: AnswerId; message: Uint8Array }[] {
  const said: { cmd: AnswerId; message: Uint8Array }[] = [];
  const send = <Cmd extends AnswerId>(cmd: Cmd, body?: Partly<Answers[Cmd]>) => {
    said.push({ cmd, message: writeAnswer(cmd, body as object) });
  };
  const game = new GameServer({ store: new Store(), log: () => {} });
  // Above 32 bits, as are the item ids below, so that decoding has to deal with real 64-bit
  // values. Both stay under 2 ** 53 and are therefore exact as numbers.
  const role = { id: 2 ** 33 + 8193, name: '云游者', sex: 1, zone: 1, account: 'anna', created: 0 };
  // The player's line is no more than the game and `send`, so what is sent through it lands in
  // `said` instead of on a socket.
  const player = new Player(addRole(game.world.store, role).id, game, { game, send } as Line);
  game.features.tell('enter', player);
  game.close();

  const item = (n: number) => ({
    i64ItemID: 2 ** 40 + n * 8191,
    dwBaseID: 100_000 + n,
    btIndex: n,
    dwCount: 1 + (n % 99),
  });
  const list = <Entry>(length: number, of: (n: number) => Entry) => Array.from({ length }, (_, n) => of(n));
  send(ItemNotice.BAG_REFRESH, { btOpenCount: 500, items: list(400, item) });
  send(CardCmd.MSG_BAG_INFO, {
    bagcount: 200,
    cards: list(150, (n) => ({
      cardid: 10_000 + n,
      cardonlyid: n + 1,
      lev: 1 + n,
      insqua: n % 12,
      equips: list(4, (k) => item(n * 4 + k)),
      talents: [n, n + 1, n + 2],
      gemstones: [1, 2, 3, 4],
      danyao: list(3, (k) => ({ itemid: 500 + k, itemcount: n })),
    })),
  });
  return said;
}

/** The fastest of many rounds each, taken in turns so that both meet the same machine. */
function compare(ours: () => void, theirs: () => void): [number, number] {
  const time = (run: () => void) => {
    const start = performance.now();
    run();
    return performance.now() - start;
  };
  // Starts at infinity so that the first round always replaces it. The minimum also drops the
  // early rounds, in which code is not yet compiled.
  let best: [number, number] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (let round = 0; round < ROUNDS; round++) best = [Math.min(best[0], time(ours)), Math.min(best[1], time(theirs))];
  return best;
}

export const rows: BenchRow[] = [
  {
    name: 'the messages of a login, from frame to listener, against the bare library',
    goal: `at most ${GOAL}×`,
    async run() {
      const messages = loginMessages();
      // A command may occur in several messages, but the listener has to name it just once.
      const commands = [...new Set(messages.map(({ cmd }) => cmd))];

      const bare = new protobuf.Root();
      // `keepCase` leaves field names as the schemas spell them; by default the library would turn
      // them into camel case.
      for (const text of Object.values(schemaTexts)) protobuf.parse(text, bare, { keepCase: true });
      bare.resolveAll();
      const payloads = messages.map(({ cmd, message }) => {
        // Types are looked up and heads cut off before the clock runs, so the library's side is
        // timed for decoding alone. `subarray` is a view and copies nothing.
        return { type: bare.lookupType(`netData.${answerType(cmd)!.name}`), payload: message.subarray(HEAD) };
      });

      let heard = 0;
      class Listener extends Leader {
        override getLeaderNoticeList(): string[] {
          return commands;
        }
        override execute(): void {
          heard++;
        }
      }
      class Activator {
        start(context: BundleContext): void {
          context.addBundle(new Listener(context));
        }
        stop(): void {}
      }
      Logger.getMe().level = 'warn';
      RpcRegistry.schemas = schemas;
      // An instance of its own, not the shared one, with just two bundles: the network and the
      // listener, which takes the place of the render bundle.
      const framework = new Framework();
      framework.setProperty('system.log', 'warn');
      framework.start({ 'game.kyr.netconnection.Activator': NetActivator, 'game.kyr.render.Activator': Activator });
      const { totemManager } = framework;
      const net = totemManager.getLeaderByTotem('netconnection') as NetConnectLeader;

      // Thrown on, so that a frame which cannot be read ends the run instead of passing as a quick
      // one.
      const fail = (error: unknown) => {
        throw error;
      };
      const reader = new FrameReader((message) => {
        net.receive(message);
        // The queue is moved on by hand after each message, so that delivery to the listener falls
        // within the timed run and no frame of the engine is needed.
        totemManager.nextQueue();
      }, fail);
      const frames = messages.map(({ message }) => makeFrame(message));
      const [ours, theirs] = compare(
        () => {
          for (const frame of frames) reader.push(frame);
        },
        () => {
          for (const { type, payload } of payloads) type.decode(payload);
        },
      );
      // Each round pushes every frame once: 20 messages would have to be heard 1,200 times in 60
      // rounds. As `compare` never waits, a notice delivered later would be missing here.
      if (heard !== ROUNDS * messages.length) throw new Error(`only ${heard} messages arrived`);

      const value = ours / theirs;
      const size = frames.reduce((bytes, frame) => bytes + frame.length, 0) / 1000;
      const text = `${value.toFixed(2)}× (${ours.toFixed(2)} ms against ${theirs.toFixed(2)} ms for ${size.toFixed(0)} kB)`;
      return { value, text, ok: value <= GOAL };
    },
  },
];

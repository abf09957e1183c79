/*
 * Runs the real leader inside the framework against a WebSocket server in the same process.
 * Commands go out through `net` and are noted in `sent`, one entry for each socket message; what
 * the server says through `line` comes back as notices, which a listening leader notes in `heard`.
 * Reports from the engine and the logger end up in `errors`. Framework, server and codecs are set
 * up once, while each test begins with a new connection and empty lists.
 */
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { advance, onError, startHeadless, useWebSocket } from '#engine';
import type { BundleContext } from '#vesk/framework/BundleContext';
import { Framework } from '#vesk/framework/Framework';
import { Leader } from '#vesk/framework/Leader';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import { FrameReader } from './FrameReader.ts';
import { makeFrame, makeMessage, PROBE } from './frame.ts';
import { NetActivator } from './NetActivator.ts';
import type { NetConnectLeader } from './NetConnectLeader.ts';
import { RpcDecoderFac } from './RpcDecoderFac.ts';
import { RpcEncoderFac } from './RpcEncoderFac.ts';
import { RpcRegistry } from './RpcRegistry.ts';
import { Schemas } from './Schemas.ts';

class Listener extends Leader {
  override getLeaderNoticeList(): string[] {
    return ['2.47', '2.48', '3.1', '9.9', 'logicSocketConnected', 'logicShowOffLine'];
  }
  override execute({ name, body }: TotemNotice): void {
    heard.push(body && name !== 'logicShowOffLine' ? `${name} ${JSON.stringify(body)}` : name);
  }
}

const schemas = new Schemas({
  numbers: `syntax = "proto3"; package netData;
   message pbPing {} message pbPong {} message stNumber { int32 n = 1; }`,
});

let server: WebSocketServer;
let line: WebSocket;
let net: NetConnectLeader;
let heard: string[] = [];
let errors: string[] = [];
/** What the server was sent: the commands of each socket message. */
let sent: string[] = [];

/**
 * Protobuf for n = 5: the key 8 is field 1 as a varint, then follows the value.
 */
const NUMBER = Uint8Array.of(8, 5);
const say = (main: number, sub: number, payload = NUMBER) => line.send(makeFrame(makeMessage(main, sub, payload)));

async function until(what: () => unknown): Promise<void> {
  for (let frame = 0; !what(); frame++) {
    if (frame > 1000) throw new Error(`waited in vain; heard ${heard}, sent ${sent}`);
    // Two clocks have to move: the game's by a frame, and the real one, so that the sockets get
    // their turn.
    advance(16);
    await new Promise((next) => setTimeout(next, 1));
  }
}

async function connect(): Promise<void> {
  const { port } = server.address() as AddressInfo;
  const before = heard.filter((name) => name === 'logicSocketConnected').length;
  net.send('tryConnectServer', { ip: '127.0.0.1', port, btNeedPreLogin: true });
  await until(() => heard.filter((name) => name === 'logicSocketConnected').length > before);
}

async function lose(): Promise<void> {
  line.terminate();
  // Finds only the first loss since `heard` was emptied.
  await until(() => heard.includes('logicShowOffLine'));
}

/** Gives what has been sent time to arrive: a probe comes back behind all of it. */
async function settled(): Promise<void> {
  const probes = () => sent.filter((commands) => commands === 'probe').length;
  const before = probes();
  line.send(makeFrame(PROBE));
  await until(() => probes() > before);
}

beforeAll(async () => {
  startHeadless();
  useWebSocket(WebSocket);
  onError((error) => errors.push((error as Error).message));
  Logger.getMe().write = (level, text) => level === 'error' && errors.push(text);
  RpcRegistry.schemas = schemas;
  // Port 0 lets the system pick a free one; `connect` asks for it later.
  server = new WebSocketServer({ port: 0 });
  server.on('connection', (socket) => {
    line = socket;
    socket.on('message', (data: Buffer) => {
      const commands: string[] = [];
      // Byte 8 is the protobuf key and byte 9 the value, so "13.2=7" stands for n = 7. That holds
      // for numbers below 128, which need a single byte.
      const name = (m: Uint8Array) => (m.length === 2 ? 'probe' : `${m[2]}.${m[3]}${m.length > 8 ? `=${m[9]}` : ''}`);
      // A new reader for each socket message: a frame split over two of them would not be noted as
      // a command, and frames sent together share one entry.
      new FrameReader(
        (message) => commands.push(name(message)),
        (error) => errors.push(String(error)),
      ).push(new Uint8Array(data));
      sent.push(commands.join(' '));
    });
  });
  await new Promise((listening) => server.once('listening', listening));

  const framework = Framework.getInstance();
  class Activator {
    start = (context: BundleContext) => void context.addBundle(new Listener(context));
    stop() {}
  }
  framework.start({ 'game.kyr.netconnection.Activator': NetActivator, 'game.kyr.logic.Activator': Activator });
  net = framework.totemManager.getLeaderByTotem('netconnection') as NetConnectLeader;
  const encoder = RpcEncoderFac.getIns();
  encoder.registerEncoder('1.1', 'nullCmd');
  encoder.registerEncoder('2.5', 'nullCmd');
  encoder.registerEncoder('1.4', 'netData.stNumber');
  encoder.registerEncoder('1.6', 'netData.stNumber');
  encoder.registerEncoder('13.2', 'netData.stNumber');
  const decoder = RpcDecoderFac.getIns();
  decoder.registerDecoder('2.47', 'nullCmd');
  decoder.registerDecoder('3.1', 'netData.stNumber');
});

beforeEach(async () => {
  heard = [];
  await connect();
  // Forgets what connecting itself brought, so that the tests can compare whole lists.
  heard = [];
  errors = [];
  sent = [];
});

afterAll(() => {
  net.removeEventListeners();
  server.close();
});

const number = (n: number) => ({ n }) as object;

test('during a login only its own commands pass, until "2.5"', async () => {
  // Dropped, not put off: only the 13.2 with n = 3 shows up below, after "2.5" has ended the
  // login.
  net.checkSendSes2Srv('13.2', number(1));
  net.checkSendSes2Srv('1.6', number(2));
  net.checkSendSes2Srv('2.5');
  net.checkSendSes2Srv('13.2', number(3));
  await settled();
  expect(sent).toEqual(['1.6=2', '2.5', '13.2=3', 'probe']);
});

test('what the server sends between "2.47" and "2.5" waits, pings included', async () => {
  say(2, 47, new Uint8Array(0));
  say(3, 1);
  say(2, 48, new Uint8Array(0));
  // The probe is answered although messages are being held back, so it still proves that all three
  // have arrived.
  await settled();
  expect(heard).toEqual(['2.47']);
  net.checkSendSes2Srv('2.5');
  await until(() => heard.length === 3);
  expect(heard).toEqual(['2.47', '3.1 {"n":5}', '2.48 {}']);
  say(2, 48, new Uint8Array(0));
  await settled();
  // Two pings came in, but only one "2.49" goes out.
  expect(sent).toEqual(['probe', '2.5', '2.49', 'probe']);
});

test('what is sent without a line leaves first on the next one, at most 100 messages, all together', async () => {
  // Ends the login, or the 13.2 commands below would be dropped instead of waiting.
  net.checkSendSes2Srv('2.5');
  await lose();
  sent = [];
  net.checkSendSes2Srv('1.4', number(9));
  for (let n = 1; n <= 120; n++) net.checkSendSes2Srv('13.2', number(n));
  await connect();
  await settled();
  // Of the 120 the first 100 stay and the last 20 are lost. They arrive as one entry because they
  // leave in one socket message, ahead of the "1.1" that a new connection sends. The 1.4 takes
  // none of the 100 places and follows on its own.
  const waiting = Array.from({ length: 100 }, (_, i) => `13.2=${i + 1}`).join(' ');
  expect(sent).toEqual([waiting, '1.1', '1.4=9', 'probe']);
});

test('connecting anew leaves the old line, and nothing more is heard of it', async () => {
  // `line` will point to the new socket once the server has accepted it, so the old one must be
  // held here. Its message may still be on the way when the client leaves.
  const old = line;
  old.send(makeFrame(makeMessage(3, 1, NUMBER)));
  await connect();
  await until(() => old.readyState === old.CLOSED);
  expect(heard).not.toContain('logicShowOffLine');
  expect(sent).toEqual(['1.1']);
});

test('a bad message is reported once, and the next one arrives', async () => {
  say(3, 1);
  say(9, 9);
  // A key without its value can't be decoded, so this one brings an error and no notice. The
  // unregistered 9.9 brings both, its notice without a body. The error text names 3.1 as the
  // message before, not 9.9.
  say(3, 1, Uint8Array.of(8));
  say(3, 1);
  await until(() => heard.length === 3);
  expect(heard).toEqual(['3.1 {"n":5}', '9.9', '3.1 {"n":5}']);
  expect(errors).toEqual(['cmd is not registered, cmd:9.9', '解析出坑，上一个包:3.1 当前包：3.1']);
});

test('a command has one message, and its body must suit it', () => {
  const encoder = RpcEncoderFac.getIns();
  expect(() => encoder.registerEncoder('13.2', 'netData.pbPing')).toThrow(
    '通信包注册冲突，包头：13.2 包路径：netData.pbPing',
  );
  // The refused registration must leave the first one in force, as the check of the body below
  // relies on it.
  expect(encoder._cmdPath['13.2']).toBe('netData.stNumber');
  const reason = 'cmd body verify failed, cmd:13.2 cmdPath:netData.stNumber msg:n: int32 expected';
  expect(() => encoder.getEncodeData('13.2', { n: 'x' })).toThrow(reason);
});

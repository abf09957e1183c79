/*
 * Makes frames, splits or damages some of them, and pushes them into a FrameReader whose callbacks
 * take notes: `messages` gets the command and payload length of what arrives, `complaints` the
 * reports. The two lists then show that good frames come through in order and that damage costs no
 * more than it must. The floods also count the calls of `unzlibSync`, because there the work
 * matters as much as the result.
 */
import { unzlibSync } from 'fflate';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { damagedFrames, dice } from '../../../../tests/damagedFrames.ts';
import { FrameReader } from './FrameReader.ts';
import { MAX_BODY, makeFrame, makeMessage, PROBE } from './frame.ts';

// The real functions still run; the spy only records their calls.
vi.mock('fflate', { spy: true });

let messages: string[] = [];
let complaints: string[] = [];
let reader: FrameReader;

/** "13.2:5": the command, and how long its payload is. */
const named = (message: Uint8Array) =>
  message.length === 2 ? 'probe' : `${message[2]}.${message[3]}:${message.length - 8}`;

beforeEach(() => {
  messages = [];
  complaints = [];
  reader = new FrameReader(
    (message) => messages.push(named(message)),
    (error) => complaints.push((error as Error).message),
  );
});

const payload = (length: number, next = dice(length + 1)) => Uint8Array.from({ length }, () => next(256));
const frame = (sub: number, length: number, compressed = false) =>
  makeFrame(makeMessage(13, sub, payload(length)), compressed);
const joined = (...parts: Uint8Array[]) => Uint8Array.from(parts.flatMap((part) => [...part]));

test('a frame has the layout that both ends agreed on', () => {
  const plain = makeFrame(makeMessage(2, 49, Uint8Array.of(8, 1)));
  // The length 10 covers the body: 8 bytes up to the payload and the 2 of the payload itself,
  // whose own length stands at offset 10. Lengths have their lowest byte first.
  expect([...plain]).toEqual([10, 0, 0, 0, 0, 0, 254, 0, 2, 49, 2, 0, 0, 0, 8, 1]);
  expect([...makeFrame(PROBE)]).toEqual([2, 0, 0, 0, 0, 0, 255, 254]);
  const compressed = makeFrame(makeMessage(2, 49, new Uint8Array(92)), true);
  // Byte 5 marks the body as compressed. Then comes its inflated length, 8 + 92 = 100, and only at
  // offset 10 the zlib stream.
  expect([...compressed.subarray(4, 12)]).toEqual([0, 1, 100, 0, 0, 0, 0x78, 0x9c]);
  expect(compressed.length % 8).toBe(0);
});

test('frames arrive whole, wherever the line split or joined them', () => {
  const stream = joined(frame(1, 0), frame(2, 3), frame(3, 700, true), makeFrame(PROBE), frame(4, 90), frame(5, 1));
  const expected = ['13.1:0', '13.2:3', '13.3:700', 'probe', '13.4:90', '13.5:1'];
  for (let step = 1; step <= stream.length; step++) {
    messages = [];
    for (let at = 0; at < stream.length; at += step) {
      reader.push(stream.slice(at, at + step));
      // An empty piece must change nothing. `isWhole` is true for it, so without the early return
      // in `push` it would throw away the frame that is being kept.
      reader.push(new Uint8Array(0));
    }
    expect(messages, `in pieces of ${step}`).toEqual(expected);
  }
  expect(complaints).toEqual([]);
});

test('a list that is as long as may be and could hardly be compressed better is taken', () => {
  // With its first 8 bytes the message is exactly MAX_BODY long, and zeros shrink about as far as
  // zlib can take them.
  reader.push(makeFrame(makeMessage(13, 6, new Uint8Array(MAX_BODY - 8)), true));
  expect([messages, complaints]).toEqual([[`13.6:${MAX_BODY - 8}`], []]);
});

describe('a bad frame costs one report, and nothing of what follows', () => {
  const patched = (bytes: Uint8Array, at: number, ...values: number[]) => {
    const copy = bytes.slice();
    copy.set(values, at);
    return copy;
  };
  // Says that it inflates to 100 + 30 * 256 = 7,780 bytes, but holds 3,000,000.
  const bomb = patched(makeFrame(new Uint8Array(3_000_000), true), 6, 100, 30, 0, 0);
  // Offset 0 holds the body length, 6 the inflated length and 10 the payload length of a plain
  // frame. The lengths that lie alike agree with each other, 108 = 8 + 100, so only the missing
  // bytes give them away. The values 130 and 3 say 898 where 908 bytes come out.
  const cases: [string, Uint8Array][] = [
    ['a length that is too long', patched(frame(1, 20), 0, 60)],
    ['a length that is too short', patched(frame(1, 20), 0, 9)],
    ['a length beyond all sense', patched(frame(1, 20), 0, 255, 255, 255, 255)],
    ['a payload length that lies', patched(frame(1, 20), 10, 99)],
    ['lengths that lie alike', patched(patched(frame(1, 20), 0, 108), 10, 100)],
    ['a frame cut short', frame(1, 500).subarray(0, 200)],
    ['a plain body said to be compressed', patched(frame(1, 20), 5, 1)],
    ['a compressed body that is damaged', patched(frame(1, 900, true), 14, 0, 0, 0, 0)],
    ['a compressed body that is longer than said', patched(frame(1, 900, true), 6, 130, 3)],
    ['a compressed body that expands without end', bomb],
    ['rubbish', payload(64)],
  ];
  test.each(cases)('%s', (_, bad) => {
    reader.push(frame(8, 4));
    reader.push(bad);
    // A frame that lacks its end, like the one cut to 200 bytes, is merely kept at first. Its
    // report comes now, because this push is whole by itself and so can't continue it.
    reader.push(frame(9, 4));
    expect(messages).toEqual(['13.8:4', '13.9:4']);
    expect(complaints).toHaveLength(1);
  });

  test('also within one socket message', () => {
    reader.push(joined(frame(8, 4), patched(frame(1, 20), 0, 60), frame(9, 4), frame(10, 4)));
    expect(messages).toEqual(['13.8:4', '13.9:4', '13.10:4']);
    expect(complaints).toHaveLength(1);
  });
});

test('what stands behind the payload is ignored', () => {
  // The payload length says 5, so the 40 bytes behind it must not show in the message that is
  // handed on.
  const long = joined(makeMessage(13, 1, payload(5)), payload(40));
  reader.push(joined(makeFrame(long), makeFrame(long, true), frame(9, 4)));
  expect([messages, complaints]).toEqual([['13.1:5', '13.1:5', '13.9:4'], []]);
});

test('no flipped bit of a compressed body changes what arrives', () => {
  const message = makeMessage(
    13,
    1,
    payload(300).map((byte) => byte % 64),
  );
  const good = makeFrame(message, true);
  const arrived = new Set<string>();
  const wary = new FrameReader(
    (one) => arrived.add(one.join()),
    () => {},
  );
  wary.push(good);
  // Starts behind the head and the inflated length. Bit 83, for example, is bit 3 of byte 10. A
  // flip may cost the message or leave it as it was, but a changed one must not arrive.
  for (let bit = 10 * 8; bit < good.length * 8; bit++) {
    wary.push(good.map((byte, at) => (at === bit >> 3 ? byte ^ (1 << (bit & 7)) : byte)));
  }
  expect([...arrived]).toEqual([message.join()]);
});

/** 4,000 bytes that are to become 4 MB. */
const FALSE_HEAD = Uint8Array.of(160, 15, 0, 0, 0, 1, 0, 0, 64, 0, 0x78, 0x9c, 255, 255, 255, 255);

test('bytes that pose as thousands of large frames are not inflated thousands of times', () => {
  // Holds 4,000 false heads. The first three failures are searched 8 bytes further on; later ones
  // are skipped whole, about 4,000 bytes each, which makes some 3 + 16 attempts.
  const flood = Uint8Array.from({ length: 64_000 }, (_, at) => FALSE_HEAD[at % FALSE_HEAD.length]!);
  vi.mocked(unzlibSync).mockClear();
  reader.push(flood);
  reader.push(frame(9, 4));
  expect(vi.mocked(unzlibSync).mock.calls.length).toBeLessThan(25);
  expect(messages).toEqual(['13.9:4']);
  expect(complaints).toHaveLength(1);
});

test.each([60_000, 24])('nor with a good frame behind each, in socket messages of %i bytes', (size) => {
  // The good probe resets `astray` but not `searches`; if it reset both, each false head would get
  // its full search again.
  const pair = joined(FALSE_HEAD, makeFrame(PROBE));
  const flood = Uint8Array.from({ length: 60_000 }, (_, at) => pair[at % pair.length]!);
  vi.mocked(unzlibSync).mockClear();
  for (let at = 0; at < flood.length; at += size) reader.push(flood.subarray(at, at + size));
  // a few for each 4,000 bytes, of 2,500 false heads
  expect(vi.mocked(unzlibSync).mock.calls.length).toBeLessThan(75);
});

test('whoever fails over a message stops neither the next one nor the line', () => {
  const shaky = new FrameReader(
    (message) => {
      if (message[3] === 1) throw new Error('no');
      messages.push(named(message));
    },
    (error) => complaints.push((error as Error).message),
  );
  shaky.push(joined(frame(1, 4), frame(2, 4)));
  expect([messages, complaints]).toEqual([['13.2:4'], ['no']]);
});

test('thousands of damaged frames never swallow the good one behind them', () => {
  let round = 0;
  for (const bytes of damagedFrames(13, 1, 3000)) {
    round++;
    complaints = [];
    reader.push(bytes);
    // Cleared only now, since the damaged bytes may hold good frames too. The reader stays the
    // same, so each round starts with whatever state the last one left.
    messages = [];
    reader.push(frame(9, 5));
    expect(messages, `round ${round}`).toEqual(['13.9:5']);
    expect(complaints.length, `round ${round}: ${complaints}`).toBeLessThanOrEqual(1);
  }
});

test('no length makes it keep more than a frame can hold', () => {
  const endless = frame(1, 0);
  // One more than allowed. The report must come at once, from the head alone, not after waiting
  // for a body of that size.
  new DataView(endless.buffer).setUint32(0, MAX_BODY + 1, true);
  reader.push(endless);
  expect(complaints).toHaveLength(1);
});

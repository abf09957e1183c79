// From samples to mp3. The encoder adds silence before and after; a leading frame tells
// players how much of it to drop, so that a loop closes without a gap.

import { createMp3Encoder } from 'wasm-media-encoders';
import type { Samples } from './sound.ts';
import { RATE } from './wave.ts';

const FRAME = 1152;
const ENCODER_DELAY = 576;
const kbits = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
let encoder: Awaited<ReturnType<typeof createMp3Encoder>> | undefined;

/** The frame before the music: "Info", number of frames and bytes, and the silence at both ends. */
function infoFrame(first: Buffer, frames: number, bytes: number, before: number, after: number): Buffer {
  const header = Buffer.from(first.subarray(0, 4));
  const mono = header[3] >> 6 === 3;
  const size = Math.floor((144000 * kbits[header[2] >> 4]) / RATE);
  header[1] |= 1;
  header[2] &= 0xfd;
  const frame = Buffer.alloc(size);
  header.copy(frame);
  let at = 4 + (mono ? 17 : 32);
  frame.write('Info', at, 'latin1');
  frame.writeUInt32BE(3, at + 4);
  frame.writeUInt32BE(frames, at + 8);
  frame.writeUInt32BE(bytes + size, at + 12);
  at += 16;
  frame.write('LAME3.100', at, 'latin1');
  frame.writeUIntBE((before << 12) | after, at + 21, 3);
  return frame;
}

/** A piece of a loop, which may begin before its start and end after its end. */
function around(samples: Samples, from: number, to: number): Samples {
  const total = samples.length;
  return Float32Array.from({ length: to - from }, (_, i) => samples[(((from + i) % total) + total) % total]);
}

/** One or two channels. A loop is encoded with its own end before it and its start after it. */
export async function toMp3(channels: Samples[], loops = false): Promise<Buffer> {
  const stereo = channels.length === 2;
  const bitrate = stereo ? 64 : 48;
  encoder ??= await createMp3Encoder();
  encoder.configure({ sampleRate: RATE, outputSampleRate: RATE, channels: stereo ? 2 : 1, bitrate });
  const length = channels[0].length;
  const lead = loops ? FRAME : 0;
  const input = loops ? channels.map((samples) => around(samples, -lead, length + 2 * FRAME)) : channels;
  const parts = [Buffer.from(encoder.encode(input)), Buffer.from(encoder.finalize())];
  const music = Buffer.concat(parts);
  const frames = Math.round(music.length / ((144000 * bitrate) / RATE));
  const before = ENCODER_DELAY + lead;
  const after = frames * FRAME - before - length;
  return Buffer.concat([infoFrame(music, frames, music.length, before, after), music]);
}

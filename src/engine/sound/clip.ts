/** A sound that is ready to be played. */
export interface Clip {
  /** Nothing in Node, where nobody would hear it. */
  buffer: AudioBuffer | undefined;
  /** In ms. */
  length: number;
}

let context: AudioContext | undefined;

/** The way to the loudspeakers. There is none in Node, nor before the player has touched the page. */
export const audio = (): AudioContext | undefined => context;

/** Browsers keep the way shut until the first touch, and complain of whoever tries it before. */
export function openOnTouch(opened: () => void): void {
  if (typeof AudioContext === 'undefined') return;
  const touched = () => {
    if (!context) {
      context = new AudioContext();
      opened();
    }
    // also after a phone call: some devices shut it for good until the next touch
    if (context.state !== 'running' && !document.hidden) void context.resume();
  };
  for (const touch of ['pointerup', 'touchend', 'keydown']) window.addEventListener(touch, touched, true);
}

/** Bytes a ms of our effects: what Node guesses their length by. */
const PACE = 6;

/** Samples a second. */
const RATE = 44_100;
let decoder: OfflineAudioContext | undefined;

export async function decodeSound(bytes: Uint8Array<ArrayBuffer>): Promise<Clip> {
  if (typeof OfflineAudioContext === 'undefined') return { buffer: undefined, length: bytes.length / PACE };
  // this one says nothing aloud, so it may work before the first touch
  decoder ??= new OfflineAudioContext(1, 1, RATE);
  const buffer = await decoder.decodeAudioData(bytes.slice().buffer);
  return { buffer, length: buffer.duration * 1000 };
}

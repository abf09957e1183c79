/** A sound that is ready to be played. */
export interface Clip {
  /** Nothing in Node, where nobody would hear it. */
  buffer: AudioBuffer | undefined;
  /** In ms. */
  length: number;
}

let opened: AudioContext | undefined;

/** The way to the loudspeakers; none in Node. Browsers keep it shut until the player has touched the page. */
export function audio(): AudioContext | undefined {
  if (!opened && typeof AudioContext !== 'undefined') {
    const context = new AudioContext();
    opened = context;
    // also after a phone call: some devices shut it for good until the next touch
    const unlock = () => {
      if (context.state !== 'running' && !document.hidden) void context.resume();
    };
    for (const touch of ['pointerup', 'touchend', 'keydown']) window.addEventListener(touch, unlock, true);
  }
  return opened;
}

/** Bytes a ms of our effects: what Node guesses their length by. */
const PACE = 6;

export async function decodeSound(bytes: Uint8Array<ArrayBuffer>): Promise<Clip> {
  const context = audio();
  if (!context) return { buffer: undefined, length: bytes.length / PACE };
  const buffer = await context.decodeAudioData(bytes.slice().buffer);
  return { buffer, length: buffer.duration * 1000 };
}

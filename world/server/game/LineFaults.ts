import type { AnswerId, RequestId } from '#game/kyr/netconnection/command';

/** What may go wrong between a client and the game server: `game.faults.split = 3`. */
export class LineFaults {
  /** How late everything arrives, in ms. */
  delay = 0;
  /** Of how many bytes a socket message has at most; 0 leaves frames whole. */
  split = 0;
  /** Hears everything, and says nothing. */
  silent = false;
  /** The line breaks as soon as this has been said. */
  cutAfter?: AnswerId;
  /** Comes before each frame. */
  rubbish?: Uint8Array<ArrayBuffer>;
  /**
   * Breaks the line at one moment, by its number: each message, whoever says it, has a moment before and one after it.
   * Counts down to it, and is below 0 once that has passed.
   */
  cutIn = -1;
  /** The codes with which requests are refused: `{ [LoginCmd.REQ_LOGIN]: -55 }`. */
  refuse: Partial<Record<RequestId, number>> = {};
}

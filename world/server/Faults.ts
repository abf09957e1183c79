import type { ServerResponse } from 'node:http';

/**
 * What a test may do to any answer: `refuse` says no, `garble` sends rubbish, `hold` says nothing until `release`, which
 * then lets the true answer follow late.
 */
export type Fault = 'refuse' | 'garble' | 'hold';

interface Rule {
  path: string;
  fault: Fault;
  /** What is said in place of the true answer. */
  rubbish: string;
  held: (() => void)[];
}

const HOTSPOT = '<html><body>Welcome to the free wireless network!</body></html>';

/** Lets the world fail on purpose: `world.faults.set('/api/getVer.php', 'refuse')`. */
export class Faults {
  private rules: Rule[] = [];
  /** The paths that were asked for, with the latest last, also those that were answered well. */
  readonly asked: string[] = [];

  private readonly waiting = new Set<ServerResponse>();

  /** How many requests wait for an answer that is held back. */
  get holding(): number {
    return this.waiting.size;
  }

  holds(response: ServerResponse): boolean {
    return this.waiting.has(response);
  }

  /** From now on every request whose path begins so goes wrong. What `garble` says can be chosen. */
  set(path: string, fault: Fault, rubbish = HOTSPOT): void {
    this.clear(path);
    this.rules.push({ path, fault, rubbish, held: [] });
  }

  /** Ends the faults of a path, or all; requests that are still held stay without an answer. */
  clear(path?: string): void {
    this.rules = path === undefined ? [] : this.rules.filter((rule) => rule.path !== path);
  }

  /** Ends holding back what a path says: the late answers go out now. */
  release(path: string): void {
    const held = this.rules.filter((rule) => rule.path === path).flatMap((rule) => rule.held);
    this.clear(path);
    for (const answer of held) answer();
  }

  /** Answers through `answer`, unless something is to go wrong here. */
  pass(path: string, response: ServerResponse, answer: () => void): void {
    this.asked.push(path);
    const rule = this.rules.find((one) => path.startsWith(one.path));
    if (!rule) answer();
    else if (rule.fault === 'hold') {
      this.waiting.add(response);
      rule.held.push(() => this.waiting.delete(response) && answer());
      response.once('close', () => this.waiting.delete(response));
    } else if (rule.fault === 'refuse') response.writeHead(503).end();
    else response.writeHead(200).end(rule.rubbish);
  }
}

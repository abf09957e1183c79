import type { IncomingMessage } from 'node:http';
import { BlockList, isIP } from 'node:net';
import type { Time } from './Time.ts';

const HOUR = 3_600_000;

/** What one address may do at once, and how often an hour from then on. A school or a large household stays well below. */
const ALLOWED = {
  login: { atOnce: 300, anHour: 3600 },
  role: { atOnce: 200, anHour: 10 },
  report: { atOnce: 50, anHour: 60 },
};
type Deed = keyof typeof ALLOWED;
/** Tells whether somebody may do this once more, and counts it. */
export type May = (deed: Deed) => boolean;

/** So many players of one address are served as others are. If there are more, they share these turns. */
const SEATS = 20;

/** Of so many the world remembers what they have done of late. */
const REMEMBERED = 20_000;

/** Where a proxy of one's own may be, which speaks for everybody. */
const near = new BlockList();
for (const [address, bits] of [
  ['10.0.0.0', 8],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
] as const) {
  near.addSubnet(address, bits);
}
near.addAddress('::1', 'ipv6');
near.addSubnet('fc00::', 7, 'ipv6');
near.addSubnet('fe80::', 10, 'ipv6');

/** Whoever has one address of version 6 has all that begin with the same 64 bits. */
function networkOf(address: string): string {
  const [head = '', tail] = address.split('::');
  const groups = head.split(':');
  if (tail !== undefined) groups.push(...Array(8 - groups.length).fill('0'));
  return groups.slice(0, 4).join(':');
}

/** Tells by their addresses who asks, so that a stranger who asks without end is refused, and nobody else. */
export class Visitors {
  private seats = 0;
  private readonly seen = new Map<string, { left: number; at: number }>();

  /** Behind a proxy all players have its address. `header` is where it says whose they are. */
  constructor(
    private readonly time: Time,
    private readonly header?: string,
  ) {}

  /** What somebody may do. Who can't be told from others isn't held to what they have done. */
  admit(request: IncomingMessage): May {
    const visitor = this.nameOf(request);
    return (deed) => !visitor || this.count(`${deed} ${visitor}`, ALLOWED[deed]);
  }

  /** Where a player from there waits for his turn, when more is asked for than can be done. */
  seat(request: IncomingMessage): string | undefined {
    const visitor = this.nameOf(request);
    return visitor && `${visitor} ${this.seats++ % SEATS}`;
  }

  private nameOf({ headers, socket }: IncomingMessage): string | undefined {
    // a list of them grows at its end, and only that is the proxy's own word
    const list = this.header ? String(headers[this.header] ?? '') : '';
    const told = list.slice(list.lastIndexOf(',') + 1).trim();
    const address = (told || socket.remoteAddress || '').replace(/^::ffff:(?=\d+\.)/i, '');
    const version = isIP(address);
    if (!version || (!told && near.check(address, version === 6 ? 'ipv6' : 'ipv4'))) return undefined;
    return version === 6 ? networkOf(address) : address;
  }

  private count(key: string, { atOnce, anHour }: (typeof ALLOWED)[Deed]): boolean {
    const now = this.time.passed();
    const { left, at } = this.seen.get(key) ?? { left: atOnce, at: now };
    const regained = Math.min(atOnce, left + ((now - at) / HOUR) * anHour);
    // who has asked last comes last, and the first are forgotten
    this.seen.delete(key);
    this.seen.set(key, { left: Math.max(0, regained - 1), at: now });
    if (this.seen.size > REMEMBERED) this.seen.delete(this.seen.keys().next().value!);
    return regained >= 1;
  }
}

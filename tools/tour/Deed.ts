import type { Control, Sprite } from '#engine';
import type { RequestId } from '#game/kyr/netconnection/command';
import type { Finding } from './Findings.ts';
import { Look } from './Look.ts';
import { boundsOf, pointOf } from './rects.ts';
import { isWithin, type Sight, type Target } from './Sight.ts';
import { parse, type Step } from './steps.ts';

type Complaint = Pick<Finding, 'kind' | 'about' | 'says'>;

/** What somebody is told who isn't as far as that yet. */
const REFUSAL = /[级天]开启$|未开启|敬请期待|^未达成|未达到条件/;
/** The bar's way to the city leaves more than one window. */
const WAY_OUT = /close|shield|veil|back|return|cancel|exit/i;
/** What it ends led on by itself, back to where he was or to what comes next. */
const WAY_ON = /skip/i;
/** The link in a line of the chat, by where it leads: everybody reads the same line, whatever is open to him. */
const CHAT_LINK = /\b\d+\?/;
/** What closed things wear. */
const SHUT = /\block\b|-off\b/;
/** What says so itself, or only tells where a thing is from. */
const CONDITION = /开启|解锁|\d+级|前往/;

/** A step, with what a player had before him when he took it. */
export class Deed {
  readonly place: string;
  /** What he touches. */
  readonly target?: Target;
  readonly before: Look;
  /** It asks the game for the way back. */
  readonly leaves: boolean;
  private readonly verb: string;
  private readonly looksOpen: boolean;
  private readonly isButton: boolean;
  /** The panels that he can't reach when he presses a key. */
  private readonly covered: Sprite[];

  constructor(
    readonly sight: Sight,
    readonly step: Step,
  ) {
    const { verb, name } = parse(step);
    this.verb = verb;
    this.place = sight.place;
    this.target = sight.find(name);
    this.leaves = verb === 'key' || WAY_OUT.test(this.target?.node.name ?? '');
    this.before = new Look(sight);
    this.covered = verb === 'key' ? this.before.panels.filter((one) => isCovered(sight, one)) : [];
    this.looksOpen = this.target !== undefined && looksOpen(sight, this.target.node);
    const { Button, CheckBox, Radio } = sight.client.engine;
    const node = this.target?.node;
    // a tab that is open needn't do anything, nor a choice that stands
    const canUntick = node instanceof CheckBox && !(node instanceof Radio);
    const isOpenTab = node instanceof Button && node.selected && !canUntick;
    const front = sight.panels.at(-1)?.node;
    // what he has before him tells nothing of a button behind it, such as one beside a passing notice
    const isBehind = front !== undefined && node !== undefined && !isWithin(node, front);
    const looksAlive = node instanceof Button && !isOpenTab && !isGray(sight, node);
    this.isButton = looksAlive && !isBehind && !sight.meant(sight.seen(node), 'silent');
  }

  get isTap(): boolean {
    return this.verb === 'tap' && this.isButton;
  }

  /** What is wrong with what has come of it. */
  complaints(now: Sight, floated: readonly string[], refused: readonly RequestId[]): Complaint[] {
    const all = [this.opensBeneath(now), this.escapesUnseen(now), this.refuses(now, floated, refused)];
    return all.filter((one) => one !== undefined);
  }

  private opensBeneath(now: Sight): Complaint | undefined {
    const { panels } = this.before;
    const front = now.panels.at(-1)?.node;
    const hidden = now.panels.find(({ node }) => !panels.includes(node) && isCovered(now, node));
    if (!hidden || !front || !panels.includes(front) || now.meant(now.seen(front), 'overlap')) return undefined;
    const above = now.panels.slice(now.panels.indexOf(hidden)).filter(({ node }) => !isWithin(node, hidden.node));
    // a new level or a prize wants to be read first, and then he is there
    if (above.every(({ node }) => isSpecial(now, node))) return undefined;
    return { kind: 'unseen', about: hidden.node.name, says: `it opens beneath ${front.name}` };
  }

  private escapesUnseen(now: Sight): Complaint | undefined {
    const front = this.before.panels.at(-1);
    const gone = this.covered.find((one) => !now.isOpen(one));
    if (!gone || !now.isOpen(front) || now.meant(now.seen(front!), 'overlap')) return undefined;
    return { kind: 'unseen', about: gone.name, says: `Escape closes it beneath ${front!.name}` };
  }

  private refuses(now: Sight, floated: readonly string[], [request]: readonly RequestId[]): Complaint | undefined {
    if (!this.looksOpen || this.verb !== 'tap') return undefined;
    const { name } = this.target!;
    // a window that opens instead leads to what is missing
    const leadsOn = now.panels.some(({ node }) => !this.before.panels.includes(node));
    if (request && this.isButton && !leadsOn) {
      // the same button says yes to many questions
      const says = `it looks open, and the server refuses it: ${JSON.stringify(floated.join(' '))}`;
      return { kind: 'refusal', about: `${name.split('#')[0]} (${request})`, says };
    }
    const refusal = floated.find((text) => REFUSAL.test(text));
    // what floats when he goes away was said before
    if (!refusal || this.leaves || WAY_ON.test(name) || CHAT_LINK.test(name)) return undefined;
    return { kind: 'refusal', about: name, says: `it looks open, and floats ${JSON.stringify(refusal)}` };
  }
}

function isGray(sight: Sight, node: Sprite | null): boolean {
  return node !== null && ((node instanceof sight.client.engine.Control && node.gray) || isGray(sight, node.parent));
}

/** Whether nothing on a control says that it is closed. */
export function looksOpen(sight: Sight, node: Sprite): boolean {
  const { Control, Image } = sight.client.engine;
  const saysSo = (one: Sprite) =>
    (one instanceof Image && SHUT.test(one.skin)) ||
    CONDITION.test(sight.textOf(one).replace(/\s/g, '')) ||
    (one instanceof Control && one.gray);
  return !isGray(sight, node) && !sight.all.some((one) => isWithin(one.node, node) && saysSo(one.node));
}

/** Whether it stays over everything until it has been read. */
function isSpecial({ client: { panels } }: Sight, panel: Sprite): boolean {
  const manager = panels?.getStagePosConfig(panel as Control)?.cmder;
  return manager !== undefined && panels!.isSpecial(manager);
}

/** Whether a panel that takes taps gets none. */
function isCovered(sight: Sight, panel: Sprite): boolean {
  const shares = [0.1, 0.5, 0.9];
  const isHit = (across: number, down: number) => {
    const hit = sight.hit(pointOf(boundsOf(panel), across, down));
    return hit !== undefined && isWithin(hit, panel);
  };
  const takesTaps = sight.all.some(({ node }) => node.takesPointer && isWithin(node, panel));
  return takesTaps && !shares.some((down) => shares.some((across) => isHit(across, down)));
}

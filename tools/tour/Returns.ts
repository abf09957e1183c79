import type { Control, Sprite, Tab } from '#engine';
import type { Deed } from './Deed.ts';
import type { Loss } from './Findings.ts';
import { isWithin, type Seen, type Sight } from './Sight.ts';

/** How a window stands there at one moment. */
interface Standing {
  /** The panels that it shows in itself. */
  pages: readonly Sprite[];
  tabs: ReadonlyMap<Tab, number>;
}

/** Windows from the back to the front. */
type Stack = ReadonlyMap<Sprite, Standing>;

/** A window that has opened above others. */
interface Visit {
  to: Sprite;
  /** Where he tapped for it. */
  from?: Sprite;
  /** How they stood there before, and with it: a tab may tell which window is open. */
  beneath: Map<Sprite, Standing[]>;
}

/**
 * Holds the game to what it leaves open: when the player goes back from a link or a preview, everything is there as he left
 * it. What closes the windows beneath it by the rule of all panels has led away for good.
 */
export class Returns {
  private seen?: Sight;
  private stack: Stack = new Map();
  private visits: Visit[] = [];

  /** After each step. */
  hear(deed: Deed, now: Sight): Loss | undefined {
    const { sight: before } = deed;
    // something else than such a step has happened since, as in a storm: how the windows stood there is no longer known
    if (before !== this.seen) {
      this.stack = new Map();
      this.visits = [];
    }
    this.seen = now;
    const former = this.stack;
    const stack = stackOf(now);
    this.stack = stack;
    const hit = deed.target && before.seen(deed.target.node)?.window?.node;
    // a key, or a tap beside the front window, leaves that as its own button does
    const touched = deed.leaves && !former.has(hit!) ? [...former.keys()].at(-1) : hit;
    const came = [...stack.keys()].filter((one) => !former.has(one));
    const leading = this.leadingTo(touched, [...former.keys()]);
    const gone = [...former.keys()].filter((one) => !stack.has(one) && !leading.includes(one));
    if (touched && !deed.leaves) this.turnTo(touched);
    const left = this.visits.findLast(({ to }) => !stack.has(to));
    this.visits = this.visits.filter(({ to }) => stack.has(to));
    for (const { to, beneath } of this.visits) {
      for (const one of beneath.keys()) if (!isBeneath(one, to, stack)) beneath.delete(one);
    }
    const to = came.at(-1);
    if (to) {
      const others = [...stack].filter(([one]) => former.has(one));
      this.visits.push({
        to,
        from: touched,
        beneath: new Map(others.map(([one, standing]) => [one, [former.get(one)!, standing]])),
      });
      return closedBy(came, gone, now);
    }
    return left && deed.leaves ? lossOf(left, stack) : undefined;
  }

  /** Who leads elsewhere may close behind him, also if he was asked first. What has led to the first of them nobody knows. */
  private leadingTo(window: Sprite | undefined, windows: readonly Sprite[]): (Sprite | undefined)[] {
    const leading = [window];
    for (const { to, from } of this.visits.toReversed()) if (to === leading.at(-1)) leading.push(from);
    return [...leading, ...windows.slice(0, windows.indexOf(leading.at(-1)!) + 1)];
  }

  /** What he does in a window changes that, and whatever he has opened above it no longer hides it. */
  private turnTo(window: Sprite): void {
    this.visits.length = 1 + this.visits.findIndex(({ to }) => to === window);
  }
}

/** Without pages of others, notices that come and go by themselves, and bubbles, which any tap beside them closes. */
function stackOf(sight: Sight): Stack {
  const { all, panels, client } = sight;
  const tabs = all.flatMap(({ node }) => (node instanceof client.engine.Tab ? node : []));
  const standingOf = (window: Sprite): Standing => ({
    pages: panels.map(({ node }) => node).filter((one) => one !== window && isWithin(one, window)),
    tabs: new Map(tabs.filter((tab) => isWithin(tab, window)).map((tab) => [tab, tab.selectedIndex])),
  });
  const isBubble = ({ node }: Seen) => {
    const { noShield, strict4Close } = client.panels?.getStagePosConfig(node as Control) ?? {};
    return noShield && strict4Close;
  };
  const isWindow = (one: Seen) => one.window === one && one.node.meant !== 'overlap' && !isBubble(one);
  return new Map(panels.filter(isWindow).map(({ node }) => [node, standingOf(node)]));
}

function isBeneath(window: Sprite, other: Sprite, stack: Stack): boolean {
  const order = [...stack.keys()];
  return stack.has(window) && order.indexOf(window) < order.indexOf(other);
}

function lossOf({ to, beneath }: Visit, stack: Stack): Loss | undefined {
  for (const [window, before] of beneath) {
    const about = window.name;
    const now = stack.get(window);
    if (!now) return { about, says: `it closes with ${to.name}` };
    const page = before[1]!.pages.find((one) => !now.pages.includes(one));
    if (page) return { about, says: `it no longer shows ${page.name} after ${to.name}` };
    const tab = [...now.tabs.keys()].find((one) => before.every(({ tabs }) => tabs.get(one) !== now.tabs.get(one)));
    if (tab && before[1]!.tabs.has(tab))
      return { about, says: `${tab.name} turns to ${tab.selectedIndex} after ${to.name}` };
  }
  return undefined;
}

/** What has gone although all that has come leaves it open. Special ones are closed by whoever has read them. */
function closedBy(came: readonly Sprite[], gone: readonly Sprite[], { client: { panels } }: Sight): Loss | undefined {
  const managerOf = (window: Sprite) => panels?.getStagePosConfig(window as Control)?.cmder;
  const openers = came.map(managerOf);
  // what he has just got came of a trade, whatever his purse says, and once he has read it comes what has waited for that
  if ([...openers, ...gone.map(managerOf)].some((one) => one && panels!.isSpecial(one))) return undefined;
  const lost = gone.find((window) => {
    const manager = managerOf(window);
    const isKept = manager && !panels!.isSpecial(manager);
    return isKept && openers.every((one) => one && panels!.leavesOpen(one, manager));
  });
  return lost && { about: lost.name, says: `it closes when ${came.at(-1)!.name} opens` };
}

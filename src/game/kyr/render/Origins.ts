import { clock } from '#engine';
import type { PanelManager } from './PanelManager.ts';

type WaysBack = ReadonlyMap<PanelManager, () => void>;

/**
 * Where links have led from. That stays open beneath what they open, or opens again after a battle and after a main screen, so
 * the player is back there when he closes the goal.
 */
export class Origins {
  /** What was open where the link begins that is being followed. */
  private current?: readonly PanelManager[];
  /** The same for each panel, as it was asked for. Held weakly: each question has a manager of its own, which goes with it. */
  private readonly origins = new WeakMap<PanelManager, readonly PanelManager[]>();
  /** What opens the panels again that a battle has closed. */
  private interrupted: WaysBack = new Map();
  /** The goals for which windows have closed, the latest last, and what opens those again: of links, any main screen is one. */
  private displaced: (readonly [PanelManager, WaysBack])[] = [];

  /** What forgets a window that has closed for a goal, for when the player comes there in another way. */
  private readonly aside = new Map<PanelManager, () => void>();

  of(panel: PanelManager): readonly PanelManager[] {
    return this.origins.get(panel) ?? [];
  }

  /** Whether a link has led from one panel to the other, which then stands for itself. */
  hasLed(from: PanelManager, to: PanelManager): boolean {
    return this.of(to).includes(from);
  }

  /** Whatever the link asks for comes from these panels. */
  leadOn<Result>(link: () => Result, from: readonly PanelManager[]): Result {
    const { current } = this;
    this.current = from;
    try {
      return link();
    } finally {
      this.current = current;
    }
  }

  /** A panel is asked for. If a battle has called the player away from it, what it came from opens first. */
  note(panel: PanelManager): void {
    this.aside.get(panel)?.();
    this.aside.delete(panel);
    const beneath = this.current ? [] : this.interruptedBeneath(panel);
    if (beneath.length) this.interrupted = new Map();
    for (const [, goBack] of beneath) goBack();
    this.origins.set(panel, this.current ?? beneath.map(([one]) => one));
  }

  /** It opens above others that it leaves open, and so also above what those came from. */
  join(panel: PanelManager, others: readonly PanelManager[]): void {
    this.origins.set(panel, [...new Set([panel, ...others].flatMap((one) => this.of(one)))]);
  }

  // ---- main screens ----

  /** It takes the place of all panels, also of those from which a link has led there. */
  displace(screen: PanelManager, waysBack: () => WaysBack): void {
    const from = this.of(screen);
    // it would lie beneath the windows that it leaves open
    this.origins.delete(screen);
    if (!from.length) return;
    const beneath = [...waysBack()].filter(([one]) => from.includes(one));
    this.displaced.push([screen, new Map([...beneath, ...this.takeAsideFor(screen)])]);
  }

  /** A window has closed for this goal, and comes back with its page when the player has closed that. */
  putAside(window: PanelManager, waysBack: WaysBack, goal: PanelManager): void {
    const all = new Map([...this.takeAsideFor(goal), ...waysBack]);
    this.displaced.push([goal, all]);
    this.aside.set(window, () => {
      for (const one of waysBack.keys()) all.delete(one);
    });
  }

  private takeAsideFor(goal: PanelManager): WaysBack {
    return this.displaced.at(-1)?.[0] === goal ? this.displaced.pop()![1] : new Map();
  }

  /** Whether something comes back when nothing is open any more but these were. */
  leadsBackFrom(left: readonly PanelManager[]): boolean {
    return this.displaced.some(([goal, waysBack]) => waysBack.size > 0 && left.includes(goal));
  }

  /** If the player has closed a goal, and only what that lay over is still open, he is back where the way to it began. */
  goBackFrom(left: readonly PanelManager[], open: readonly PanelManager[]): void {
    const isBack = (goal: PanelManager) => open.every((panel) => this.of(goal).includes(panel));
    const place = this.displaced.findLastIndex(([goal]) => left.includes(goal) && isBack(goal));
    if (place < 0 && open.length) return;
    const [, waysBack = []] = this.displaced[place] ?? [];
    this.displaced = this.displaced.slice(0, Math.max(0, place));
    // one may open the next, though not as the player has left that
    const away = [...waysBack].filter(([panel]) => !panel.isOpen);
    for (const [, goBack] of away) goBack();
  }

  /** The player has chosen himself where he wants to be. */
  startAfresh(): void {
    this.displaced = [];
  }

  // ---- battles ----

  /** A battle takes the place of all panels. */
  interrupt(waysBack: WaysBack): void {
    clock.cancel(this, this.dropInterrupted);
    this.interrupted = waysBack;
  }

  /** The player is out of the battle. What hasn't opened by the end of the frame he may open again himself, from elsewhere. */
  goOn(): void {
    clock.later(this, this.dropInterrupted);
  }

  /** Whether something is to open again beneath a panel to which the player comes back. */
  isInterrupted(panel: PanelManager): boolean {
    return this.interruptedBeneath(panel).length > 0 || this.leadsBackFrom([panel]);
  }

  private interruptedBeneath(panel: PanelManager): [PanelManager, () => void][] {
    return [...this.interrupted].filter(([one]) => this.hasLed(one, panel));
  }

  private dropInterrupted(): void {
    this.interrupted = new Map();
  }
}

import { type Control, Emitter, type Sprite } from '#engine';
import { Origins } from './Origins.ts';
import type { Hideable, PanelManager } from './PanelManager.ts';
import { ViewComp } from './sysTools/comp/script/ViewComp.ts';
import { UILevel } from './sysTools/UILevel.ts';

/** Where a view goes and how it behaves there. */
export interface StagePosConfig {
  /** A layer, or any box, such as one inside a frame that shows tab pages. */
  uiStage: Sprite;
  /** It was called from above its own layer, and stands up there until it closes. */
  isRaised?: boolean;
  /** It is part of the furniture: it closes nobody, and nobody closes it. */
  fixUI: boolean;
  /** It pops up without darkening what lies behind it. */
  noShield: boolean;
  /** Neither a tap beside it nor Escape closes it. */
  strict4Close: boolean;
  isOpen: boolean;
  /** On whose behalf it was opened last. */
  cmder?: PanelManager;
}

/** What features say about their panels: where each stands, how it behaves there, and whom its opening leaves open. */
export abstract class PanelRules extends Emitter {
  readonly origins = new Origins();
  protected readonly configs = new WeakMap<Sprite, StagePosConfig>();
  // held weakly: each question has a manager of its own, which goes with it
  protected readonly free = new WeakSet<PanelManager>();
  protected readonly friends = new WeakMap<PanelManager, Set<PanelManager>>();
  private readonly special = new WeakSet<PanelManager>();
  private readonly chlgRetPanels = new Set<PanelManager>();
  protected readonly behindFullScreens = new Set<Hideable>();

  /** Only the first one for a view counts; a view's own script has the last word on its layer. */
  setStagePosConfig(view: Control, wanted: Partial<Omit<StagePosConfig, 'isOpen' | 'cmder'>> = {}): void {
    if (this.configs.has(view)) return;
    const { fixUI = false, noShield = false, strict4Close = false } = wanted;
    const script = view.getScript(ViewComp);
    const uiStage = script
      ? UILevel.getUIStage(script.lev)
      : (wanted.uiStage ?? UILevel.getUIStage(fixUI ? UILevel.MAIN : UILevel.POP));
    this.configs.set(view, { uiStage, fixUI, noShield, strict4Close, isOpen: false });
  }

  getStagePosConfig(view: Control): StagePosConfig | undefined {
    return this.configs.get(view);
  }

  /** Its opening closes no other panel: tips, confirmations. */
  setFree(manager: PanelManager): void {
    this.free.add(manager);
  }

  /** The opening of `manager` leaves `other` open. */
  setFriend(manager: PanelManager, other: PanelManager): void {
    this.friends.set(manager, (this.friends.get(manager) ?? new Set()).add(other));
  }

  /** Whether the opening of one panel leaves another one open. */
  leavesOpen(manager: PanelManager, other: PanelManager): boolean {
    return (
      this.free.has(manager) || this.friends.get(manager)?.has(other) === true || this.origins.hasLed(other, manager)
    );
  }

  /** Only a forced general close closes it. */
  addSpeCmder(manager: PanelManager): void {
    this.special.add(manager);
  }

  isSpecial(manager: PanelManager): boolean {
    return this.special.has(manager);
  }

  /** The results of battles: one at a time. */
  registerChlgRetPanel(manager: PanelManager): void {
    this.chlgRetPanels.add(manager);
  }

  closeOtherChlgRetPanel(keep?: PanelManager): void {
    for (const panel of this.chlgRetPanels) if (panel !== keep && panel.isOpen) panel.closeMe();
  }

  /** The player reads how a battle went, or will as soon as the window that tells him is loaded. */
  get showsChlgRet(): boolean {
    return [...this.chlgRetPanels].some((panel) => panel.isOpen || panel.isComing);
  }

  /** Whoever is never seen behind a panel that fills the screen needn't be drawn there: it is hidden meanwhile. */
  hideBehindFullScreens(furniture: Hideable): void {
    this.behindFullScreens.add(furniture);
  }
}

import type { Control } from '#engine';

/** What the panel stage and the tabs know of a feature manager. */
export interface PanelManager {
  /** The manager of the frame whose tab page this one shows. */
  readonly master?: PanelManager;
  readonly isOpen: boolean;
  /** It was asked for, and opens as soon as its view is there. */
  readonly isComing?: boolean;
  /** It opens even during a battle that may not be left. */
  readonly isGuideUI?: boolean;
  /** It shows what the player has won. */
  readonly tellsGain?: boolean;
  readonly uiLoader?: { readonly view?: Control };
  /** A button that leads to it is gray for as long as its function is closed. */
  bindWay?(way: Control): void;
  openMe(fromTab?: object): boolean;
  closeMe(keepMaster?: unknown): void;
  /** The player closes it, by a tap beside it or by Escape. */
  leaveMe(): void;
  /** What it was opened from is over, or the line is lost: `true` leaves it open nevertheless. */
  staysAlone?(): boolean;
  /** What opens it again as it stands now. */
  wayBack(): () => void;
}

/** Whose window a page stands in; a frame may be the page of another one. Any other panel is its own. */
export const frameOf = (panel: PanelManager): PanelManager => (panel.master ? frameOf(panel.master) : panel);

/** Something that others can hide for a while, each for its own reasons. */
export interface Hideable {
  hideByCmder(commander: object, hide: boolean): void;
}

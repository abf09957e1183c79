import type { Sprite } from '#engine';

/**
 * A page of the gallery: a module in pages/ that exports these. It is found by itself.
 *
 * A page stands in the middle of its room, 750 wide, and is as high as that; who wants all of the room docks itself to both
 * sides. Its upper left corner, 104 by 104, belongs to the way back. A picture named "imgBackdrop" is enlarged around its
 * anchor until it fills the room.
 */
export interface GalleryPage {
  title: string;
  /** By which name code calls what is shown. */
  about?: string;
  /** A picture of the interface. */
  icon?: string;
  /** Makes the page anew each time; it is destroyed when another one is opened. */
  open(): Sprite;
}

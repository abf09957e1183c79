import { CBClanTaskBoxUI } from '#ui/cells/CBClanTaskBoxUI';
import { CBClanTaskPanel } from './CBClanTaskPanel.ts';

/** A task of the guild war. */
export class CBClanTaskBox extends CBClanTaskBoxUI {
  protected override get panel() {
    return CBClanTaskPanel.getMe();
  }
}

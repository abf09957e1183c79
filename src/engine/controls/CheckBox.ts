import { Button } from './Button.ts';

const GAP = 8;

/** A mark that the player sets and takes away, with its text beside it. Event: "change", when the player did. */
export class CheckBox extends Button {
  constructor() {
    super();
    this.toggle = true;
    this.title.centerX = undefined;
    this.on('resize', this, this.placeTitle);
  }

  private placeTitle(): void {
    this.title.x = this.width + GAP;
  }
}

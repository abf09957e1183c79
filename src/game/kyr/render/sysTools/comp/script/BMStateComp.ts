import { type Button, Script } from '#engine';

/** Writes a button in black while it is selected, and in grey otherwise. */
export class BMStateComp extends Script {
  declare owner: Button;

  override onEnable(): void {
    this.owner.on('state', this, this.tint);
    this.tint();
  }

  private tint(): void {
    this.owner.title.color = this.owner.selected ? '#000000' : '#bebebe';
  }
}

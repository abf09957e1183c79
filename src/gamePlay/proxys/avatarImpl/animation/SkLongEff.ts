import { SkEffect } from './SkEffect.ts';

/** An effect that belongs to the main screen: once it is there it stays ready, also while another screen is open. */
export class SkLongEff extends SkEffect {
  protected override checkReleaseRef(): void {
    if (this.destroyed || !this.template) super.checkReleaseRef();
  }
}

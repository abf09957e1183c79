import { Script } from '#engine';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';

/** Plays an effect on its owner. Of several motions, with "|" between them, it goes on playing any. */
export class EffBox extends Script {
  effId = '';
  motion = 'texiao';
  loop = true;
  skEff: SkEffect | null = null;

  override onAwake(): void {
    const motions = this.motion.split('|');
    const isOne = motions.length === 1;
    // the first and the last one come half as often as the others
    const any = () => motions[Math.round((motions.length - 1) * Math.random())]!;
    this.skEff = ResGetTools.playSkEffect(this.owner, this.effId, any(), isOne && this.loop);
    if (this.skEff && !isOne) this.skEff.stopCb = () => this.playMotion(any(), false);
  }

  playMotion(name: string, loop: boolean): void {
    this.skEff?.changeMotion(name, loop, true);
  }
}

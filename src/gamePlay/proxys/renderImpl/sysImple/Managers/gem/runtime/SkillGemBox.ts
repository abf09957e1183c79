/*
 * Draws a socket as its parent class does and adds a skeleton effect picked by the gem's `effID`.
 * A tap on a socket marked `spe` goes to the gem change bag, not to the gem's tip.
 */
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { Gem } from '../Gem.ts';
import { GemChangeBag } from '../GemChangeBag.ts';
import { CardGemBox, type Socket } from './CardGemBox.ts';

/** The socket of a divine stone, which glows by its quality. */
export class SkillGemBox extends CardGemBox {
  private glow?: { id: number; effect: SkEffect | null };

  protected override tapped(gem: Gem, socket: Socket): void {
    if (socket.spe) GemChangeBag.getMe().showMe(undefined, socket.index, true);
    else super.tapped(gem, socket);
  }

  protected override showData(socket: Socket | null): void {
    super.showData(socket);
    const id = socket?.data?.baseInfo?.effID ?? 0;
    // An unchanged id, with 0 for no effect, leaves the running one alone, so redraws don't
    // restart it.
    if (id === (this.glow?.id ?? 0)) return;
    this.glow?.effect?.dispose();
    this.glow = id ? { id, effect: ResGetTools.playSkEffect(this, id, 'texiao', true) } : undefined;
  }
}

import type { Point } from '#engine';
import type { Game } from './Game.ts';

/** How long he looks at a screen before he taps, in ms. By then the hand has arrived, and a map has stopped. */
const GLANCE = 1100;
const MIDDLE = { x: 375, y: 667 };

/** A player who does what the tutorial shows him, and knows no more of the game than he sees. */
export class Newcomer {
  constructor(public game: Game) {}

  /** Where he is asked to tap: where the hand points, or anywhere while somebody speaks. */
  get asked(): Point | undefined {
    const nodes = this.game.screen.nodes();
    if (nodes.some(({ name }) => name === 'zhandou2')) return MIDDLE;
    const hand = nodes.find(({ name }) => name === 'guideHand');
    const isSeen = hand && !this.game.client.UIStage.getInstance().isBehindShield(hand);
    return isSeen ? hand.toGlobal({ x: 0, y: 0 }) : undefined;
  }

  /** Takes a look, and taps if he is asked to. Gives whether he was. */
  async follow(): Promise<boolean> {
    if (!this.asked) return false;
    await this.game.pass(GLANCE);
    const point = this.asked;
    if (point) await this.tapAt(point);
    return true;
  }

  async tapAt({ x, y }: Point): Promise<void> {
    const { pointer } = this.game.engine;
    await this.game.does(() => {
      pointer.press(x, y);
      pointer.release(x, y);
    });
  }

  /** Whether he sees a control of this name or with this text, and nothing lies over it. */
  sees(target: string): boolean {
    const { screen } = this.game;
    return (
      screen.inSight(screen.nodes().filter((node) => [node.name, screen.textOf(node)].includes(target))).length > 0
    );
  }

  /** Taps the first of these that he sees. Gives which. */
  async tapAny(...targets: string[]): Promise<string | undefined> {
    const found = targets.find((target) => this.sees(target));
    if (!found) return undefined;
    const { x, y, width, height } = this.game.screen.boundsOf(this.game.find(found))!;
    await this.tapAt({ x: x + width / 2, y: y + height / 2 });
    return found;
  }
}

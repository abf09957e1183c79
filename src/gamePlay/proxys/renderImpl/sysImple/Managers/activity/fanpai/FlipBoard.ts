import { clock, stopTweens, tween } from '#engine';
import type { fanpaihuodong1UI } from '#ui/fanpaihuodong1UI';
import type { Drawn } from '../../summon/drawing.ts';
import { type FlipCard, PAUSE } from './FlipCard.ts';
import { CARD_COUNT, type FlipState } from './flipRules.ts';

/** The card that takes the big prize. */
const MIDDLE = 17;
/** In ms. */
const Time = { FLY: 500, HIDE: [200, 200], FLIP: [100, 100], DEAL: [200, 300] } as const;

type Place = { x: number; y: number };
const placeOf = ({ x, y }: Place): Place => ({ x, y });

/** The cards of the card flip, and how they move. Whatever is under way ends when it is shown anew. */
export class FlipBoard {
  /** All cards are moving, and none may be flipped. */
  locked = false;
  /** The round's prizes lie open, and have yet to be shuffled. */
  isFaceUp = false;
  readonly cards: readonly FlipCard[];
  private readonly homes: readonly Place[];
  private readonly prizeHome: Place;

  constructor(private readonly view: fanpaihuodong1UI) {
    this.cards = Array.from({ length: CARD_COUNT }, (_, i) => view[`img${i}` as 'img0']);
    this.homes = this.cards.map(placeOf);
    this.prizeHome = placeOf(view.imgMove);
  }

  /** Before a big prize is chosen the others lie open; afterwards only those that were flipped. */
  show({ prizeid, prizes }: FlipState, normal: readonly Drawn[]): void {
    this.stop();
    this.isFaceUp = !prizeid;
    for (const [i, card] of this.cards.entries()) {
      const flipped = prizes.find(({ order }) => order === i);
      card.show(prizeid ? flipped && { dwBaseId: flipped.id, dwCount: flipped.count } : faceOf(normal, i));
    }
  }

  stop(): void {
    const { imgMove } = this.view;
    clock.cancelAll(this);
    stopTweens(imgMove);
    Object.assign(imgMove, this.prizeHome, { scale: 1, visible: false });
    for (const [i, card] of this.cards.entries()) {
      card.rest();
      Object.assign(card, this.homes[i]);
    }
    this.locked = false;
  }

  /** Lays the mark on the card of the big prize, or takes it away. */
  mark(index?: number): void {
    const { imgAni } = this.view;
    imgAni.visible = index !== undefined;
    if (index !== undefined) Object.assign(imgAni, this.homes[index]);
  }

  flip(index: number, item: Drawn): void {
    this.cards[index]?.turn(item, Time.FLIP);
  }

  /** The big prize flies into the middle card. Then all turn over, gather there and spread out again. */
  shuffle(prize: Drawn, wait: number, done: () => void): void {
    this.stop();
    this.locked = true;
    this.isFaceUp = false;
    const { imgMove } = this.view;
    const middle = this.homes[MIDDLE]!;
    const mix = () => {
      Object.assign(imgMove, this.prizeHome, { scale: 1, visible: false });
      this.cards[MIDDLE]!.show(prize);
      this.each(done, (card, home, last) =>
        card.turn(undefined, Time.HIDE, () => fly(card, middle, () => fly(card, home, last))),
      );
    };
    clock.once(wait, this, () => {
      imgMove.visible = true;
      imgMove.dataSource = prize;
      fly(imgMove, { ...middle, scale: 0.9 }, mix);
    });
  }

  /** All cards turn up with the prizes of a new round. */
  deal(normal: readonly Drawn[]): void {
    this.stop();
    this.locked = true;
    this.isFaceUp = true;
    this.each(undefined, (card, _, last, i) => card.turn(faceOf(normal, i), Time.DEAL, last));
  }

  /** The last card to arrive unlocks the board. */
  private each(
    done: (() => void) | undefined,
    move: (card: FlipCard, home: Place, last: (() => void) | undefined, index: number) => void,
  ): void {
    const unlock = () => {
      this.locked = false;
      done?.();
    };
    for (const [i, card] of this.cards.entries())
      move(card, this.homes[i]!, i === CARD_COUNT - 1 ? unlock : undefined, i);
  }
}

const faceOf = (normal: readonly Drawn[], index: number): Drawn | null =>
  (index === MIDDLE ? null : normal[index < MIDDLE ? index : index - 1]) ?? null;

function fly(thing: Place & { scale: number }, to: Place & { scale?: number }, onDone?: () => void): void {
  tween(thing, to, Time.FLY, { delay: PAUSE, onDone });
}

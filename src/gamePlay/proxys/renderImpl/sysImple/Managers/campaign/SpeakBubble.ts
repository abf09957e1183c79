import { Box, battleClock, clock, DESIGN, Image, Label, type Slice, type Sprite, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';

/** Above, right, below and left of the words. */
const PADDING = [10, 20, 30, 20] as const;
const LOOK = { fontSize: 24, color: '#493333', leading: 6 };
/** In ms: the reading of one sign, the wait after the last, and the popping in or out. */
const TICK = 150;
const LINGER = 500;
const POP = 200;

/**
 * A speech bubble that pops in, stays for a while and pops out. Whoever keeps one forgets it when it has finished: from then
 * on it may be somebody else's.
 *
 *     SpeakBubble.getBubble().showBubble('灯拿稳。', layer, x, y, onFinish);
 */
export class SpeakBubble extends Box {
  private static readonly pool: SpeakBubble[] = [];

  /** Whether it goes by itself. */
  autoClose = true;
  padding: readonly [number, number, number, number] = PADDING;
  private readonly paper = this.addChild(new Image());
  private readonly words = this.addChild(new Label());
  private shape = { wrapWidth: 0, tailX: 0, bottomOffset: 0, fixedHeight: 0, color: '' };
  private onFinish?: () => void;

  /** A width or a height of 0 follows the text. `pivotX` and `bottomOffset` say where its tail ends. */
  static getBubble(
    skin = 'img_bubble1.png',
    wrapWidth = 225,
    pivotX = 26,
    bottomOffset = 10,
    grid = '10, 10, 21, 38',
    fixedHeight = 0,
    color = '',
  ): SpeakBubble {
    const bubble = SpeakBubble.pool.pop() ?? new SpeakBubble();
    const [top = 0, right = 0, bottom = 0, left = 0] = grid.split(',').map(Number);
    bubble.paper.slice = [top, right, bottom, left] satisfies Slice;
    bubble.paper.skin = getFullResUrl('uiACBase', skin);
    bubble.shape = { wrapWidth, tailX: pivotX, bottomOffset, fixedHeight, color };
    bubble.width = wrapWidth;
    bubble.autoClose = true;
    bubble.padding = PADDING;
    bubble.mouseEnabled = false;
    return bubble;
  }

  static recover(bubble: SpeakBubble): void {
    if (!SpeakBubble.pool.includes(bubble)) SpeakBubble.pool.push(bubble);
  }

  /** Without `seconds` it stays for as long as its text takes to read. */
  showBubble(
    text: string,
    parent: Sprite,
    x: number,
    y: number,
    onFinish?: () => void,
    seconds = 0,
    fontSize = 0,
    color = '',
  ): void {
    const { words, shape } = this;
    const [top, right, bottom, left] = this.padding;
    this.stopAll();
    this.onFinish = onFinish;
    parent.addChild(this);
    Object.assign(words, {
      fontSize: fontSize || LOOK.fontSize,
      color: shape.color || color || LOOK.color,
      leading: LOOK.leading,
      wrap: shape.wrapWidth > 0,
      width: shape.wrapWidth ? shape.wrapWidth - left - right : undefined,
      text,
    });
    this.width = shape.wrapWidth || words.textWidth + left + right;
    this.height = shape.fixedHeight || words.textHeight + top + bottom;
    words.pos(left, Math.round((top + this.height - bottom - words.textHeight) / 2));
    this.paper.size(this.width, this.height);
    this.pivotY = this.height - shape.bottomOffset;
    this.pos(x, y);
    this.scale = 0;
    tween<Sprite>(this, { scaleX: 1, scaleY: 1 }, POP);

    const until = clock.now + 1000 * seconds;
    let read = 0;
    battleClock.loop(TICK, this, () => {
      const isRead = seconds ? clock.now >= until : ++read > text.length;
      if (isRead && this.autoClose) this.finish();
    });
  }

  /** Where it would pass the edge of the screen, it hangs to the left, with its tail at the right. */
  override pos(x: number, y: number): this {
    const flipped = x + this.width > DESIGN.width;
    this.paper.scaleX = flipped ? -1 : 1;
    this.paper.x = flipped ? this.width : 0;
    this.pivotX = flipped ? this.width : this.shape.tailX;
    return super.pos(flipped ? x + 10 : x, y);
  }

  /** Ends it at once, and tells nobody. */
  terminate(): void {
    this.stopAll();
    this.onFinish = undefined;
    this.removeSelf();
    SpeakBubble.recover(this);
  }

  private finish(): void {
    battleClock.cancelAll(this);
    battleClock.once(LINGER, this, this.popOut);
  }

  private popOut(): void {
    const { onFinish } = this;
    const onDone = () => {
      this.terminate();
      onFinish?.();
    };
    this.words.text = '';
    tween<Sprite>(this, { scaleX: 0, scaleY: 0 }, POP, { onDone });
  }

  private stopAll(): void {
    battleClock.cancelAll(this);
    stopTweens(this);
  }
}

import type { RichText } from '#engine';
import { emojiOf, emojiUrl } from '#game/kyr/render/sysTools/emoji';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';

const MAX_MOVING = 6;
/** The room that the drawing of a moving emoji needs at its own size. */
const EMOJI_ROOM = 80;

/** For a single line: all emoji in a rich text get one size. */
export const withEmojiOf = (size: number, html: string): string =>
  html.replace(/width='\d+' height='\d+'/g, `width='${size}' height='${size}'`);

/** Plays the moving emoji of a rich text instead of the pictures that hold their places. */
export class EmojiOverlay {
  private effects: SkEffect[] = [];

  constructor(private readonly text: RichText) {}

  /** `words` is what the text was made from. */
  show(words: string): void {
    for (const effect of this.effects) effect.destroy();
    this.effects = [];
    const moving = [...words.matchAll(/\{i:(\d+)\}/g)]
      .flatMap(([, id]) => emojiOf(id!) ?? [])
      .filter(({ effId }) => effId);
    if (!moving[0]) return;
    const placeholder = emojiUrl(moving[0]);
    const places = this.text.images.filter(({ src }) => src === placeholder);
    this.effects = places.slice(0, Math.min(MAX_MOVING, moving.length)).map(({ x, y, width, height }, i) => {
      const effect = ResGetTools.playSkEffect(this.text, moving[i]!.effId, 'texiao', true)!;
      effect.pos(x + width / 2, y + height / 2);
      effect.scale = height / EMOJI_ROOM;
      return effect;
    });
    // their places stay, but empty
    this.text.html = this.effects.reduce((html) => html.replace(`src='${placeholder}'`, ''), this.text.html);
  }
}

import { getFullResUrl } from '#game/resource/loader/ResType';
import { ChatEmojiTpl } from '#game/resource/pattern/ChatEmojiTpl';

/** The emoji of a text such as "101", if there is one. */
export function emojiOf(text: string): ChatEmojiTpl | null {
  const id = /^\d+$/.test(text) ? Number(text) : 0;
  return id ? (ChatEmojiTpl.peek(id) ?? null) : null;
}

/** The picture that stands for an emoji in a text; one that moves is only held a place. */
export function emojiUrl(emoji: ChatEmojiTpl): string {
  if (emoji.effId) return getFullResUrl('uiACBase', 'icon1.png');
  return getFullResUrl('uiAtlasClip', 'talk', String(emoji.picId));
}

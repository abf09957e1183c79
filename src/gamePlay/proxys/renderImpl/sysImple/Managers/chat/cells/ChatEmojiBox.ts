/*
 * Shows one emoji of the picker, as a still picture or as an effect, and on a tap hands its code
 * to the chat manager.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { ChatEmojiTpl } from '#game/resource/pattern/ChatEmojiTpl';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ChatEmojiBoxUI } from '#ui/cells/ChatEmojiBoxUI';
import { SysRef } from '../../../SysRef.ts';

/** An emoji in the picker. */
export class ChatEmojiBox extends ChatEmojiBoxUI<ChatEmojiTpl> {
  private effect?: SkEffect | null;

  override onAwake(): void {
    // The id is read at the tap, so it is that of the emoji shown by then.
    this.on('tap', this, () => SysRef.chatManager.refreshInputWords(`{i:${this.dataSource!.id}}`));
  }

  protected override showData({ picId, effId }: ChatEmojiTpl): void {
    const isStill = String(picId).endsWith('.png');
    this.icon.visible = isStill;
    if (isStill) this.icon.skin = getFullResUrl('uiAtlasClip', 'talk', String(picId));
    // Whatever played for the previous emoji goes first, or both would show.
    this.effect?.destroy();
    this.effect = isStill ? null : ResGetTools.playSkEffect(this.eff, effId, 'texiao', true);
  }
}

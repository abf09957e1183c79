/*
 * Ties three buttons to chat channels. Permission is asked twice: on showing, to gray the buttons,
 * and again at each tap, before `share` is called.
 */
import type { Button } from '#engine';
import type { yingxiongxinxizhuUI } from '#ui/yingxiongxinxizhuUI';
import { SysRef } from '../../../SysRef.ts';
import { ChatType } from '../../chat/ChatCmd.ts';

const mayShare = (channel: number, tell = false) => SysRef.chatManager.checkChannel(channel, tell);

/** The channels of the chat in which a hero can be shown to others. */
export class ShareStrip {
  private readonly view: yingxiongxinxizhuUI;
  private readonly buttons: [Button, number][];

  constructor(view: yingxiongxinxizhuUI, share: (channel: number) => void) {
    this.view = view;
    this.buttons = [
      [view.btnCross, ChatType.CS],
      [view.btnWorld, ChatType.WORLD],
      [view.btnClan, ChatType.GUILD],
    ];
    for (const [button, channel] of this.buttons)
      button.on('tap', this, () => mayShare(channel, true) && share(channel));
  }

  set visible(shown: boolean) {
    this.view.imgShare.visible = shown;
    // Grayness is worked out only here, so a permission that changes while the strip is shown
    // appears once `visible` is set to true again.
    if (shown) for (const [button, channel] of this.buttons) button.gray = !mayShare(channel);
  }
}

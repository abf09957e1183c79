import type { Button } from '#engine';
import { later } from '#gamePlay/later';
import type { yingxiongxinxizhuUI } from '#gamePlay/ui/generated/yingxiongxinxizhuUI';

const Channel = { CLAN: 2, WORLD: 3, CROSS: 4 } as const;

/** Whether the player may speak in a channel; with `tell` he learns why not. The guild's needs a guild. */
function mayShare(_channel: number, tell = false): boolean {
  if (tell) later.tap('chatManager');
  return later('chatManager', false); // checkChannel
}

/** The channels of the chat in which a hero can be shown to others. */
export class ShareStrip {
  private readonly view: yingxiongxinxizhuUI;
  private readonly buttons: [Button, number][];

  constructor(view: yingxiongxinxizhuUI, share: (channel: number) => void) {
    this.view = view;
    this.buttons = [
      [view.btnCross, Channel.CROSS],
      [view.btnWorld, Channel.WORLD],
      [view.btnClan, Channel.CLAN],
    ];
    for (const [button, channel] of this.buttons)
      button.on('tap', this, () => mayShare(channel, true) && share(channel));
  }

  set visible(shown: boolean) {
    this.view.imgShare.visible = shown;
    if (shown) for (const [button, channel] of this.buttons) button.gray = !mayShare(channel);
  }
}

import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { WechatTabCellUI } from '#ui/cells/WechatTabCellUI';
import type { ShareModule } from './WechatShareActManager.ts';

const GLOW = 1030;

/** The tab of a kind of rewards for sharing. */
export class WechatTabCell extends WechatTabCellUI<ShareModule> {
  override onAwake(): void {
    ResGetTools.playSkEffect(this.selectBox, GLOW, 'texiao', true);
  }

  protected override showData({ tab, isCalling }: ShareModule): void {
    this.icon.skin = getFullResUrl('uiAtlasClip', 'pfAct', tab!.btnRes);
    this.labName.text = tab!.name;
    this.dot.visible = isCalling;
  }
}

/*
 * Draws the tab of one share module, with icon and name from its table row, the name lit while the
 * frame has that module open. `tab` can be asserted because the frame's list leaves out modules
 * without one.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { WechatTabCellUI } from '#ui/cells/WechatTabCellUI';
import { SysRef } from '../../SysRef.ts';
import type { ShareModule } from './WechatShareActManager.ts';

const GLOW = 1030;

/** The tab of a kind of rewards for sharing. */
export class WechatTabCell extends WechatTabCellUI<ShareModule> {
  override onAwake(): void {
    ResGetTools.playSkEffect(this.selectBox, GLOW, 'texiao', true);
  }

  protected override showData(module: ShareModule): void {
    const { tab, isCalling } = module;
    this.icon.skin = getFullResUrl('uiAtlasClip', 'pfAct', tab!.btnRes);
    this.labName.text = tab!.name;
    this.labName.state = module === SysRef.wechatShareManager.shown;
    this.dot.visible = isCalling;
  }
}

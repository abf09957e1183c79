import { Box, type Label, type RichText } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { StatusTpl } from '#gamePlay/proxys/renderImpl/sysImple/Managers/skill/StatusTpl';

/** A status of a fight, told in words. It is as high as they need. */
export class BuffBox extends Box {
  override set dataSource(status: Pick<StatusTpl, 'icon' | 'name' | 'desc'> | null) {
    this.visible = Boolean(status);
    if (!status) return;
    this.getChild<IconApe>('icon')!.resID = String(status.icon);
    this.getChild<Label>('name')!.text = `【${status.name}】`;
    const desc = this.getChild<RichText>('desc')!;
    desc.leading = 5;
    desc.html = StrTools.formatHTML(status.desc);
    this.height = desc.y + desc.height;
  }
}

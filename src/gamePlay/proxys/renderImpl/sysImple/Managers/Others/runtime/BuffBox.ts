import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { BuffBoxUI } from '#ui/cells/BuffBoxUI';

/** A status of a fight, told in words. It is as high as they need. */
export class BuffBox extends BuffBoxUI<Pick<StatusTpl, 'icon' | 'name' | 'desc'> | null> {
  protected override showData(status: Pick<StatusTpl, 'icon' | 'name' | 'desc'> | null): void {
    this.visible = Boolean(status);
    if (!status) return;
    this.icon.resID = String(status.icon);
    this.labName.text = `【${status.name}】`;
    const { desc } = this;
    desc.leading = 5;
    desc.html = StrTools.formatHTML(status.desc);
    this.height = desc.y + desc.height;
  }
}

import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { JewelSkillDescBoxUI } from '#ui/cells/JewelSkillDescBoxUI';

/** What a skill does at one of its steps. `show` lights it. */
export class JewelSkillDescBox extends JewelSkillDescBoxUI<{ desc: string; show: boolean }> {
  protected override showData({ desc, show }: { desc: string; show: boolean }): void {
    this.htmlDesc.html = StrTools.formatHTML(desc);
    this.imgBg.visible = show;
  }
}

import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { EventGoalsUI } from '#gamePlay/ui/generated/EventGoalsUI';
import { RDType } from '../../redDot/RDType.ts';
import type { ActFrameManager } from './ActFrameManager.ts';
import { ActivityImpl } from './ActivityImpl.ts';

/** The commonest kind of event, which is nothing but rows: a banner, and goals to claim. */
export class GoalsActivity extends ActivityImpl<EventGoalsUI> {
  constructor(id: number, frame?: ActFrameManager) {
    super(EventGoalsUI, id, frame);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.goals().some(({ canGet }) => canGet);
  }

  override renderPanel(): void {
    const { labTitle, htmlDesc, listRwd } = this.view;
    const { name, desc } = this.actControlTpl;
    labTitle.text = name;
    htmlDesc.html = desc ? StrTools.formatHTML(StrTools.toStr(desc), '#f4f4f4') : '';
    listRwd.array = this.goals();
  }
}

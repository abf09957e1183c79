import { Label } from '#engine';
import { baoshi6UI } from '#ui/baoshi6UI';
import { ManagerBase } from '../ManagerBase.ts';

interface Line {
  text: string;
  /** The gem has reached it. */
  act: boolean;
}

/** Below the last line, with the edge of the card. */
const FOOT = 52;

/** What a gem does at each of its levels or stars. */
export class GemSkillPanel extends ManagerBase<baoshi6UI> {
  private lines: readonly Line[] = [];
  private gemName = '';

  constructor() {
    super(baoshi6UI, { free: true });
  }

  showMe(lines: readonly Line[], gemName: string): void {
    this.lines = lines;
    this.gemName = gemName;
    this.openMe();
  }

  override draw(): void {
    const { view } = this;
    const { boxDesc, labName } = view;
    labName.text = this.gemName;
    for (const line of [...boxDesc.children]) line.destroy();
    for (const { text, act } of this.lines) {
      const color = act ? '#f4f4f4' : '#bebebe';
      boxDesc.addChild(Object.assign(new Label(), { width: boxDesc.width, wrap: true, fontSize: 20, color, text }));
    }
    view.height = boxDesc.y + boxDesc.height + FOOT;
  }
}

import type { Touch } from '#engine';
import { logPrintUI } from '#ui/logPrintUI';
import { Logger } from '#vesk/tools/log/Logger';
import { ManagerBase } from '../ManagerBase.ts';

/** How high a line of a row is, and how many signs it has room for. */
const LINE = { height: 22, signs: 45 };
const HEAD = 80;

/** Shows the client's log within the game: F2, in debug mode. */
export class LogPrintManager extends ManagerBase<logPrintUI> {
  constructor() {
    super(logPrintUI, { layer: 'myStage', fixUI: true, special: true, isGuideUI: true });
  }

  override initPanel(): void {
    const { view } = this;
    view.left = 0;
    view.list.rowSize = ({ text }: { text: string }) => LINE.height * Math.ceil(text.length / LINE.signs);
    view.inputMsg.on('input', this, this.refresh);
    view.btnRefresh.on('tap', this, this.refresh);
    view.btnClear.on('tap', this, this.clear);
    view.on('press', this, (touch: Touch) => {
      if (view.toLocal(touch).y < HEAD) view.startDrag();
    });
  }

  override afterOpen(): void {
    this.refresh();
  }

  private refresh(): void {
    const { list, inputMsg } = this.view;
    const lines = Logger.getMe().lines.filter((line) => line.includes(inputMsg.text));
    list.array = lines.map((text) => ({ text }));
    list.scrollTo(lines.length - 1);
  }

  private clear(): void {
    Logger.getMe().lines.length = 0;
    this.refresh();
  }
}

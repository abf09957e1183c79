import { escapeHtml, type Touch } from '#engine';
import type { stChuanjiabaoInfo } from '#game/kyr/netconnection/command';
import { chuanjiabaoUI } from '#ui/chuanjiabaoUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { type CmdNode, parseCmdTree, ROOT } from './cmdTree.ts';
import { GMCmd } from './GMCmd.ts';

/** What a leaf offers beside other nodes. */
const EXECUTE = 'exe';
const BACK = 'back';
const CLOSE = 'close';
/** By its head the panel can be dragged. */
const HEAD = 80;

/** Commands for those who look after the game. The server says which there are, and to whom. */
export class GMPanelManager extends ManagerBase<chuanjiabaoUI> {
  private static addOn?: () => void;
  private nodes = new Map<number, CmdNode>();
  private current = ROOT;

  /** Lets an add-on set itself up with the managers. Once they are made, it is too late for that. */
  static initFunc(setUp: () => void): void {
    GMPanelManager.addOn = setUp;
  }

  constructor() {
    super(chuanjiabaoUI, { layer: 'myStage', fixUI: true, special: true, single: false });
  }

  override initManager(): void {
    this.listen(GMCmd.UPDATE_FUN_LIST, this.takeCommands);
    GMPanelManager.addOn?.();
  }

  override initPanel(): void {
    const { view } = this;
    view.right = 0;
    view.btnHome.on('tap', this, () => this.showNode(ROOT));
    view.btnBack.on('tap', this, this.back);
    view.htmlContent.on('link', this, this.follow);
    view.on('press', this, (touch: Touch) => {
      if (view.toLocal(touch).y < HEAD) view.startDrag();
    });
  }

  private takeCommands({ info }: stChuanjiabaoInfo): void {
    this.nodes = parseCmdTree(info);
    // it also comes after a line that was lost in a battle
    if (!SysRef.combatChlgManager.holdsPlayer) this.openMe();
  }

  override afterOpen(): void {
    this.showNode(ROOT);
  }

  private showNode(index: number): void {
    const node = this.nodes.get(index);
    if (!node) return;
    this.current = index;
    const { labName, txtDesc, htmlContent } = this.view;
    const childs = node.childs.toSorted((a, b) => a.index - b.index);
    const links = childs.length
      ? childs.map((child) => [child.index, child.name])
      : [
          [EXECUTE, '确定'],
          [BACK, '返回'],
          [CLOSE, '关闭'],
        ];
    labName.text = node.name;
    txtDesc.text = node.desc;
    htmlContent.html = links.map(([to, name]) => `<a href='${to}'>${escapeHtml(String(name))}</a>`).join('<br/>');
  }

  private follow(to: string): void {
    if (to === EXECUTE) this.request(GMCmd.REQ_CALL_SRV_FUNC, { nIndex: this.current, szinput: this.view.inpArg.text });
    else if (to === BACK) this.back();
    else if (to === CLOSE) this.closeMe();
    else this.showNode(Number(to));
  }

  private back(): void {
    this.showNode(this.nodes.get(this.current)?.parent ?? 0);
  }
}

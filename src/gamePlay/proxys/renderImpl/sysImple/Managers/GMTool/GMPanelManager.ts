import { escapeHtml, type Touch } from '#engine';
import type { Answers } from '#game/kyr/netconnection/command';
import { chuanjiabaoUI } from '#gamePlay/ui/generated/chuanjiabaoUI';
import { ManagerBase } from '../ManagerBase.ts';

/** A command, or a group of them. */
interface Node {
  index: number;
  name: string;
  desc: string;
  parent?: number;
  childs: number[];
}

const COMMANDS = '9.8';
const CALL = '9.9';
const ROOT = 1;
/** What a leaf offers beside other nodes. */
const EXECUTE = 'exe';
const BACK = 'back';
const CLOSE = 'close';
/** By its head the panel can be dragged. */
const HEAD = 80;

/** Commands for those who look after the game. The server says which there are, and to whom. */
export class GMPanelManager extends ManagerBase<chuanjiabaoUI> {
  private nodes = new Map<number, Node>();
  private current = ROOT;

  constructor() {
    super(chuanjiabaoUI, { layer: 'myStage', fixUI: true, special: true, single: false });
  }

  override initManager(): void {
    this.listen(COMMANDS, this.takeCommands);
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

  private takeCommands({ info }: Answers['9.8']): void {
    this.parseCmdTree(info);
    this.openMe();
  }

  override afterOpen(): void {
    this.showNode(ROOT);
  }

  /** A command belongs to the one whose number its own begins with; the longest counts. */
  private parseCmdTree(commands: Answers['9.8']['info']): void {
    this.nodes = new Map([[ROOT, { index: ROOT, name: '传家宝', desc: '说出你的愿望！！！', childs: [] }]]);
    const byLength = [...commands].sort((a, b) => String(a.nIndex).length - String(b.nIndex).length);
    for (const { nIndex, OperatName, notice } of byLength) {
      let parent = Math.trunc(nIndex / 10);
      while (parent && !this.nodes.has(parent)) parent = Math.trunc(parent / 10);
      this.nodes.get(parent || ROOT)!.childs.push(nIndex);
      this.nodes.set(nIndex, { index: nIndex, name: OperatName, desc: notice, parent: parent || ROOT, childs: [] });
    }
  }

  private showNode(index: number): void {
    const node = this.nodes.get(index);
    if (!node) return;
    this.current = index;
    const { labName, txtDesc, htmlContent } = this.view;
    const childs = node.childs.map((child) => this.nodes.get(child)!).sort((a, b) => a.index - b.index);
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
    if (to === EXECUTE) this.sendRpcNotice(CALL, { nIndex: this.current, szinput: this.view.inpArg.text });
    else if (to === BACK) this.back();
    else if (to === CLOSE) this.closeMe();
    else this.showNode(Number(to));
  }

  private back(): void {
    this.showNode(this.nodes.get(this.current)?.parent ?? 0);
  }
}

import type { stChuanjiabao } from '#game/kyr/netconnection/generated/messages';

/** A command, or a group of them. */
export interface CmdNode {
  index: number;
  name: string;
  desc: string;
  parent?: number;
  childs: CmdNode[];
}

export const ROOT = 1;

/** The deepest node whose number the command's begins with. */
function findParentOfNode(node: CmdNode, digits: string): CmdNode | undefined {
  for (const child of node.childs) {
    const found = findParentOfNode(child, digits);
    if (found) return found;
  }
  const own = String(node.index);
  return own.length < digits.length && digits.startsWith(own) ? node : undefined;
}

/** The nodes by their numbers. Of two with one number both are listed, and the later one is what that number shows. */
export function parseCmdTree(commands: readonly stChuanjiabao[]): Map<number, CmdNode> {
  const nodes = new Map<number, CmdNode>([
    [ROOT, { index: ROOT, name: '传家宝', desc: '说出你的愿望！！！', childs: [] }],
  ]);
  const byLength = commands.toSorted((a, b) => String(a.nIndex).length - String(b.nIndex).length);
  for (const { nIndex, OperatName, notice } of byLength) {
    const root = nodes.get(ROOT)!;
    const parent = findParentOfNode(root, String(nIndex)) ?? root;
    const node = { index: nIndex, name: OperatName, desc: notice, parent: parent.index, childs: [] };
    parent.childs.push(node);
    nodes.set(nIndex, node);
  }
  return nodes;
}

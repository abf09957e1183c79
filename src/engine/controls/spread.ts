import type { Sprite } from '../display/Sprite.ts';

type Members = Record<string, unknown>;

/**
 * Shows a record on a node: each value goes to the child of that name, as its text, skin or number, or as a record of
 * its own; without such a child, to the node's member of that name. What isn't a record is what the node itself shows.
 */
export function spread(node: Sprite, data: unknown): void {
  if (data === undefined || data === null) return;
  if (typeof data !== 'object' || Array.isArray(data)) {
    show(node as unknown as Members, data);
    return;
  }
  for (const [key, value] of Object.entries(data)) {
    const child = node.getChild(key);
    if (!child) setMember(node as unknown as Members, key, value);
    else if ('dataSource' in child) child.dataSource = value;
    else spread(child, value);
  }
}

function show(node: Members, value: unknown): void {
  if (Array.isArray(value)) setMember(node, 'array', value);
  else if (typeof value === 'boolean') node[node.toggle ? 'selected' : 'visible'] = value;
  else if (typeof value === 'number' && 'value' in node) node.value = value;
  else if (typeof value === 'number' && 'selectedIndex' in node) node.selectedIndex = value;
  else {
    const member = ['text', 'html', 'label', 'skin'].find((name) => name in node);
    if (member) node[member] = String(value);
  }
}

/** Records carry more than what is meant for the node: a `parent` or a `children` of theirs must not replace its own. */
function setMember(node: Members, name: string, value: unknown): void {
  if (!(name in node)) return;
  const now = node[name];
  if (now === undefined || (typeof now === typeof value && Array.isArray(now) === Array.isArray(value)))
    node[name] = value;
}

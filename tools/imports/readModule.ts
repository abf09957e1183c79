import { parseSync } from 'vite';

/** An import that is needed while its module loads, and not only later, when a function is called. */
interface Need {
  name: string;
  from: string;
  line: number;
}

interface Module {
  /** What loads before it, as it is written. `import type` loads nothing; `import { type X }` does. */
  imports: string[];
  needs: Need[];
}

// biome-ignore lint/suspicious/noExplicitAny: the walk goes through nodes of every kind, by whatever members they have
type Node = { type: string; start: number } & Record<string, any>;

const TYPES = /^(typeAnnotation|typeArguments|typeParameters|superTypeArguments|returnType|implements)$/;
const FUNCTION = /^(FunctionDeclaration|FunctionExpression|ArrowFunctionExpression)$/;
/** These call the function that they are given at once. */
const AT_ONCE = /^(map|flatMap|filter|forEach|reduce|find|findIndex|findLast|some|every|sort|toSorted|from|replace)$/;

export function readModule(file: string, text: string): Module {
  const body = parseSync(file, text).program.body as Node[];
  const imports: string[] = [];
  const imported = new Map<string, string>();
  const own = new Map<string, Node>();
  const statements: Node[] = [];
  for (const node of body) {
    if (node.importKind === 'type' || node.exportKind === 'type') continue;
    if (node.source) imports.push(node.source.value);
    if (node.type === 'ImportDeclaration') {
      for (const one of node.specifiers) if (one.importKind !== 'type') imported.set(one.local.name, node.source.value);
    }
    const statement: Node | null = /^(Import|Export)/.test(node.type) ? node.declaration : node;
    if (!statement) continue;
    statements.push(statement);
    for (const { id, init } of statement.declarations ?? [{ id: statement.id, init: statement }]) {
      if (id?.name && init) own.set(id.name, init);
    }
  }

  const needs = new Map<string, Need>();
  const called = new Set<Node>();

  /** Follows a call to a function or a class of this module. */
  function call(target: Node | undefined, method = 'constructor'): void {
    if (!target || called.has(target)) return;
    if (FUNCTION.test(target.type)) {
      called.add(target);
      walk(target.body);
    } else if (target.type.startsWith('Class')) {
      for (const member of target.body.body) {
        if (member.key?.name === method) call(member.value ?? undefined);
        else if (method === 'constructor' && member.type === 'PropertyDefinition' && !called.has(member)) {
          called.add(member);
          walk(member.value);
        }
      }
    }
  }

  function followCall({ callee, arguments: args }: Node): void {
    while (callee.type === 'ParenthesizedExpression') callee = callee.expression;
    if (callee.type === 'MemberExpression') {
      call(own.get(callee.object.name), callee.property.name);
      if (AT_ONCE.test(callee.property.name)) for (const arg of args) call(own.get(arg.name) ?? arg);
    } else call(own.get(callee.name) ?? callee);
  }

  function walk(node: Node | null | undefined): void {
    if (!node?.type || FUNCTION.test(node.type) || node.declare) return;
    if (/^TS(Interface|TypeAlias)Declaration$/.test(node.type)) return;
    if (node.type === 'PropertyDefinition' && !node.static) return;
    const from = node.type === 'Identifier' && imported.get(node.name);
    if (from && !needs.has(node.name)) {
      needs.set(node.name, { name: node.name, from, line: text.slice(0, node.start).split('\n').length });
    }
    if (node.type === 'CallExpression' || node.type === 'NewExpression') followCall(node);
    for (const [key, value] of Object.entries(node)) {
      const isName = (key === 'key' || key === 'property') && !node.computed;
      if (typeof value === 'object' && !isName && !TYPES.test(key)) [value].flat().forEach(walk);
    }
  }

  statements.forEach(walk);
  return { imports, needs: [...needs.values()] };
}

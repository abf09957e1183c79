/** The texts of schema files, by the names under which their faults are told. */
export type SchemaTexts = Readonly<Record<string, string>>;

const VALUE = '\\s*=\\s*-?\\d+\\s*(?:\\[[^\\]]*\\]\\s*)?;';
/** All that our schemas are made of, so that a damaged file is noticed when it is read and not in the middle of a battle. */
const STATEMENT = new RegExp(
  `\\s*(?:${[
    `(?:(?:repeated|optional)\\s+)?([\\w.]+)\\s+\\w+${VALUE}`,
    '(?:message|enum|oneof)\\s+(\\w+)\\s*\\{',
    '(\\})',
    `\\w+${VALUE}`,
    'package\\s+([\\w.]+)\\s*;',
    '//.*|/\\*[^]*?\\*/|$',
    '(?:syntax|import|option|reserved)\\b[^;{}]*;',
  ].join('|')})`,
  'y',
);
const PLAIN = new Set(
  'double float int32 int64 uint32 uint64 sint32 sint64 fixed32 fixed64 sfixed32 sfixed64 bool string bytes'.split(' '),
);

/** The text of every message and enum by its path. What lies within another one stays there. */
export function readDeclarations(files: SchemaTexts): Map<string, string> {
  const declared = new Map<string, string>();
  const names = new Set(PLAIN);
  const uses: { type: string; file: string; at: number }[] = [];
  const fail = (file: string, at: number, problem: string): never => {
    const text = files[file]!;
    const before = text.slice(0, text.length - text.slice(at).trimStart().length);
    throw new Error(`${file} 已损坏：第${before.split('\n').length}行${problem}`);
  };
  for (const [file, text] of Object.entries(files)) {
    if (!text.trim()) fail(file, 0, '没有内容');
    const open: string[] = [];
    let space = '';
    let start = 0;
    for (let at = 0; at < text.length; at = STATEMENT.lastIndex) {
      STATEMENT.lastIndex = at;
      const [, type, opens, closes, named] = STATEMENT.exec(text) ?? fail(file, at, '无法识别');
      if (type) uses.push({ type, file, at });
      else if (opens) {
        if (!open.length) start = at;
        open.push(opens);
        names.add(opens);
      } else if (closes) {
        const name = open.pop() ?? fail(file, at, '多了括号');
        if (!open.length) declared.set(`${space}.${name}`, text.slice(start, STATEMENT.lastIndex));
      } else if (named) space = named;
    }
    if (open.length) fail(file, text.length, `${open[0]}不完整`);
  }
  for (const { type, file, at } of uses) {
    if (!names.has(type.slice(type.lastIndexOf('.') + 1))) fail(file, at, `没有类型${type}`);
  }
  return declared;
}

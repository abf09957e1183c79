import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import protobuf from 'protobufjs';
import { Schemas } from '../../src/game/kyr/netconnection/Schemas.ts';
import { PackError, type PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

const SOURCE = 'world/proto';
const COMMANDS = `${SOURCE}/commands.tsv`;
const TYPES = 'src/game/kyr/netconnection/generated';

/** Puts the message schemas where the client loads them, and writes the types and the table of commands for its code. */
export const step: PackStep = {
  name: 'schemas',
  inputs: [SOURCE],
  async run({ root, res }) {
    const files = readdirSync(join(root, SOURCE)).filter((name) => name.endsWith('.proto'));
    const schemas = new protobuf.Root();
    for (const name of files) {
      parse(`${SOURCE}/${name}`, readFileSync(join(root, SOURCE, name), 'utf8'), schemas);
      writeWhole(join(res, 'protobuf', name), readFileSync(join(root, SOURCE, name)));
    }
    schemas.resolveAll();
    // this also keeps what the client couldn't read from leaving this machine
    const tree = Schemas.precompile(
      Object.fromEntries(files.map((name) => [name, readFileSync(join(root, SOURCE, name), 'utf8')])),
    );
    writeWhole(join(res, 'protobuf/tree.json'), JSON.stringify(tree));
    const netData = schemas.lookup('netData') as protobuf.Namespace;
    const commands = readCommands(readFileSync(join(root, COMMANDS), 'utf8'), netData);
    writeWhole(join(root, TYPES, 'messages.ts'), typesOf(netData, commands));
    writeWhole(join(root, TYPES, 'commands.ts'), tableOf(commands));
    const list = files.map((name) => `  'protobuf/${name}',\n`).join('');
    writeWhole(
      join(root, TYPES, 'schemaFiles.ts'),
      `// Written by \`npm run pack\` from the schemas in ${SOURCE}.\nexport const SCHEMA_FILES = [\n${list}];\n`,
    );
  },
};

type Weight = 'light' | 'chosen';
const isWeight = (word: string): word is Weight => word === 'light' || word === 'chosen';

interface Command {
  id: string;
  direction: string;
  /** Its message, or "-" for a command that is nothing but its id. */
  message: string;
  /** What the player has to mean, if it isn't heavy. */
  weight?: Weight | { field: string; of: Record<string, Weight> };
}

function parse(file: string, text: string, into: protobuf.Root): void {
  try {
    protobuf.parse(text, into, { keepCase: true });
  } catch (error) {
    const problem = error instanceof Error ? error.message : String(error);
    throw new PackError(file, Number(/line (\d+)/.exec(problem)?.[1] ?? 1), problem);
  }
}

function readCommands(text: string, netData: protobuf.Namespace): Command[] {
  const seen = new Set<string>();
  return text
    .trimEnd()
    .split('\n')
    .map((line, index) => {
      const fail = (problem: string) => new PackError(COMMANDS, index + 1, problem);
      const [id = '', direction = '', message = '', weight] = line.split('\t');
      if (!/^\d+\.\d+$/.test(id)) throw fail(`"${id}" is no command id`);
      if (message !== '-' && !netData.get(message)) throw fail(`no schema has a message ${message}`);
      for (const way of direction === 'both' ? ['in', 'out'] : [direction]) {
        if (way !== 'in' && way !== 'out') throw fail(`"${direction}" is neither in, out nor both`);
        if (seen.has(`${way} ${id}`)) throw fail(`${id} goes ${way} twice`);
        seen.add(`${way} ${id}`);
      }
      const [word, field, ...values] = weight?.split(' ') ?? [];
      if (word === undefined) return { id, direction, message };
      if (!isWeight(word)) throw fail(`"${weight}" doesn't begin with "light" or "chosen"`);
      if (field === undefined) return { id, direction, message, weight: word };
      if (!(netData.get(message) as protobuf.Type).fields[field]) throw fail(`${message} has no field ${field}`);
      const of: Record<string, Weight> = {};
      let now = word;
      for (const value of values) {
        if (isWeight(value)) now = value;
        else of[value] = now;
      }
      return { id, direction, message, weight: { field, of } };
    });
}

function going(way: string, commands: Command[]): Command[] {
  return commands.filter(({ direction }) => direction === way || direction === 'both');
}

function tableOf(commands: Command[]): string {
  const table = (name: string, way: string) => {
    const lines = going(way, commands).map(({ id, message }) => `  '${id}': '${message === '-' ? '' : message}',\n`);
    return `export const ${name}: Readonly<Record<string, string>> = {\n${lines.join('')}};\n`;
  };
  const weights = commands.flatMap(({ id, weight }) => (weight ? `  '${id}': ${JSON.stringify(weight)},\n` : []));
  return [
    `// Written by \`npm run pack\` from ${COMMANDS}.`,
    "import type { Weight } from '#engine';\n",
    table('REQUESTS', 'out'),
    table('ANSWERS', 'in'),
    '/** What a request weighs, or what it does with each value of a field. All else is heavy. */',
    'export const WEIGHTS: Readonly<Record<string, Weight | { field: string; of: Readonly<Record<string, Weight>> }>> = {',
    `${weights.join('')}};\n`,
  ].join('\n');
}

function typesOf(netData: protobuf.Namespace, commands: Command[]): string {
  const types = netData.nestedArray.filter((one) => one instanceof protobuf.Type);
  const ways = (direction: string) =>
    going(direction, commands).map(({ id, message }) => `  '${id}': ${message === '-' ? 'null' : message};`);
  return [
    '// Written by `npm run pack` from the schemas in world/proto.',
    "import type { Id } from '../Id.ts';",
    ...types.map((type) => `\nexport interface ${type.name} {\n${type.fieldsArray.map(fieldOf).join('')}}`),
    '\n/** What the client sends, by command id. */',
    `export interface Requests {\n${ways('out').join('\n')}\n}`,
    '\n/** What the client receives, by command id. */',
    `export interface Answers {\n${ways('in').join('\n')}\n}`,
    '',
  ].join('\n');
}

function fieldOf(field: protobuf.Field): string {
  const { resolvedType } = field;
  const record = resolvedType instanceof protobuf.Type;
  const type = record ? resolvedType.name : scalarOf(field.type);
  return `  ${field.name}: ${type}${field.repeated ? '[]' : record ? ' | null' : ''};\n`;
}

function scalarOf(type: string): string {
  if (type === 'bytes' || type === 'string') return 'string';
  if (type === 'bool') return 'boolean';
  return type.endsWith('64') ? 'Id' : 'number';
}

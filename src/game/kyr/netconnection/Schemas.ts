import protobuf from 'protobufjs';
import { readDeclarations, type SchemaTexts } from './declarations.ts';
import { WireReader } from './WireReader.ts';

const { Enum, Type } = protobuf;
type Type = protobuf.Type;
type Field = protobuf.Field;

/** The messages and enumerations, read already, by their paths. */
export type SchemaTree = Record<string, protobuf.AnyNestedObject>;

const NOTHING: readonly never[] = Object.freeze([]);

/** From where, and up to before where, whole numbers survive the line. Ids are read as signed, and go back as they came. */
const RANGES: Readonly<Record<string, readonly [from: number, end: number]>> = {
  int32: [-(2 ** 31), 2 ** 31],
  sint32: [-(2 ** 31), 2 ** 31],
  sfixed32: [-(2 ** 31), 2 ** 31],
  uint32: [0, 2 ** 32],
  fixed32: [0, 2 ** 32],
  int64: [-(2 ** 63), 2 ** 63],
  sint64: [-(2 ** 63), 2 ** 63],
  sfixed64: [-(2 ** 63), 2 ** 63],
  uint64: [-(2 ** 63), 2 ** 64],
  fixed64: [0, 2 ** 64],
};

/**
 * The message types of the game, read from the texts of the schema files, and what turns messages into bytes and back.
 * A type is made when its first message comes: the game has a thousand, and an evening needs a hundred.
 *
 * A message that comes out of here has all of its fields, also those that weren't sent: 0, "", false, an empty list, or
 * null for a record within it. So a copy of it is whole as well.
 */
export class Schemas {
  private readonly root = new protobuf.Root();
  private readonly declarations: Map<string, string | SchemaTree[string]>;

  constructor(files: SchemaTexts) {
    this.declarations = readDeclarations(files);
  }

  /** From what `precompile` gave, for hosts that take the schemas as a package. */
  static precompiled(tree: SchemaTree): Schemas {
    const schemas = new Schemas({});
    for (const entry of Object.entries(tree)) schemas.declarations.set(...entry);
    return schemas;
  }

  static precompile(files: SchemaTexts): SchemaTree {
    const root = new protobuf.Root();
    const entries = [...readDeclarations(files)].map(([path, text]) => {
      declare(root, path, text);
      return [path, root.lookup(path)!.toJSON()];
    });
    return Object.fromEntries(entries);
  }

  /** The type of a path such as "netData.pbPing". */
  find(path: string): Type | undefined {
    if (this.declarations.has(path)) this.make(path);
    const found = this.root.lookup(path);
    return found instanceof Type ? found : undefined;
  }

  /** Makes a type with all that its fields are made of. */
  private make(path: string): void {
    const made = [...this.parse(path)];
    this.root.resolveAll();
    for (const type of made) {
      Object.assign(type, { ctor: constructorOf(type), encode: writeEncoder, decode: writeDecoder });
    }
  }

  private *parse(path: string): Generator<Type> {
    const text = this.declarations.get(path);
    if (text === undefined) return;
    this.declarations.delete(path);
    const space = path.slice(0, path.lastIndexOf('.'));
    if (typeof text === 'string') declare(this.root, path, text);
    else this.root.define(space).addJSON({ [path.slice(space.length + 1)]: text });
    const parsed = this.root.lookup(path);
    for (const type of parsed instanceof Type ? [parsed, ...typesIn(parsed)] : []) {
      yield type;
      for (const field of type.fieldsArray) {
        // ids are plain numbers and texts here, not the library's own long numbers
        field.long = false;
        yield* this.parse(`${space}.${field.type.replace(`${space}.`, '').split('.')[0]}`);
      }
    }
  }
}

function declare(root: protobuf.Root, path: string, text: string): void {
  const space = path.slice(0, path.lastIndexOf('.'));
  // the same on the wire as proto3, where the library would take a field out of its record for a zero that is sent
  protobuf.parse(`edition = "2023"; package ${space}; ${asEdition(text)}`, root, { keepCase: true });
}

export function decode(type: Type, bytes: Uint8Array): object {
  return type.decode(new WireReader(bytes));
}

export function encode(type: Type, body: object): Uint8Array {
  return type.encode(body).finish();
}

/** What keeps a body from being sent as this type, if anything. Fields that the type doesn't have are left out later. */
export function misfit(type: Type, body: object): string | undefined {
  for (const field of type.fieldsArray) {
    const value = (body as Record<string, unknown>)[field.name];
    if (value === undefined || value === null) continue;
    if (field.repeated && !Array.isArray(value)) return `${field.name}: a list expected`;
    const problem = field.repeated ? misfitAmong(field, value as unknown[]) : misfitOf(field, value);
    if (problem) return `${field.name}${problem}`;
  }
  return undefined;
}

function misfitAmong(field: Field, values: readonly unknown[]): string | undefined {
  for (const value of values) {
    const problem = misfitOf(field, value);
    if (problem) return problem;
  }
  return undefined;
}

function misfitOf(field: Field, value: unknown): string | undefined {
  if (field.resolvedType instanceof Type) {
    if (typeof value !== 'object' || value === null) return `: ${field.type} expected`;
    const problem = misfit(field.resolvedType, value);
    return problem && `.${problem}`;
  }
  const suits =
    field.type === 'string'
      ? typeof value === 'string'
      : field.type === 'bool'
        ? typeof value === 'boolean'
        : field.type === 'double' || field.type === 'float'
          ? typeof value === 'number'
          : Number.isInteger(value) || (field.type.endsWith('64') && /^-?\d+$/.test(String(value)));
  if (!suits) return `: ${field.type} expected`;
  const range = RANGES[field.resolvedType ? 'int32' : field.type];
  if (!range) return undefined;
  const number = typeof value === 'number' ? value : BigInt(String(value));
  return number >= range[0] && number < range[1] ? undefined : `: ${value} is too wide for ${field.type}`;
}

/** Every `bytes` field of the game holds a text, and on the wire the two are the same. In an edition all is optional. */
function asEdition(schema: string): string {
  return schema.replace(/\bbytes(?= \w+ = \d)/g, 'string').replace(/\boptional\s+(?=[\w.]+\s+\w+\s*=)/g, '');
}

function* typesIn(parent: protobuf.NamespaceBase): Generator<Type> {
  for (const child of parent.nestedArray) {
    if (child instanceof Type) yield child;
    if (child instanceof protobuf.Namespace) yield* typesIn(child);
  }
}

const typesOf = ({ fieldsArray }: Type) => fieldsArray.map((field) => field.resolve().resolvedType);

// Most types only come or only go. The library would write both ways at once, with three checks and conversions besides.

function writeEncoder(this: Type, ...args: Parameters<Type['encode']>) {
  const { Writer, util } = protobuf;
  this.encode = protobuf.encoder(this)({ Writer, types: typesOf(this), util }) as Type['encode'];
  return this.encode(...args);
}

function writeDecoder(this: Type, ...args: Parameters<Type['decode']>) {
  const { Reader, util } = protobuf;
  this.decode = protobuf.decoder(this)({ Reader, types: typesOf(this), util, C: this.ctor }) as Type['decode'];
  return this.decode(...args);
}

/** Written out field by field, so that all messages of a type have one shape: that is what makes reading them fast. */
function constructorOf(type: Type): protobuf.Constructor<object> {
  const fields = type.fieldsArray.map((field) => `this.${field.name} = ${initialOf(field)};`);
  const made = new Function('nothing', `return function ${type.name}() { ${fields.join(' ')} }`)(NOTHING);
  made.prototype.toJSON = undefined;
  return made;
}

function initialOf(field: Field): string {
  if (field.repeated) return 'nothing';
  if (field.resolvedType && !(field.resolvedType instanceof Enum)) return 'null';
  return field.type === 'string' ? "''" : field.type === 'bool' ? 'false' : '0';
}

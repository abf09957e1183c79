import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { PackError } from '../step.ts';
import { readLinks } from './links.ts';

/** Where the tables are cared for: a CSV each, named as the game names the table, and a folder a feature with more rows. */
const TABLES = 'world/tables';

const STRINGS = 'mydb_String_tbl';

/** A table as its authors keep it. Captions that begin with "#" are notes for those who make the world; no pack has them. */
export interface SourceTable {
  name: string;
  /** The path from the project's root, for messages. */
  file: string;
  captions: string[];
  rows: SourceRow[];
}

export interface SourceRow {
  /** Where it stands, the captions being line 1. */
  file: string;
  line: number;
  cells: string[];
}

/** A row by caption, without the type letters. */
export type NamedRow = Record<string, string>;

/** A caption without its type. */
export const nameOf = (caption: string) => caption.split('|')[0]!;

/** The cells of a line. One that holds a comma or a quote stands in quotes, with its own quotes doubled. */
function splitLine(text: string, file: string, line: number): string[] {
  if (!text.includes('"')) return text.split(',');
  const cells: string[] = [];
  for (let at = 0; at <= text.length; at++) {
    if (text[at] !== '"') {
      const end = text.indexOf(',', at);
      cells.push(text.slice(at, end < 0 ? text.length : end));
      at = end < 0 ? text.length : end;
      continue;
    }
    let cell = '';
    for (;;) {
      const end = text.indexOf('"', at + 1);
      if (end < 0) throw new PackError(file, line, `a quote in column ${cells.length + 1} is never closed`);
      cell += text.slice(at + 1, end);
      at = end + 1;
      if (text[at] !== '"') break;
      cell += '"';
    }
    if (at < text.length && text[at] !== ',') {
      throw new PackError(file, line, `column ${cells.length + 1} goes on behind its closing quote`);
    }
    cells.push(cell);
  }
  return cells;
}

export function parseTable(name: string, text: string, file = `${TABLES}/${name}.csv`): SourceTable {
  const [head = '', ...lines] = text.replace(/^\uFEFF/, '').split(/\r?\n/);
  const captions = splitLine(head, file, 1);
  const rows: SourceRow[] = [];
  lines.forEach((text, i) => {
    if (!text) return;
    const line = i + 2;
    const cells = splitLine(text, file, line);
    if (cells.length !== captions.length) {
      throw new PackError(file, line, `${cells.length} cells for ${captions.length} captions`);
    }
    rows.push({ file, line, cells });
  });
  return { name, file, captions, rows };
}

export function tableNames(root: string): string[] {
  return readdirSync(join(root, TABLES))
    .filter((file) => file.endsWith('.csv'))
    .map((file) => file.slice(0, -4))
    .sort();
}

function featureFolders(root: string): string[] {
  return readdirSync(join(root, TABLES), { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map(({ name }) => `${TABLES}/${name}`)
    .sort();
}

/** The files of a table from the project's root: its own, then those in which features add to it. */
export function filesOfTable(root: string, name: string): string[] {
  const more = featureFolders(root).map((folder) => `${folder}/${name}.csv`);
  return [`${TABLES}/${name}.csv`, ...more.filter((file) => existsSync(join(root, file)))];
}

/** Files of features that add to no table. */
export function strayFiles(root: string): string[] {
  const known = new Set(tableNames(root).map((name) => `${name}.csv`));
  return featureFolders(root).flatMap((folder) =>
    readdirSync(join(root, folder))
      .filter((file) => file.endsWith('.csv') && !known.has(file))
      .map((file) => `${folder}/${file}`),
  );
}

/** A table with the rows of all its files. A feature's file has only the columns that it fills. */
function joinFiles(root: string, name: string): SourceTable {
  const [table, ...more] = filesOfTable(root, name).map((file) =>
    parseTable(name, readFileSync(join(root, file), 'utf8'), file),
  ) as [SourceTable, ...SourceTable[]];
  const said = new Set(more.length ? table.rows.map(({ cells }) => cells.join('\n')) : []);
  const names = table.captions.map(nameOf);
  for (const { file, captions, rows } of more) {
    const own = captions.map(nameOf);
    const odd = own.find((one, i) => !names.includes(one) || own.indexOf(one) !== i);
    if (odd !== undefined) throw new PackError(file, 1, `"${odd}" is there twice, or no column of ${table.file}`);
    if (own[0] !== names[0]) throw new PackError(file, 1, `the first column is the key, "${names[0]}"`);
    const places = names.map((one) => own.indexOf(one));
    const whole = rows.map((row) => ({ ...row, cells: places.map((place) => row.cells[place] ?? '') }));
    // two features may well need the very same row
    table.rows.push(...whole.filter(({ cells }) => !said.has(cells.join('\n'))));
    for (const { cells } of whole) said.add(cells.join('\n'));
  }
  return table;
}

/** Words that stand where a string's number belongs get one that follows from them, so nobody has to find a free one. */
function numberOfWords(words: string): string {
  return String(1_000_000 + (createHash('sha1').update(words).digest().readUInt32BE() % 1_000_000_000));
}

/** Puts numbers in the place of such words, and gives the strings that they have become. */
function takeWords({ captions, rows }: SourceTable, columns: readonly string[]): SourceRow[] {
  const places = captions.flatMap((caption, i) => (columns.includes(nameOf(caption)) ? [i] : []));
  return rows.flatMap((row) =>
    places.flatMap((place) => {
      const words = row.cells[place]!;
      if (/^-?\d*$/.test(words)) return [];
      row.cells[place] = numberOfWords(words);
      return [{ ...row, cells: [row.cells[place], words] }];
    }),
  );
}

/** By table, the columns that hold the number of one string. */
function textColumnsOf(root: string): Map<string, string[]> {
  const found = [...readLinks(root)].map(([name, { links }]) => {
    return [name, links.filter(({ what }) => what === 'text').map(({ column }) => column)] as const;
  });
  return new Map(found.filter(([, columns]) => columns.length));
}

/** A table as the game gets it: from all its files, and with the number of a string wherever that was written out. */
export function readTable(root: string, name: string): SourceTable {
  const table = joinFiles(root, name);
  const texts = textColumnsOf(root);
  takeWords(table, texts.get(name) ?? []);
  if (name === STRINGS) {
    const written = [...texts].flatMap(([other, columns]) => takeWords(joinFiles(root, other), columns));
    table.rows.push(...new Map(written.map((row) => [row.cells[1], row])).values());
  }
  return table;
}

/** The rows of a table for whoever makes pictures, sounds or texts out of them. */
export function namedRows(root: string, name: string): NamedRow[] {
  const { captions, rows } = readTable(root, name);
  const names = captions.map(nameOf);
  return rows.map(({ cells }) => Object.fromEntries(names.map((name, i) => [name, cells[i]!])));
}

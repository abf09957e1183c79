import type { TplParser } from '#game/resource/pattern/TplParser';
import { readOnce } from './files.ts';
import type { Modules, Program } from './program.ts';

type Parsers = { TplParser: typeof TplParser };

/** A table of the pack: what makes its rows, and those that it has made so far. */
interface Opened {
  packed: { captions: readonly string[] };
  make?(values: unknown): object;
  viceKeyOf?(values: unknown): number | string;
}

/** What `TplTable` keeps to itself. */
interface Tables {
  opened: Map<string, Opened>;
  declared: Map<
    string,
    {
      maker(captions: readonly string[]): (values: unknown) => object;
      viceKeyOf(captions: readonly string[]): Opened['viceKeyOf'];
    }
  >;
}

const PARSER = 'src/game/resource/pattern/TplParser.ts';
const tablesOf = (client: Modules) => client<{ TplTable: Tables }>('src/game/resource/pattern/TplTable.ts').TplTable;

/** The rows of the data tables are the same for each client, and to make them takes a sixth of a login: so that is done once. */
export function shareTables(client: Modules, program: Program): void {
  const { prototype } = client<Parsers>(PARSER).TplParser;
  const { open } = prototype;
  prototype.open = function (bytes) {
    open.call(this, bytes);
    tablesOf(client).opened = readOnce('tables', bytes, () => openTables(program, bytes));
  };
}

/** In a client that never plays, as whoever makes the rows stays in memory with them. */
function openTables(program: Program, bytes: Uint8Array): Tables['opened'] {
  const client = program.evaluate({ fetch, chance: () => 0 });
  client('tests/harness/client.ts');
  client<Parsers>(PARSER).TplParser.getIns().open(bytes);
  const { opened, declared } = tablesOf(client);
  for (const [name, table] of opened) {
    const { captions } = table.packed;
    const make = declared.get(name)?.maker(captions);
    table.make = make && ((values) => Object.freeze(make(values)));
    table.viceKeyOf = declared.get(name)?.viceKeyOf(captions);
  }
  return opened;
}

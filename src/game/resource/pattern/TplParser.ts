import { unpack } from '#vesk/tools/bytes/unpack';
import { Logger } from '#vesk/tools/log/Logger';
// the rows of items and skills are found by the names of their tables, so these have to be declared
import './BadgeTpl.ts';
import './EquipSuitTpl.ts';
import './EquipTpl.ts';
import './FateTpl.ts';
import './FragmentTpl.ts';
import './GemTpl.ts';
import './GodHoodTpl.ts';
import './GrimoiresTpl.ts';
import './ItemTpl.ts';
import './RuneTpl.ts';
import './SkillTpl.ts';
import { GamePlayTpl } from './GamePlayTpl.ts';
import { NameTpl } from './NameTpl.ts';
import { PackedTable } from './PackedTable.ts';
import { PackReader } from './PackReader.ts';
import { TplDocument } from './TplDocument.ts';
import { TplTable } from './TplTable.ts';

/** The block of the pack that holds the texts which many rows share. */
export const SHARED_TEXTS = 'mydb_sharedStr_internaltbl';

/** Opens the table pack, and answers for the tables that the whole game needs. */
export class TplParser {
  private static me?: TplParser;

  static getIns(): TplParser {
    TplParser.me ??= new TplParser();
    return TplParser.me;
  }

  private constructor() {}

  /** Takes a pack as it was downloaded. Its rows are read later, one by one, when somebody asks. */
  parse(data: Uint8Array): void {
    this.open(unpack(data));
  }

  /** Takes a pack that is already unpacked. */
  open(bytes: Uint8Array): void {
    const reader = new PackReader(bytes);
    const tables: PackedTable[] = [];
    const documents = new Map<string, string>();
    let name = '';
    try {
      while (reader.bytesAvailable) {
        name = reader.readUTF();
        if (name === SHARED_TEXTS) reader.skip(reader.readInt());
        else if (name.includes('mydb_')) tables.push(new PackedTable(name, reader));
        else documents.set(name, reader.readUTFBytes(reader.readInt()));
      }
    } catch (error) {
      // what stands in the place of a name may be anything
      const place = /^\w+$/.test(name) ? name : `第${reader.position}字节`;
      throw new Error(`数据表包在${place}处损坏：${(error as Error).message}`, { cause: error });
    }
    TplTable.open(tables);
    TplDocument.open(documents);
  }

  /** The number of a global parameter, 0 without one. */
  getGpV(id: number): number {
    return GamePlayTpl.get(id)?.value ?? 0;
  }

  /** The text of a global parameter, empty without one. */
  getGpS(id: number): string {
    return GamePlayTpl.get(id)?.desc ?? '';
  }

  /** Proposes a name for a new role: a family name and a given name that suits its sex. */
  getRandomRoleName(request: { sex?: number; szName?: string }): void {
    const given = request.sex ? MALE : FEMALE;
    request.szName = this.pieceOfName(FAMILY) + this.pieceOfName(given);
  }

  private pieceOfName(tag: number): string {
    const tagged = (wanted: number) => NameTpl.where({ tag: wanted });
    const own = tagged(tag);
    if (!own.length) {
      Logger.getMe().fatal('角色名称表不存在');
      return '';
    }
    const pieces = tag === FAMILY ? own : [...own, ...tagged(FOR_BOTH)];
    return pieces[Math.floor(Math.random() * pieces.length)]?.char ?? '';
  }
}

const FAMILY = 1;
const MALE = 2;
const FEMALE = 3;
const FOR_BOTH = 4;

import { BundleHeader, type HeaderData } from './BundleHeader.ts';

/** A table of bundles as it is written down. */
export interface BundleTable {
  /** "env" */
  type: string;
  firstTotem?: string;
  bundles: readonly HeaderData[];
}

const BAD_TABLE = 11_911;

/** Reads a table of bundles, and says what is wrong with it. */
export class FrameworkEnvConfiger {
  /** What the table is called in messages. */
  path = '';
  firstTotem?: string;
  /** The bundles by their symbolic names, in the order of the table. */
  symbolics = new Map<string, BundleHeader>();
  private readonly parsed: () => void;
  private readonly error: (code: number, message: string) => void;

  constructor(parsed: () => void, error: (code: number, message: string) => void) {
    this.parsed = parsed;
    this.error = error;
  }

  /** A table of another type ends here; of two bundles with one name only the later is lost. */
  load(path: string, { type, firstTotem, bundles }: BundleTable): void {
    this.path = path;
    this.symbolics = new Map();
    if (type !== 'env') {
      this.error(BAD_TABLE, `错误的配置文件！${path}`);
      return;
    }
    this.firstTotem = firstTotem;
    for (const header of bundles.map((entry) => new BundleHeader(entry))) {
      if (this.symbolics.has(header.symbolicName)) this.error(BAD_TABLE, `模块代号重复！${header}`);
      else this.symbolics.set(header.symbolicName, header);
    }
    this.parsed();
  }
}

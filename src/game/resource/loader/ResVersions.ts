import { XMLParser } from 'fast-xml-parser';
import { unzlibSync } from 'fflate';
import { PackReader } from '#game/resource/pattern/PackReader';

interface Entry {
  resPath: string;
  resVer: string;
  isHX?: string;
}

const isSet = (flag?: string) => Number.parseInt(flag ?? '', 10) === 1;

/** The version of every file on the resource server: what hasn't changed is never loaded again. */
export class ResVersions {
  private readonly versions = new Map<string, number>();
  private readonly variants = new Set<string>();

  /** Reads the file "resCfg/resCfg". */
  constructor(file: Uint8Array) {
    const reader = new PackReader(unzlibSync(file));
    reader.utf();
    const document = new XMLParser({ parseTagValue: false, ignoreDeclaration: true }).parse(reader.longText());
    const [list] = Object.values(document) as Record<string, Entry | Entry[]>[];
    for (const { resPath, resVer, isHX } of Object.values(list ?? {}).flat()) {
      this.versions.set(resPath, Number.parseInt(resVer, 10));
      if (isSet(isHX)) this.variants.add(resPath);
    }
  }

  get size(): number {
    return this.versions.size;
  }

  /** The address under which a file is asked for. With `hx`, the variant of that name wherever there is one. */
  format(path: string, hx = false): string {
    const variant = hx && !path.includes('_hx') && this.variants.has(path) ? path.replace('/', '_hx/') : path;
    const version = this.versions.get(variant);
    return version === undefined || variant.includes('?v=') ? variant : `${variant}?v=${version}`;
  }
}

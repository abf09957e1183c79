import { unzlibSync } from 'fflate';
import { PackReader } from '#game/resource/pattern/PackReader';

/** An element that holds only a text, or the end of one that holds such elements. */
const ELEMENT = /<(\w+)>([^<]*)<\/\1>|<\/\w+>/g;
const ENTITIES: Record<string, string> = { '&amp;': '&', '&lt;': '<', '&gt;': '>', '&quot;': '"', '&apos;': "'" };

/** The version of every file on the resource server: what hasn't changed is never loaded again. */
export class ResVersions {
  private readonly versions = new Map<string, number>();
  private readonly variants = new Set<string>();

  /** Reads the file "resCfg/resCfg": an XML document with thousands of entries, each a record of texts. */
  constructor(file: Uint8Array) {
    const reader = new PackReader(unzlibSync(file));
    reader.utf();
    let entry: Record<string, string> = {};
    for (const [, name, text] of reader.longText().matchAll(ELEMENT)) {
      if (name) entry[name] = text!;
      else {
        this.add(entry);
        entry = {};
      }
    }
    if (!this.versions.size) throw new Error('列表为空');
  }

  /** The address under which a file is asked for. With `hx`, the variant of that name wherever there is one. */
  format(path: string, hx = false): string {
    const variant = hx && !path.includes('_hx') && this.variants.has(path) ? path.replace('/', '_hx/') : path;
    const version = this.versions.get(variant);
    return version === undefined || variant.includes('?v=') ? variant : `${variant}?v=${version}`;
  }

  private add({ resPath, resVer = '', isHX = '' }: Record<string, string>): void {
    if (!resPath) return;
    const path = resPath.replace(/&\w+;/g, (entity) => ENTITIES[entity] ?? entity);
    this.versions.set(path, Number.parseInt(resVer, 10));
    if (Number.parseInt(isHX, 10) === 1) this.variants.add(path);
  }
}

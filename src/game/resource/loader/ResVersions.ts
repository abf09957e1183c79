import { readPackedText } from '#game/resource/readPackedText';
import { type Block, toKTXPath } from './ktxPath.ts';

/** An element that holds only a text, or the end of one that holds such elements. */
const ELEMENT = /<([^\s<>/]+)(?:\s[^<>]*)?>([^<]*)<\/\1\s*>|<\/[^<>]+>/g;
const ENTITIES: Record<string, string> = { '&amp;': '&', '&lt;': '<', '&gt;': '>', '&quot;': '"', '&apos;': "'" };

/** Which variants of a file are wanted where there are any. */
interface Variants {
  /** Those in the folder "…_hx". */
  hx?: boolean;
  /** Pictures that stay compressed on the graphics card, by the sides of their blocks, the dearest first. */
  astc?: readonly Block[];
}

/** The version of every file on the resource server: what hasn't changed is never loaded again. */
export class ResVersions {
  private readonly versions = new Map<string, number>();
  /** How long those are unpacked that the server presses for the way. */
  private readonly lengths = new Map<string, number>();
  /** The files that have such a variant. */
  private readonly hx = new Set<string>();
  private readonly ktx = new Set<string>();

  /** Reads the file "resCfg/resCfg": an XML document with thousands of entries, each a record of texts. */
  constructor(file: Uint8Array) {
    let entry: Record<string, string> = {};
    for (const [, name, text] of readPackedText(file).matchAll(ELEMENT)) {
      if (name) entry[name] = text!;
      else {
        this.add(entry);
        entry = {};
      }
    }
    if (!this.versions.size) throw new Error('列表为空');
  }

  has(path: string): boolean {
    return this.versions.has(path);
  }

  lengthOf(path: string): number | undefined {
    return this.lengths.get(path);
  }

  /** The address under which a file is asked for. */
  format(path: string, { hx = false, astc = [] }: Variants = {}): string {
    let variant = hx && !path.includes('_hx') && this.hx.has(path) ? path.replace('/', '_hx/') : path;
    if (this.ktx.has(variant)) {
      variant = astc.map((block) => toKTXPath(variant, block)).find((one) => this.versions.has(one)) ?? variant;
    }
    const version = this.versions.get(variant);
    return version === undefined || variant.includes('?v=') ? variant : `${variant}?v=${version}`;
  }

  private add({ resPath, resVer = '', resLen, isHX = '', isKTX = '' }: Record<string, string>): void {
    if (!resPath) return;
    const path = resPath.replace(/&\w+;/g, (entity) => ENTITIES[entity] ?? entity);
    this.versions.set(path, Number.parseInt(resVer, 10) || 0);
    if (resLen) this.lengths.set(path, Number(resLen));
    if (Number.parseInt(isHX, 10) === 1) this.hx.add(path);
    if (Number.parseInt(isKTX, 10) === 1) this.ktx.add(path);
  }
}

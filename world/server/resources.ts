import { createHash } from 'node:crypto';
import { readFileSync, type Stats, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.txt': 'text/plain; charset=utf-8',
  '.proto': 'text/plain; charset=utf-8',
  '.fnt': 'text/plain; charset=utf-8',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.svg': 'image/svg+xml',
  '.mp3': 'audio/mpeg',
  '.woff2': 'font/woff2',
};
/** Already packed: pressing them again costs time and saves nothing. */
const PACKED = /^(image\/(?!svg)|audio|font)/;

const compress = { br: promisify(brotliCompress), gzip: promisify(gzip) };
type Coding = keyof typeof compress;

/** A file as it goes out, kept while it stays the same on the disk. */
interface Kept {
  path: string;
  state: string;
  /** By which it was last asked for: another file has another one, so nobody has to look whether it is still the same. */
  version: string | null;
  tag: string;
  bytes: Buffer;
  coded: Partial<Record<Coding, Promise<Buffer>>>;
}

/** Serves a folder. What was asked for by its version never has to be asked for again. */
export class FileServer {
  private readonly root: string;
  private readonly secret?: string;
  private readonly kept = new Map<string, Kept>();

  /** No file whose path begins with `secret` is served, should it lie in the folder. */
  constructor(root: string, secret?: string) {
    this.root = resolve(root);
    this.secret = secret && resolve(secret).toLowerCase();
  }

  /** Answers with the file of that name, or gives false when there is none. */
  async serve(
    path: string,
    query: URLSearchParams,
    request: IncomingMessage,
    response: ServerResponse,
  ): Promise<boolean> {
    const file = this.find(path, query.get('v'));
    if (!file) return false;
    const type = TYPES[extname(path)] ?? 'application/octet-stream';
    const forever = query.has('v') || /-[\w-]{8}\.\w+$/.test(path);
    const headers: Record<string, string | number> = {
      'content-type': type,
      etag: file.tag,
      'cache-control': forever ? 'public, max-age=31536000, immutable' : 'no-cache',
      'access-control-allow-origin': '*',
      vary: 'accept-encoding',
    };
    if (request.headers['if-none-match'] === file.tag) {
      response.writeHead(304, headers).end();
      return true;
    }
    const coding = PACKED.test(type) || file.bytes.length < 1000 ? undefined : codingOf(request);
    const body = coding ? await this.press(file, coding) : file.bytes;
    if (coding && body !== file.bytes) headers['content-encoding'] = coding;
    response.writeHead(200, { ...headers, 'content-length': body.length });
    response.end(request.method === 'HEAD' ? undefined : body);
    return true;
  }

  /** Each file is read only once, which takes less time than to let another thread wait for the disk. */
  private find(path: string, version: string | null): Kept | undefined {
    const file = resolve(join(this.root, path));
    if (!file.startsWith(this.root + sep)) return undefined;
    if (this.secret && file.toLowerCase().startsWith(this.secret)) return undefined;
    const known = this.kept.get(file);
    if (version && known?.version === version) return known;
    const info = infoOf(file);
    if (!info?.isFile()) return undefined;
    const state = `${info.size} ${info.mtimeMs}`;
    if (known?.state === state) return Object.assign(known, { version });
    const bytes = readFileSync(file);
    const tag = `"${createHash('sha1').update(bytes).digest('base64url')}"`;
    const kept: Kept = { path: file, state, version, tag, bytes, coded: {} };
    this.kept.set(file, kept);
    return kept;
  }

  /** The pressed form, unless it is hardly shorter: zlib streams, for instance, are not. */
  private async press(file: Kept, coding: Coding): Promise<Buffer> {
    file.coded[coding] ??= pressed(file, coding);
    const body = await file.coded[coding];
    return body.length < file.bytes.length * 0.95 ? body : file.bytes;
  }
}

/** Nothing of a file that can't be there, such as one with too long a name. */
function infoOf(file: string): Stats | undefined {
  try {
    return statSync(file);
  } catch {
    return undefined;
  }
}

async function pressed({ path, bytes }: Kept, coding: Coding): Promise<Buffer> {
  if (coding === 'gzip') return compress.gzip(bytes);
  // a build has pressed its weightiest files beforehand
  const made = await readFile(`${path}.br`).catch(() => undefined);
  return made ?? compress.br(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } });
}

/** The file that an address means: in names there may be spaces. One that can't be read is that of no file. */
export function fileOf(address: string): string {
  try {
    return decodeURIComponent(address);
  } catch {
    return '';
  }
}

function codingOf(request: IncomingMessage): Coding | undefined {
  const accepted = String(request.headers['accept-encoding'] ?? '');
  return /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : undefined;
}

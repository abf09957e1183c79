import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { relative, resolve } from 'node:path';
import { text } from 'node:stream/consumers';
import { setTimeout } from 'node:timers/promises';

/** How long a world waits for another one to close, in ms, and how often it looks. */
const PATIENCE = 5000;
const PAUSE = 100;

/** A save has its socket beside it. From where a process runs that is mostly a short way, and long ones aren't taken. */
function socketOf(file: string): string {
  if (process.platform === 'win32') return `\\\\.\\pipe\\${createHash('sha1').update(resolve(file)).digest('hex')}`;
  return relative('', `${file}.socket`);
}

/** Which process listens there, if any. */
async function holderOf(socket: string): Promise<string | undefined> {
  try {
    return await text(connect(socket));
  } catch {
    return undefined;
  }
}

/**
 * Keeps a save to one world, and gives what sets it free. The claim is a socket that is listened at: it ends with its process,
 * however that ends, so nobody has to guess whether it still holds.
 */
export async function claim(file: string, patience = PATIENCE): Promise<() => void> {
  const socket = socketOf(file);
  const server = createServer((asker) => asker.on('error', () => {}).end(String(process.pid))).unref();
  for (let waited = 0; ; waited += PAUSE) {
    try {
      await once(server.listen(socket), 'listening');
      return () => void server.close();
    } catch (error) {
      // some disks take no sockets: there, whoever loses the file notices it when he writes
      if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') return () => {};
    }
    const holder = await holderOf(socket);
    if (holder && waited >= patience) {
      throw new Error(`Another world plays with ${file}. End it first: it is process ${holder}.`);
    }
    if (!holder) rmSync(socket, { force: true });
    // whoever has found the same one without a holder removes it by then, and not the next
    await setTimeout(PAUSE);
  }
}

import { fork } from 'node:child_process';
import { resolve } from 'node:path';

export interface Drawing {
  /** Pictures and sounds are still missing. */
  unfinished: boolean;
  /** Has a file made next, if it is one of them, and waits for it. */
  bring(path: string): Promise<void>;
}

/**
 * Packs the world in a process of its own, since drawing takes gigabytes that come back only when their process ends. Answers
 * as soon as the game can be played, or with nothing if it can't.
 */
export function packAside(): Promise<Drawing | undefined> {
  const packer = fork(resolve(import.meta.dirname, 'packer.ts'));
  const awaited = new Map<string, (() => void)[]>();
  const arrive = (path: string) => {
    for (const come of awaited.get(path) ?? []) come();
    awaited.delete(path);
  };
  const bring = (path: string) =>
    new Promise<void>((come) => {
      if (!packer.connected) return come();
      awaited.set(path, [...(awaited.get(path) ?? []), come]);
      packer.send(path);
    });
  return new Promise((answer) => {
    packer.on('message', (news: string | boolean) => {
      if (typeof news === 'string') arrive(news);
      else answer({ unfinished: news, bring });
    });
    packer.on('disconnect', () => {
      answer(undefined);
      for (const path of awaited.keys()) arrive(path);
    });
  });
}

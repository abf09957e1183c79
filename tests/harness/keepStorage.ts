import { vi } from 'vitest';

/** Lets what the game keeps on its device outlast a reload, until the test ends. */
export function keepStorage(): void {
  const kept = new Map<string, string>();
  const localStorage = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
  };
  vi.stubGlobal('window', { localStorage });
}

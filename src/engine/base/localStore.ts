/** For where there is no storage, or the player has forbidden it: it lasts as long as the page. */
const memory = new Map<string, string>();

/** Texts that this device keeps, whoever plays on it. */
export const localStore = {
  get(key: string): string | null {
    try {
      return memory.get(key) ?? window.localStorage.getItem(key);
    } catch {
      return null;
    }
  },

  set(key: string, text: string): void {
    try {
      window.localStorage.setItem(key, text);
      memory.delete(key);
    } catch {
      memory.set(key, text);
    }
  },
};

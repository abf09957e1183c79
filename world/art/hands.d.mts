/**
 * Types the thread pool of hands.mjs, whose jobs need an address.
 */
export function shareOut<Result>(
  program: string | URL,
  jobs: Iterable<{ address: string }>,
  done: (result: Result) => void,
  data?: object,
): Promise<void>;

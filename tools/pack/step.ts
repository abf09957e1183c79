import type { Making } from './Making.ts';

/**
 * One part of what the world is packed from: tables, schemas, pictures … A step runs again when a file that it reads,
 * or its own code, has changed since its last success.
 */
export interface PackStep {
  name: string;
  /** Files and folders, from the project's root, whose content decides whether the step has to run. */
  inputs: string[];
  /**
   * Writes below `pack.res`, the root of the resource server; throws a `PackError` for what its author has to mend. A step
   * that draws gives back what it has begun, since the game can run meanwhile.
   */
  run(pack: Pack): Promise<Promise<unknown>[] | undefined>;
}

export interface Pack {
  /** The project's root. */
  root: string;
  /** The folder that the resource server serves: "avatar/…", "uiCfg/ui.json" and the like lie directly in it. */
  res: string;
  /** A folder for results worth keeping between runs, by the hash of what they were made from. */
  cache: string;
  /** Where a step that draws says what it is at, so that whoever asks for it gets it next. */
  making: Making;
  log(text: string): void;
}

/** What is wrong with a source file, said so that its author can go there and mend it. */
export class PackError extends Error {
  constructor(
    readonly file: string,
    readonly line: number,
    problem: string,
  ) {
    super(`${file}:${line}: ${problem}`);
  }
}

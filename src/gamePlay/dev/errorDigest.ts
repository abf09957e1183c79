import { request } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { digestOf, type KeyOf } from './devRules.ts';

/** The launch arguments that name where each region keeps its error logs. */
const DIRECTORIES = ['errorLogDir', 'errorLogDir1', 'errorLogDir2', 'errorLogDir3'];

/** Reports go to who has asked for them in the console, not into the game's log. */
export function print(lines: readonly string[]): void {
  for (const line of lines) console.log(line);
}

export function printErrors(day: string, region: number, pattern: string, keyOf: KeyOf): void {
  const url = `${LaunchConfig.text(DIRECTORIES[region] ?? '')}${day}.txt`;
  request({ url }, ({ ok, status, text }) => print(ok ? digestOf(text, pattern, keyOf) : [`${url}: ${status}`]));
}

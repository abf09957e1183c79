import type { Weight } from '#engine';
import type { CommandId } from './command.ts';
import { WEIGHTS } from './generated/commands.ts';

/**
 * How much the player has to mean a request. What can't be taken back is heavy: it spends, uses up, gives away, refuses, deletes,
 * challenges or ends something. What may undo his last tap has to be chosen: it puts on, takes off, exchanges or moves something.
 * All else is light.
 */
export function weightOf(cmd: CommandId, body: unknown): Weight {
  const weight = WEIGHTS[cmd] ?? 'heavy';
  if (typeof weight === 'string') return weight;
  const value = (body as Record<string, unknown> | undefined)?.[weight.field] ?? 0;
  return weight.of[String(value)] ?? 'heavy';
}

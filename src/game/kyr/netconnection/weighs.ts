import type { CommandId } from './command.ts';
import { LIGHT } from './generated/commands.ts';

/**
 * Whether a request does what can't be taken back: it spends, uses up, gives away, refuses, deletes, challenges or ends
 * something. All do that the table of commands doesn't call light. One command may do many things, and have a field that says
 * which: then the table names those of its values that are light.
 */
export function weighs(cmd: CommandId, body: unknown): boolean {
  const light = LIGHT[cmd];
  if (!light) return true;
  const { field, values } = light;
  return field !== undefined && !values.includes(Number((body as Record<string, unknown> | undefined)?.[field] ?? 0));
}

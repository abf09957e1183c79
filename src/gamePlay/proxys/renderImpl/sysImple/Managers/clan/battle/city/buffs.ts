/*
 * Finds a buff's status; a missing or zero level counts as 1.
 */
import { StatusTpl } from '#game/resource/pattern/StatusTpl';

export interface Buff {
  buffId: number;
  buffLev?: number;
}

export const statusOf = ({ buffId, buffLev }: Buff): StatusTpl | undefined => StatusTpl.peek(buffId)?.[buffLev || 1];

/**
 * Names the message that carries the world boss's operations.
 */
export const WorldBossCmd = { REQ_OPER: '13.101' } as const;

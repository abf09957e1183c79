/**
 * The command under which the server answers about a fight record.
 */
export const CrossServerCmd = { RET_FIGHT_RECORD: '31.39' } as const;

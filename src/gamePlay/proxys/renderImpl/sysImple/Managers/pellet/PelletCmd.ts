/**
 * Names the request to use a potion and its answer.
 */
export const PelletCmd = { REQ_USE: '3.142', RET_USE: '3.143' } as const;

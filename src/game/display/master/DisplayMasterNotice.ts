export const DisplayMasterNotice = { CHANGE_STATE: 'changeState', DEBUG_INFO: 'debugInfo' } as const;

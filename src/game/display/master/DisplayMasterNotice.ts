export const DisplayMasterNotice = { CHANGE_STATE: 'changeState', DEBUG_INFO: 'debugInfo' } as const;

/** Gives the layer of a name. */
export const DisplayMasterService = { GET_UI_POINT: 'getUIPoint' } as const;

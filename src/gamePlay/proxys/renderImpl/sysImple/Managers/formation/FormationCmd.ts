export const FormationCmd = { REQ_SET: '7.31', MSG_FORMAT: '7.32' } as const;

/** What `REQ_SET` does with a preset. */
export const PresetOper = { SET_TEAM: 0, SET_NAME: 1 } as const;

/** What a preset's name is made of, and how long it may be in UTF-8. */
export const NAME_SIGNS = '[a-zA-Z0-9一-龥]';
export const MOST_NAME_BYTES = 18;

/**
 * Names the messages for title information and for wearing a title.
 */
export const TitleCmd = { MSG_TITLE_INFO: '13.1', REQ_WEAR_TITLE: '13.2' } as const;

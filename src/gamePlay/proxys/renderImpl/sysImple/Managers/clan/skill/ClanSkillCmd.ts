/**
 * Names the messages that bring the learned skills and ask for a change.
 */
export const ClanSkillCmd = { MSG_INFO: '6.113', REQ_OPERATE: '6.114' } as const;

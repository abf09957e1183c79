/** Whether the tasks of a `subType` are for somebody: the first for members of a guild, the second for its master. */
export const isTaskFor = (subType: number, hasGuild: boolean, isMaster: boolean): boolean =>
  hasGuild && isMaster === (subType === 2);

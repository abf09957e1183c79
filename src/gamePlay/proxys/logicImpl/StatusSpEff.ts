/** What a status keeps its bearer from: the column "特殊表现" of statuses. */
export const StatusSpEff = {
  NONE: 0,
  SHACKLED: 1,
  DECELERATE: 2,
  PARALYSIS: 3,
  SKILL_SILENT: 4,
  FEIGNING: 5,
  BEATEN_DOWN: 23,
  DISAPPEAR: 24,
} as const;

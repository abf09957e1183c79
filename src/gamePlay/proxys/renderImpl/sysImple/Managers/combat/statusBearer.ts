import type { Cret, StatusGroup } from '#gamePlay/proxys/logicImpl/Cret';

/** A fighter at one moment: the battle goes on behind the panels, and their rows are drawn as they scroll. */
export interface Bearer {
  cret: Cret;
  alive: boolean;
  groups: StatusGroup[];
}

export const bearerOf = (cret: Cret): Bearer => ({
  cret,
  alive: cret.curHP > 0,
  groups: cret.stateSumArr.filter(({ arr }) => arr[0]?.templateInfo.show).map(({ id, arr }) => ({ id, arr: [...arr] })),
});

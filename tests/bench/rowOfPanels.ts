import type { ManagerBase } from '#features/ManagerBase';

/** What is only ever opened with a hero, with a battle, or by the bottom bar. */
const NOT_BY_THEMSELVES =
  /^(cardMain|rewardChooseGift|cardReborn|dragonVeinFormat|raceTower|emengTowerFormatMan|combatInfoManager|autoHuntingManager|huntHeadManager)$|Field|Filed|^glory(Option|Strengthen|Inscription|Detail|UpGrade)/;

/** Every panel that features have, but for those that always stand there. */
export function closedPanels(managers: object): ManagerBase[] {
  const panels = Object.entries(managers).flatMap(([name, one]) =>
    typeof one === 'object' && !NOT_BY_THEMSELVES.test(name) ? (one as ManagerBase) : [],
  );
  return panels.filter(({ uiClass, isOpen }) => uiClass && !isOpen);
}

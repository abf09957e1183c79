import { GuideID, GuideTpl, GuideType } from '#features/guide/GuideTpl';
import { table } from '../../world/server/game/kit/index.ts';
import type { Evening } from '../harness/Evening.ts';

export const GUIDED = { guide: 'true' };
/** The heroes that a new player begins with. */
export const COMPANIONS = 3;
export const rows = table(GuideTpl);
const PLACES = ['btnHome', 'btnAutoHuting'];

export function chainOf(id: number): number[] {
  return id ? [id, ...chainOf(rows.row(id).nextGuideID)] : [];
}

/** The first chapter's own rows come before the hints. */
export const ofStages = () => rows.all.map(({ guideID }) => guideID).filter((id) => id < GuideID.IDLE);

/** Without a tab that is lit already, and a step that a reload leaps over, such as the closing of a window. */
export function unseenOf({ shown }: Evening, ids: number[]): number[] {
  return ids.filter((id) => {
    const { type, offGuideID, compName } = rows.row(id);
    const isTab = type === GuideType.SELECT_LIST_ITEM || PLACES.includes(compName);
    const isLeaptOver = chainOf(id).slice(1).includes(offGuideID) && rows.all.some((row) => row.nextGuideID === id);
    return !shown.has(id) && !isTab && !isLeaptOver;
  });
}

import { GuideID, GuideTpl, GuideType } from '#features/guide/GuideTpl';
import { SummonType } from '#features/summon/SummonType';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { countOf, type Player, table } from '../../world/server/game/kit/index.ts';
import { freeToday } from '../../world/server/game/summon/records.ts';
import type { Evening } from '../harness/Evening.ts';

export const GUIDED = { guide: 'true' };
/** The heroes that a new player begins with. */
export const COMPANIONS = 3;
export const rows = table(GuideTpl);
const TICKET = 320001;
const PLACES = ['btnHome', 'btnAutoHuting'];

export function chainOf(id: number): number[] {
  return id ? [id, ...chainOf(rows.row(id).nextGuideID)] : [];
}

/** The first chapter's own rows come before the hints. */
export const ofStages = () => rows.all.map(({ guideID }) => guideID).filter((id) => id < GuideID.IDLE);

/** What the voice takes for granted, by the first and the last row of which it does. */
const CLAIMS: [from: number, to: number, isTrue: (player: Player) => boolean][] = [
  [102601, 102604, (player) => !freeToday.of(player, SummonType.ADVANCE)],
  [102606, 102610, (player) => heroesOf(player).length > COMPANIONS],
  [1405, 1405, (player) => countOf(player, TICKET) >= 10],
  [1407, 1411, (player) => heroesOf(player).length >= COMPANIONS + 10],
];

/** Notes the rows whose words aren't true when he hears them. */
export function untrueTo(evening: Evening): number[] {
  const untrue: number[] = [];
  evening.onWords = (id) => {
    const player = evening.game.player!;
    if (CLAIMS.some(([from, to, isTrue]) => id >= from && id <= to && !isTrue(player))) untrue.push(id);
  };
  return untrue;
}

/** Without a tab that is lit already, and a step that a reload leaps over, such as the closing of a window. */
export function unseenOf({ shown }: Evening, ids: number[]): number[] {
  return ids.filter((id) => {
    const { type, offGuideID, compName } = rows.row(id);
    const isTab = type === GuideType.SELECT_LIST_ITEM || PLACES.includes(compName);
    const isLeaptOver = chainOf(id).slice(1).includes(offGuideID) && rows.all.some((row) => row.nextGuideID === id);
    return !shown.has(id) && !isTab && !isLeaptOver;
  });
}

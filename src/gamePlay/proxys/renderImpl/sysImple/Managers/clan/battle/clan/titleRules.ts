import type { stTwoVal } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { HuntBonus } from '../../../campaign/campaignRules.ts';
import { CBTitleTpl } from '../tpl/CBTitleTpl.ts';

/** Who holds which: a player's id, and the type of his title. */
type Granted = readonly Readonly<stTwoVal>[];

const titles = () => CBTitleTpl.all;

/** The titles of a country whose capital is of this type. */
export const titlesOf = (capitalType?: number): CBTitleTpl[] =>
  titles().filter(({ cityType }) => cityType === capitalType);

/** A title of one seat is the leader's own, and one without seats everybody's: he grants only the others. */
export const isGranted = ({ titleNum }: CBTitleTpl): boolean => titleNum > 1;

export const holdersOf = (granted: Granted, { titleType }: CBTitleTpl): Id[] =>
  granted.filter(({ val }) => val === titleType).map(({ key }) => key);

export const freeSeats = (granted: Granted, title: CBTitleTpl): number =>
  Math.max(0, title.titleNum - holdersOf(granted, title).length);

/** What somebody's title adds to his idle hunt, in ten-thousandths: `kind` is a `HuntBonus`. */
export function huntBonusOf(granted: Granted, id: Id, kind: number): number {
  const title = CBTitleTpl.peek(granted.find(({ key }) => key === id)?.val ?? 0);
  return (kind === HuntBonus.GOLD ? title?.extraGold : title?.extraExp) ?? 0;
}

/** The title on one of whose seats somebody sits. */
export function seatOf(granted: Granted, id: Id): CBTitleTpl | undefined {
  const type = granted.find(({ key }) => key === id)?.val;
  return titles().find(({ titleType, titleNum }) => titleType === type && titleNum > 0);
}

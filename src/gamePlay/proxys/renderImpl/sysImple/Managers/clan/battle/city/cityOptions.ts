// What a tap on a city offers.
import type { stClanWarCity } from '#game/kyr/netconnection/command';
import { Stage } from '../warRules.ts';
import { attackTimeOf, counterOf } from './cityRecords.ts';

export const CityOption = {
  MARK: 1,
  DETAIL: 2,
  /** Starts the counter-attack. */
  RATTACK: 3,
  ATTACK_TIME: 4,
  ATTACK: 5,
  BID: 6,
  GUARD: 7,
  GUARD_DETAIL: 8,
} as const;
export type CityOption = (typeof CityOption)[keyof typeof CityOption];

const { MARK, DETAIL, RATTACK, ATTACK_TIME, ATTACK, BID, GUARD, GUARD_DETAIL } = CityOption;

/** Who looks at the map, and when. */
export interface Viewer {
  stage: Stage;
  guild: number;
  /** He leads the guild, or is a vice-leader. */
  isLeader: boolean;
  /** His guild has a declaration left today. */
  canBid: boolean;
}

/** How he stands to a city. */
export interface Outlook extends Viewer {
  relation: 'mine' | 'adjoining' | 'other';
}

function ordersAt(city: stClanWarCity, { stage, guild, relation, isLeader, canBid }: Outlook): CityOption[] {
  const mark = isLeader ? [MARK] : [];
  if (relation === 'mine') return stage === Stage.TRUCE ? [GUARD] : [GUARD, ...mark];

  const adjoins = relation === 'adjoining';
  const attacks = city.left?.clanId === guild;
  const counter = counterOf(city);
  const mayCounter = counter?.guild === guild;
  const counterOrder = counter?.time ? ATTACK : RATTACK;
  if (stage === Stage.TRUCE) return adjoins && isLeader ? [MARK, ...(mayCounter ? [counterOrder] : [])] : [];
  if (stage === Stage.COMBAT) {
    if (!attacks) return mark;
    if (isLeader) return [MARK, mayCounter ? counterOrder : ATTACK];
    return adjoins && mayCounter && !counter.time ? [] : [ATTACK];
  }
  if (!adjoins) return mark;
  if (attacks) return [...mark, ATTACK, ...(isLeader && !attackTimeOf(city) ? [ATTACK_TIME] : [])];
  return stage === Stage.DECLARE && isLeader && canBid && !city.left ? [MARK, BID] : mark;
}

export const optionsAt = (city: stClanWarCity, outlook: Outlook): CityOption[] => [
  GUARD_DETAIL,
  DETAIL,
  ...ordersAt(city, outlook),
];

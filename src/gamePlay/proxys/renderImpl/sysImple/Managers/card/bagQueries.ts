import type { Id } from '#game/kyr/netconnection/Id';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { Camp } from './Camp.ts';
import type { Card } from './cardBase/Card.ts';
import { isInTeam } from './cardBase/lineUps.ts';
import { StarUp } from './StarUp.ts';

const ANY_STAR = -1;

export const bagCards = (): readonly Card[] => SysRef.cardBagManager.Cards;

export const getCard = (onlyId: Id): Card | undefined => SysRef.cardBagManager.CardDic.get(onlyId);

export const getCardsById = (cardid: number, except: Id = 0): Card[] =>
  bagCards().filter(({ CardID, OnlyID }) => CardID === cardid && OnlyID !== except);

export const getCardsBySign = (sign: number): Card[] => bagCards().filter(({ Sign }) => Sign === sign);

/** Of a camp, of a group of camps, or of any. */
export function getCardsByCamp(camp: number, star = ANY_STAR, except: Id = 0): Card[] {
  const cards = SysRef.cardBagManager.getCardsOfCamp(camp);
  return cards.filter(({ Star, OnlyID }) => (star === ANY_STAR || Star === star) && OnlyID !== except);
}

export const getCardsByCamp2 = (camp: number): Card[] => getCardsByCamp(camp);

/** Of this very camp, or of any: a group has none. */
export const getCardsSpeCamp = (camp: number, star = ANY_STAR, except?: readonly Id[] | null): Card[] =>
  getCardsByCamp(camp, star).filter(
    (card) => (camp === Camp.ALL || card.Camp === camp) && !except?.includes(card.OnlyID),
  );

const isIdle = ({ OnlyID }: Card) => !isInTeam(OnlyID);

/** How many of them stand in no line-up. */
export const getNumByCard = (cardid: number): number =>
  SysRef.cardBagManager.getCardsOfID(cardid).filter(isIdle).length;

export const getNumByCamp = (star = ANY_STAR, camp: number = Camp.ALL, idleOnly = false): number =>
  getCardsByCamp(camp, star).filter((card) => !idleOnly || isIdle(card)).length;

/** How many items the player has that stand in for a hero of this star and camp. */
export function getCommonNum(star: number, camp: number = Camp.ALL): number {
  const camps = camp === Camp.ALL ? Array.from({ length: Camp.ALLCAMP }, (_, i) => i) : Camp.widen(camp);
  const items = camps.flatMap((one) => StarUp.getItem(one, star) ?? []);
  return items.reduce((sum, { id }) => sum + (MyLogicData.data?.bag.getItemCountByBaseId(id) ?? 0), 0);
}

/** Of the grade from which the player is told before he gives one up. */
export const isValuable = ({ Tpl }: Card): boolean => Tpl.grade >= 6;

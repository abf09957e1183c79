// Heroes that are lent for a mode, and who can fight in one that keeps wounds.
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stDisplayInfo, stHerosimpleInfo, stItem, stSyncHeroList } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { splitAsPair } from '#game/resource/pattern/attrLists';
import { entriesOf } from '#game/resource/pattern/itemLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { bagCards } from './bagQueries.ts';
import { Card, type HireInfo } from './cardBase/Card.ts';
import type { HeroRecord } from './strength/Hero.ts';
import { HExpdTavernTpl } from './tpl/HExpdTavernTpl.ts';

/** A hero's id is its owner's alone: among the player's own, one that is hired carries that of the owner too. */
export const getHireOnlyID = (onlyId: Id, owner: Id): Id =>
  !owner || owner === LoginInfo.loginOnlyID ? onlyId : `${owner}_${onlyId}`;

export const getSrcOnlyID = (id: Id): Id => (String(id).includes('_') ? Number(String(id).split('_')[1]) : id);

/** A hired hero with what those of its star are shown to wear. */
function getDisFmtInfo(
  cardid: number,
  cardlev: number,
  star: number,
  cardonlyid: Id,
  startask = 0,
  ins?: unknown,
): HeroRecord {
  const gear = HExpdTavernTpl.peek(star);
  const equips = entriesOf(gear?.equipInfo ?? '')
    .map(Number)
    .filter(Boolean)
    .map((id) => {
      const item = { dwBaseId: id, dwBaseID: id, dwCount: 1 };
      QueryTools.readItemTemplate(item);
      return item as Partial<stItem> as stItem;
    });
  const fates = splitAsPair(gear?.fateInfo ?? '')
    .filter(({ type }) => type)
    .map(({ type, value }, cellIndex) => ({ baseId: type, level: value, cellIndex, expVal: 0, onlyId: 0, starlv: 0 }));
  return { cardid, cardlev, cardqualev: star, cardonlyid, startask, ins, equips, fates };
}

export function hireInfoOf(entry: stHerosimpleInfo): HireInfo {
  const hero = entry.hero!;
  return { ...entry, hero: { ...hero, cardonlyid: getHireOnlyID(hero.cardonlyid, entry.hireOnlyId) } };
}

function atFullHealth({ Data, Attrs }: Card): HireInfo {
  const hpMax = AttrType.arr2Dic(Attrs)[AttrType.MAX_HP] ?? 0;
  return { hero: Data, hpnow: hpMax, hpMax, hireOnlyId: 0 };
}

export function guest(ext: HireInfo, withGear: boolean, lender?: stDisplayInfo): Card {
  const card = new Card(ext.hero);
  const { CardID, Level, Star, OnlyID, Task, Sign } = card;
  const shown = withGear ? getDisFmtInfo(CardID, Level, Star, OnlyID, Task) : ext.hero;
  const fashionindex = lender?.fashions.find(({ itemid }) => itemid === Sign)?.itemcount;
  card.Data = { ...ext.hero, disInfo: { ...shown, hireScoreVal: ext.hireScoreVal }, playerInfo: lender, fashionindex };
  card.playerOnlyID = ext.hireOnlyId;
  card.ext = { ...ext, hero: card.Data };
  return card;
}

/** Who can fight in a trial of several battles: the player's heroes, others that have fought in it and live, and the hired. */
export function getHireArr({ myHeros, hireHrros, hirefromplayer }: stSyncHeroList, withGear = true): Card[] {
  const fought = new Map(myHeros.map(hireInfoOf).map((ext) => [ext.hero.cardonlyid, ext]));
  const own = bagCards().map(({ Data, OnlyID }) => {
    const card = new Card(Data);
    card.ext = fought.get(OnlyID) ?? atFullHealth(card);
    fought.delete(OnlyID);
    return card;
  });
  const alive = [...fought.values()].filter(({ hpnow }) => hpnow > 0).map((ext) => guest(ext, withGear));
  const hired = hireHrros.map(hireInfoOf).map((ext) => {
    const lender = hirefromplayer.find(({ simpleinfo }) => ext.hireOnlyId && simpleinfo?.onlyId === ext.hireOnlyId);
    return guest(withGear ? { ...ext, hireScoreVal: 0 } : ext, withGear, lender);
  });
  return [...own, ...alive, ...hired];
}

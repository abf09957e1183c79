// The creatures of the idle fight.
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { Role } from '#gamePlay/proxys/logicImpl/Role';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../../card/bagQueries.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { rowInUse } from '../../card/format/tactical/tacticRules.ts';
import { getTpl } from '../../card/heroTables.ts';
import { ModelType } from '../../card/ModelType.ts';
import { hasLook, skillRow } from '../../combat/skillRows.ts';
import { PLACES } from './huntRules.ts';

/**
 * The same for heroes and monsters, as real strength plays no part here: one strike takes all of
 * it.
 */
const HP = 100;
const FURY = 10_000;

/**
 * Changes the creature it is given and returns that same one.
 */
function standing(cret: Cret, index: number, tmpID: number): Cret {
  const name = cret.getTplInfo()?.name ?? '';
  return Object.assign(cret, { index, tmpID, name, curHP: HP, maxHP: HP, curFury: FURY, maxFury: FURY });
}

/** The main team, as far as its tactic has room. Each strikes with his first skill. */
export function huntingHeroes(): Cret[] {
  const [team] = SysRef.cardFormatManager.getFmtByType(FmtType.HUNT_ATK);
  if (!team) return [];
  const members = team.infos.flatMap(({ cardonlyid, postype }) => {
    const card = getCard(cardonlyid);
    // A member whose card isn't found, or whose place isn't among the nine, is dropped before the
    // room is counted, and so takes up none.
    return card && PLACES.includes(postype) ? { card, postype } : [];
  });
  // As many stay as the tactic's row has places. Without a row the length is undefined, and the
  // slice keeps all of them.
  return members.slice(0, rowInUse(team.zhenfatype, [])?.pos.length).flatMap(({ card, postype }, order) => {
    const [id, level] = splitAsInt(getTpl(card.CardID, true)?.skill[0] ?? '', '_');
    const skillIDOff = SysRef.fashionManager.GetFashionskillIDOff(card.Sign);
    const huntSkill = id && level ? skillRow(id, level, skillIDOff) : undefined;
    // Whoever has no skill that can be shown stays out, so the strikes can count on one for each
    // hero.
    if (!hasLook(huntSkill)) return [];
    const hero = standing(new Role(card.CardID), postype, order);
    hero.feature.Feature.arModels[ModelType.CLOTHS] = ModelType.getModelID(card.CardID);
    hero.huntSkill = huntSkill;
    return hero;
  });
}

/**
 * Gives nothing for an id without a row; the caller then leaves that place empty.
 */
export function huntedMonster(id: number, place: number): Cret | undefined {
  const row = MonsterTpl.get(id);
  return row ? standing(new Cret(row.sign), place, -place) : undefined;
}

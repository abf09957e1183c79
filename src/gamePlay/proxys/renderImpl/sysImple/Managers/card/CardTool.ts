import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { getRobot } from '../arena/robots.ts';
import * as funTimes from '../crossServer/funTimes.ts';
import * as fateSlots from '../fate/freeSlots.ts';
import { ReChargeData } from '../recharge/ReChargeData.ts';
import { AttrProviders } from './AttrProviders.ts';
import * as queries from './bagQueries.ts';
import type { Card } from './cardBase/Card.ts';
import { isInCrystal } from './cardBase/holds.ts';
import { getFormatCP, isInTeam } from './cardBase/lineUps.ts';
import * as tables from './heroTables.ts';
import * as hired from './hiredHeroes.ts';
import { libraRowOf } from './libra/CardLibraTpl.ts';
import { getTxMarkRes, Rarity } from './rarities.ts';
import { StarUp } from './StarUp.ts';
import { checkChangeData, checkSaveData, type SeenHeroes, seenHeroes, summitData } from './seenHeroes.ts';
import * as shown from './shownHeroes.ts';
import { CardLevTpl } from './tpl/CardLevTpl.ts';

/** The light of the first camp; each has two. */
const FIRST_LIGHT = 1301;
const NOTHING_MORE_TEXT = 1;

/**
 * All that features ask about heroes, under one name, and some neighbours that have long been asked for here. Rules that the
 * world shares import its pieces instead.
 */
export const CardTool = {
  ...tables,
  ...AttrProviders,
  ...queries,
  ...shown,
  ...hired,
  ...fateSlots,
  ...funTimes,
  ...Rarity,
  getTxMarkRes,
  getRobot,
  isInTeam,
  getFormatCP,
  getSign: StarUp.getSign,
  getStarTaskLev: StarUp.getStarTaskLev,

  get bagCards(): readonly Card[] {
    return queries.bagCards();
  },

  // ---- rows ----

  /** The grade that a level needs. */
  getQuaLev(level: number): number | undefined {
    const row = CardLevTpl.peek(level);
    if (!row) AlertBox.show('提示', `等级没查到：${level}`);
    return row?.insqua;
  },

  /** Whether it can be dismantled. */
  isResolve: ({ OnlyID, BaseTpl }: Card): boolean => Boolean(OnlyID) && BaseTpl.resolveItem !== '0',

  /** Its page in the library. */
  getLibTpl: (cardid: number) => libraRowOf(StarUp.getSign(cardid)),

  // ---- pictures ----

  getTitleBg: (tag: number): string => `zhiye (${tag}).png`,

  /** The effect that lights the ground under a hero of many stars, in the colour of its camp. Others have none. */
  getEff({ Star, Camp }: { Star: number; Camp: number }): string {
    return Star < 10 ? '' : String(FIRST_LIGHT + 2 * Camp + Number(Star >= 13));
  },

  // ---- what is open ----

  /** Whether tips may offer to do something: not while another player's hero is looked at. */
  openCardCanOper: (): boolean => !SysRef.cardObServeMain.shown,

  /** Whether the hero that is being raised takes its level from the crystal. */
  openCardInLev(): boolean {
    const card = SysRef.cardMain.Card;
    return card !== undefined && isInCrystal(card);
  },

  /** Opens somebody's card, unless he is the player or nobody. */
  reqRoleInfo(person?: { onlyId?: Id } | null): void {
    if (person?.onlyId && person.onlyId !== MyLogicData.data?.OnlyId) SysRef.othersManager.reqTargetInfo(person.onlyId);
    else SendMsgTools.msgByID(NOTHING_MORE_TEXT);
  },

  // ---- what is remembered ----

  get saveData(): SeenHeroes {
    return seenHeroes();
  },
  checkSaveData,
  checkChangeData,
  summitData,

  /** In yuan. */
  get totalCharge(): number {
    return ReChargeData.TotalRecharge;
  },
};

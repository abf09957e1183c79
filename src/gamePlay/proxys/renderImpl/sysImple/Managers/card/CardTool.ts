import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { ArenaRobotTpl } from '../arena/tpl/ArenaRobotTpl.ts';
import { AttrProviders } from './AttrProviders.ts';
import * as queries from './bagQueries.ts';
import type { Card } from './cardBase/Card.ts';
import { isInCrystal } from './cardBase/holds.ts';
import { getFormatCP, isInTeam } from './cardBase/lineUps.ts';
import * as tables from './heroTables.ts';
import { libraRowOf } from './libra/CardLibraTpl.ts';
import { StarUp } from './StarUp.ts';
import { checkChangeData, checkSaveData, type SeenHeroes, seenHeroes, summitData } from './seenHeroes.ts';
import * as shown from './shownHeroes.ts';
import { CardLevTpl } from './tpl/CardLevTpl.ts';

/** The light of the first camp; each has two. */
const FIRST_LIGHT = 1301;
const RARITY_MARKS = ['n', 'r', 'sr', 'ssr', 'ssr1', 'ssr+', 'ssrc'];
const NOTHING_MORE_TEXT = 1;

const funTimes = new Map<number | string, { seconds: number; toldAt: number }>();

/** All that features ask about heroes, under one name. Rules that the world shares import its pieces instead. */
export const CardTool = {
  ...tables,
  ...AttrProviders,
  ...queries,
  ...shown,
  isInTeam,
  getFormatCP,
  getSign: StarUp.getSign,
  getStarTaskLev: StarUp.getStarTaskLev,

  TX_N: 0,
  TX_R: 1,
  TX_SR: 2,
  TX_SSR: 3,
  TX_SSR_STAR: 4,
  TX_SSR_PLUS: 5,
  TX_SSR_COLOR: 6,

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

  getRobot(id: Id, tell = true): ArenaRobotTpl | undefined {
    const row = ArenaRobotTpl.peek(id);
    if (!row && tell) SendMsgTools.message('未找到机器人数据');
    return row;
  },

  /** Its page in the library. */
  getLibTpl: (cardid: number) => libraRowOf(StarUp.getSign(cardid)),

  // ---- pictures ----

  getTxMarkRes(rarity: number, button = false, fullPath = true): string {
    const name = `${button ? 'sbtn' : 'img'}_${RARITY_MARKS[rarity] ?? 'ssr+'}.png`;
    return fullPath ? getFullResUrl('uiACBase', name) : name;
  },

  getTitleBg: (tag: number): string => `zhiye (${tag}).png`,

  /** The effect that lights the ground under a hero of many stars, in the colour of its camp. Others have none. */
  getEff({ Star, Camp }: { Star: number; Camp: number }): string {
    return Star < 10 ? '' : String(FIRST_LIGHT + 2 * Camp + Number(Star >= 13));
  },

  // ---- what is open ----

  /** Whether tips may offer to do something: not while another player's hero is looked at. */
  openCardCanOper: (): boolean => !SysRef.cardObServeMain.isOpen,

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

  /** The seconds that a feature has left, by its `FunID`. */
  setFunTime(seconds: number, key: number | string): void {
    funTimes.set(key, { seconds, toldAt: serverTime() });
  },
  getFunTime: (key: number | string): number => funTimes.get(key)?.seconds ?? 0,
  /** The same without the seconds that have passed since they were told. */
  getFunTimeLeft(key: number | string): number {
    const told = funTimes.get(key);
    return told ? Math.max(0, told.seconds - (serverTime() - told.toldAt)) : 0;
  },

  /** In yuan. */
  get totalCharge(): number {
    return (MyLogicData.data?.wealth.getNumByType(Coin.RECHARGED_YB) ?? 0) / 100;
  },
};

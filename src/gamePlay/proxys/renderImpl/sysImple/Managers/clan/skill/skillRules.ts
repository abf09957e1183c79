import type { stSyncClanGuildskill } from '#game/kyr/netconnection/command';
import { eachOnce, splitAsAmounts } from '#game/resource/pattern/itemLists';
import { onceFor } from '#game/resource/pattern/onceFor';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import { getTpl } from '../../card/heroTables.ts';
import { Job } from '../../card/Job.ts';
import type { Hero } from '../../card/strength/Hero.ts';
import type { Way } from '../../card/strength/Way.ts';
import { ClanCode } from '../ClanCmd.ts';

export const SkillPage = { BASE: 0, PVP: 1 } as const;
export const SkillOpt = { UPGRADE: 0, RESET: 1 } as const;
export const SkillGp = { PVP_OPENS: 215, FIRST_RESET: 216, FIRST_PVP_RESET: 217, LEAST_PVP_RESET: 218 } as const;

export const JOBS = [0, 1, 2, 3, 4];
/** The steps of a layer. */
export const LAYER = 6;
/** The nodes of the PvP page: four raise an attribute, two teach a skill. */
export const ATTR_NODES = [1, 2, 3, 4];
export const PVP_NODES = [...ATTR_NODES, 5, 6];

/** A step of a job's base chain, or a level of one of its PvP nodes. */
export const ClanSkillTpl = new TplBase('mydb_guildskill_tbl', {
  id: '索引|d',
  /** The job. */
  type: '职业|d',
  /** Its `SkillPage`. */
  acton: '类型|d',
  /** The step, or the node. */
  order: '顺序|d',
  lev: '等级|d',
  desc: '前端显示|s',
  pic: ['技能图片|s', VCus.split('|')],
  /** All that the chain or the node gives when it has come so far. */
  attrs: ['技能效果|s', VCus.cusSplitAsArr()],
  /** Currencies, by their types. */
  cost1: ['消耗资源|s', splitAsAmounts],
  needFloor: '点亮需要层数|d',
  needJob: '升级需要本职业属性等级|d',
  needAll: '升级需要三职业属性等级|d',
  /** In diamonds. */
  resetCost: ['重置消耗资源|s', (text: string) => splitAsAmounts(text)[0]?.dwCount ?? 0],
  resetBack: ['重置返还道具|s', VCus.splitAsItems],
  skillEn: ['被动技能|s', VCus.splitAsSkill],
  cost2: ['消耗道具|s', VCus.splitAsItems],
});
export type ClanSkillTpl = TplRow<typeof ClanSkillTpl>;

const byPlace = onceFor(
  (rows: readonly ClanSkillTpl[]) =>
    new Map(
      rows.map((row) => {
        const { type, order, lev, acton } = row;
        return [(acton === SkillPage.BASE ? [type, order] : [type, order, lev]).join(), row];
      }),
    ),
);
const rowAt = (...place: number[]) => byPlace(ClanSkillTpl.all).get(place.join());

export const baseRow = (job: number, step: number) => rowAt(job, step);
export const pvpRow = (job: number, node: number, level: number) => rowAt(job, node, level);

/** How far a player has come, as the server tells it. */
export type Learned = stSyncClanGuildskill;

export const stepsOf = ({ normalskillorders }: Learned, job: number): number => normalskillorders[job] ?? 0;

export const nodeLevel = ({ pvpskillinfos }: Learned, job: number, node: number): number =>
  pvpskillinfos.find(({ jobtype, skillid }) => jobtype === job && skillid === node)?.level ?? 0;

/** A node that was never raised counts with 0. */
const lowestLevel = (learned: Learned, job: number) =>
  Math.min(...ATTR_NODES.map((node) => nodeLevel(learned, job, node)));

/** The rows of the PvP nodes that have a level. */
export const learnedNodes = (learned: Learned, job: number): ClanSkillTpl[] =>
  PVP_NODES.flatMap((node) => {
    const level = nodeLevel(learned, job, node);
    return (level && pvpRow(job, node, level)) || [];
  });

export const nextRow = (learned: Learned, job: number, node?: number): ClanSkillTpl | undefined =>
  node ? pvpRow(job, node, nodeLevel(learned, job, node) + 1) : baseRow(job, stepsOf(learned, job) + 1);

/** What has to be learned before a row, as a `ClanCode`; 0 if nothing. */
export function obstacleTo(learned: Learned, { acton, type: job, needFloor, needJob, needAll }: ClanSkillTpl): number {
  if (acton === SkillPage.BASE)
    return JOBS.every((one) => stepsOf(learned, one) >= needFloor) ? 0 : ClanCode.SKILL_ORDER;
  if (lowestLevel(learned, job) < needJob) return ClanCode.SKILL_OWN_JOB;
  const companions = JOBS.filter((one) => one !== job && lowestLevel(learned, one) >= needAll);
  return companions.length >= 2 ? 0 : ClanCode.SKILL_OTHER_JOBS;
}

/** What it costs in diamonds to forget a job's page, and what comes back; nothing if there is nothing to forget. */
export function resetOf(learned: Learned, job: number, page: number, parameter: (id: number) => number) {
  const isBase = page === SkillPage.BASE;
  const rows = isBase ? [baseRow(job, stepsOf(learned, job)) ?? []].flat() : learnedNodes(learned, job);
  const last = rows.at(-1);
  if (!last) return undefined;
  const isFirst = !(isBase ? learned.normalskillresetcount : learned.pvpskillresetcount)[job];
  const sum = rows.reduce((total, { resetCost }) => total + resetCost, 0);
  const first = parameter(isBase ? SkillGp.FIRST_RESET : SkillGp.FIRST_PVP_RESET);
  const usual = isBase ? sum : Math.max(parameter(SkillGp.LEAST_PVP_RESET), sum);
  return {
    price: (isFirst ? first : usual) || last.resetCost,
    items: eachOnce(rows.flatMap(({ resetBack }) => resetBack)),
  };
}

export const jobOf = ({ sign }: Pick<Hero, 'sign'>): number => getTpl(sign)?.job ?? Job.NONE;

export const clanSkillBonus: Way = {
  name: '工会技能',
  kind: AttrDisType.JOB,
  attrs(hero, { simpleinfo, normalclanskillinfo = [] }) {
    const job = jobOf(hero);
    return (simpleinfo?.clanid && baseRow(job, normalclanskillinfo[job] ?? 0)?.attrs) || [];
  },
};

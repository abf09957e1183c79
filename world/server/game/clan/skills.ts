/*
 * Lets guild members buy skills for each job, in a base chain and in separate PvP nodes, and take
 * them back for a price. A request is checked first, then `learn` or `forget` takes the payment
 * and changes the player's saved record, and only then are he and the rest of the game told. The
 * same record feeds what others see of him and what his heroes get in duels. Residents have no
 * record; their chains are derived from their level.
 */
import { ClanCmd, ClanCode } from '#features/clan/ClanCmd';
import { ClanSkillCmd } from '#features/clan/skill/ClanSkillCmd';
import {
  ClanSkillTpl,
  JOBS,
  jobOf,
  learnedNodes,
  nextRow,
  obstacleTo,
  PVP_NODES,
  resetOf,
  SkillGp,
  SkillOpt,
  SkillPage,
  stepsOf,
} from '#features/clan/skill/skillRules';
import type { stClanPvPSkillSingle } from '#game/kyr/netconnection/command';
import {
  Coin,
  did,
  type Feature,
  facet,
  give,
  giveBack,
  kept,
  need,
  needGoods,
  type Player,
  parameter,
  pay,
  Resident,
  table,
} from '../kit/index.ts';
import { clanManners, guildOf, needGuild } from './guilds.ts';

const skills = table(ClanSkillTpl);

/**
 * A new array for each call: the fields made with it are changed by index, and a shared one would
 * mix progress with reset counts.
 */
const none = () => JOBS.map(() => 0);
const learnedBy = kept('clanSkill', () => ({
  normalskillorders: none(),
  pvpskillinfos: [] as stClanPvPSkillSingle[],
  normalskillresetcount: none(),
  pvpskillresetcount: none(),
}));

const chainsOf = facet('clanSkill', {
  player: (player) => learnedBy(player).normalskillorders,
  // A resident of level 47 shows 9 for every job.
  resident: ({ level }) => JOBS.map(() => Math.floor(level / 5)),
});

const tell = (player: Player) => player.send(ClanSkillCmd.MSG_INFO, learnedBy(player));

function learn(player: Player, job: number, node?: number): void {
  const learned = learnedBy(player);
  // `node` is left out for the base chain, so a missing node skips this condition and selects the
  // base row below.
  if (node) need(stepsOf(learned, job) >= parameter(SkillGp.PVP_OPENS), ClanCode.SKILL_BASE_FIRST);
  const next = need(nextRow(learned, job, node), ClanCode.SKILL_MAX);
  const obstacle = obstacleTo(learned, next);
  need(!obstacle, obstacle);
  // Gold and contribution are checked one by one, so that each shortage has its own answer. `pay`
  // then takes both cost lists in one go, before any progress is written.
  for (const cost of next.cost1) {
    needGoods(player, cost, cost.dwBaseId === Coin.GOLD ? ClanCode.NO_GOLD : ClanCode.NO_CONTRIBUTION);
  }
  pay(player, [next.cost1, next.cost2], ClanCode.SKILL_NO_ITEM);
  if (node) {
    // The old entry of this job and node is dropped before the new one is added, so a node never
    // stands in the list twice.
    const others = learned.pvpskillinfos.filter(({ jobtype, skillid }) => jobtype !== job || skillid !== node);
    learned.pvpskillinfos = [...others, { jobtype: job, skillid: node, level: next.lev }];
  } else learned.normalskillorders[job] = next.order;
}

function forget(player: Player, job: number, page: number): void {
  const learned = learnedBy(player);
  // Price and refund must be worked out while the record still holds what is to be forgotten; the
  // lines below clear it and raise the reset count.
  const { price, items: back } = need(resetOf(learned, job, page, parameter), ClanCode.NOTHING_TO_RESET);
  pay(player, [Coin.YB, price], ClanCode.RESET_PRICE);
  if (page === SkillPage.BASE) learned.normalskillorders[job] = 0;
  else learned.pvpskillinfos = learned.pvpskillinfos.filter(({ jobtype }) => jobtype !== job);
  (page === SkillPage.BASE ? learned.normalskillresetcount : learned.pvpskillresetcount)[job]!++;
  // contribution that comes back was counted when it was earned
  giveBack(player, back);
}

/** What members learn for the heroes of each job. It stays theirs, but holds only while they are in a guild. */
export const clanSkill: Feature = {
  ...clanManners,
  enter: tell,

  requests: {
    [ClanSkillCmd.REQ_OPERATE](player, { clanskilltype: page, jobtype: job, skillid, opttype }) {
      const isReset = opttype === SkillOpt.RESET;
      needGuild(player);
      need(JOBS.includes(job) && (page === SkillPage.BASE || page === SkillPage.PVP));
      if (isReset) forget(player, job, page);
      else learn(player, job, page === SkillPage.PVP ? need(PVP_NODES.find((node) => node === skillid)) : undefined);
      tell(player);
      did(player, 'strengthChanged');
      player.result(ClanCmd.MSG_CODE, isReset ? ClanCode.RESET : ClanCode.SKILL_RAISED);
    },
  },

  owns: (person) => ({ normalclanskillinfo: chainsOf(person) }),
  inDuels(person, hero) {
    // A resident gets no rows, so the chains that `chainsOf` shows for him add nothing in a duel.
    // A player outside a guild keeps his record, but it is not read here.
    const rows = person instanceof Resident || !guildOf(person) ? [] : learnedNodes(learnedBy(person), jobOf(hero));
    return { attrs: rows.flatMap(({ attrs }) => attrs), skills: rows.flatMap(({ skillEn }) => skillEn ?? []) };
  },

  veteran(player) {
    const learned = learnedBy(player);
    learned.normalskillorders = [33, 30, 26, 24, 20];
    learned.pvpskillinfos = [2, 1, 1, 1].map((level, i) => ({ jobtype: 0, skillid: i + 1, level }));
    give(player, skills.all.find(({ cost2 }) => cost2.length)!.cost2);
  },
};

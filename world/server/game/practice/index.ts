/*
 * Runs the trial tower: challenges, sweeps, bought attempts, targets and the ranking of climbers.
 * One record lasts and holds the highest floor with its rounds and time, and another counts the
 * attempts of the day. All requests come in by one command, and QUERIES picks the method for each
 * and the message for its refusal. A challenge is either won at once by sheer power or fought
 * through climbing, and both ways meet in win, which raises the record and picks the prize, and in
 * tellOutcome, which reports it.
 */
import { MapActType } from '#features/map/MapActType';
import {
  BuyCode,
  ChaCode,
  PracticeTowerCmd as Cmd,
  DONE,
  InfoCode,
  PracticeType,
  TargetCode,
  WipeCode,
} from '#features/practice/PracticeTowerCmd';
import { PracticeTowerRwdTpl } from '#features/practice/PracticeTowerRwdTpl';
import { PracticeTowerTpl } from '#features/practice/PracticeTowerTpl';
import { attemptsOf, byClimb } from '#features/practice/towerRules';
import { RankID } from '#features/rank/RankID';
import { ShopGate } from '#features/shop/ShopCmd';
import type { Partly, pbQueryTower, pbTowerFightResult } from '#game/kyr/netconnection/command';
import { Mode, monsterSide, teamSide } from '../combat/index.ts';
import { FmtType, teamOf } from '../format/index.ts';
import {
  Coin,
  DAILY,
  did,
  FAILED,
  type Feature,
  FunID,
  facet,
  type Goods,
  give,
  kept,
  need,
  needOpen,
  type Person,
  type Player,
  parameter,
  pay,
  table,
  usedAfter,
} from '../kit/index.ts';
import { rankingOf } from '../rank/rankings.ts';
import { privilegeOf, VipPrivilegeType } from '../vip/index.ts';
import { figureOf, reachOf, skips } from './climbing.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** For the first time. */
    clearedTowerFloor: { floor: number };
    /** A challenge or a sweep of the trial tower, however it ends. */
    triedTower: Plain;
  }
}

const floors = table(PracticeTowerTpl);
const targets = table(PracticeTowerRwdTpl);

/** The highest floor with the rounds that it took and when that was, and the last target that was claimed. */
const towerOf = kept('practice', () => ({ record: 0, round: 0, triggertime: 0, claimed: 0 }));
/**
 * A new day does not simply begin at zero: usedtime is worked out from the free, bought and used
 * numbers of the last record. The 0 stands where attempts passes the player's privilege, so that
 * is left out here.
 */
const todayOf = kept(
  'practice.today',
  () => ({ usedtime: 0, buyedtime: 0, wipetime: 0 }),
  DAILY,
  (last) => ({ usedtime: usedAfter(attemptsOf(last, parameter, 0).free, last.buyedtime, last.usedtime) }),
);

/**
 * A floor may have several battles, each with its own power. Residents are measured by the first
 * alone.
 */
const asked = floors.all.map(({ recommandCP }) => recommandCP[0]!);

/**
 * Players and residents give the same three values, so rankingFor can list both without asking
 * which is which.
 */
const climbOf = facet<{ record: number; round: number; triggertime: number }>('practice', {
  player: towerOf,
  resident: (resident, chance) => ({
    record: reachOf(resident, chance, asked),
    round: chance.between(4, 14),
    triggertime: resident.zone.startOf(resident.day) - chance.between(1, 80_000),
  }),
});

export const towerFloorOf = (person: Person): number => climbOf(person).record;

export const trialPrizes = (): Goods => [
  floors.all.map(({ first4Com, rwd4MopUp }) => [first4Com, rwd4MopUp]),
  targets.all.map(({ rwd }) => rwd),
];

/**
 * Worked out at each call from today's counters and the present privilege, so a privilege that has
 * just grown counts at once.
 */
const attempts = (player: Player) =>
  attemptsOf(todayOf(player), parameter, privilegeOf(player, VipPrivilegeType.PRACTICE_TOWER));

function rankingFor({ zone }: Player) {
  const climbers = rankingOf(zone, RankID.TOWER).map(({ person }) => {
    const { record, round, triggertime } = climbOf(person!);
    const { id: onlyid, name, sex: icon } = person!;
    return { onlyid, name, icon, zoneid: zone.id, record, round, triggertime, ...figureOf(person!) };
  });
  // The ranking itself goes by the floor alone, so the climbers are sorted again with their rounds
  // and times at hand. The sort works on the fresh list from map and leaves the ranking as it is.
  return { infos: climbers.sort(byClimb) };
}

function tell(player: Player): void {
  const { usedtime, buyedtime, wipetime } = todayOf(player);
  const { record, claimed } = towerOf(player);
  const state = { donetime: usedtime, buyedtime, wipetime, topfloor: record, targetindex: claimed };
  player.send(Cmd.RET_INFO_UI, { code: DONE, rankinfo: rankingFor(player), ...state });
}

/** Gives its prize: that of a sweep for a floor that was cleared before. */
function win(player: Player, floor: number, round: number): Goods {
  const { first4Com, rwd4MopUp } = floors.row(floor);
  // Goes by the record at this moment, not by what was true when the battle began. As the record
  // rises below, a first prize is paid once per floor, and clearing a floor again does not better
  // its rounds or time.
  if (floor <= towerFloorOf(player)) return rwd4MopUp;
  Object.assign(towerOf(player), { record: floor, round, triggertime: player.now });
  // Told after the record is written, so that whoever hears of it finds the new floor.
  did(player, 'clearedTowerFloor', { floor });
  return first4Com;
}

const standing = (player: Player) => ({ donetime: todayOf(player).usedtime, topfloor: towerFloorOf(player) });

/** Whoever has climbed also stands elsewhere in the ranking, which his client has had since it last looked at the tower. */
function tellOutcome(player: Player, outcome: Partly<pbTowerFightResult>): void {
  player.send(Cmd.RET_FIGHT_INFO, { ...standing(player), ...outcome });
  if (outcome.iswin && outcome.isfirst) player.send(Cmd.MSG_RANK_INFO, rankingFor(player));
}

/**
 * Bouts of 5 and 7 rounds count as 12, so a floor with several battles has one number in the
 * ranking.
 */
const roundsOf = (bouts: readonly { rounds: number }[]) => bouts.reduce((sum, { rounds }) => sum + rounds, 0);

/**
 * The ticket keeps isfirst from the start of the battle. By the time of the answer the record has
 * been raised, and the floor would no longer look new.
 */
const climbing = new Mode<{ queryfloor: number; isfirst: boolean }>('practice', {
  busy: ChaCode.BUSY,
  settle: (player, ending) =>
    ending.win ? { prize: win(player, ending.ticket.queryfloor, roundsOf(ending.bouts)) } : undefined,
  answer(player, { ticket, bouts }, { win: iswin, items: prizeitems }) {
    tellOutcome(player, { ...ticket, iswin, prizeitems, rounds: roundsOf(bouts) });
  },
});

/** The next floor takes no attempt. */
function challenge(player: Player, queryfloor: number): void {
  const top = towerFloorOf(player);
  // A missing floor means the top only for a player who has cleared as many floors as there are:
  // with 200 floors and a record of 200, asking for 201. This counts on floors being numbered from
  // 1 without gaps.
  const floor = need(floors.get(queryfloor), queryfloor > top && top === asked.length ? ChaCode.AT_TOP : ChaCode.OTHER);
  // With a record of 12, floor 13 may be tried and 14 may not.
  need(queryfloor <= top + 1, ChaCode.TOO_HIGH);
  const isfirst = queryfloor > top;
  need(isfirst || attempts(player).left, ChaCode.NO_ATTEMPTS);
  // Battle k is fought by the hunting team of slot k, and a single empty team among those needed
  // refuses the whole challenge.
  const teams = floor.insID.map((_, k) => teamOf(player, FmtType.HUNT_NORMAL[k]));
  need(
    teams.every(({ members }) => members.length),
    ChaCode.NO_TEAM,
  );
  // Must come before the attempt is counted, or a player who is still in a battle would lose one
  // for nothing.
  climbing.needIdle(player);
  // Spent before the battle, so a defeat costs an attempt as well.
  if (!isfirst) todayOf(player).usedtime++;
  did(player, 'triedTower');

  // Each team must have three times what its own battle asks: 3000 for 1000. If one falls short,
  // all battles are fought.
  if (teams.every(({ power }, k) => skips(floor, power, floor.recommandCP[k]!))) {
    // No battle runs on this path, so the prize, the deed "fought" and the answer are all seen to
    // here. The floor's fmtCnt goes into the record as the rounds.
    const prizeitems = give(player, win(player, queryfloor, floor.fmtCnt));
    did(player, 'fought', { of: MapActType.PRACTICE_TOWER, win: true });
    tellOutcome(player, { queryfloor, isfirst, prizeitems, iswin: true, is_skip: true });
    return;
  }
  const setups = floor.insID.map((ins, k) => ({ ins, left: teamSide(teams[k]!), right: monsterSide(ins) }));
  player.result(Cmd.RET_CHA, DONE);
  if (setups.length === 1) climbing.fight(player, setups[0]!, { queryfloor, isfirst });
  else climbing.fightSeries(player, setups, 'all', { queryfloor, isfirst });
}

function buy(player: Player): void {
  // The price is read before the counter rises, so it is that of the purchase now being made. The
  // answer carries the raised number.
  const { buyable, price } = attempts(player);
  need(buyable, BuyCode.NONE_LEFT);
  pay(player, [Coin.YB, price], BuyCode.NO_DIAMONDS);
  player.result(Cmd.RET_TIME_BUY, DONE, { parm1: ++todayOf(player).buyedtime });
}

function sweep(player: Player, floor: number): void {
  const { rwd4MopUp } = need(floors.get(floor), WipeCode.NO_FLOOR);
  need(floor <= towerFloorOf(player), WipeCode.NOT_CLEARED);
  need(attempts(player).left, WipeCode.NO_ATTEMPTS);
  const today = todayOf(player);
  // A sweep raises two counters: wipetime counts sweeps alone, while usedtime is shared with
  // repeated challenges and uses up the attempts.
  today.wipetime++;
  did(player, 'triedTower');
  // the client takes this number for all attempts that are used
  player.send(Cmd.RET_WIPE, { thecode: DONE, prizeitems: give(player, rwd4MopUp), daywipetime: ++today.usedtime });
}

/** Only the last claimed one is remembered, so those before it are given with it. */
function claim(player: Player, theindex: number): void {
  const tower = towerOf(player);
  // The inner need finds the target and the outer one compares its floor, so an unknown target and
  // one out of reach are refused with different codes.
  need(need(targets.get(theindex), TargetCode.NO_TARGET).recommandFloor <= tower.record, TargetCode.NOT_REACHED);
  need(theindex > tower.claimed, TargetCode.CLAIMED);
  // Must be picked before claimed is raised, or nothing would be left to give. With 3 claimed,
  // asking for 5 gives 4 and 5.
  const due = targets.all.filter(({ index }) => index > tower.claimed && index <= theindex);
  tower.claimed = theindex;
  const prizeitems = give(
    player,
    due.map(({ rwd }) => rwd),
  );
  player.send(Cmd.RET_PRACTICE_TOWER_RWD_GET, { thecode: DONE, prizeitems, theindex });
  player.send(Cmd.RET_RWD_GET, { reward: prizeitems });
}

/**
 * What one kind of query needs: grant carries it out, say sends its refusal, closed is the code
 * while the tower is not open, and other replaces a refusal that has no code of its own.
 */
interface Query {
  grant(player: Player, parm1: number): void;
  say(player: Player, code: number): void;
  closed: number;
  other: number;
}

/** All share one request, but each is refused in its own message and with its own codes. */
const QUERIES: Readonly<Record<number, Query>> = {
  [PracticeType.PRACTICE_UI]: {
    grant: tell,
    say: (player, code) => player.send(Cmd.RET_INFO_UI, { code }),
    closed: InfoCode.NOT_OPEN,
    other: InfoCode.OTHER,
  },
  [PracticeType.PRACTICE_CHA_REQ]: {
    grant: challenge,
    say: (player, code) => player.result(Cmd.RET_CHA, code),
    closed: ChaCode.NOT_OPEN,
    other: ChaCode.OTHER,
  },
  [PracticeType.RET_BUY_TIME]: {
    grant: buy,
    say: (player, code) => player.result(Cmd.RET_TIME_BUY, code),
    closed: BuyCode.NOT_OPEN,
    other: BuyCode.OTHER,
  },
  [PracticeType.REQ_WIPE]: {
    grant: sweep,
    say: (player, thecode) => player.send(Cmd.RET_WIPE, { thecode }),
    closed: WipeCode.OTHER,
    other: WipeCode.OTHER,
  },
  [PracticeType.REQ_RWD]: {
    grant: claim,
    say: (player, thecode) => player.send(Cmd.RET_PRACTICE_TOWER_RWD_GET, { thecode }),
    closed: TargetCode.OTHER,
    other: TargetCode.OTHER,
  },
};

/** The trial tower. */
export const practice: Feature = {
  enter: tell,
  newDay: tell,
  requests: {
    [Cmd.REQ_INFO](player, { querytype, parm1 }) {
      // A querytype without an entry fails here before anything else, and refused then answers it
      // with the plain result of the command.
      const query = need(QUERIES[querytype]);
      needOpen(player, FunID.PRACTICE_TOWER, query.closed);
      query.grant(player, parm1);
    },
  },
  refused(player, code, cmd, body) {
    // The code alone does not tell which query failed, so the type is read from the request's body
    // again.
    const query = QUERIES[(body as pbQueryTower).querytype];
    if (query) query.say(player, code === FAILED ? query.other : code);
    else player.result(cmd, code);
  },
  standing: { topFloor: towerFloorOf },
  shopGates: { [ShopGate.TOWER]: towerFloorOf },
  ranks: { [RankID.TOWER]: towerFloorOf },
  veteran(player) {
    // Set directly, without prizes or deeds. A claimed of 13 also closes all targets before it.
    Object.assign(towerOf(player), { record: 138, round: 9, triggertime: player.now, claimed: 13 });
  },
  wishes: {
    '爬塔/试炼之塔层数': {
      hint: '已通关的层数',
      grant(player, floor = 0) {
        need(!floor || floors.get(floor));
        // Only the climb is set: claimed stays as it was and no first prize is given. A floor of 0
        // passes the check above and clears the record.
        Object.assign(towerOf(player), { record: floor, round: 1, triggertime: player.now });
        did(player, 'clearedTowerFloor', { floor });
        tell(player);
      },
    },
  },
};

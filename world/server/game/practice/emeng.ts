/*
 * Runs a tower whose floors each ask for one battle per pack of monsters, every pack met by a
 * saved team of its own. The lasting record holds the highest floor, the teams and the claimed
 * targets, while the floors swept today are kept apart and start anew each day. Fights, sweeps and
 * claims arrive by one command and are told apart by qtype. What changes the record ends in tell,
 * which sends the whole state again.
 */
import { Hold } from '#features/card/Hold';
import {
  EmengTowerCmd as Cmd,
  EmengCode,
  EmengFormatCode,
  EmengQuery,
  GP_SWEEPS,
} from '#features/practice/emeng/EmengTowerCmd';
import { EmengTowerRwdTpl, EmengTowerTpl } from '#features/practice/emeng/EmengTowerTpl';
import { RankID } from '#features/rank/RankID';
import { ShopGate } from '#features/shop/ShopCmd';
import type { pbSetFormation } from '#game/kyr/netconnection/command';
import { Mode, monsterSide, teamSide } from '../combat/index.ts';
import {
  asFormation,
  checkApart,
  checkTeam,
  FmtType,
  type LineUp,
  lineUpIn,
  lineUpOf,
  teamFrom,
} from '../format/index.ts';
import {
  DAILY,
  did,
  type Feature,
  FunID,
  facet,
  type Goods,
  kept,
  need,
  needCount,
  type Player,
  parameter,
  reward,
  table,
} from '../kit/index.ts';
import { reachOf } from './climbing.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    clearedNightmareFloor: { floor: number };
  }
}

/** The row of all its battles. */
const INS = 2030;
const MOST_TEAMS = 3;

const floors = table(EmengTowerTpl);
const targets = table(EmengTowerRwdTpl);
const towerOf = kept('emeng', () => ({ floor: 0, teams: [] as LineUp[], claimed: [] as number[] }));
const todayOf = kept('emeng.today', () => ({ swept: [] as number[] }), DAILY);

const asked = floors.all.map(({ cp1 }) => cp1);

export const nightmareFloorOf = facet('emeng', {
  player: (player) => towerOf(player).floor,
  // At level 60 and a roll of 100 the power is 50 × 3600 × 0.9 = 162,000, and the resident's floor
  // is the number of floors that ask no more than that.
  resident: (resident, chance) => reachOf(resident, chance, asked, 0.9),
});

export const nightmarePrizes = (): Goods => [
  floors.all.map(({ firstRwd, sweepRwd }) => [firstRwd, sweepRwd]),
  targets.all.map(({ rwd }) => rwd),
];

/** Those whose teams have another power than they were told. */
const stale = new WeakSet<Player>();

/**
 * Only the places are saved. The teams are built from them again at each call, so a battle or a
 * message does not work with an old power.
 */
const teamsOf = (player: Player) => towerOf(player).teams.map((lineUp) => teamFrom(player, lineUp));
const stands = ({ places }: LineUp, ids: readonly number[]) => places.some(({ id }) => ids.includes(id));

function tell(player: Player): void {
  const { floor, claimed } = towerOf(player);
  const teams = teamsOf(player).map((team, k) => asFormation(team, k + 1));
  player.send(Cmd.RET_EMENGTOWER_INFO, { indexVal: floor, saodang: todayOf(player).swept, teams, prizelogs: claimed });
}

function saveTeams(player: Player, wishes: readonly pbSetFormation[]): void {
  needCount(wishes.length, MOST_TEAMS, EmengFormatCode.WRONG);
  const lineUps = wishes.map((wish) => lineUpIn(player, wish));
  const codes = { NOBODY: EmengFormatCode.EMPTY_TEAM };
  checkApart(
    lineUps.map((lineUp) => checkTeam(player, lineUp, { codes })),
    codes,
  );
  // Replaced only once all teams have passed their checks, alone and together, so a refused wish
  // leaves the former teams standing.
  towerOf(player).teams = lineUps;
  tell(player);
}

/** A team that has lost its last hero is gone. */
function dismiss(player: Player, ids: readonly number[]): boolean {
  const tower = towerOf(player);
  if (!tower.teams.some((lineUp) => stands(lineUp, ids))) return false;
  for (const lineUp of tower.teams) lineUp.places = lineUp.places.filter(({ id }) => !ids.includes(id));
  // Later teams move up when one is gone. As team k meets pack k, the second team then faces the
  // first pack.
  tower.teams = tower.teams.filter(({ places }) => places.length);
  tell(player);
  return true;
}

/** Its client asks for no result. */
const climbing = new Mode<{ floor: number }>('emeng', {
  atOnce: true,
  settle(player, { win, ticket: { floor } }) {
    // The floor is raised before the deed is told, so that whoever hears of it already reads the
    // new one. A defeat leaves the record as it was.
    if (win) towerOf(player).floor = floor;
    if (win) did(player, 'clearedNightmareFloor', { floor });
    tell(player);
    return win ? { prize: floors.row(floor).firstRwd } : undefined;
  },
});

function fight(player: Player): void {
  // Only the floor after the highest cleared one can be fought. Past the last row there is none,
  // which means the top.
  const { index: floor, packs } = need(floors.get(towerOf(player).floor + 1), EmengCode.AT_TOP);
  const teams = teamsOf(player);
  // With fewer teams than packs the fight is refused, and teams beyond the packs stay out.
  // Monsters [[7, 2], [8, 1]] are written as "7_2|8_1".
  const setups = packs.map(({ monsters }, k) => ({
    ins: INS,
    left: teamSide(need(teams[k], EmengCode.TOO_FEW_TEAMS)),
    right: monsterSide(monsters.map((pair) => pair.join('_')).join('|')),
  }));
  climbing.fightSeries(player, setups, 'all', { floor }, (results, win) =>
    player.send(Cmd.RET_EMENGTOWER_CHA, { results, win, downIndex: floor, teamNum: packs.length }),
  );
}

function sweep(player: Player, wished: readonly number[]): void {
  const { swept } = todayOf(player);
  const rows = wished.map((floor) => need(floor <= towerOf(player).floor && floors.get(floor), EmengCode.NOT_CLEARED));
  // The limit is on floors swept in a day: if it were 5 with 3 swept, a wish for 2 more would pass
  // and one for 3 would be refused as a whole.
  needCount(rows.length, parameter(GP_SWEEPS) - swept.length, EmengCode.NO_SWEEPS);
  swept.push(...wished);
  reward(
    player,
    rows.map(({ sweepRwd }) => sweepRwd),
  );
  tell(player);
}

/** The client takes all below the highest claimed one for claimed, so they are given with it. */
function claim(player: Player, wished: readonly number[]): void {
  const { floor, claimed } = towerOf(player);
  // The 0 keeps an empty wish from turning into minus infinity.
  const last = need(targets.get(Math.max(0, ...wished)), EmengCode.NOT_CLAIMABLE);
  // With 1 and 2 claimed, a wish for 4 gives 3 and 4. Only the last one's floor is compared below,
  // which relies on later targets asking for no lower floors.
  const due = targets.all.filter(({ index }) => index <= last.index && !claimed.includes(index));
  need(due.length && last.recommandFloor <= floor, EmengCode.NOT_CLAIMABLE);
  claimed.push(...due.map(({ index }) => index));
  reward(
    player,
    due.map(({ rwd }) => rwd),
  );
  tell(player);
}

/** The nightmare tower. */
export const emeng: Feature = {
  after: ['format'],
  funcId: FunID.EMENG_TOWER,
  enter: tell,
  newDay: tell,
  requests: {
    [Cmd.REQ_EMENGTOWER_FORMAT]: (player, { formations }) => saveTeams(player, formations),
    [Cmd.REQ_EMENGTOWER_FIGHT](player, { qtype, parm1 }) {
      if (qtype === EmengQuery.SWEEP) return sweep(player, parm1);
      if (qtype === EmengQuery.CLAIM) return claim(player, parm1);
      need(qtype === EmengQuery.FIGHT);
      fight(player);
    },
  },
  dismiss,
  deeds: {
    lostHeroes: (player, { heroes }) =>
      void dismiss(
        player,
        heroes.map(({ cardonlyid }) => cardonlyid),
      ),
    strengthChanged(player) {
      // Only marked here, because strength can change several times in one go. afterwards then
      // sends the teams once, and delete tells whether there was a mark.
      if (player.entered && towerOf(player).teams.length) stale.add(player);
    },
  },
  afterwards(player) {
    if (stale.delete(player)) tell(player);
  },
  holds: (player, { cardonlyid }) =>
    towerOf(player).teams.some((lineUp) => stands(lineUp, [cardonlyid])) ? Hold.IN_NIGHTMARE : Hold.NONE,
  shopGates: { [ShopGate.EMENG_TOWER]: nightmareFloorOf },
  ranks: { [RankID.EMENG_TOWER]: nightmareFloorOf },
  veteran(player) {
    // Cloned because dismiss writes new places into a line-up. A shared one would change the
    // hunting team as well.
    const teams = FmtType.HUNT_NORMAL.slice(0, 2).map((type) => structuredClone(lineUpOf(player, type)));
    Object.assign(towerOf(player), { floor: 28, teams, claimed: [1, 2, 3] });
  },
  wishes: {
    '爬塔/噩梦之塔层数': {
      hint: '已通关的层数',
      grant(player, floor = 0) {
        // 0 passes without a row, so a wish can also set the tower back to its start.
        need(!floor || floors.get(floor));
        towerOf(player).floor = floor;
        did(player, 'clearedNightmareFloor', { floor });
        tell(player);
      },
    },
  },
};

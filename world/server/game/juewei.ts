import { JueweiCmd, JueweiOper } from '#features/juewei/JueweiCmd';
import { peerageRow, peerageRows } from '#features/juewei/jueweiRules';
import { claimedAchievements } from './dailyTask.ts';
import {
  DAILY,
  did,
  type Feature,
  FunID,
  facet,
  type Goods,
  isOpen,
  kept,
  need,
  type Player,
  reward,
} from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** `of` is the new rank. */
    roseInPeerage: Plain;
  }
}

const Code = { DONE: 0, TASKS_LEFT: 1, CLAIMED: 2, AT_THE_TOP: 3 } as const;
/** Residents reach their first rank at about this level, and another every so many. */
const Residents = { FROM_LEVEL: 28, EVERY: 18 } as const;
const VETERANS_RANK = 4;

const stateOf = kept('juewei', () => ({ level: 0 }));
const todayOf = kept('juewei.today', () => ({ claimed: [] as number[] }), DAILY);
/** Those who know their rank. The others see nothing of the peerage. */
const told = new WeakSet<Player>();

const peerageOf = facet('juewei', {
  player: (player) => stateOf(player).level,
  resident({ level }, chance) {
    const due = Math.ceil((level - Residents.FROM_LEVEL) / Residents.EVERY) - chance.between(0, 1);
    return Math.max(0, Math.min(due, peerageRows().length - 1));
  },
});

function tell(player: Player): void {
  if (!isOpen(player, FunID.JUEWEI)) return;
  const { level } = stateOf(player);
  told.add(player);
  // the reward of a rank comes with it, so the bits of all ranks up to his are set
  player.send(JueweiCmd.MSG_INFO, { level, gradeprize: 2 ** (level + 1) - 2, dailyprize: todayOf(player).claimed });
}

function tellOnceOpen(player: Player): void {
  if (!told.has(player)) tell(player);
}

function rankUp(player: Player): void {
  const state = stateOf(player);
  const { level, task, rwd } = need(peerageRow(state.level + 1), Code.AT_THE_TOP);
  need(
    task.every((index) => claimedAchievements(player).includes(index)),
    Code.TASKS_LEFT,
  );
  // what the old rank pays today can't be claimed from the new one
  const owed = hasDaily(player) ? takeDaily(player) : [];
  state.level = level;
  reward(player, [rwd, owed]);
  did(player, 'roseInPeerage', { of: level });
  did(player, 'strengthChanged');
}

const hasDaily = (player: Player) => !todayOf(player).claimed.includes(stateOf(player).level);

function takeDaily(player: Player): Goods {
  const { level } = stateOf(player);
  todayOf(player).claimed.push(level);
  return peerageRow(level)!.dailyRwd;
}

function claimDaily(player: Player): void {
  need(hasDaily(player), Code.CLAIMED);
  reward(player, takeDaily(player));
}

/** Ranks that are earned by achievements, strengthen all heroes, and pay something each day. */
export const juewei: Feature = {
  funcId: FunID.JUEWEI,
  enter: tell,
  newDay: tell,
  afterwards: tellOnceOpen,
  unclaimed: [
    {
      name: '爵位每日奖励',
      period: DAILY,
      goods: (player) => (isOpen(player, FunID.JUEWEI) && hasDaily(player) ? takeDaily(player) : []),
    },
  ],

  requests: {
    [JueweiCmd.REQ_OPER](player, { eType }) {
      need(eType === JueweiOper.RANK_UP || eType === JueweiOper.DAILY_REWARD);
      (eType === JueweiOper.RANK_UP ? rankUp : claimDaily)(player);
      tell(player);
      player.result(JueweiCmd.REQ_OPER, Code.DONE);
    },
  },

  setsTask: (player, index) => peerageRow(stateOf(player).level + 1)?.task.includes(index) ?? false,
  look: (person) => ({ peeragelevel: peerageOf(person) }),
  owns: (person) => ({ simpleinfo: { peeragelevel: peerageOf(person) } }),

  wishes: {
    '角色/爵位': {
      hint: '爵位等级，例如 5',
      grant(player, level = 0) {
        stateOf(player).level = need(peerageRow(level)).level;
        tell(player);
        did(player, 'strengthChanged');
      },
    },
  },
  veteran(player) {
    stateOf(player).level = VETERANS_RANK;
    claimedAchievements(player).push(
      ...peerageRows().flatMap(({ level, task }) => (level <= VETERANS_RANK ? task : [])),
    );
  },
};

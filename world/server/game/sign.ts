/*
 * Keeps a calendar of rewards that moves on only when the player comes, so days he misses don't
 * count. Each day has a free reward, due at once, and a paid one that becomes due when that day's
 * payments reach the sum in its row. The last entry in `days` is taken for today, so `cameIn` has
 * to add it before payments are looked at. When a round is full, the next arrival begins another.
 */
import { SignCmd, SignCode, SignPrize, SignState } from '#features/sign/SignCmd';
import { SignTpl } from '#features/sign/SignTpl';
import { rowsOfRound } from '#features/sign/signRules';
import { did, type Feature, FunID, kept, need, needRoom, type Player, reward, table, tally } from './kit/index.ts';
import { sendMail } from './mail/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    signedIn: Plain;
  }
}

const { SHUT, DUE, CLAIMED } = SignState;

const rows = table(SignTpl);

/** The days of this round on which the player was there, each with the states of its two rewards. */
const calendarOf = kept('sign', () => ({ round: 1, days: [] as [free: number, paid: number][] }));

function tell(player: Player): void {
  const { round, days } = calendarOf(player);
  const infos = days.map(([state0, state1]) => ({ state0, state1 }));
  player.send(SignCmd.INFO, { round, day: days.length, recharge: tally(player, 'recharged', 'today'), infos });
}

function notePayments(player: Player): void {
  const { round, days } = calendarOf(player);
  // Before the first arrival there is no entry. The condition then fails at its first part, and no
  // row is looked up for day -1.
  const today = days.at(-1);
  const paid = tally(player, 'recharged', 'today');
  // The day's total counts, so several small payments add up. Only a shut reward becomes due, so a
  // claimed one can't be opened again by paying more.
  if (today?.[SignPrize.PAID] === SHUT && paid >= rowsOfRound(round)[days.length - 1]!.rmb) today[SignPrize.PAID] = DUE;
  tell(player);
}

/** After the last round the first comes again. What wasn't claimed goes by mail. */
function beginNextRound(player: Player): void {
  const calendar = calendarOf(player);
  // Needs a calendar with an entry for every row of the round, which `cameIn` makes sure of. A day
  // on which both rewards are still due puts its goods in the mail twice.
  const goods = rowsOfRound(calendar.round).flatMap(({ rwd }, i) =>
    calendar.days[i]!.filter((state) => state === DUE).map(() => rwd),
  );
  if (goods.length)
    sendMail(player, { title: '签到奖励补发', text: '上一轮有几天的奖励你忘了领。阿盏替你记着呢。', goods });
  calendar.round = calendar.round < rows.all.at(-1)!.round ? calendar.round + 1 : 1;
  calendar.days = [];
}

/** A reward for each day on which the player comes, and the same again if he pays on that day. */
export const sign: Feature = {
  funcId: FunID.SIGN,
  closed: SignCode.NOT_OPEN,
  enter: tell,
  deeds: {
    cameIn(player) {
      const calendar = calendarOf(player);
      // The round changes on the next arrival and not with its last claim, so the rewards of the
      // last day can still be fetched until then.
      if (calendar.days.length >= rowsOfRound(calendar.round).length) beginNextRound(player);
      calendar.days.push([DUE, SHUT]);
      notePayments(player);
    },
    recharged: notePayments,
  },
  requests: {
    [SignCmd.CLAIM](player, { type, days: index }) {
      const { round, days } = calendarOf(player);
      const { rwd } = need(rowsOfRound(round)[index], SignCode.NO_REWARD);
      const states = need(days[index], SignCode.TOO_FEW_DAYS);
      need(states[type] !== CLAIMED, SignCode.CLAIMED_BEFORE);
      need(states[type] === DUE, SignCode.NO_REWARD);
      needRoom(player, rwd, SignCode.BAG_FULL);
      // Marked only after the room is checked, so a full bag leaves the reward due.
      states[type] = CLAIMED;
      reward(player, rwd);
      if (type === SignPrize.FREE) did(player, 'signedIn');
      tell(player);
      player.result(SignCmd.CLAIM, SignCode.CLAIMED);
    },
  },
  veteran(player) {
    // Ten days gone by with the free reward claimed, the tenth with its paid one still due; today
    // follows as the eleventh.
    const past = Array.from({ length: 10 }, (_, i): [number, number] => [CLAIMED, i === 9 ? DUE : SHUT]);
    calendarOf(player).days = [...past, [DUE, SHUT]];
  },
};

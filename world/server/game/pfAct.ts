import { ROUND } from '#features/pfAct/clubRules';
import { PfActCmd, PfActCode, PfRow } from '#features/pfAct/PfActCmd';
import { PfActTpl } from '#features/pfAct/PfActTpl';
import { DAILY, type Feature, kept, need, type Player, reward, table } from './kit/index.ts';

const rows = table(PfActTpl);
const favours = rows.all.filter(({ rwd }) => rwd.length);
/** By the rows' ids. The club's tasks are those of a day. */
const everOf = kept('pfAct', () => ({ claimed: [] as number[], nextRound: 0 }));
const todayOf = kept('pfAct.today', () => ({ claimed: [] as number[] }), DAILY);

const recordOf = (player: Player, id: number) =>
  (PfRow.CLUB_TASKS.some((one) => one === id) ? todayOf : everOf)(player);

function tell(player: Player): void {
  const claimed = favours.filter(({ id }) => recordOf(player, id).claimed.includes(id));
  player.send(PfActCmd.UPDATE_INFO, { infos: claimed.map(({ fun, index }) => ({ val1: fun, val2: index, val3: 1 })) });
}

/** Rewards for favours to the host. Only the host knows that they were done, so the world just pays each once. */
export const pfAct: Feature = {
  enter: tell,
  newDay: tell,
  requests: {
    [PfActCmd.REQ_OPER](player, { qType }) {
      const { id, rwd } = need(favours.find(({ index }) => index === qType));
      const { claimed } = recordOf(player, id);
      need(!claimed.includes(id), PfActCode.CLAIMED_ALREADY);
      claimed.push(id);
      reward(player, rwd);
      tell(player);
    },
    /** Only the rewards for days in the club begin anew, and not before a round can have passed. */
    [PfActCmd.REQ_CLEAR_PRIZE](player, { types }) {
      const record = everOf(player);
      const ids: number[] = PfRow.CLUB_DAYS.filter((id) => types.includes(rows.row(id).index));
      need(ids.length && player.zone.day >= record.nextRound);
      record.nextRound = player.zone.day + ROUND;
      record.claimed = record.claimed.filter((id) => !ids.includes(id));
      tell(player);
    },
  },
};

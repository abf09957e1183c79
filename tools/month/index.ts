// Lives through a month of the game as somebody who comes every day and pays nothing: see README.md.
import { clearedOf, huntedStage } from '../../world/server/game/campaign.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { functions } from '../../world/server/game/kit/opening.ts';
import { levelOf } from '../../world/server/game/role.ts';
import { Regular } from './Regular.ts';

/**
 * A default steps in only for an argument left out: 45 alone means 45 days with seed 0.
 */
const [days = 30, seed = 0] = process.argv.slice(2).map(Number);
const me = new Regular(seed);
const { player } = me;

const closed = () => functions.all.filter(({ funcID }) => !me.isOpen(funcID));
const namesOf = (rows: readonly (typeof functions.all)[number][]) => rows.map(({ funcName }) => funcName).join('、');

function obstacle(): string {
  const { bossChlgLev, tollgateName } = huntedStage(player);
  return `${tollgateName} ${levelOf(player) < bossChlgLev ? `asks for level ${bossChlgLev}` : 'is too strong'}`;
}

/**
 * Taken before the first day is spent, so that what opens on day 1 is reported too.
 */
let [before, stoodFor] = [closed(), 0];
let stage = 0;
for (let day = 1; day <= days; day++) {
  me.spendDay();
  const after = closed();
  // Rows are compared by identity, which works because both lists are filtered from the same
  // functions.all.
  const opened = before.filter((row) => !after.includes(row));
  before = after;
  const cleared = clearedOf(player);
  // Days that end at stages 40, 40 and 40 give 0, 1 and 2. Any progress sets it back to 0, and so
  // does a hunted stage that does not lie beyond the cleared one.
  stoodFor = cleared === stage && cleared < huntedStage(player).id ? stoodFor + 1 : 0;
  stage = cleared;
  const numbers = [day, levelOf(player), cleared, powerOf(player)].map((number, i) =>
    String(number).padStart([3, 4, 4, 8][i]!),
  );
  console.log(`day${numbers[0]}  level${numbers[1]}  stage${numbers[2]}  power${numbers[3]}  ${namesOf(opened)}`);
  if (stoodFor) console.log(`        has stood still for ${stoodFor} day${stoodFor > 1 ? 's' : ''}: ${obstacle()}`);
}
/**
 * By now this holds what was still closed after the last day.
 */
const forPayers = before.filter(({ reqVip }) => reqVip);
const left = before.filter((row) => !forPayers.includes(row));
console.log(left.length ? `Still closed: ${namesOf(left)}` : 'Everything is open that costs no money.');
console.log(`Only for those who pay: ${namesOf(forPayers)}`);
// Ends the process at once, even if timers or open handles would keep it running.
process.exit();

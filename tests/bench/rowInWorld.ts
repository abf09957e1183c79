// A world in a process of its own, which tells how long it has taken to open its save, how much memory it has, and how long a
// player waits for each of some answers: `rowInWorld.ts FILE COUNT`, with so many of its players there.
import { ClanCmd } from '#features/clan/ClanCmd';
import { EndlessCmd } from '#features/EndlessPractice/EndlessCmd';
import { FriendCmd } from '#features/friend/FriendCmd';
import { RankCmd } from '#features/rank/RankCmd';
import { RankID } from '#features/rank/RankID';
import { GameServer } from '../../world/server/game/index.ts';
import { Store } from '../../world/server/Store.ts';
import { BarePlayer } from '../harness/BarePlayer.ts';
import { median } from './row.ts';

const ROUNDS = 100;
const [file = '', count = '0'] = process.argv.slice(2);

const start = performance.now();
const store = await Store.open(file);
const game = new GameServer({ store, log() {} });
const opening = performance.now() - start;

for (const { account } of game.roles.slice(0, Number(count))) new BarePlayer(game, account);
const anna = new BarePlayer(game);
const asks = [
  ...[RankID.CP, RankID.LEVEL, RankID.FIRE].map((type) => () => anna.ask(RankCmd.REQ_RANK_INFO, { type })),
  () => anna.ask(FriendCmd.REQ_REFRESH_REC),
  () => anna.ask(ClanCmd.REQ_CLAN_LIST),
  () => anna.ask(EndlessCmd.MSG_FIGHTTEAM),
];
const times: number[][] = asks.map(() => []);
for (let round = 0; round < ROUNDS; round++) {
  for (const [i, ask] of asks.entries()) {
    const begun = performance.now();
    ask();
    await store.saved();
    times[i]!.push(performance.now() - begun);
  }
}
process.send!({ opening, answers: times.map(median), memory: process.memoryUsage().rss / 2 ** 20 });
game.close();
store.close();
process.exit();

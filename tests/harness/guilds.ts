/*
 * Builds a small world of two guilds on one server without a network, through the commands a
 * client would send, and returns the players, both guild ids and a way to skip the clock.
 */
import { ClanCmd } from '#features/clan/ClanCmd';
import { guildOf } from '../../world/server/game/clan/guilds.ts';
import { Coin, give } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from './bare.ts';

/** Anna leads a guild, `ours`, with Bert in it, and Cora another one, `theirs`. */
export function twoGuilds() {
  const game = bareServer();
  const enter = (name: string) => {
    const one = new BarePlayer(game, name);
    setLevel(one.player, 70);
    give(one.player, [Coin.YB, 5000]);
    return one;
  };
  const [anna, bert, cora] = [enter('anna'), enter('bert'), enter('cora')];
  anna.ask(ClanCmd.REQ_CLAN_CREATE, { szClanName: '两盏灯', szNotice: '灯', levLimit: 1 });
  cora.ask(ClanCmd.REQ_CLAN_CREATE, { szClanName: '一盏灯', szNotice: '灯', levLimit: 1 });
  // Read only after both guilds have been asked for: the `!` relies on that, and Bert's request
  // needs the first id.
  const [ours, theirs] = [guildOf(anna.player)!.id, guildOf(cora.player)!.id];
  bert.ask(ClanCmd.REQ_CLAN_ADD, { clanID: ours });
  return { anna, bert, cora, ours, theirs, pass: (seconds: number) => game.clock.skip(seconds) };
}

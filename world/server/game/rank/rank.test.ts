import { expect, test } from 'vitest';
import { RankCmd } from '#features/rank/RankCmd';
import { HERO_RANKS, RankID } from '#features/rank/RankID';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { giveHero, raised } from '../card/index.ts';
import { heroKinds } from '../card/tables.ts';

test('who has got a better hero is ranked by it the next time that anybody asks', () => {
  const game = bareServer();
  const [anna, ben] = [new BarePlayer(game), new BarePlayer(game, 'ben')];
  const kind = heroKinds.all.find(({ camp }) => camp === HERO_RANKS.get(RankID.FIRE))!;
  const valueSeenWith = (level: number) => {
    const hero = raised(kind, level);
    giveHero(ben.player, hero.cardid, hero);
    anna.ask(RankCmd.REQ_RANK_INFO, { type: RankID.FIRE });
    const entry = anna.last(RankCmd.RET_RANK_INFO)!.info.find(({ guid }) => guid === ben.player.id);
    return Number(entry?.dwValue);
  };
  const first = valueSeenWith(200);
  expect(first).toBeGreaterThan(0);
  expect(valueSeenWith(240)).toBeGreaterThan(first);
});

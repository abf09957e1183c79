/*
 * Plays the arena in which three teams fight three others, from the choice of their order to the
 * season's rewards. `veteranWith` sets a player's points before the window is opened, since the
 * points decide whom he meets and what he sees. `standings` is the world's own table, so a test
 * can change it directly and then look at what the client shows. `faults.delay` slows the answers
 * down, to test taps that come before them. The last test watches that opening the preparation
 * doesn't set off costly sums.
 */
import { expect, test, vi } from 'vitest';
import { CsArenaCmd } from '#features/csArena/CsArenaCmd';
import { standings } from '../../world/server/game/csArena.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { DAY, mailsOf, neighbourOf, openMode, watch } from './series.ts';

const TICKET = 320011;

const openArena = (game: Game) => openMode(game, '三支队伍，和别的城比一比');

async function veteranWith(points: number): Promise<Game> {
  const game = await enterAsVeteran();
  // `join` hands back the player's entry in the table, and writing to it changes his standing.
  standings.join(game.player!).points = points;
  await openArena(game);
  return game;
}

test('teams fight in the order that was chosen, a win takes points, and a replay leads back', async () => {
  const game = await veteranWith(1000);
  await game.row('listPlayer', 0).tap('btnCha');
  const powers = () => game.rows('listLeftTeam').map((row) => row.find((text) => text.startsWith('战力')));
  const [first, second, third] = powers();
  const { faults } = game.world.game;
  faults.delay = 500;
  // Index 2 changes places with the team above it, which turns first, second, third into first,
  // third, second. The answer takes 500 ms, so the next tap, at 350 ms, falls into the wait and
  // must do nothing; the 1000 ms after it are enough for any answer to arrive.
  game.row('listLeftTeam', 2).tap('btnChange');
  await game.pass(350);
  // too soon: this would begin with the old order, and take that back
  game.row('listLeftTeam', 1).tap('btnChange');
  await game.pass(1000);
  faults.delay = 0;
  expect(powers()).toEqual([first, third, second]);
  await game.tap('btnFmt');
  // The formation window must follow the new order too: the second tab now holds the team that was
  // third.
  await game.tap('队伍2');
  expect(`战力：${game.read('labCP')}`).toBe(third);
  await game.tap('btnSave');
  expect(powers()).toEqual([first, third, second]);
  await game.tap('btnFight');
  // The score is noted as each battle starts: 0:0, 1:0, 2:0 means three battles, the first two
  // won. The last was fought by the team that was second before the change.
  expect(await watch(game, 'csArenaField')).toEqual(['0:0', '1:0', '2:0']);
  expect(`战力：${game.managers.csArenaField.lastChlgInfo!.leftside!.scoreVal}`).toBe(second);
  await game.pass(1000);
  await game.tap('btnReturnArena');
  expect(Number(game.read('labMyScore'))).toBeGreaterThan(1000);

  await game.tap('checkSkip');
  await game.tap('btnRecord');
  await game.row('listReport', 0).tap('btnLook');
  // a robot comes from no other server
  expect(game.row('listReport', 0).texts).toContain(game.read('labRightName'));
  await game.row('listReport', 0).tap('btnVedio');
  await watch(game, 'csArenaField', 1);
  // Two windows lie above the arena after the replay, and each Escape closes one.
  for (let windows = 2; windows; windows--) await game.press('Escape');
  await game.sees('今日免费挑战');
});

test('a player who is beaten sees at once what that has cost him', async () => {
  const game = await enterAsVeteran();
  const anna = await neighbourOf(game);
  await openArena(anna);
  expect(anna.read('labMyScore')).toBe('1000');
  // Anna has read her 1000 already and her window stays open during the attack. It isn't opened
  // again before the last check, so the loss must reach her by itself.
  standings.join(game.player!).points = 1000;
  await openArena(game);
  await game.row('listPlayer', anna.player!.name).tap('btnCha');
  await game.tap('btnFight');
  await anna.settle();
  expect(Number(anna.read('labMyScore'))).toBeLessThan(1000);
});

test('against the best, who hide a team, he loses nothing but his free challenges and then a ticket each', async () => {
  const game = await veteranWith(3000);
  await game.tap('checkSkip');
  const tickets = game.bag[TICKET]!;
  // Six defeats leave the points at 3000, use up the free challenges and take one ticket, so five
  // of them were free. `checkSkip` spares the watching, and the loot appears right after the tap.
  for (let i = 0; i < 6; i++) {
    await game.row('listPlayer', 0).tap('btnCha');
    expect(game.rows('listRightTeam').filter((row) => row.includes('????'))).toHaveLength(1);
    await game.tap('btnFight');
    await game.sees('战利品');
    await game.tap('btnExit');
  }
  expect([game.read('labMyScore'), game.read('labFree'), game.bag[TICKET]]).toEqual(['3000', '0', tickets - 1]);
});

test('who still lacks a team stays in the preparation', async () => {
  const game = await enterGame({ level: 120 });
  await openArena(game);
  await game.row('listPlayer', 0).tap('btnCha');
  await game.tap('btnFight');
  await game.floats('请先设置进攻阵容');
  await game.tap('btnFmt');
  await game.sees('保存阵容');
  await game.row('listCard', 0).tap();
  // A gray button still takes the tap, and the refusal tells what is lacking.
  expect(game.find('btnSave')).toMatchObject({ gray: true });
  await game.tap('btnSave');
  await game.floats('有队伍未上阵英雄，无法挑战');
});

test('the robots at the end of the ranking have their own faces', async () => {
  const game = await enterGame({ level: 120 });
  await openArena(game);
  await game.tap('btnRank');
  expect(game.row('listRank', '渡口学徒').find('imgHead')).toMatchObject({ resID: '2207.png' });
});

test('the overview of line-ups leads to the team that is seen there, also while others are empty', async () => {
  const game = await enterGame({ level: 120 });
  await game.tap('btnCard');
  // The wait of 500 ms leaves the overview open before the teams are known, so the choice of a
  // team must survive the answer.
  game.world.game.faults.delay = 500; // he is quicker than the answer that tells his teams
  await game.tap('btnFormat');
  await game.row('listFmt', '跨服竞技进攻').tap('队伍2');
  await game.row('listFmt', '跨服竞技进攻').tap('编 辑');
  await game.sees('布阵');
  const { teamIndex, saveCard } = game.managers.summitFormatManager;
  // '队伍2' has index 1, as the teams count from 0. The size is 3 although no hero has been placed:
  // empty teams have their entries as well.
  expect([teamIndex, saveCard.size]).toEqual([1, 3]);
});

test('a chest opens once, the weekend is a rest, and a skipped season pays', async () => {
  const game = await enterAsVeteran();
  await openArena(game);
  // Not awaited, so that two taps reach the chest before it has been answered; the reward must
  // still come once.
  game.row('listRwd', 0).tap('btnBox');
  await game.row('listRwd', 0).tap('btnBox');
  expect(await game.obtained()).toEqual(['钻石×40', '跨城积分×100']);
  await game.tap('btnFormat');
  await game.within('radioHide').tap('队伍3');
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  // Hiding the third team is sent as 3, counted from 1, while the radio button that shows it again
  // further down has index 2.
  expect(game.sentOf(CsArenaCmd.REQ_DEF)).toMatchObject([{ hidebit: 3 }]);
  await game.press('Escape');

  // Three days on it is the weekend: the countdown runs towards the next start, and the gray
  // button answers with the reason.
  await game.skip(3 * DAY);
  await game.pass(5000);
  await game.open(game.managers.csArenaManager);
  expect(game.read('labTimeType')).toBe('距离开始：');
  expect(game.row('listPlayer', 0).find('btnCha')).toMatchObject({ gray: true });
  await game.row('listPlayer', 0).tap('btnCha');
  await game.floats('周末为休赛日');
  // These points are set during the rest, and then two weeks pass at once with the ranking open.
  // The season's letter must come exactly once, and the open window must show the new season by
  // itself.
  standings.join(game.player!).points = 3000;
  await game.tap('btnRank');
  await game.skip(14 * DAY);
  await game.pass(5000);
  expect(mailsOf(game.player!).filter((title) => title === '跨服竞技场赛季奖励')).toHaveLength(1);
  // half of his points stay, but no place
  expect(game.within('boxMyInfo').texts).toContain('未上榜');

  // A new client in the same world has nothing of the old one's memory, so the hidden team must
  // come from the server.
  const later = await enterAsVeteran({ world: game.world });
  await openArena(later);
  await later.tap('btnFormat');
  expect(later.find('radioHide')).toMatchObject({ selectedIndex: 2 });
});

test('the heroes of six teams are shown without an attribute being worked out', async () => {
  const game = await veteranWith(3000);
  const { AttrProviders } = await import('#features/card/AttrProviders');
  // Both ways to an attribute sum are watched before the preparation opens. The three rows checked
  // below prove that the teams were really shown, without which a count of zero calls would mean
  // nothing.
  const sums = [vi.spyOn(AttrProviders, 'getInsAttrs'), vi.spyOn(AttrProviders, 'getInsAttrByCard')];
  await game.row('listPlayer', 0).tap('btnCha');
  expect(game.rows('listRightTeam')).toHaveLength(3);
  for (const sum of sums) expect(sum).not.toHaveBeenCalled();
});

/*
 * Plays the dungeon of lords and vassals through the client's windows, and checks what the screen
 * shows after the server has answered. Most of the tests start from inTheDungeon. Where a relation
 * has to change behind the player's back, they alter the zone's list of bonds directly, which
 * tells no client, and then see how the open window copes with it. Battles go through fight, which
 * ends them early, and delayed answers stand for a slow line.
 */
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { Coin, type Person } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** The veteran has a lord, two vassals and two free slots. */
async function inTheDungeon() {
  const game = await enterAsVeteran();
  await game.tap('btnAutoHuting');
  expect(game.hasDot('btnDilao')).toBe(true);
  await game.tap('btnDilao');
  return game;
}

interface Bond {
  vassal: Id;
  lord: Id;
  since: number;
}
/**
 * Hands out the zone's own list, which the tests change in place with unshift and splice. The
 * factory supplies an empty one if the zone has none yet.
 */
const bondsIn = ({ zone }: Person) => zone.state('dilao', () => ({ bonds: [] as Bond[] })).bonds;

/** As if it had come so while nobody was told. */
function bind(vassal: Person, lord: Person): void {
  // The new bond goes to the front, before an older one of the same vassal. A test below binds one
  // vassal twice and expects the second lord on the screen.
  bondsIn(vassal).unshift({ vassal: vassal.id, lord: lord.id, since: 0 });
}

async function fight(game: Game, ending: string): Promise<void> {
  const field = game.managers.dilaoFiled;
  await game.within('dilao4').tap('btnCha');
  // The battle is ended by hand, so it must have begun: before the first round there would be
  // nothing to finish.
  await game.until(() => field.curRound > 0, 'the first round');
  field.checkFinishChlg();
  await game.sees(ending);
  await game.tap('btnBack');
}

test('the veteran takes a vassal, whose tribute comes by the hour, and lets him go', async () => {
  const game = await inTheDungeon();
  await game.row('listPet', 4).tap();
  await game.floats('未开启');
  await game.row('listPet', 3).tap();
  await game.tap('btnCha');
  const offered = game.rows('listTarget').filter((texts) => texts.includes('暂无领主'));
  // The power is the text that follows its label in the row. Sorted by it, the first row is the
  // weakest of those without a lord.
  const powerOf = (texts: string[]) => Number(texts[texts.indexOf('战力') + 1]);
  const name = offered.sort((a, b) => powerOf(a) - powerOf(b))[0]![0]!;
  await game.row('listTarget', name).tap('cha');
  await game.sees('击败该玩家即可');
  await fight(game, `${name}成为了你的附庸`);
  // One point of energy is gone, 4 of 5, and the client has sent no result of the battle.
  expect([game.read('labTarName'), game.read('labPower'), game.sentOf(CombatCmd.REQ_CHLG_RET)]).toEqual([
    name,
    '4/5',
    [],
  ]);
  await game.sees('暂无贡品');

  // An hour and 100 seconds, so that a full hour of tribute is due.
  await game.skip(3_700_000);
  await game.open(game.managers.dilaoManager);
  // Not awaited, so that the second tap comes before the first is done with. Afterwards nothing
  // may be left to collect.
  game.tap('btnGet');
  await game.tap('btnGet');
  expect(await game.obtained()).toHaveLength(2);
  await game.sees('暂无贡品');
  await game.tap('btnCha');
  await game.tap('btnConfirm');
  await game.sees('牢房空着');

  // Tribute waiting in either of the other two cells would keep the dot lit, so both are emptied
  // as well.
  for (const cell of [0, 1]) {
    await game.row('listPet', cell).tap();
    await game.tap('btnGet');
    await game.obtained();
  }
  await game.press('Escape');
  // he is back at the idle fight, from where he has come
  expect(game.hasDot('btnDilao')).toBe(false);
  await game.skip(3_700_000);
  await game.pass(5000);
  expect(game.hasDot('btnDilao')).toBe(true);
});

test('a revolt sets him free, and energy is bought up to the limit of a day', async () => {
  const game = await inTheDungeon();
  await game.tap('btnRevolt');
  await game.sees('反叛领主');
  await fight(game, '恢复自由');
  await game.sees('你是自由身');
  const diamonds = game.wealth(Coin.YB);
  for (let i = 0; i < 5; i++) {
    await game.tap('imgAdd');
    await game.tap('btnConfirm');
  }
  await game.tap('imgAdd');
  await game.floats('已达到购买上限');
  // The revolt left 4 points, and five purchases make 9, above the usual 5. They cost 250 diamonds
  // together, and the sixth attempt costs nothing.
  expect([game.read('labPower'), game.wealth(Coin.YB)]).toEqual(['9/5', diamonds - 250]);
});

test('who has found a lord since he was listed as free is won by beating that one', async () => {
  const game = await inTheDungeon();
  const { zone } = game.player!;
  await game.row('listPet', 2).tap();
  await game.tap('btnCha');
  const [name] = game.rows('listTarget').find((texts) => texts.includes('暂无领主'))!;
  const [vassal, lord] = [zone.residents.find((one) => one.name === name)!, zone.residents[0]!];
  // The list on the screen was drawn before this and still shows him as free.
  bind(vassal, lord);
  await game.row('listTarget', name!).tap('cha');
  await game.sees('这位领主的附庸');
  expect(game.within('dilao4').read('labName')).toBe(lord.name);

  // and once more, with that one before him
  const other = zone.residents[1]!;
  bind(vassal, other);
  // The window still names the first lord. The challenge is refused and the new lord appears, so
  // that the next tap can start the battle.
  await game.within('dilao4').tap('btnCha');
  await game.floats('对方的领主变了，看清楚再打');
  expect(game.within('dilao4').read('labName')).toBe(other.name);
  await game.within('dilao4').tap('btnCha');
  await game.until(() => game.managers.dilaoFiled.curRound > 0, 'the first round');
});

test('who is set free while he prepares his revolt has nobody to fight any more', async () => {
  const lord = await enterGame({ level: 60 });
  const vassal = await enterGame({ world: lord.world, username: 'bert', level: 60 });
  bind(vassal.player!, lord.player!);
  for (const game of [lord, vassal]) await game.open(game.managers.dilaoManager);
  await vassal.tap('btnRevolt');
  await vassal.sees('反叛领主');
  await lord.tap('放 生');
  await lord.tap('btnConfirm');
  await vassal.seesNo('反叛领主');
  await vassal.sees('你是自由身');
});

test('the vassal whom he looks at stays before him when another one has gone', async () => {
  const game = await inTheDungeon();
  await game.row('listPet', 1).tap();
  const name = game.read('labTarName');
  const bonds = bondsIn(game.player!);
  // Takes away the first bond in which the player is the lord, so that the remaining vassals move
  // up while the second cell is chosen.
  bonds.splice(
    bonds.findIndex(({ lord }) => lord === game.player!.id),
    1,
  );
  // The splice told nobody, so the client has to ask before it can notice.
  game.managers.dilaoManager.askServer();
  await game.settle();
  expect(game.read('labTarName')).toBe(name);
});

test('targets that come late leave their window closed', async () => {
  const game = await inTheDungeon();
  await game.row('listPet', 2).tap();
  await game.tap('btnCha');
  // The answer needs three seconds, but the window is closed after one. The six seconds that
  // follow are enough for it to arrive.
  game.world.game.faults.delay = 3000;
  game.tap('btnRefresh');
  await game.pass(1000);
  game.press('Escape');
  await game.pass(6000);
  await game.seesNo('【关卡');

  // nor does he prepare for one whom he has just exchanged
  game.world.game.faults.delay = 600;
  await game.tap('btnCha');
  await game.sees('【关卡');
  await game.pass(100);
  // The row is tapped 300 ms later, while the old targets are still listed and the new ones are on
  // their way.
  game.tap('btnRefresh');
  await game.pass(300);
  game.row('listTarget', 0).tap('cha');
  await game.pass(2000);
  await game.seesNo('招募附庸');
});

/*
 * Covers the tools that keys open when the game is started with `DEBUG`, and that ordinary players
 * get none of them. Plain keys go through `game.press`, those with Ctrl through `pressCtrl`. The
 * skill editor is tested by its effect: on the row that `skillRow` returns, and on a report sent
 * to the client after the change.
 */
import { expect, test } from 'vitest';
import type { Sprite } from '#engine';
import { CombatCmd } from '#features/combat/CombatCmd';
import { ActionType } from '#features/combat/CombatConst';
import { detailsOf } from '#features/combat/report';
import type { pbFightResult } from '#game/kyr/netconnection/command';
import { card, heroesOf } from '../../world/server/game/card/index.ts';
import { randomBattle } from '../harness/battles.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

const DEBUG = { args: { debug: 'true' } };
/** An effect that no skill has. */
const CRUMBLING = 1237;
const TOWER = 2002;

async function pressCtrl(game: Game, key: string): Promise<void> {
  // Emitted on the stage itself, since the event has to carry `ctrlKey`; the time that passes lets
  // a window open.
  game.engine.stage.emit('keydown', { key, ctrlKey: true });
  await game.pass(200);
}

test('players have no shortcuts', async () => {
  const game = await enterGame();
  await game.press('a');
  await pressCtrl(game, 'c');
  await game.seesNo('字符串查找');
  await game.seesNo('技能表现');
});

test('a text is found by its number, with the answers that show it', async () => {
  const game = await enterGame(DEBUG);
  await game.press('a');
  await game.sees('字符串查找');
  await game.write('iStr', '1911');
  await game.press('e');
  await game.seesNo('object');
  await game.row('listRst', '下一关').tap('btnUsed');
  await game.floats('没有被引用');
  await game.write('iStr', '10001');
  await game.row('listRst', '10001:').tap('btnUsed');
  // The references are three numbers with dots between them, the last of which may be negative, as
  // in 12.3.-1.
  expect(game.rows('listRst')[0]).toContainEqual(expect.stringMatching(/^\d+\.\d+\.-?\d+$/));
});

test('the editor changes the row that battles read, and puts it back after any number of changes', async () => {
  const game = await enterGame(DEBUG);
  const { skillRow } = await import('#features/combat/skillRows');
  // A copy, so that edits to the row cannot change the values it is compared with at the end.
  const before = { ...skillRow(210102, 2) };
  await pressCtrl(game, 'c');
  await game.tap('btnEditSkill');
  await game.tap('btnModSkill');
  // Refused, as no skill has been loaded yet. An id without a row is refused as well, before the
  // real one is entered.
  await game.floats('需先加载技能表数据');
  await game.write('iSkillID', '0');
  await game.tap('btnLoadSkillTpl');
  await game.floats('无法查到技能信息，确认id是否正确');
  await game.write('iSkillID', '210102');
  await game.tap('btnLoadSkillTpl');
  await game.row('listSkillArgs', '伤害延时').write('iArgValue', '100|250');
  await game.tap('btnModSkill');
  // Typed text is turned into the type of the column: 81.5 is kept as 81, and 100|250 above
  // becomes the list [100, 250].
  await game.row('listSkillArgs', '击退距离').write('iArgValue', '81.5');
  await game.tap('btnModSkill');
  expect(skillRow(210102, 2)).toMatchObject({ dmgDelay: [100, 250], repulseDis: 81 });
  // One reset takes back both changes, not just the last.
  await game.tap('btnRestSkill');
  expect(skillRow(210102, 2)).toEqual(before);
});

test('the next battle shows an effect that the editor has given to a skill, and a key ends it', async () => {
  const game = await enterAsVeteran(DEBUG);
  const report = randomBattle(7, { ins: TOWER, size: 2 }).report as pbFightResult;
  // Takes the skill from the report that will be played, so the edited one is sure to occur in it.
  const { id } = detailsOf(report).find(({ detailType, tmpid }) => detailType === ActionType.SKILL && tmpid === 1)!;
  await pressCtrl(game, 'c');
  await game.tap('btnEditSkill');
  await game.write('iSkillID', String(id));
  await game.tap('btnLoadSkillTpl');
  await game.row('listSkillArgs', '施法特效').write('iArgValue', `${CRUMBLING}_0_0`);
  await game.tap('btnModSkill');
  await game.tap('btnClose');

  // Hands the client the finished report directly, after the edit, without a fight being asked
  // for.
  game.player!.send(CombatCmd.INFO_COMBAT, report);
  // Searches the whole tree of the stage. Not every node has a `resID`, hence the check, and
  // `Number` lets it match as text too.
  const plays = (node: Sprite): boolean =>
    ('resID' in node && Number(node.resID) === CRUMBLING) || node.children.some(plays);
  await game.until(() => plays(game.engine.stage), 'the effect');
  const field = game.managers.combatChlgManager.curField!;
  await game.press('k');
  expect(field.combating).toBe(false);
});

test("the add-on shows the server's sums for a hero", async () => {
  const game = await enterAsVeteran(DEBUG);
  const { cardonlyid: onlyid } = heroesOf(game.player!)[0]!;
  // Calls the server's command by its name, for the first hero; the window then opens without a
  // tap.
  card.wishes!['英雄/查看服务器属性']!.grant(game.player!, onlyid);
  await game.sees(`英雄 ${onlyid}`);
  expect(game.rows('listAttr').length).toBeGreaterThan(3);
});

test('the shortcuts open their windows and tell what they know', async () => {
  const game = await enterAsVeteran(DEBUG);
  const { godCastManager, relicmanager, summon, duanCompetitionHallMan, zgtmManager, collectionManager } =
    game.managers;
  const windows = { c: godCastManager, h: relicmanager, j: summon, l: duanCompetitionHallMan, n: zgtmManager };
  for (const [key, manager] of Object.entries(windows)) {
    await game.press(key);
    await game.until(() => manager.isOpen, `the window of ${key}`);
  }
  await pressCtrl(game, 'd');
  await game.until(() => collectionManager.isOpen, 'the museum');
  // Starts from the lower limit: turning down must stay at 0 and still tell the volume, and one
  // step up gives 0.01.
  game.engine.sound.music.volume = 0;
  await pressCtrl(game, 'ArrowLeft');
  expect(game.floated).toContain('音乐音量：0');
  await pressCtrl(game, 'ArrowRight');
  expect(game.engine.sound.music.volume).toBe(0.01);
  // without a battle or a guide these have nothing to do
  for (const key of 'kmq') await game.press(key);
  await game.press('g');
  await game.sees('当前引导id:无');
});

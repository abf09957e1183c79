import { expect, test } from 'vitest';
import { card, heroesOf } from '../../world/server/game/card/index.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

const DEBUG = { args: { debug: 'true' } };

async function pressCtrl(game: Game, key: string): Promise<void> {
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
  expect(game.rows('listRst')[0]).toContainEqual(expect.stringMatching(/^\d+\.\d+\.-?\d+$/));
});

test('the editor changes the row that battles read, and puts it back after any number of changes', async () => {
  const game = await enterGame(DEBUG);
  const { skillRow } = await import('#gamePlay/proxys/renderImpl/sysImple/Managers/combat/skillRows');
  const before = { ...skillRow(210102, 2) };
  await pressCtrl(game, 'c');
  await game.tap('btnEditSkill');
  await game.tap('btnModSkill');
  await game.floats('需先加载技能表数据');
  await game.write('iSkillID', '0');
  await game.tap('btnLoadSkillTpl');
  await game.floats('无法查到技能信息，确认id是否正确');
  await game.write('iSkillID', '210102');
  await game.tap('btnLoadSkillTpl');
  await game.row('listSkillArgs', '伤害延时').write('iArgValue', '100|250');
  await game.tap('btnModSkill');
  await game.row('listSkillArgs', '击退距离').write('iArgValue', '81.5');
  await game.tap('btnModSkill');
  expect(skillRow(210102, 2)).toMatchObject({ dmgDelay: [100, 250], repulseDis: 81 });
  await game.tap('btnRestSkill');
  expect(skillRow(210102, 2)).toEqual(before);
});

test("the add-on shows the server's sums for a hero", async () => {
  const game = await enterAsVeteran(DEBUG);
  const { cardonlyid: onlyid } = heroesOf(game.player!)[0]!;
  card.wishes!['英雄/查看服务器属性']!.grant(game.player!, onlyid);
  await game.sees(`英雄 ${onlyid}`);
  expect(game.rows('listAttr').length).toBeGreaterThan(3);
});

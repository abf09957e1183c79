/*
 * Follows a skin from its item to the battlefield, and looks at what a player without it sees. The
 * client's card and the model it draws are held against the fighter that the server builds from
 * the team, so a skin that is worn on one side alone would be noticed. The later tests check the
 * sale and the rows of skills, where a skin may alter the look and nothing more.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { giveHero } from '../../world/server/game/card/index.ts';
import { teamSide } from '../../world/server/game/combat/index.ts';
import { powerOf, teamOf } from '../../world/server/game/format/index.ts';
import { enterGame } from '../harness/index.ts';

/**
 * The server knows the skin as 8 on its fighter, while the client draws it as model 25041; one
 * piece of 340008 activates it.
 */
const [LAMP_BEARER, HIS_SKIN, ITS_MODEL, ITS_ITEM, SILK] = [2504, 8, 25041, 340008, 341001];

/**
 * The dot has to be read on the hero's page, before btnFashion leaves it. With the skin's item in
 * the bag it is lit, without it dark.
 */
async function atSkin(items: Record<number, number>) {
  const game = await enterGame({ level: 40, items });
  const card = game.managers.cardBagManager.Cards.find(({ Sign }) => Sign === LAMP_BEARER)!;
  game.managers.cardMain.openCard(card);
  await game.sees('重生');
  const hadDot = game.hasDot('btnFashion');
  await game.tap('btnFashion');
  await game.tap('btnright');
  return { game, card, hadDot };
}

test('a skin counts while it is worn, grows with its levels, and is what its hero fights in', async () => {
  const { game, card, hadDot } = await atSkin({ [ITS_ITEM]: 1, [SILK]: 15 });
  const { ModelType } = await import('#features/card/ModelType');
  // Built anew from the team at each call, so it shows what the server would send into battle at
  // that moment.
  const fighter = () => teamSide(teamOf(game.player!)).fighters.find(({ sign }) => sign === LAMP_BEARER)!;
  const plain = card.Cp;
  expect(hadDot).toBe(true);
  await game.tap('激 活');
  await game.tap('确 定');
  await game.floats('皮肤激活成功');
  // Owning the skin adds no power; wearing it does.
  expect(card.Cp).toBe(plain);

  await game.tap('穿 戴');
  const worn = card.Cp;
  expect(worn).toBeGreaterThan(plain);
  expect([ModelType.getModelID(card.CardID), fighter().skin]).toEqual([ITS_MODEL, HIS_SKIN]);

  await game.tap('btnUpgrade');
  await game.tap('btnGet');
  // The 15 silk pay for one level. The second tap finds too little, so the level stays at 1.
  await game.tap('btnGet');
  await game.floats('不足');
  expect(game.read('labNowLevel')).toBe('1');
  expect(card.Cp).toBeGreaterThan(worn);
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
  await game.press('Escape');

  await game.tap('卸 下');
  // Power falls right back to where it began, although the skin has kept its level: levels count
  // through wearing alone.
  expect([card.Cp, ModelType.getModelID(card.CardID), fighter().skin]).toEqual([plain, LAMP_BEARER, undefined]);
  await game.drag({ x: 40 }, 'pSkin');
  await game.sees('英雄本来的模样');
});

test('a skin that the player lacks leads to where it is had, and its battle leads back to it', async () => {
  const { game, hadDot } = await atSkin({});
  expect(hadDot).toBe(false);
  await game.tap('未获得');
  await game.sees('获取途径');
  expect(game.sentOf(CardCmd.REQ_ACT_FASHION)).toEqual([]);
  await game.press('Escape');

  await game.tap('btnPreview');
  await game.until(() => !game.managers.fashionManager.isOpen, 'the battle');
  // Waits up to 120 seconds of game time for the battle to end and the page to come back. If it
  // never does, the next check fails.
  for (let waited = 0; waited < 120 && !game.managers.fashionManager.isOpen; waited++) await game.pass(1000);
  expect(game.find('btnget')).toMatchObject({ label: '未获得' });
  // and beneath it still lies his page, to which the temple leads back too
  await game.press('Escape');
  await game.tap('btnRecover');
  await game.sees('普通回退');
  await game.press('Escape');
  await game.tap('btnRecover');
});

test('the sale says of a skin that its hero is still to be had', async () => {
  const WEARER = 210105;
  const game = await enterGame({
    level: 40,
    before(player) {
      openEvent(player.zone, 381);
      // He gets the hero of the first offer and not that of the second, so just the second name
      // carries the remark.
      giveHero(player, WEARER);
    },
  });
  await game.open(game.managers.fashionShopManager);
  expect(game.read('labHero')).toBe('汐月');
  await game.row('listOpt', 1).tap();
  expect(game.read('labHero')).toBe('椒姐（还没有这位英雄）');
});

test('a skin changes how a skill looks where it has a look for it, and nothing else of the skill', async () => {
  await enterGame();
  const { skillRow } = await import('#features/combat/skillRows');
  const [RESTYLED, UNTOUCHED, OFFSET] = [260201, 260202, 1];
  const [plain, inSkin] = [skillRow(RESTYLED, 1)!, skillRow(RESTYLED, 1, OFFSET)!];
  expect(inSkin.baseTpl!.beatEff).not.toBe(plain.baseTpl!.beatEff);
  expect(inSkin.name).toBe(plain.name);
  // The very same row must come back, not an equal copy, when the skin has no look for this skill.
  expect(skillRow(UNTOUCHED, 1, OFFSET)).toBe(skillRow(UNTOUCHED, 1)!);
});

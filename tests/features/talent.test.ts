/*
 * Plays the talent and grimoire screens through a simulated client and compares what is shown with
 * what the server's modules say of the same hero. Most cases begin with atTab, which prepares the
 * first hero while the game is entered and then opens his card through openTab; the veteran's
 * cases call openTab alone. Each case enters a game of its own, so nothing is carried from one to
 * the next. Where a tap is not awaited or faults.delay is set, the order in which taps and answers
 * arrive is the very thing under test.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { GrimoiresCmd } from '#features/talent/grimoires/GrimoiresCmd';
import { TalentCmd } from '#features/talent/TalentCmd';
import { changeHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { give } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

type Game = Awaited<ReturnType<typeof enterGame>>;

const [PAGES, STONES] = [300021, 300001];
const [LAMP_SKILL, FIRE_SKILL] = [610001, 610051];
const FIRE_BOOK = 190001;

/** The one with the most stars. */
const heroOf = (game: Game) => heroesOf(game.player!).reduce((a, b) => (b.cardid % 100 > a.cardid % 100 ? b : a));
/**
 * Asks strengthOf on the server's side, so a skill found here has gone through the server's own
 * reckoning. The hero is looked up anew at each call by cardid % 100, which makes 250409 count as
 * 9; on a tie the earlier one stays.
 */
const skillsOf = (game: Game) => strengthOf(heroOf(game), ownedBy(game.player!)).skills;
/**
 * The client's card for the same hero, matched by cardonlyid, so that its Cp can be held against
 * the server's figure.
 */
const cardOf = (game: Game) => game.managers.cardBagManager.CardDic.get(heroOf(game).cardonlyid)!;

/**
 * Hands the game back so that entering and opening can be written as one expression. It also
 * serves to reopen the tab once the line was lost.
 */
async function openTab(game: Game) {
  game.managers.talentManager.openCard(cardOf(game));
  await game.pass(500);
  return game;
}

/** His first hero has nine stars: two slots for talents, and two for grimoires of the first kind. */
async function atTab(items: Record<number, number>, books = 0) {
  const game = await enterGame({
    level: 100,
    items,
    before(player) {
      // Level 160 is just enough for the second grimoire slot: a later case takes one level away
      // and the slot closes.
      changeHero(player, heroesOf(player)[0]!, { cardid: 250409, lev: 160, insqua: 6 });
      if (books) give(player, [FIRE_BOOK, books]);
    },
  });
  return openTab(game);
}

test('a talent is learned once, raises every hero by its levels, and gives its skill to who wears it', async () => {
  // 23 pages last through the study and one level. The second tap on btnUp then reports the
  // shortage, and 1/10 stays on the screen.
  const game = await atTab({ [PAGES]: 23, [STONES]: 20 });
  const cards = game.managers.cardBagManager.Cards;
  const before = cards.map(({ Cp }) => Cp);
  expect(game.hasDot('btnStudy')).toBe(true);
  await game.tap('btnStudy');
  await game.row('listTalent', '点灯').tap();
  // The first tap is not awaited, so the second falls while the first is still being dealt with.
  // Only one request may come of the two.
  game.tap('btnAct');
  await game.tap('btnAct');
  expect(game.sentOf(TalentCmd.REQ_UP_STAR)).toHaveLength(1);
  // Studying alone adds no power; that comes with the first level.
  expect(cards.map(({ Cp }) => Cp)).toEqual(before);

  await game.row('listTalent', '点灯').tap();
  await game.tap('btnUpLevel');
  await game.tap('btnUp');
  // Cp is read again from the same cards. Nobody wears the talent yet, so this gain comes from its
  // level alone and must reach every hero.
  expect(cards.every(({ Cp }, i) => Cp > before[i]!)).toBe(true);
  await game.tap('btnUp');
  await game.floats('天赋残页不足');
  await game.sees('1/10');

  await game.loseLine();
  await openTab(game);
  expect(game.hasDot('btnStudy')).toBe(false);
  // Slots 0 and 1 are open and empty, so they call for a talent; slot 2 is still closed to a hero
  // of nine stars.
  expect([0, 1, 2].map((slot) => game.hasDot(`EquipBox${slot}`))).toEqual([true, true, false]);
  await game.tap('EquipBox3');
  await game.floats('英雄达到13星且赋灵3级后开启');
  await game.tap('EquipBox0');
  await game.row('listTalent', '点灯').tap();
  await game.tap('btnWear');
  expect(skillsOf(game)).toContainEqual({ dwBaseId: LAMP_SKILL, dwLevel: 1 });
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
  // Both dots go though slot 1 is still empty: the one talent that was learned is worn now, and a
  // hero can't wear it twice.
  expect([game.hasDot('EquipBox0'), game.hasDot('EquipBox1')]).toEqual([false, false]);

  await game.tap('EquipBox1');
  await game.row('listTalent', '已穿戴').tap();
  await game.tap('btnWear');
  await game.floats('该英雄已穿戴此天赋');
});

test('an answer that comes late closes no talent and no list that was opened since', async () => {
  const game = await atTab({ [PAGES]: 40, [STONES]: 40 });
  const { faults } = game.world.game;
  await game.tap('btnStudy');
  await game.row('listTalent', '点灯').tap();
  // The answer takes 800 and the list is left after 250, so it comes when the window of another
  // talent is open. That window has to survive it.
  faults.delay = 800;
  game.tap('btnAct');
  await game.pass(250);
  await game.press('Escape');
  await game.row('listTalent', '快手').tap();
  await game.floats('研习成功');
  await game.sees('速度加成');

  await game.press('Escape');
  await game.tap('btnClose');
  await game.tap('EquipBox0');
  await game.row('listTalent', '点灯').tap();
  // The same with wearing: two presses of Escape leave the talent and its list, and the late
  // answer must not close the list opened for slot 1.
  game.tap('btnWear');
  await game.pass(250);
  await game.press('Escape');
  await game.press('Escape');
  await game.tap('EquipBox1');
  await game.floats('佩戴成功');
  await game.sees('选择天赋');
});

test("a star raises the skill on whoever wears it, and another player's hero counts the same", async () => {
  const game = await openTab(await enterAsVeteran());
  expect(skillsOf(game)).toContainEqual({ dwBaseId: LAMP_SKILL, dwLevel: 2 });
  await game.tap('btnStudy');
  const starUp = async () => {
    await game.row('listTalent', '点灯').tap();
    await game.tap('btnUpStar');
    await game.tap('btnUp');
  };
  // Refused at first, because the levels of all talents together don't suffice for the star.
  await starUp();
  await game.floats('天赋总等级不足');
  for (let i = 0; i < 2; i++) await game.press('Escape');
  await game.row('listTalent', '街坊照应').tap();
  await game.tap('btnUpLevel');
  // More taps than the star of this talent allows, so the row ends in a refusal. The levels gained
  // on the way make up the total that the first starUp lacked.
  for (let i = 0; i < 11; i++) await game.tap('btnUp');
  await game.floats('天赋星级不足');
  await game.pass(6000); // an achievement says that it is reached
  for (let i = 0; i < 2; i++) await game.press('Escape');
  await starUp();
  expect(skillsOf(game)).toContainEqual({ dwBaseId: LAMP_SKILL, dwLevel: 3 });

  const { Card } = await import('#features/card/cardBase/Card');
  // A card made from the server's record together with its owner's data, the way somebody else's
  // hero is shown. It has to reach the same Cp as his own card without help from his managers.
  const shown = new Card({ ...heroOf(game), playerInfo: ownedBy(game.player!) });
  shown.playerOnlyID = 1;
  const { power } = strengthOf(heroOf(game), ownedBy(game.player!));
  expect([cardOf(game).Cp, shown.Cp]).toEqual([power, power]);
});

test('a grimoire is worn once a hero, grows by copies into its skill, and a reset gives all of them back', async () => {
  const game = await atTab({}, 5);
  const copies = () => game.managers.grimoiresManager.bag.length;
  const bare = cardOf(game).Cp;
  await game.tap('魔典');
  await game.tap('boxGrimoires2');
  await game.floats('英雄达到11星200级开启');
  expect([game.hasDot('boxGrimoires0'), game.hasDot('boxGrimoires1')]).toEqual([true, true]);
  await game.tap('boxGrimoires0');
  await game.row('listBook', 0).tap('btnUse');
  const worn = cardOf(game).Cp;
  expect(worn).toBeGreaterThan(bare);
  // Slot 0 keeps its dot because the four copies left can raise the grimoire. Slot 1 loses it,
  // since all of them are of the kind he already wears.
  expect([game.hasDot('boxGrimoires0'), game.hasDot('boxGrimoires1')]).toEqual([true, false]);

  await game.tap('boxGrimoires0');
  await game.tap('btnUpLevel');
  for (let i = 0; i < 3; i++) await game.tap('btnUp');
  await game.floats('魔典·锅与火不足');
  // The first level takes one copy and the second takes two, which leaves 4 - 3 = 1 in the bag.
  // The next would take three, so the third tap is refused and labCount reads 1/3.
  expect([heroOf(game).book[0]!.lv, copies(), game.read('labCount')]).toEqual([3, 1, '1/3']);
  expect(skillsOf(game)).toContainEqual({ dwBaseId: FIRE_SKILL, dwLevel: 1 });

  await game.press('Escape');
  expect(game.hasDot('btnUpLevel')).toBe(false);
  await game.press('Escape');
  expect(game.hasDot('boxGrimoires0')).toBe(false);
  await game.tap('boxGrimoires0');
  await game.tap('btnReset');
  await game.tap('btnDone');
  expect(await game.obtained()).toEqual(['魔典·锅与火×3']);
  // The reset puts the three copies back beside the one left, and the grimoire stays worn at its
  // first level with the power it had then.
  expect([cardOf(game).Cp, copies()]).toEqual([worn, 4]);

  await game.tap('boxGrimoires0');
  await game.tap('btnTakeOff');
  expect([cardOf(game).Cp, copies()]).toEqual([bare, 5]);
});

test('a tap between the two halves of an answer neither asks for another level nor calls the copies short', async () => {
  const game = await atTab({}, 3);
  await game.tap('魔典');
  await game.tap('boxGrimoires0');
  await game.row('listBook', 0).tap('btnUse');
  await game.tap('boxGrimoires0');
  await game.tap('btnUpLevel');
  const button = game.find('btnUp');
  const tapAgain = () => game.engine.tap(button, { isImpatient: true });
  // The answer comes as two messages, one for the hero and one for the bag. Tapping at each of
  // them hits the moment when one is already new and the other still old. The listener must be in
  // place before the tap that sends the request.
  game.managers.grimoiresManager.listen([CardCmd.CARD_REFRESH, GrimoiresCmd.MSG_GRIMOIRES_BAG], tapAgain);
  await game.tap('btnUp');
  expect(game.floated.filter((text) => text.includes('不足'))).toEqual([]);
  // One level only, though three taps fell on the button.
  expect(heroOf(game).book[0]!.lv).toBe(2);
});

test('a grimoire goes back into the bag when its hero loses the level for the slot', async () => {
  const game = await atTab({}, 1);
  await game.tap('魔典');
  await game.tap('boxGrimoires1');
  await game.row('listBook', 0).tap('btnUse');
  const inBag = () => game.managers.grimoiresManager.bag.length;
  // Setting the level he already has must leave the grimoire where it is; only the step to 159
  // sends it back.
  changeHero(game.player!, heroOf(game), { lev: 160 });
  await game.settle();
  expect(inBag()).toBe(0);
  changeHero(game.player!, heroOf(game), { lev: 159 });
  await game.settle();
  expect([inBag(), game.managers.grimoiresManager.wornBy(cardOf(game))]).toEqual([1, []]);
});

test('a grimoire that is looked at again while it is taken off goes from the screen with its slot', async () => {
  const game = await atTab({}, 3);
  await game.tap('魔典');
  await game.tap('boxGrimoires0');
  await game.row('listBook', 0).tap('btnUse');
  await game.tap('boxGrimoires0');
  game.world.game.faults.delay = 500;
  // Its answer is 500 away, which leaves time to open the grimoire and its upgrade window once
  // more. Both belong to a slot that is then emptied, so both must go.
  await game.tap('btnTakeOff');
  await game.tap('boxGrimoires0');
  await game.tap('btnUpLevel');
  await game.sees('魔典升级');
  await game.floats('操作成功');
  await game.settle();
  for (const title of ['魔典升级', '魔典详情']) await game.seesNo(title);
});

test('who has only a raised copy left hears that it takes one that was not', async () => {
  const game = await atTab({}, 3);
  await game.tap('魔典');
  await game.tap('boxGrimoires0');
  await game.row('listBook', 0).tap('btnUse');
  await game.tap('boxGrimoires0');
  await game.tap('btnUpLevel');
  await game.tap('btnUp');
  await game.press('Escape');
  await game.tap('btnChange');
  await game.row('listBook', 0).tap('btnUse');
  await game.tap('boxGrimoires0');
  // The copy worn now is at level 1, and the only one in the bag has been raised. The dot still
  // shows, but the tap is refused with a text that names the level a copy must have.
  expect(game.hasDot('btnUpLevel')).toBe(true);
  await game.tap('btnUpLevel');
  await game.tap('btnUp');
  await game.floats('1级魔典·锅与火不足');
});

test('a copy that was raised is only picked after its reset', async () => {
  const game = await openTab(await enterAsVeteran());
  const { bag } = game.managers.grimoiresManager;
  const { SItemTips } = await import('#features/tips/SItemTips');
  const raised = bag.find(({ lv }) => lv > 1)!;
  SItemTips.showTips(bag.find(({ itemid }) => itemid === raised.itemid)!, true);
  await game.pass(500);
  // The copy lies in the bag, so there is nothing to take off.
  expect(game.texts).not.toContain('卸 下');
  await game.tap('btnUpLevel');
  await game.tap('boxCopies');
  const listed = game.rows('listBook').length;
  await game.row('listBook', listed - 1).tap();
  await game.tap('btnConfirm');
  await game.obtained();
  // The request must carry the onlyid of the raised copy from the last row, since copies of one
  // kind share their itemid.
  expect(game.sentOf(GrimoiresCmd.REQ_GRIMOIRES_OPERATE)).toMatchObject([{ operate: 1, onlyid: raised.onlyid }]);
  // The raised copy stays in the list, and the three it had swallowed join it.
  expect(game.rows('listBook')).toHaveLength(listed + 3);
});

/*
 * Tries the kit from the outside: bare worlds are put together in memory, players enter them and
 * send requests, and the tests compare the answers, written as command or command and code, with
 * what the players then have. Most rules are reached through a made-up feature whose handler a
 * test supplies; others through listeners, keepers and the clock, which is skipped forward rather
 * than waited for. Worlds are separate unless tests hand them the same store, but names given to
 * `kept` and `Counter` are taken for the whole process, so no two tests may use the same one.
 */
import { describe, expect, test } from 'vitest';
import { PlayerInterCmd } from '#features/chat/ChatCmd';
import { GMCmd } from '#features/GMTool/GMCmd';
import { AdvertTpl } from '#features/Others/AdvertTpl';
import { OthersCmd } from '#features/Others/OthersCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { BarePlayer, bareServer } from '../../../../tests/harness/bare.ts';
import { leaveRoom } from '../../../../tests/harness/leaveRoom.ts';
import { Store } from '../../Store.ts';
import { bagOf } from '../bag.ts';
import { levelOf } from '../role.ts';
import {
  Chance,
  Coin,
  Counter,
  countOf,
  DAILY,
  DAY,
  everyDays,
  FAILED,
  type Feature,
  FunID,
  facet,
  type Goods,
  give,
  hasRoom,
  items,
  kept,
  lookOf,
  MONTHLY,
  need,
  pay,
  refuse,
  reward,
  table,
  tally,
  times,
  WEEKLY,
} from './index.ts';

/**
 * The item that stands for `Coin.GOLD`. `countOf` turns it into the currency's number first, so it
 * counts the same purse.
 */
const GOLD_ITEM = 701003;
const TICKET = 320001;
const RENAME_CARD = 320012;
/**
 * Each sword takes a place of its own, while tickets and rename cards lie in heaps. The tests of
 * bag room rest on this difference.
 */
const SWORD = 110010;
const HERO_CARD = 2101050;

/** A command without a body that no real feature answers. */
const PROBE = LogicCmd.PONG;

/** A player in a world in which one more feature answers `PROBE`. */
function withProbe(handler: NonNullable<Feature['requests']>[typeof PROBE], more: Feature = {}) {
  // `more` is spread into the probe itself, so a `funcId` given there closes the very feature that
  // answers. A `requests` in it would replace the handler.
  return new BarePlayer(bareServer({ probe: { requests: { [PROBE]: handler }, ...more } }));
}

describe('goods', () => {
  // he has 20,000 gold, 10 tickets and a sword
  test.each<[string, Goods, number[] | undefined]>([
    ['gold by its item and by its number', '701003_500|1_500', [19_000, 10, 1]],
    ['all forms at once', [[Coin.GOLD, 1], { dwBaseId: TICKET, dwCount: 10 }, times('110010_1', 1)], [19_999, 0, 0]],
    ['nothing', ['0', '0_0', '', [TICKET, 0]], [20_000, 10, 1]],
    ['one part too dear', '1_100|320001_11', undefined],
    ['too much only in sum', '701003_15000|1_15000', undefined],
    ['less than nothing', [TICKET, -5], undefined],
    ['a half', [TICKET, 0.5], undefined],
  ])('a price is taken whole or not at all: %s', (_, price, left) => {
    // The price is summed before it is compared: 15,000 by item and 15,000 by number are 30,000
    // gold, more than his 20,000, though each part alone could be paid. Counts of -5 and 0.5 are
    // refused in `lotsOf`, before anything is taken.
    const anna = withProbe((player) => pay(player, price, FAILED));
    const answers = anna.ask(PROBE);
    // Without `left` the case expects a refusal, and then all three counts must be as they were at
    // the start, also that of the part he could have paid.
    expect([GOLD_ITEM, TICKET, SWORD].map((id) => countOf(anna.player, id))).toEqual(left ?? [20_000, 10, 1]);
    expect(answers.includes(`2.49:${FAILED}`)).toBe(!left);
  });

  test('a share is rounded down only where it is not whole, and a slip in a text is an error', () => {
    // 90 × 0.7 comes out just below 63 in binary, and the hair added before rounding down lifts it
    // back to 63. 5 × 0.7 is 3.5 and stays 3.
    expect(times('1_90|2_5', 0.7).map(({ itemcount }) => itemcount)).toEqual([63, 3]);
    // The second entry has no count, so it throws an ordinary error instead of refusing: the text
    // is the program's own, not the player's.
    expect(() => times('1_90|320001', 1)).toThrow('"320001" is not an id and a count');
  });

  test('a reward is told after it is there, with currencies as their items', () => {
    const anna = withProbe((player) => reward(player, '1_5|701003_5|701099_3|8_40|110010_2'));
    // The popup is the last answer because `reward` hands everything to the keepers first, and
    // they tell of their changes as they add.
    expect(anna.ask(PROBE)).toEqual(['2.2', '2.2', '2.2', '3.2', '3.2', '28.43']);
    const told = anna.last(OthersCmd.TIP_GOT_ITEM)!.infos.map(({ itemid, itemcount }) => `${itemid}_${itemcount}`);
    // Gold named in two ways is one lot, 5 + 5 = 10, and is shown as its item. Currency 8 likewise
    // turns into 701008.
    expect(told).toEqual(['701003_10', '701099_3', '701008_40', '110010_2']);
    expect(countOf(anna.player, Coin.COLOR_DIAMOND)).toBe(3);
    // Giving copes with a full bag, but an id that no table knows still throws, when its name is
    // looked up.
    expect(() => give(anna.player, [999_999, 1])).toThrow('no row 999999');
  });

  test('a full bag still takes currencies and more of what lies in it', () => {
    const { player } = new BarePlayer(bareServer());
    leaveRoom(player, 1);
    const fits = (goods: Goods) => hasRoom(player, goods);
    // One place is free. A sword fills it while gold and more tickets need none, and 99 rename
    // cards share it as one heap. Two swords need two places, and so do a sword and a first rename
    // card, which is why lots have to be judged together.
    expect(['110010_1|1_9|320001_9', '320012_99', '110010_2', '110010_1|320012_1'].map(fits)).toEqual([
      true,
      true,
      false,
      false,
    ]);
  });

  test('a feature that keeps a kind of goods gets it, whoever gives it', () => {
    const joined: number[][] = [];
    // This keeper has neither `fits` nor `count`. Without the first there is always room, and
    // without the second `countOf` says 0, which is why the hero cards below count as 0 although
    // they were handed over.
    const keeper = { keeps: (id: number) => id === HERO_CARD, add: (_: unknown, ...lot: number[]) => joined.push(lot) };
    const anna = new BarePlayer(bareServer({ zoo: { keeper } }));
    give(anna.player, [
      [HERO_CARD, 2],
      [RENAME_CARD, 1],
    ]);
    expect(joined).toEqual([[HERO_CARD, 2]]);
    expect([countOf(anna.player, HERO_CARD), countOf(anna.player, RENAME_CARD)]).toEqual([0, 1]);
  });

  test('things are used only by who has them, in numbers that he has', () => {
    const anna = new BarePlayer(bareServer());
    // Requests name a thing by its own id in the bag, not by its base.
    const idOf = (base: number) => bagOf(anna.player).items.find((held) => held.base === base)!.id;
    const purses = idOf(330004);
    // He has three purses: none and four are both refused, and so are a sword, which he has but
    // can't use this way, and an id that isn't in his bag.
    for (const [nItemID, nItemNum] of [
      [purses, 0],
      [purses, 4],
      [idOf(SWORD), 1],
      [9999, 1],
    ] as const) {
      expect(anna.ask(ItemNotice.REQ_BATCH_USE, { nItemID, nItemNum })).toEqual([`3.26:${FAILED}`]);
    }
    anna.ask(ItemNotice.REQ_BATCH_USE, { nItemID: purses, nItemNum: 3 });
    // The refused tries took nothing, so all three purses are still there to open: 20,000 + 3 ×
    // 5,000 = 35,000 gold.
    expect([countOf(anna.player, 330004), countOf(anna.player, Coin.GOLD)]).toEqual([0, 35_000]);
  });
});

describe('features', () => {
  test('a closed function refuses with its code, and a refusal that comes too late is an error', () => {
    expect(withProbe(() => {}, { funcId: FunID.ARENA, closed: 7 }).ask(PROBE)).toEqual([`${PROBE}:7`]);
    // `pay` has to be the last check. Here a `need` fails after the gold is gone, and that is
    // reported as a mistake in the handler, not as a refusal to the player.
    const careless = withProbe((player) => {
      pay(player, [Coin.GOLD, 1]);
      need(false, 3);
    });
    expect(() => careless.ask(PROBE)).toThrow('after it had changed something');
  });

  test('a request that is refused or fails leaves nothing behind, and is answered', () => {
    const tries = new Counter('test.tries', DAILY);
    // The handler reads `end` anew on each request, so one world can succeed, refuse and fail in
    // turn.
    let end: () => unknown = () => {};
    const anna = withProbe((player) => {
      tries.add(player);
      tries.add(player.zone);
      end();
    });
    anna.ask(PROBE);
    end = () => refuse(3);
    expect(anna.ask(PROBE)).toEqual([`${PROBE}:3`]);
    end = () => items.row(0);
    expect(() => anna.ask(PROBE)).toThrow('has no row 0');
    // Three requests counted, but only the first lasts, for the player and for the zone alike. The
    // one that threw is still answered, with `FAILED`.
    expect([anna.last(LogicCmd.TIP_OPER_RET)?.code, tries.of(anna.player), tries.of(anna.player.zone)]).toEqual([
      FAILED,
      1,
      1,
    ]);
  });

  test.each<[Record<string, Feature>, string]>([
    [{ a: { requests: { '2.21': () => refuse() } } }, 'both a and item answer "2.21"'],
    [{ a: { after: ['b'] }, b: { after: ['a'] } }, 'a after b after a'],
    [{ a: { after: ['nobody'] } }, 'no such feature'],
  ])('what cannot be put together says so: %#', (more, problem) => {
    // All of these show while the world is put together, before anybody enters it.
    expect(() => bareServer(more)).toThrow(problem);
  });

  test('one that comes later to the game begins for an old player too, once, and in its turn', () => {
    const store = new Store();
    new BarePlayer(bareServer({}, { store }), 'veteran');
    const calls: string[] = [];
    const noting = (name: string): Feature => ({
      begin: () => calls.push(`${name} begins`),
      veteran: () => calls.push(`${name} gives`),
    });
    // `a` is listed first but comes after `b`, so the order of the calls shows that `after`
    // decides.
    const game = bareServer({ a: { ...noting('a'), after: ['b'] }, b: noting('b') }, { store });
    const gold = countOf(game.playerOf(game.roles[0]!.id)!, Coin.GOLD);
    new BarePlayer(game, 'veteran');
    const { player } = new BarePlayer(game, 'veteran');
    // He enters twice, yet each call is there once. Both features begin before either gives a
    // veteran anything.
    expect(calls).toEqual(['b begins', 'a begins', 'b gives', 'a gives']);
    // Equal gold shows that the features he had already begun with didn't hand out their first
    // goods again.
    expect(countOf(player, Coin.GOLD)).toBe(gold);
  });

  test('deeds are counted and heard, and a listener that fails costs the player nothing', () => {
    const errors: unknown[] = [];
    const heard: string[] = [];
    const game = bareServer(
      {
        a: { deeds: { paid: () => items.row(0) } },
        b: { anyDeed: (_, { name, count, of }) => name === 'paid' && heard.push(`${count} of ${of}`) },
      },
      { onError: (error) => errors.push(error) },
    );
    const { player } = new BarePlayer(game);
    pay(player, '701002_30|1_5');
    game.clock.skip(DAY);
    pay(player, '2_10');
    // The listener of `a` throws on each of the three payments, and `b` hears them all the same.
    // Currency 2 comes first because lots keep the order in which the price names them.
    expect([heard, errors.length]).toEqual([['30 of 2', '5 of 1', '10 of 2'], 3]);
    // 30 on the first day and 10 on the next: 40 in all, but only 10 today.
    expect([tally(player, 'paid', 'ever', Coin.YB), tally(player, 'paid', 'today', Coin.YB)]).toEqual([40, 10]);
    expect(tally(player, 'cameIn')).toBe(2);
  });

  test('only developers have wishes, and nonsense is refused', () => {
    const game = bareServer({ probe: { wishes: { '灯/吹灭': { hint: '', grant: () => refuse(8) } } } });
    const gm = new BarePlayer(game, 'gm');
    // The list shows a wish by the part of its name after the slash.
    const indexOf = (name: string) =>
      gm.last(GMCmd.UPDATE_FUN_LIST)!.info.find(({ OperatName }) => OperatName === name)!.nIndex;
    const nIndex = indexOf('获得道具');
    const wishes = [
      [new BarePlayer(game), '320012 1'],
      [gm, '999999 1'],
      [gm, '320012 -1'],
      [gm, '110010 99999'],
      [gm, '320012 1 99999999999'],
    ] as const;
    // The first of these is the very text that is granted to the developer below, so only who asks
    // makes the difference.
    for (const [who, szinput] of wishes)
      expect(who.ask(GMCmd.REQ_CALL_SRV_FUNC, { nIndex, szinput })).toEqual([`9.9:${FAILED}`]);
    expect(gm.ask(GMCmd.REQ_CALL_SRV_FUNC, { nIndex, szinput: '320012 1' })).toEqual(['3.2', '9.9:0']);
    // a code of its own has no text here
    expect(gm.ask(GMCmd.REQ_CALL_SRV_FUNC, { nIndex: indexOf('吹灭'), szinput: '' })).toEqual([`9.9:${FAILED}`]);
  });
});

describe('time', () => {
  test.each([
    ['day', DAILY, () => true],
    ['week', WEEKLY, (date: Date) => date.getDay() === 1],
    ['month', MONTHLY, (date: Date) => date.getDate() === 1],
    ['round', everyDays(3), (_: Date, day: number) => day % 3 === 1],
  ])('a counter begins anew with each %s', (name, period, isFirst) => {
    const counter = new Counter(`test.${name}`, period);
    const { player } = new BarePlayer(bareServer());
    // Starts in the middle of day 1, so that each skip of a day lands well away from the change of
    // day.
    player.game.clock.skip(player.zone.startOf(1.5) - player.now);
    // `day` is the day reached after the skip, and `count` what was added since the period began.
    // Rounds of three are days 1 to 3, 4 to 6 and so on: on reaching day 4 the count is set to 0,
    // and on day 5 it is 1 again. Up to day 69 at least two months begin.
    for (let day = 2, count = 1; day < 70; day++, count++) {
      counter.add(player);
      player.game.clock.skip(DAY);
      if (isFirst(new Date(player.now * 1000), day)) count = 0;
      expect(counter.of(player), `day ${day}`).toBe(count);
    }
  });

  test('what is kept for a day is a zone’s or a player’s own, and begins anew also for who was away', () => {
    const todayOf = kept('test.today', () => ({ seen: [] as number[] }), DAILY);
    const store = new Store();
    const anna = new BarePlayer(bareServer({}, { store }));
    const { game, zone, id } = anna.player;
    todayOf(anna.player).seen.push(1);
    expect([todayOf(zone), todayOf(new BarePlayer(game, 'ben').player)]).toEqual([{ seen: [] }, { seen: [] }]);
    anna.leave();
    expect(todayOf(game.playerOf(id)!)).toEqual({ seen: [1] });
    game.clock.skip(7 * DAY);
    // While the store is only being read, the new day's state is a fresh object and the old one
    // stays as saved. The next check therefore still finds a list that has to begin anew.
    expect(store.reading(() => todayOf(game.playerOf(id)!))).toEqual({ seen: [] });
    // the days that were skipped outlast the process
    expect(todayOf(bareServer({}, { store }).playerOf(id)!)).toEqual({ seen: [] });
    expect(() => kept('test.today', () => ({}))).toThrow('two features');
  });

  // A Set has methods, which `Savable` turns into `never`, so the last call fails in the type
  // check alone; when run it passes.
  test('a bare list begins anew too, and what the save would lose does not compile', () => {
    const seenOf = kept('test.list', (): number[] => [], DAILY);
    const { player } = new BarePlayer(bareServer());
    seenOf(player).push(1, 2);
    player.game.clock.skip(DAY);
    // Deleting its keys would leave a list of two holes, so `kept` also sets the length to 0.
    expect(seenOf(player)).toEqual([]);
    // @ts-expect-error
    kept('test.set', () => ({ days: [{ seen: new Set<number>() }] }));
  });
});

describe('chance', () => {
  test('a player’s follows from the seed, never repeats, and keeps to the weights', () => {
    const draws = (seed: number, count: number) => {
      const { player } = new BarePlayer(bareServer({}, { seed }));
      return Array.from({ length: count }, () => player.chance.pick([0, 1, 9, 90], (weight) => weight));
    };
    expect(draws(1, 200)).toEqual(draws(1, 200));
    expect(draws(1, 200)).not.toEqual(draws(2, 200));
    const many = draws(1, 50_000);
    // Of 50,000 draws 500 are one percent. Weight 9 may come 4,250 to 4,749 times and still round
    // to 9.
    const percent = (weight: number) => Math.round(many.filter((one) => one === weight).length / 500);
    expect([many.includes(0), percent(1), percent(9), percent(90)]).toEqual([false, 1, 9, 90]);
  });

  test('both ends of a range come, and nothing is drawn twice', () => {
    const chance = new Chance('test');
    expect(new Set(Array.from({ length: 100 }, () => chance.between(2, 4)))).toEqual(new Set([2, 3, 4]));
    // Asking for nine of five gives each of the five once, instead of failing or repeating.
    expect(chance.some([1, 2, 3, 4, 5], 9).sort()).toEqual([1, 2, 3, 4, 5]);
  });
});

test('residents are the same in every world of a seed, grow with their zone, and can be looked at', () => {
  // The random part is up to 999, far more than a week's growth. The check on `floorOf` below
  // holds only if a resident draws the same number each time he is asked about.
  const floorOf = facet('test', { player: () => 0, resident: ({ level }, chance) => level + chance.between(0, 999) });
  const anna = new BarePlayer(bareServer());
  const { game, zone } = anna.player;
  const looks = zone.residents.map(lookOf);
  expect(bareServer().zone(zone.id).residents.map(lookOf)).toEqual(looks);
  expect(new Set(looks.map(({ myname }) => myname)).size).toBe(looks.length);
  // Residents are sorted with the strongest first and the last at level 1. Zone 1 has been growing
  // for longer than the player's own.
  const [elder, keenest] = [game.zone(1).residents[0]!, zone.residents[0]!];
  expect([levelOf(zone.residents.at(-1)!), levelOf(elder) > 4 * levelOf(keenest)]).toEqual([1, true]);
  const [level, floor] = [keenest.level, floorOf(keenest)];
  game.clock.skip(7 * DAY);
  expect(keenest.level).toBeGreaterThan(level);
  expect(floorOf(keenest) - floor).toBe(keenest.level - level);
  anna.ask(PlayerInterCmd.EQUIP_INOF, { dwOnlyId: elder.id });
  expect(anna.last(PlayerInterCmd.INOF_BACK)!.displayInfo!.simpleinfo).toMatchObject({
    myname: elder.name,
    lev: elder.level,
    zoneid: 1,
  });
  // No one has this id, and the client is told so by a code in the usual answer.
  anna.ask(PlayerInterCmd.EQUIP_INOF, { dwOnlyId: 77 });
  expect(anna.last(PlayerInterCmd.INOF_BACK)!.errorcode).toBe(1);
});

test('a table gives all rows of a key, its notes, and names a column that it lacks', () => {
  const levels = table(SkillTpl).rows(210102);
  expect(levels.length).toBeGreaterThan(1);
  // The second argument adds a column under a name of the caller's choosing, here one of the
  // table's notes.
  expect(table(ItemTpl, { drawn: '#图标|s' }).row(SWORD).drawn).toBe('word:sword');
  expect(() => table(AdvertTpl, { price: '价格|d' }).all).toThrow('no column "价格|d"');
  // @ts-expect-error: a misspelt column doesn't compile
  expect(items.row(SWORD).qualty).toBeUndefined();
});

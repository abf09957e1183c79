/*
 * Plays fight reports on a real field of the client and compares what is seen with what they say.
 * withField enters a game and defines a minimal mode; its begin sends a report and waits until the
 * battle runs, and its run steps frame by frame until a condition holds. The builders unit, hit,
 * skill, status and reportOf make partial messages, one inner array for each round. Battles have a
 * clock of their own whose scale is the speed, with 0 for a pause, while the rest of the game goes
 * by the ordinary time.
 */
import { expect, test } from 'vitest';
import type { BitmapLabel } from '#engine';
import { ChapionEvent, ChapionShipCmd } from '#features/chapionship/ChapionShipCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import {
  ActionType,
  BuffUpdateType,
  CombatCardType,
  FeatureKind,
  ResolveEffType,
  SkillActType,
} from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { detailsOf, resultsOf } from '#features/combat/report';
import { OthersCmd } from '#features/Others/OthersCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { Partly, pbEffectDetail, pbFightResult, pbSingletarget, pbTargets } from '#game/kyr/netconnection/command';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { Chance, FAILED } from '../../world/server/game/kit/index.ts';
import { battlesOfEverything, randomBattle } from '../harness/battles.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** A battle of a type that no mode has taken, which the player may not leave. */
const TRANSPORT = { ins: 2028, type: 28 };
/**
 * The numbers carry meaning for unit below: above 10 stand the foes, and the last digit tells the
 * place.
 */
const [HERO, FRIEND, FOE, OTHER_FOE, THIRD_FOE] = [1, 2, 11, 12, 13];
const { SHARE_PAIN } = ResolveEffType;

/** A player with the smallest mode there can be, whose way back is the mailbox. */
async function withField(enter = enterAsVeteran) {
  // The game is entered before the field's modules are imported. The class is therefore defined in
  // here, on the base that this game has loaded.
  const game = await enter();
  const { CombatFieldBase } = await import('#features/combat/CombatFieldBase');
  const { stagesOf } = await import('#features/combat/field/Units');
  class Field extends CombatFieldBase {
    /** The hit points of all who stood on the field when it ended. */
    left: Record<number, number> = {};
    /** The places whose bars were still there when it ended, though whoever stood there had gone. */
    ghosts: string[] = [];
    /**
     * Holds the total damage as it stood when the battle ended, copied before the base class
     * finishes.
     */
    dealt = 0;
    /**
     * Counts the ends, so a test can tell that a battle finished once and not twice.
     */
    ended = 0;
    /**
     * Called at each end if it is set; the test of a series uses it to start the next fight from
     * inside the ending.
     */
    next?: () => void;

    override initManager() {
      this.register(TRANSPORT.type);
      this.endOpenPanel = game.managers.mailManager;
    }
    /**
     * All readings are taken before super.finishChlg, since the base class may clear the field. A
     * test that looked only afterwards would find nobody left.
     */
    override finishChlg(keepField?: boolean, noCallBack?: boolean) {
      this.left = Object.fromEntries([...this.stageDic].map(([id, { cret }]) => [id, cret!.curHP]));
      // A battle can be ended before its view has been built, and then there are no stages to look
      // at.
      const stages = this._uiInited ? [false, true].flatMap((isFoe) => stagesOf(this.view, isFoe)) : [];
      // A ghost is a place without a unit whose root is still visible.
      this.ghosts = stages.filter(({ cret, root }) => !cret && root.visible).map(({ index }) => `place ${index}`);
      this.dealt = this.totalDmg;
      super.finishChlg(keepField, noCallBack);
    }
    /**
     * Replaces what a real mode would do with the result: it counts and passes on.
     */
    protected override handleChlgFinish() {
      this.ended++;
      this.next?.();
    }
  }
  const field = Field.getMe();
  const { battleClock } = game.engine;
  const send = (report: Partly<pbFightResult>) => game.player!.send(CombatCmd.INFO_COMBAT, report);
  return {
    game,
    field,
    send,
    // The speed is set once the battle has begun, so loading isn't affected by it. With speed 0
    // the battle stands still from the start.
    async begin(report: Partly<pbFightResult>, speed = 1) {
      send(report);
      await game.until(() => field.battle?.begun, 'the battle');
      battleClock.scale = speed;
    },
    /** Frame by frame, however long it takes. */
    async run(until: () => unknown = () => !field.combating, frame = 50) {
      for (let frames = 0; !until(); frames++) {
        // A battle that never meets the condition fails here with the number of its round, instead
        // of running into the time limit of the test without a hint.
        if (frames > 50_000) throw new Error(`the battle hangs in round ${field.curRound}`);
        await game.frame(frame);
      }
    },
  };
}

/**
 * Side and place follow from the number: 12 gives side 1 and place 1, while 1 gives side 0 and
 * place 0. Whatever is in more replaces these defaults.
 */
const unit = (tmpid: number, more = {}) => ({
  tmpid,
  side: Number(tmpid > 10),
  cardpos: (tmpid % 10) - 1,
  cardType: CombatCardType.HERO,
  belongtype: 2101,
  feature: [{ itemid: 0, itemcount: 2101 }],
  nowhp: 1000,
  maxhp: 1000,
  ...more,
});
/**
 * The change and the hit points after it are both given and not checked against each other, so the
 * numbers in a report have to be kept consistent by hand.
 */
const hit = (tmpid: number, changehp: number, finalhp: number, more = {}): Partly<pbSingletarget> => ({
  tmpid,
  changehp,
  finalhp,
  ...more,
});
/**
 * Without targets it is an action that strikes nobody, useful for letting a unit act while nothing
 * changes.
 */
const skill = (tmpid: number, id: number, ...targets: Partly<pbSingletarget>[]): Partly<pbEffectDetail> => ({
  detailType: ActionType.SKILL,
  tmpid,
  id,
  lev: 1,
  infos: targets.map((target) => ({ target })),
});
/**
 * The defaults include detailonlyid 1. A second status in the same report that is to be told apart
 * from the first needs another one, as in the tests that pass 2.
 */
const status = (tmpid: number, changeType: number, more = {}): Partly<pbEffectDetail> => ({
  detailType: ActionType.STATUS,
  tmpid,
  id: 3001,
  lev: 1,
  detailonlyid: 1,
  changeType,
  ...more,
});
const [ATTACK, RAGE, BOSS] = [210101, 3061, 2004];
const [MELEE, GREAT_MELEE] = [210201, 220202];
/**
 * Each inner array is a round, and an empty one is a round in which nothing happens; tests add
 * such rounds so that the battle is still on when they look. Four units with 1000 hit points stand
 * there unless more brings its own carobjs.
 */
const reportOf = (rounds: Partly<pbEffectDetail>[][], more = {}): Partly<pbFightResult> => ({
  insid: TRANSPORT.ins,
  carobjs: [HERO, FRIEND, FOE, OTHER_FOE].map((id) => unit(id)),
  newrounds: { rounds: rounds.map((infos) => ({ infos })) },
  ...more,
});
/**
 * The first target is given from outside, and a plain blow on the third foe follows it, so the
 * striker goes on to somebody else afterwards.
 */
const twoBlows = (first: Partly<pbTargets>) => ({
  ...skill(HERO, MELEE),
  infos: [first, { target: hit(THIRD_FOE, -100, 900) }],
});
/**
 * One blow each way in two rounds: the foe ends at 700 and the hero at 900.
 */
const duel = reportOf([[skill(HERO, ATTACK, hit(FOE, -300, 700))], [skill(FOE, ATTACK, hit(HERO, -100, 900))]]);

test('random battles with every skill and status end at the hit points of their reports, at every speed, and leave those as they came', async () => {
  const { game, field, begin, run } = await withField();
  const battles = battlesOfEverything(TRANSPORT.ins).filter(({ isNew }) => isNew);
  for (const [i, { seed, report, hp }] of battles.entries()) {
    // The speeds go round from 1 to 5 with the index of the battle.
    await begin(report, 1 + (i % 5));
    const played = field.chlgInfo!;
    const before = JSON.stringify(played);
    await run(undefined, 100);
    expect(field.left, `seed ${seed}`).toEqual(hp);
    expect(field.ghosts, `seed ${seed}`).toEqual([]);
    // The comparison is made before expect sees it, so a failure prints the seed and false, not
    // two whole reports.
    expect(JSON.stringify(played) === before, `seed ${seed}`).toBe(true);
    await game.settle();
  }
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(battles.length);
}, 180_000);

test('a skip at any moment, also in a pause, asks for the result once and leaves nothing behind', async () => {
  const { game, field, send, run } = await withField();
  const { battleClock } = game.engine;
  const chance = new Chance('skips', 1);
  const moments = [0, 300, 1500, 2500, ...Array.from({ length: 16 }, () => chance.between(2500, 30_000))];
  for (const [seed, moment] of moments.entries()) {
    send(randomBattle(seed, { ins: TRANSPORT.ins }).report);
    // At moment 0 the skip is to come before the battle has begun, so here it is enough that the
    // report has arrived. For the others the battle must be running.
    await game.until(() => (moment ? field.battle?.begun : field.chlgInfo), 'the battle');
    const due = battleClock.now + moment;
    battleClock.scale = 1 + (seed % 5);
    // A late moment may lie beyond the end of a short battle, and the loop stops there too.
    await run(() => battleClock.now >= due || !field.combating);
    // Even seeds skip in a pause, with a scale of 0, odd ones while the clock runs.
    battleClock.scale = seed % 2;
    // Two calls in a row must count as one end; the number of ends and of requests is checked
    // below.
    field.checkFinishChlg();
    field.checkFinishChlg();
    await game.settle();
    battleClock.scale = 1;
    // With the clock running again, anything still scheduled gets time to show itself before the
    // layers are counted.
    await game.pass(150);
    const { boxWordLayer, boxHighEffLayer, boxLowEffLayer, boxFuryMask, boxField } = field.view;
    const strays = [boxWordLayer, boxHighEffLayer, boxLowEffLayer, boxFuryMask].flatMap(({ children }) => children);
    // Nothing may be pending on the clock or left in the layers of words and effects, the field is
    // back at its plain size, and this battle has ended exactly once.
    expect([battleClock.pending, strays.length, boxField.scale, field.ended], `at ${moment}`).toEqual([
      0,
      0,
      1,
      seed + 1,
    ]);
  }
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(moments.length);
}, 60_000);

test('a battle takes as long at ×5 as at ×1 on its own clock, stands still in a pause, and shows all damage in parts that add up', async () => {
  const { game, field, begin, run } = await withField();
  const { battleClock } = game.engine;
  const { report } = randomBattle(7, { ins: TRANSPORT.ins, size: 4 });
  const lengths: number[] = [];
  for (const speed of [1, 5]) {
    await begin(report, speed);
    const start = battleClock.now;
    // The pause comes in the middle of the battle, not at its edge. A minute of ordinary time then
    // passes without bringing the next round.
    await run(() => field.curRound === 2, 16);
    battleClock.scale = 0;
    await game.skip(60_000);
    expect(field.curRound).toBe(2);
    battleClock.scale = speed;
    await run(undefined, 16);
    lengths.push(battleClock.now - start);
    const played = field.lastChlgInfo!;
    const foes = new Set(played.carobjs.filter(({ side }) => side).map(({ tmpid }) => tmpid));
    // The expected damage is added up from the report: every loss of a foe, except entries marked
    // SHIELD_DEL. The field adds up the parts it has shown, and both sums must agree.
    const losses = detailsOf(played)
      .flatMap(resultsOf)
      .filter((one) => foes.has(one.tmpid) && Number(one.changehp) < 0 && !(one.damagemask & DmgType.SHIELD_DEL));
    expect(field.dealt).toBe(-losses.reduce((sum, { changehp }) => sum + Number(changehp), 0));
    await game.settle();
  }
  // Steps are coarser at a higher speed: a frame of 16 ms moves the battle clock by 80 at ×5, so
  // waits end a little later. The bound leaves room for that.
  expect(lengths[1]! / lengths[0]!).toBeLessThan(1.2);
}, 60_000);

test('numbers fly for what the report says, and shields are no hit points', async () => {
  const { field, begin, run } = await withField();
  const { SHIELD, CRIT, RESTRAIN, DODGE, BLOCK } = DmgType;
  await begin(
    reportOf([
      [
        skill(FOE, ATTACK, hit(FOE, 500, 500, { damagemask: SHIELD })),
        skill(HERO, ATTACK, hit(FOE, -300, 200, { damagemask: SHIELD })),
        skill(HERO, ATTACK, hit(FOE, -120, 880, { damagemask: CRIT | RESTRAIN })),
        skill(HERO, ATTACK, hit(FOE, 0, 0, { damagemask: DODGE })),
        skill(HERO, ATTACK, hit(FOE, -80, 800, { damagemask: BLOCK })),
        skill(HERO, ATTACK, hit(OTHER_FOE, -500, 500)),
      ],
    ]),
  );
  // The labels are seen again in frame after frame. A set keeps each text once and in the order of
  // its first appearance, which is the order compared below.
  const flown = new Set<string>();
  await run(() => {
    for (const label of field.view.boxWordLayer.children as BitmapLabel[]) if (label.font) flown.add(label.text);
    return !field.combating;
  });
  expect([...flown]).toEqual(['吸收-300', '克制暴击-120', '闪避', '格挡-80', '-500']);
  // What the shield takes counts as damage dealt, but not as lost hit points: 300 + 120 + 80 + 500
  // = 1000 were dealt, while the foe has 1000 - 120 - 80 = 800 left.
  expect([field.left[FOE], field.dealt]).toEqual([800, 1000]);
});

test('the word for a status rises beneath the number that tells the blow', async () => {
  const { field, begin, run } = await withField();
  await begin(reportOf([[skill(HERO, ATTACK, hit(FOE, -300, 700)), status(FOE, BuffUpdateType.ADD, { cd: 2 })]]));
  const { boxWordLayer } = field.view;
  await run(() => boxWordLayer.children.length === 2);
  // The last in drawing order lies on top, so the number covers the word and not the other way
  // round.
  expect(boxWordLayer.inDrawingOrder.at(-1)).toMatchObject({ text: '-300' });
});

test('blows on one pile up; where several are struck, the last blow of each is read, and what heals him', async () => {
  const { field, begin, run } = await withField();
  const blows = (...more: Partly<pbSingletarget>[]) =>
    skill(HERO, ATTACK, hit(FOE, -100, 900), hit(FOE, -50, 850), ...more);
  const heals = hit(FOE, 20, 870, { damagemask: DmgType.HEAL });
  // The empty rounds between the blows let the old numbers leave before the next ones come.
  await begin(
    reportOf([[blows()], [], [blows(hit(OTHER_FOE, -70, 930))], [], [blows(hit(OTHER_FOE, -60, 870), heals)]]),
  );
  const standing = () => {
    const labels = field.view.boxWordLayer.children as BitmapLabel[];
    // Numbers that are growing faint don't count as standing, nor do labels without a font.
    return labels.filter(({ font, alpha }) => font && alpha === 1).map(({ text }) => text);
  };
  // With one target both numbers stay. With two targets the first blow of -100 gives way to the
  // later -50, while a healing of +20 is shown beside it.
  for (const expected of [
    ['-100', '-50'],
    ['-50', '-70'],
    ['+20', '-50', '-60'],
  ]) {
    await run(() => standing().length);
    await run(() => standing().join() === expected.join());
    // The layer must be clear again before the next case, or numbers of two rounds would be mixed.
    await run(() => !standing().length);
  }
  expect(field.combating).toBe(true);
});

test('what tells a blow is read first, grows faint as another acts, and leaves as he strikes', async () => {
  const { field, begin, run } = await withField();
  await begin(reportOf([[skill(HERO, ATTACK, hit(FOE, -100, 900)), skill(FOE, MELEE, hit(HERO, -50, 950))], []]));
  const alphaOf = (blow: string) =>
    (field.view.boxWordLayer.children as BitmapLabel[]).find(({ text }) => text === blow)?.alpha;
  const seen: (number | undefined)[] = [];
  await run(() => {
    // One sample is taken for each frame of 20 ms in which the number is there and not fully
    // transparent.
    if (alphaOf('-100')) seen.push(alphaOf('-100'));
    return alphaOf('-50');
  }, 20);
  const inFull = seen.filter((alpha) => alpha === 1).length;
  // Twenty samples at full strength are 400 ms, the least time the number must be readable. More
  // samples than that show that it faded before it went.
  expect(inFull * 20).toBeGreaterThanOrEqual(400);
  expect(seen.length).toBeGreaterThan(inFull);
  await run(() => !alphaOf('-100'), 20);
  // The old number must have left before the new one has begun to fade.
  expect(alphaOf('-50')).toBe(1);
});

test('who was hurt as he struck takes the number home with him', async () => {
  const { field, begin, run } = await withField();
  // The reflected damage is aimed at the striker himself, so his number appears while he stands
  // away from his place.
  const thorns = hit(FRIEND, -10, 990, { effecttype: ResolveEffType.REFLECT_DMG });
  await begin(reportOf([[skill(FRIEND, MELEE, hit(FOE, -100, 900), thorns)], [], []]));
  const { boxWordLayer } = field.view;
  const number = () => (boxWordLayer.children as BitmapLabel[]).find(({ text }) => text === '-10');
  await run(number, 20);
  const { root } = field.stageDic.get(FRIEND)!;
  const away = root.x;
  // Only when he is back at his own place can the number be compared with where he stands now.
  await run(() => !field.stageDic.get(FRIEND)!.moved && root.x === 0, 20);
  expect(away).toBeGreaterThan(0);
  // His position is converted into the coordinates of the layer with the words, since number and
  // unit hang in different parents.
  expect(number()!.x).toBeCloseTo(root.toNode({ x: 0, y: 0 }, boxWordLayer).x);
});

test('who has risen bears the sign of his camp once, and leaves images of himself only as he strikes', async () => {
  const { field, begin, run } = await withField();
  const FIRE_RISES = 700000;
  const rises = status(HERO, BuffUpdateType.ADD, { id: FIRE_RISES, cd: -1 });
  await begin(
    reportOf([[rises], [skill(HERO, MELEE, hit(FOE, -100, 900))], [skill(FOE, ATTACK, hit(HERO, -100, 900))]]),
  );
  await run(() => field.curRound === 2);
  const { root, cret } = field.stageDic.get(HERO)!;
  // The images hang in a sibling of his root, recognised by having filters. As long as there is
  // none, the list is empty.
  const pale = () => root.parent!.children.find(({ filters }) => filters.length)?.children ?? [];
  const images = () => pale().filter(({ alpha }) => alpha > 0).length;
  const signs = [...cret!.states.values()].map(({ dwStatusId }) => dwStatusId);
  // More than one image is seen as he strikes in the second round; in the third, where the foe
  // strikes him, they have to fade.
  await run(() => images() > 1);
  await run(() => field.curRound === 3);
  await run(() => !images());
  // A status id that occurred twice would make the set smaller than the list.
  expect(new Set(signs).size).toBe(signs.length);
  // The battle is still on, so the images have gone by themselves and not with its end.
  expect(field.combating).toBe(true);
});

test('the bars sit on the head of a frog, and rise again with him who was one', async () => {
  const { field, begin, run } = await withField();
  const frog = (change: number) => [status(FOE, change, { id: 3055 })];
  await begin(reportOf([frog(BuffUpdateType.ADD), frog(BuffUpdateType.DELETE), []]));
  const heights: number[] = [];
  for (const round of [1, 2, 3]) {
    await run(() => field.curRound === round);
    // The y axis points downwards, so the sign is turned to get a height.
    heights.push(-field.stageDic.get(FOE)!.boxHud.y);
  }
  // The three readings are before, during and after the change: lower as a frog, and then exactly
  // the first height again.
  const [before, asFrog, after] = heights;
  expect(asFrog).toBeLessThan(before!);
  expect(after).toBe(before);
});

test('the energy of whoever fells the last foe lasts if that one rises again, and the turns of a status run from the round that brings it', async () => {
  const { field, begin, run } = await withField();
  const { ADD } = BuffUpdateType;
  const energy = status(HERO, ADD, { id: RAGE, lev: 2, detailonlyid: 2 });
  const rises = skill(FOE, ATTACK, hit(FOE, 500, 500, { damagemask: DmgType.HEAL | DmgType.RELIVE }));
  // This status comes after the round's actions with two turns. One of them is used up by the time
  // the second round runs.
  const late = status(FOE, ADD, { cd: 2, roundStep: SkillActType.AFTER_ROUND });
  const fells = skill(HERO, ATTACK, hit(FOE, -1000, 0));
  await begin(reportOf([[fells, energy, rises, late], [fells]], { carobjs: [HERO, FOE].map((id) => unit(id)) }));
  // The second round has to be acting already, because the turns are counted at the change of
  // rounds.
  await run(() => field.battle!.driver.round === 2 && field.battle!.driver.drivingAct);
  const [hero, foe] = [HERO, FOE].map((id) => field.stageDic.get(id)!.cret!);
  // The hero keeps energy 2 although the last foe had fallen for a moment. That foe is back with
  // 500 hit points, and its status has 2 - 1 = 1 turn left.
  expect([hero!.ragePoint, foe!.curHP, [...foe!.states.values()].map(({ cd }) => cd)]).toEqual([2, 500, [1]]);
});

test('a guard stands before his friend for each of two quick blows, and then goes home', async () => {
  const { field, begin, run } = await withField();
  // The friend is the target, and the guard is a triggered one whose prottmpid names him. This
  // link is what makes the guard step forward.
  const guarded = (left: number) => ({
    ...skill(HERO, ATTACK),
    infos: [
      {
        target: hit(FOE, -100, left),
        triggerTargets: [hit(OTHER_FOE, -100, left, { effecttype: SHARE_PAIN, prottmpid: FOE })],
      },
    ],
  });
  await begin(reportOf([[guarded(900), guarded(800)], []]));
  for (const left of [900, 800]) {
    await run(() => field.stageDic.get(OTHER_FOE)?.cret?.curHP === left);
    // Place 0 is that of the foe he guards. He must still, or again, stand there when the second
    // blow falls.
    expect(field.stageDic.get(OTHER_FOE)!.movedIndex).toBe(0);
  }
  const guard = field.stageDic.get(OTHER_FOE)!;
  await run(() => !guard.moved);
  // a great skill lights him on his way
  await run(() => guard.moving, 20);
  // His root is hung into another layer in the middle of his way. The walk must nevertheless end
  // at his own place, which is checked in his own coordinates.
  guard.changeRootLayer(field.view.boxFuryMask);
  await run(() => !guard.moving, 20);
  const { x, y } = guard.root.toNode({ x: 0, y: 0 }, guard);
  expect([Math.round(x), Math.round(y), field.combating]).toEqual([0, 0, true]);
});

test('who strikes from close by leaves a guard his place, and strikes him from as far as anybody', async () => {
  const { field, begin, run } = await withField();
  const shield = [hit(OTHER_FOE, -100, 900, { effecttype: SHARE_PAIN, prottmpid: FOE })];
  const blow = (triggerTargets: Partly<pbSingletarget>[]) => ({
    ...skill(HERO, MELEE),
    infos: [{ target: hit(FOE, -100, 900), triggerTargets }],
  });
  // The first round has no guard and gives the measure for the second; the empty round keeps the
  // battle going while the second is read.
  await begin(reportOf([[blow([])], [blow(shield)], []]));
  // Takes the smallest horizontal distance between the striker and the one struck over all frames
  // of a round. The round before must have been reached when it is called.
  const nearest = async (struck: number, round: number) => {
    let least = Infinity;
    await run(() => {
      const [hero, other] = [HERO, struck].map((id) => field.stageDic.get(id)!);
      least = Math.min(least, hero!.root.toNode({ x: 0, y: 0 }, other!.root).x);
      return field.curRound > round;
    });
    return Math.round(least);
  };
  await run(() => field.curRound === 1);
  const reach = await nearest(FOE, 1);
  expect(reach).toBeGreaterThan(0);
  // The guard stands before his friend, so an unchanged stopping point would bring the striker
  // nearer to him than the measured distance.
  expect(await nearest(OTHER_FOE, 2)).toBe(reach);
});

test('as the camera closes in on who strikes from close by, whom he strikes stays where he is seen', async () => {
  const { field, begin, run } = await withField();
  await begin(reportOf([[skill(HERO, GREAT_MELEE, hit(FOE, -100, 900))], []]));
  await run(() => field.curRound === 1);
  // the blow may shake the screen
  const placeOfFoe = () => field.stageDic.get(FOE)!.toNode({ x: 0, y: 0 }, field.view.boxShake).x;
  const before = placeOfFoe();
  let widest = 1;
  await run(() => {
    const { scale } = field.view.boxField;
    widest = Math.max(widest, scale);
    // This is checked in every frame, not just at the end, since the place could slip while the
    // camera moves and come back afterwards.
    expect(placeOfFoe()).toBeCloseTo(before);
    return field.curRound > 1;
  });
  // The camera really did close in, up to 1.15. Without this the unmoved place would prove
  // nothing.
  expect(widest).toBeCloseTo(1.15);
});

test.each([false, true])(
  'the winners are seen until their victory is told, also of a skipped battle: %s',
  async (isSkipped) => {
    const { game, field, begin, run } = await withField();
    const shield = hit(HERO, 200, 200, { damagemask: DmgType.SHIELD });
    const boss = unit(FOE, { feature: [{ itemid: FeatureKind.MONSTER, itemcount: BOSS }] });
    const blows = [skill(HERO, MELEE, hit(FOE, -1000, 0)), skill(HERO, ATTACK, shield)];
    await begin(reportOf([blows], { carobjs: [unit(HERO), boss] }));
    // The server's answer takes 500 ms, and the test looks after 400: the battle is over, but the
    // result isn't known yet, and the winners have to be seen still.
    game.world.game.faults.delay = 500;
    await run(() => field.curRound === 1);
    const [place, beaten] = [field.stageDic.get(HERO)!, field.stageDic.get(FOE)!];
    if (isSkipped) field.checkFinishChlg();
    else await run();
    await game.pass(400);
    // The beaten unit may already be off its place, which counts as 0 hit points. The shield of
    // the last action must stand even if that action was skipped.
    expect([beaten.cret?.curHP ?? 0, place.cret!.curShield, field.view.labHp.text]).toEqual([0, 200, '0%']);
    const isThere = () => place.model?.displayed === true && place.boxHud.visible;
    expect([game.sentOf(CombatCmd.REQ_CHLG_RET).length, isThere()]).toEqual([1, true]);
    await game.does(() => field.closeMe());
    // Closing the field takes the winners away, so it was not a leftover view that kept them
    // visible.
    expect(isThere()).toBe(false);
  },
);

test('a skip leaves the bar that all foes share at what the fallen and the others have left', async () => {
  const { game, field, begin } = await withField();
  await begin(reportOf([[skill(HERO, MELEE, hit(FOE, -1000, 0))]]));
  const { getInsTpl } = await import('#features/combat/CombatChlgManager');
  // groupBoss makes all foes share one bar. The report is played again through playReport, because
  // the template is changed for this one showing.
  field.playReport(field.lastChlgInfo!, { ...getInsTpl(TRANSPORT.ins)!, groupBoss: 1 }, true);
  await game.until(() => field.curRound === 1, 'the first round');
  field.checkFinishChlg();
  // One of two foes with 1000 each has fallen: 1000 of 2000 are left. The skip must count him
  // though the blow may not have been shown.
  expect(field.view.labHp.text).toBe('50%');
});

test('a giant goes behind whom he strikes, whom anybody else is seen before', async () => {
  const { field, begin, run } = await withField();
  const GIANT = 5104;
  const giant = unit(OTHER_FOE, { belongtype: GIANT, feature: [{ itemid: 0, itemcount: GIANT }] });
  const blows = [skill(FOE, MELEE, hit(HERO, -100, 900)), skill(OTHER_FOE, 510401, hit(HERO, -100, 800))];
  await begin(reportOf([...blows.map((blow) => [blow]), []], { carobjs: [unit(HERO), unit(FOE), giant] }));
  const { boxSelfStage, boxTargetStage } = field.view;
  for (const [striker, before] of [
    [FOE, true],
    [OTHER_FOE, false],
  ] as const) {
    // The order of the two sides is read while the striker is out. An ordinary one has the side he
    // strikes behind him in the one case and not in the other, as the table tells.
    await run(() => field.stageDic.get(striker)?.moved);
    expect(boxTargetStage.zOrder > boxSelfStage.zOrder).toBe(before);
  }
});

test.each<[string, (guarded: (left: number) => Partly<pbTargets>) => Partly<pbEffectDetail>[]]>([
  ['a guard whose friend is the first of two targets', (guarded) => [twoBlows(guarded(900))]],
  [
    'a guard who falls there, and is revived by a status',
    (guarded) => [
      { ...skill(HERO, ATTACK), infos: [guarded(0)] },
      skill(FRIEND, ATTACK, hit(FOE, -100, 800)),
      status(OTHER_FOE, BuffUpdateType.UPDATE, { infos: [{ target: hit(OTHER_FOE, 500, 500) }] }),
    ],
  ],
])('%s does not stay out', async (_, details) => {
  const { field, begin, run } = await withField();
  // The guard's loss follows from what he is to have left: 900 means a blow of 100, and 0 one of
  // 1000 that fells him.
  const guarded = (left: number) => ({
    target: hit(FOE, -100, 900),
    triggerTargets: [hit(OTHER_FOE, left - 1000, left, { effecttype: SHARE_PAIN, prottmpid: FOE })],
  });
  const carobjs = [HERO, FRIEND, FOE, OTHER_FOE, THIRD_FOE].map((id) => unit(id));
  await begin(reportOf([details(guarded), [skill(FRIEND, ATTACK, hit(FOE, -100, 700))], []], { carobjs }));
  await run(() => field.curRound === 1);
  const guard = field.stageDic.get(OTHER_FOE)!;
  await run(() => guard.moved);
  // The third round is empty, so there is time for him to go home before his place is checked.
  await run(() => field.curRound === 3);
  expect([guard.root.x, guard.root.y]).toEqual([0, 0]);
});

test('whoever shares the pain of a great blow is lit with him whom it strikes', async () => {
  const { field, begin, run } = await withField();
  const GREAT = 210102;
  // The link is with the striker: whoever shares the pain here is bound to the hero, not to the
  // one who is struck.
  const shared = hit(OTHER_FOE, -50, 950, { effecttype: ResolveEffType.SOUL_LINK, prottmpid: HERO });
  const blow = { ...skill(HERO, GREAT), infos: [{ target: hit(FOE, -50, 950), triggerTargets: [shared] }] };
  await begin(reportOf([[blow], []]));
  // Whoever is lit has been hung into the layer above the dark mask. Being on that layer is what
  // is tested, not the look.
  const isLit = (id: number) => field.stageDic.get(id)?.root.parent === field.view.boxFuryMask;
  await run(() => isLit(FOE));
  // The friend takes no part in the blow and must stay in the dark; by the next round nobody is
  // left on the layer.
  expect([HERO, FRIEND, FOE, OTHER_FOE].filter(isLit)).toEqual([HERO, FOE, OTHER_FOE]);
  await run(() => field.curRound === 2);
  expect([HERO, FOE, OTHER_FOE].filter(isLit)).toEqual([]);
});

test('what lies on the ground is drawn on its place, or once for a whole side, until it is taken away', async () => {
  const { field, begin, run } = await withField();
  const [FIRE, NIGHT] = [3062, 3063];
  const gridobjs = [0, 3, 6].map((cardpos) => ({ tmpid: 100 + cardpos, cardpos, side: 1 }));
  // The same status is laid on all three places of the side, which together have to give a single
  // drawing.
  const night = (change: number) => gridobjs.map(({ tmpid }) => status(tmpid, change, { id: NIGHT, detailonlyid: 2 }));
  const { ADD, MERGE, DELETE } = BuffUpdateType;
  const rounds = [
    [status(100, ADD, { id: FIRE }), status(100, MERGE, { id: FIRE }), ...night(ADD)],
    night(DELETE),
    [status(100, DELETE, { id: FIRE })],
    [],
  ];
  await begin(reportOf(rounds, { gridobjs }));
  const { boxTarStage0, boxFoeHigh } = field.view;
  const seen: number[][] = [];
  // Each reading is taken as the next round opens, so it shows what the round before has left.
  for (const round of [2, 3, 4]) {
    await run(() => field.curRound === round);
    seen.push([boxTarStage0.sceneEffBox.children.length, boxFoeHigh.children.length]);
  }
  // The fire was added and then merged, but is drawn once, and so is the night for its three
  // places. The night goes first, then the fire.
  expect(seen).toEqual([
    [1, 1],
    [1, 0],
    [0, 0],
  ]);
});

test('units come, change places and go with their statuses; a bar that all foes share follows them', async () => {
  const { game, field, send, run } = await withField();
  const SUMMONED = 13;
  const swap = [unit(FOE, { cardpos: 1 }), unit(OTHER_FOE, { cardpos: 0 })];
  // The first showing ends at once without being played. Its report stays in lastChlgInfo and is
  // used for the replay below.
  field.finishAtStart = true;
  send(
    reportOf([
      [skill(HERO, ATTACK, hit(FOE, -1250, 0)), status(OTHER_FOE, BuffUpdateType.ADD, { cd: 3 })],
      [
        { detailType: ActionType.MOVE_CRET, objsChange: swap },
        { detailType: ActionType.ADD_CRET, objsChange: [unit(SUMMONED, { nowhp: 500, maxhp: 2000 })] },
        status(SUMMONED, BuffUpdateType.ADD, { detailonlyid: 2 }),
        status(OTHER_FOE, BuffUpdateType.ROUND_CHANGE, { lev: 2 }),
      ],
      [skill(HERO, ATTACK), { detailType: ActionType.DEL_CRET, tmpid: FOE }],
      [skill(HERO, ATTACK)],
    ]),
  );
  await game.until(() => field.ended, 'the result');
  await game.settle();
  expect([field.isOpen, game.sentOf(CombatCmd.REQ_CHLG_RET).length]).toEqual([false, 1]);

  const { getInsTpl } = await import('#features/combat/CombatChlgManager');
  field.finishAtStart = false;
  field.playReport(field.lastChlgInfo!, { ...getInsTpl(TRANSPORT.ins)!, groupBoss: 1 }, true);
  await game.until(() => field.battle?.begun, 'the battle');
  // The bar is read at the opening of a round, so it holds what the rounds before have changed.
  const poolAt = async (round: number) => {
    await run(() => field.curRound === round);
    return field.view.labHp.text;
  };
  // Two foes with 1000 each are 100%. One falls: 1000 of 2000. The newcomer brings 500 of 2000,
  // which makes 1500 of 4000, or 37.5%. When the fallen one is removed, 1500 of 3000 remain.
  expect([await poolAt(1), await poolAt(2), await poolAt(3), await poolAt(4)]).toEqual(['100%', '50%', '37.5%', '50%']);
  await run(() => field.battle!.driver.drivingAct);
  const standing = [...field.stageDic].map(([id, { index, cret }]) => [
    id,
    index,
    [...cret!.states.values()].map(({ cd }) => cd),
  ]);
  // The first two entries are the heroes. The foe has taken place 0 in the exchange, and its
  // status was set from 3 to 2; the newcomer's status came without turns and is kept as -1.
  expect(standing.slice(2)).toEqual([
    [OTHER_FOE, 0, [2]],
    [SUMMONED, 2, [-1]],
  ]);
  await run();
  await game.sees('一键领取');
  // Still the one request from the first showing: the replay asks for no result.
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toHaveLength(1);
});

test('relics take turns, and an empty place passes its own', async () => {
  const { field, begin, run } = await withField();
  const relic = (tmpid: number, cardpos: number) =>
    unit(tmpid, { cardpos, cardType: CombatCardType.GODWEAPON, cardid: 1, side: 0 });
  const acts = (tmpid: number) => [skill(HERO, ATTACK), skill(tmpid, ATTACK), skill(HERO, ATTACK)];
  // Relics stand on places -3 and -1, and -2 between them is empty. In the second round the hero
  // acts where a relic would have.
  await begin(
    reportOf([acts(7), acts(HERO), acts(9)], { carobjs: [unit(HERO), unit(FOE), relic(7, -3), relic(9, -1)] }),
  );
  const turns: string[] = [];
  await run(() => {
    const waits = `${field.curRound}: ${field.view.listMySkill.array.map(({ rounds }) => rounds).join('')}`;
    // A line is noted when the text changes, and nothing before the first round.
    if (field.curRound && turns.at(-1) !== waits) turns.push(waits);
    return !field.combating;
  });
  // Each digit tells how long a place still waits, 0 for the one whose turn it is. The empty
  // place's turn is already passed when round 2 opens, so 201 never shows there and the third
  // relic is due at once.
  expect(turns).toEqual(['1: 012', '1: 201', '2: 120', '3: 120', '3: 012']);
});

test.each<[string, Partly<pbFightResult>, (string | RegExp)[]]>([
  ['an unknown skill', reportOf([[skill(HERO, 999999, hit(FOE, -300, 700))]]), ['未找到技能']],
  [
    'an unknown status',
    reportOf([[status(FOE, BuffUpdateType.ADD, { id: 999999, infos: [{ target: hit(FOE, -300, 700) }] })]]),
    ['未找到buff'],
  ],
  [
    'strangers, and details of no kind',
    reportOf([
      [
        { detailType: 9 },
        skill(77, ATTACK, hit(78, -1, 0), hit(FOE, -300, 700)),
        status(79, 1),
        { ...skill(HERO, ATTACK), infos: [{}] },
      ],
      [],
    ]),
    [],
  ],
  [
    'a unit of no kind, with a model that is not there, and one without a place',
    {
      ...duel,
      carobjs: [
        unit(HERO, { belongtype: 9, feature: [{ itemid: 0, itemcount: 9 }] }),
        unit(FOE),
        unit(FRIEND, { cardpos: 12 }),
      ],
    },
    [/id:9|\/9\.sk|：9|没有位置/],
  ],
])('a report with %s is played to its end', async (_, report, complaints) => {
  const { game, field, begin, run } = await withField();
  // The complaints that a case is bound to cause are allowed by name; the last one, about the
  // strange unit, is matched by any of several texts.
  for (const text of complaints) game.world.mishaps.allow(text);
  await begin(report, 5);
  await run();
  await game.settle();
  // However broken the report, its one good blow of 300 has to arrive, leaving 700, and the result
  // is asked for once.
  expect([field.left[FOE], game.sentOf(CombatCmd.REQ_CHLG_RET).length]).toEqual([700, 1]);
});

test.each([
  ['knows nothing of the battle', {}],
  ['can make nothing of the question', { [CombatCmd.REQ_CHLG_RET]: FAILED }],
])('a server that %s leads back with the music on; a report without rounds is only asked for', async (_, refuse) => {
  const { game, field, send, begin, run } = await withField();
  // In the first case nothing is refused, and the server simply has no such battle; in the second
  // the request itself fails.
  Object.assign(game.world.game.faults, { refuse });
  await begin(duel, 5);
  await run();
  // The music is still turned down here and must be back at 0.9 once the player is led to the
  // mailbox, with a single message floated.
  expect(game.engine.sound.music.volume).toBe(0.1);
  await game.sees('一键领取');
  expect([field.isOpen, game.engine.sound.music.volume, game.floated.length]).toEqual([false, 0.9, 1]);
  // Without rounds there is nothing to show: the field stays closed, and just the request for the
  // result goes out, the second in this test.
  send(reportOf([]));
  await game.settle();
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toMatchObject([{ fighttype: 32 }, { fighttype: 32 }]);
  expect([field.lastChlgInfo, field.isOpen]).toEqual([undefined, false]);
});

test('a battle that may not be left keeps the player, until he is sent to another server', async () => {
  const { game, field, begin } = await withField();
  // At speed 0 the battle stands still, so it can't end by itself while the refusals are tested.
  await begin(duel, 0);
  await game.tap('btnHome');
  await game.floats('当前正在战斗中');
  expect([game.managers.mailManager.openMe(), field.isOpen]).toEqual([false, true]);
  // These two messages of the server announce the change. They end the battle without any request
  // for its result.
  game.player!.send(LogicCmd.LOCK_PLAY_OPERATE);
  game.player!.send(LogicCmd.INFO_GAME_SERVER_ENTERED);
  await game.sees('一键领取');
  expect([field.combating, game.sentOf(CombatCmd.REQ_CHLG_RET)]).toEqual([false, []]);
});

test('what comes by itself waits for the end of such a battle', async () => {
  const { game, begin, run } = await withField();
  const { CPChangeTip } = await import('#features/rolePortrait/CPChangeTip');
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  await begin(duel, 0);
  // Three kinds of news arrive while the battle stands still: items, an event and a change of
  // power. None of them may cover the field or try to open a window.
  game.player!.send(OthersCmd.TIP_GOT_ITEM, { infos: [{ itemid: 320_001, itemcount: 2 }] });
  game.player!.send(ChapionShipCmd.MSG_STATE, { _info: { itemid: ChapionEvent.ET_OPEN, itemcount: 300 } });
  game.managers.cardBagManager.sendCall(UINotice.MASTER_CP_CHANGE, { cp: 99_999_999 });
  await game.settle();
  // the answer to what he has done before
  ItemGetPanel.getMe().showPanel([{ itemid: 300_001 }]);
  await game.seesNo('当前正在战斗中');
  game.engine.battleClock.scale = 5;
  await run();
  // The items he was owed by his own action come first, then those that arrived by themselves. The
  // event and the banner wait until this window is closed.
  expect(await game.obtained()).toEqual(['进阶石', '召唤券×2']);
  await game.seesNo('冠军赛已开启');
  expect(CPChangeTip.getMe().isOpen).toBe(false);
  await game.tap('btnClose');
  await game.until(() => CPChangeTip.getMe().isOpen, 'the banner of his power');
  await game.sees('冠军赛已开启');
});

test('a battle goes on unseen, also if it was left while it loaded; a closed field gives its view back', async () => {
  const { game, field, send, run } = await withField(() => enterGame({ level: 10 }));
  send(duel);
  await game.sees('正在进入战场');
  await game.pass(1500);
  // The field is closed while its resources are still loading. The battle must run on to the
  // second round all the same.
  expect(field.resReady).toBe(false);
  field.closeMe();
  await run(() => field.curRound === 2);
  // The running battle can be brought back into view, and it shows the round it has reached
  // meanwhile.
  expect(field.openByCombating()).toBe(true);
  await game.sees('第2/15回合');
  field.closeMe();
  await run();
  await game.settle();
  expect([field.left[HERO], game.sentOf(CombatCmd.REQ_CHLG_RET).length]).toEqual([900, 1]);

  // The old view is kept in a variable, because the field may hold another one later. After a
  // minute unseen it must be destroyed, and the next battle has to build a new one.
  const { view } = field;
  await game.skip(61_000);
  expect(view.destroyed).toBe(true);
  send(duel);
  await game.sees('第1/15回合');
});

test('a battle does without what the line keeps back', async () => {
  const { game, field, send, run } = await withField();
  const kept = ['/res/map/', '/res/avatar/', '/res/effect/'];
  // Requests under these paths are held back without an answer, which is neither a success nor a
  // failure.
  for (const path of kept) game.world.faults.set(path, 'hold');
  send(duel);
  await game.sees('正在进入战场');
  await game.pass(5000);
  // After 5 seconds the field still waits for them, after 8 it has begun without them. What is
  // released later arrives in the middle of the battle.
  expect(field.battle?.begun).toBe(false);
  await game.pass(3000);
  expect(field.battle?.begun).toBe(true);
  for (const path of kept) game.world.faults.release(path);
  await run();
});

test('the next fight of a series may begin where the last one ends', async () => {
  const { game, field, begin, run } = await withField();
  await begin(duel, 5);
  const { chlgInfo, insTpl } = field;
  // The same report is started again in a way that asks for no result at its end, so the first
  // fight adds no request.
  field.playReport(chlgInfo!, insTpl!, false, 0, true);
  field.next = () => {
    // The hook is cleared before anything else, or the end of the second fight would start a
    // third.
    field.next = undefined;
    // A further call from inside the ending must do nothing: the count of ends is still 1 when the
    // second fight starts.
    field.checkFinishChlg();
    field.playReport(chlgInfo!, insTpl!);
  };
  await game.until(() => field.ended === 1, 'the first end');
  // The new report is already in place and was not wiped by the rest of the ending that started
  // it.
  expect([field.chlgInfo !== undefined, game.sentOf(CombatCmd.REQ_CHLG_RET)]).toEqual([true, []]);
  await game.until(() => field.battle?.begun, 'the second fight');
  await run();
  await game.settle();
  expect([field.ended, game.sentOf(CombatCmd.REQ_CHLG_RET).length]).toEqual([2, 1]);
});

test('a preview is watched to its end, asks for no result and leads back once', async () => {
  const game = await enterAsVeteran();
  const { combatChlgManager, previewInsField, mailManager } = game.managers;
  const { MessageBox } = await import('#features/Others/MessageBox');
  await game.open(mailManager!);
  // A message box lies over the mailbox when the preview starts. Both have to be there again
  // afterwards, the box in front and the mailbox beneath.
  MessageBox.showMsg('是否前往查看？');
  await game.sees('是否前往查看');
  combatChlgManager!.reqPreviewIns(2101);
  await game.sees('第1/');
  game.engine.battleClock.scale = 5;
  await game.until(() => !previewInsField!.combating, 'the end');
  await game.sees('是否前往查看');
  // One tap takes the box away for good. Had the way back been gone twice, a second one would
  // still cover the mailbox.
  await game.tap('取 消');
  await game.sees('一键领取');
  expect([previewInsField!.isOpen, game.sentOf(CombatCmd.REQ_CHLG_RET)]).toEqual([false, []]);
});

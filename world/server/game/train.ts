/*
 * Trains attributes that all of a player's heroes of one sign share, with rolls that may also
 * lower them. A request finds the record of the sign, runs the step that was asked for, and
 * answers with the new values and their change. If a training lowered a value, the old values wait
 * in `before` until the player keeps or reverts, and until then neither training nor breaking
 * through is possible. Values, caps and rolls are matched by index, so their order must agree.
 */
import { CardCmd, TrainCode, TrainOper } from '#features/card/CardCmd';
import { breakRow, capsOf, sectionAt, sectionsOf, trainedTypes } from '#features/card/trainRules';
import type { pbHeroTrainingOpt } from '#game/kyr/netconnection/command';
import { bestHeroesOf, heroesOf, heroKinds, heroStars } from './card/index.ts';
import { did, type Feature, FunID, give, kept, need, type Player, pay, Resident } from './kit/index.ts';
import { levelOf } from './role.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** `of` is the hero's sign. */
    trained: Plain;
  }
}

/** `before` is what the values were before a training that lowered one, until the player has chosen. */
interface Training {
  stage: number;
  values: number[];
  before?: number[];
}

const VETERANS_GOODS = '300019_600|300020_300|300061_100|300002_100';

const bySign = kept('train', () => ({}) as Record<number, Training>);

/**
 * Makes a new record on each call, as a shared one would let one sign's training show up in
 * another.
 */
const untrained = (): Training => ({ stage: 0, values: trainedTypes().map(() => 0) });
const capsAt = (stage: number, sign: number) => capsOf(stage, heroKinds.row(sign).tx).map(({ value }) => value);
/**
 * The new values less the old, place by place: [5, 3] after [4, 6] gives [1, -3].
 */
const changeOf = (values: number[], before: number[]) => values.map((value, i) => value - before[i]!);

const recordsOf = (player: Player) =>
  Object.entries(bySign(player)).map(([sign, { stage, values, before }]) => ({
    cardbelongid: Number(sign),
    traindan: stage,
    val: values,
    bIsNegative: before !== undefined,
    val2: before ?? [],
  }));

/** It ends early when all caps are reached, and only the trainings that took place are paid. */
function exercise(player: Player, sign: number, state: Training, itemId: number, times: number): void {
  const sections = sectionsOf(itemId);
  const caps = capsAt(state.stage, sign);
  need(!state.before, TrainCode.CHOOSE_FIRST);
  need(sections.length, TrainCode.NO_SUCH_ITEM);
  need(times === 1 || times === 10, TrainCode.FAILED);
  // Works on a local copy, so that a payment refused below leaves the record as it was.
  let { values } = state;
  let done = 0;
  for (; done < times && values.some((value, i) => value < caps[i]!); done++) {
    values = values.map((value, i) => {
      const cap = caps[i]!;
      // The section depends on how full the value is, so it is looked up anew for each training:
      // 30 of 100 looks for 0.3.
      const { val, val1 } = sectionAt(sections, value / cap)!.attr[i]!;
      // With a cap of 100, 95 and a roll of 8 end at 100, and 3 with a roll of -5 ends at 0. A
      // value at its cap can't fall any more.
      return value >= cap ? value : Math.max(0, Math.min(cap, value + player.chance.between(val, val1)));
    });
  }
  need(done, TrainCode.FAILED);
  // If ten were asked for and all caps are reached after four, four items are paid.
  pay(player, [itemId, done], TrainCode.ITEMS_SHORT);
  // Must precede the next line, which replaces the old values. The batch is judged as a whole: 50
  // that falls to 47 and then climbs to 52 leaves nothing to choose.
  if (changeOf(values, state.values).some((change) => change < 0)) state.before = state.values;
  state.values = values;
  did(player, 'trained', { of: sign, count: done });
}

/**
 * The values stay as they are; with the higher stage, later trainings read their caps from the
 * next row.
 */
function breakThrough(player: Player, state: Training): void {
  const { reqLev, cost } = need(breakRow(state.stage + 1), TrainCode.TOP_STAGE);
  need(!state.before, TrainCode.CHOOSE_FIRST);
  need(levelOf(player) >= reqLev, TrainCode.LEVEL_TOO_LOW);
  pay(player, [cost[0]!.type, cost[0]!.value], TrainCode.BREAK_ITEMS_SHORT);
  state.stage++;
}

/** What the player may ask for, each with the code that says it is done. */
const STEPS: Readonly<Record<number, (player: Player, state: Training, wish: pbHeroTrainingOpt) => number>> = {
  [TrainOper.QUERY]: () => TrainCode.TOLD,
  [TrainOper.TRAIN](player, state, { cardbelongid, itemid, times }) {
    exercise(player, cardbelongid, state, itemid, times);
    return TrainCode.TRAINED;
  },
  [TrainOper.BREAK_THROUGH](player, state) {
    breakThrough(player, state);
    return TrainCode.BROKEN_THROUGH;
  },
  // The lowered values are in force already, so keeping them just drops the old ones.
  [TrainOper.KEEP](_player, state) {
    need(state.before, TrainCode.NOTHING_TO_KEEP);
    delete state.before;
    return TrainCode.KEPT;
  },
  [TrainOper.REVERT](_player, state) {
    state.values = need(state.before, TrainCode.NOTHING_TO_REVERT);
    delete state.before;
    return TrainCode.REVERTED;
  },
};

/** Items raise some attributes of all of a player's heroes of one kind, by chance and up to a cap. */
export const train: Feature = {
  after: ['card'],
  funcId: FunID.CARD_TRAIN,
  closed: TrainCode.FAILED,
  enter: (player) => player.send(CardCmd.MSG_ALL_TRAIN, { trains: recordsOf(player) }),

  requests: {
    [CardCmd.REQ_TRAIN](player, wish) {
      const { opt, cardbelongid: sign } = wish;
      const owned = heroesOf(player).some(({ cardid }) => heroStars.row(cardid).sign === sign);
      need(owned, TrainCode.NO_SUCH_HERO);
      // A new record isn't stored yet, so a query or a refused step leaves no trace of an
      // untrained sign.
      const state = bySign(player)[sign] ?? untrained();
      // Read before the step runs, because the step may replace both. While a choice is open the
      // change is measured from `before`, so a query after 50 fell to 47 still shows -3.
      const earlier = state.before ?? state.values;
      const code = need(STEPS[opt], TrainCode.FAILED)(player, state, wish);
      player.send(CardCmd.REQ_TRAIN, {
        opt,
        code,
        cardbelongid: sign,
        val: state.values,
        changeval: changeOf(state.values, earlier),
        bnegative: state.before !== undefined,
        traindan: state.stage,
      });
      if (opt === TrainOper.QUERY) return;
      // Matters for the first training of a sign; afterwards it is the same object that is put
      // back.
      bySign(player)[sign] = state;
      did(player, 'strengthChanged');
    },
  },
  refused: (player, code) => player.send(CardCmd.REQ_TRAIN, { code }),

  owns: (person) => (person instanceof Resident ? {} : { trains: recordsOf(person) }),

  veteran(player) {
    bestHeroesOf(player, 3).forEach(({ cardid }, place) => {
      const { sign } = heroStars.row(cardid);
      const stage = 2 - place;
      // The share of the cap shrinks with the index: caps of 1000 give 600, 457 and 314 for the
      // first three. The best hero gets stage 2, the third stage 0.
      bySign(player)[sign] = { stage, values: capsAt(stage, sign).map((cap, i) => Math.floor(cap * (0.6 - i / 7))) };
    });
    give(player, VETERANS_GOODS);
  },
};

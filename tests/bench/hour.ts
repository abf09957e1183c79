/*
 * Looks for whatever grows while the game runs on: memory, resources, nodes, listeners and waiting
 * calls. One row leaves the idle fight to itself; the other plays, opening panels, tapping tabs,
 * dragging the city and using things. Both call `measure` after five minutes and after an hour of
 * the game's clock, at moments when the game is in a like state, and `growth` then picks the worst
 * ratio. `seen` is shared by all of `play` and shows that panels really did open.
 */
import type { Sprite } from '#engine';
import type { ManagerBase } from '#features/ManagerBase';
import { give, pay } from '../../world/server/game/kit/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';
import { closedPanels } from './rowOfPanels.ts';

const GOAL = 1.1;
/** So many panels open at least: were they locked, nothing would grow either. */
const PANELS = 150;
const MINUTE = 60_000;
/**
 * In ms: 300,000 and 3,600,000.
 */
const [WARM, HOUR] = [5 * MINUTE, 60 * MINUTE];
const SWORD = 110010;
const PURSE = 330001;
const ASKED = '要出发吗';
/** The panels that the player has seen: some may not open yet. */
const seen = new Set<string>();
const TABS = ['btnBag', 'btnCard', 'btnTrain', 'btnCross', 'btnClan', 'btnAutoHuting', 'btnHome'];

/** Opens every panel that features have, but for those that always stand there, and asks every kind of question. */
function waysToOpen(game: Game): (() => ManagerBase)[] {
  const dialogs = game.module<typeof import('../panels/dialogs.ts')>('tests/panels/dialogs.ts');
  const panels = closedPanels(game.managers);
  const [cost, costA, costB] = [dialogs.CostMessageBox, dialogs.MessageBoxCostA, dialogs.MessageBoxCostB];
  const [tree, intro] = [dialogs.MessageBoxTree.getMe(), dialogs.IntroPanel.getMe()];
  const fun = () => {};
  // Ties a panel to the way it is opened and hands the panel back, because `play` has to ask it
  // whether it is open and close it.
  const way = <Panel extends ManagerBase>(panel: Panel, open: (panel: Panel) => void) => {
    return () => {
      open(panel);
      return panel;
    };
  };
  // These are only functions: nothing opens until `play` calls them, and it calls the same ones
  // each time.
  return [
    ...panels.map((panel) => way(panel, () => panel.openMe())),
    () => dialogs.MessageBox.showMsg(ASKED, null, null, '', '出发', false, '', '', 1),
    way(cost.getMe(), (box) => box.open({ desc: ASKED, coin: 2, num: 300, fun })),
    way(costA.getMe(), (box) => box.open({ about: 1, desc: ASKED, costType: 1, costNum: 300, confirm: '出发', fun })),
    way(costB.getMe(), (box) => box.open({ desc: ASKED, select: true, fun })),
    way(tree, () => tree.showMe(ASKED, '出发', '留下', '再想想')),
    way(intro, () => intro.showIntro(46)),
  ];
}

/** What a player does all the time, once. */
async function play(game: Game, ways: (() => ManagerBase)[]): Promise<void> {
  const { pointer } = game.engine;
  const closed = closedPanels(game.managers);
  for (const open of ways) {
    const panel = open();
    await game.pass(1000);
    // Names go into a set, so a panel counts once however often it opens. One that stayed shut
    // isn't counted, but is closed like the others.
    if (panel.isOpen) seen.add(panel.constructor.name);
    panel.closeMe();
    await game.pass(200);
  }
  for (const tab of TABS) {
    game.tap(tab);
    await game.pass(500);
    // A tab may open a page that isn't in `ways`, so whatever is open now is closed before the
    // next tap.
    for (const page of closed) if (page.isOpen) page.closeMe();
  }
  pointer.press(375, 700);
  for (let step = 1; step <= 50; step++) {
    pointer.move(375 + 300 * Math.sin(step / 8), 700 + 60 * Math.cos(step / 5));
    await game.pass(100);
  }
  pointer.release(375, 700);
  const { ItemOper, MyLogicData } = game.client;
  give(game.player!, [SWORD, 5]);
  give(game.player!, [PURSE, 5]);
  await game.pass(1000);
  for (let i = 0; i < 5; i++) {
    // Looked up anew each time, as the one before may be used up.
    ItemOper.useItem([...MyLogicData.data!.bag.items.values()].find(({ dwBaseId }) => dwBaseId === PURSE));
    await game.obtained();
    await game.pass(1000);
  }
  // Takes back the five swords given above. With the purses used as well, these gifts don't pile
  // up in the bag from one play to the next, which would look like a leak.
  pay(game.player!, [SWORD, 5]);
  await game.pass(10_000);
}

/**
 * The node itself and all below it, hidden ones included.
 */
const treeOf = (node: Sprite): Sprite[] => [node, ...node.children.flatMap(treeOf)];

/** What there is while nothing is open. */
async function measure({ engine: { battleClock, clock, loader, stage }, world, notices, complaints, sent }: Game) {
  // Setting the length empties the very arrays that the harness writes to; new arrays would leave
  // the old ones in use.
  for (const record of [notices, complaints, sent, world.statistics, world.faults.asked]) record.length = 0;
  for (let i = 0; i < 5; i++) {
    // The pause lets finished timers and promises go before each collection.
    await new Promise((next) => setTimeout(next, 20));
    globalThis.gc!();
  }
  const { heapUsed, arrayBuffers } = process.memoryUsage();
  const nodes = treeOf(stage);
  return {
    'MB of heap': (heapUsed + arrayBuffers) / 1e6,
    resources: loader.kept,
    nodes: nodes.length,
    listeners: nodes.reduce((sum, node) => sum + node.listening, 0),
    'calls that wait': clock.pending + battleClock.pending,
  };
}

type Measured = Awaited<ReturnType<typeof measure>>;

/** By how much the thing that has grown most has, and all of them in words. */
function growth(before: Measured, after: Measured): { value: number; text: string } {
  // Pairs each count with the earlier one of the same name: 440 nodes after 400 give 1.1. The
  // largest ratio is the value, so a single thing that grows can't be hidden by others that
  // shrink. If something was 0 before, the ratio is infinite or not a number, and the row isn't
  // ok.
  const grown = Object.entries(after).map(([what, count]) => ({ what, count, was: before[what as keyof Measured] }));
  return {
    value: Math.max(...grown.map(({ count, was }) => count / was)),
    text: grown.map(({ what, count, was }) => `${+count.toFixed(1)} ${what} (${+was.toFixed(1)})`).join(', '),
  };
}

export const rows: BenchRow[] = [
  {
    name: 'an hour of the idle fight against its first five minutes',
    goal: `at most ${GOAL}× of anything`,
    async run() {
      const game = await Game.enter(await openWorld(), { username: 'veteran' });
      const { boxTargetStage, boxRanged } = await game
        .tap('btnAutoHuting')
        .then(() => game.managers.autoHuntingManager.view);
      // both times as a wave walks in, when no blow or loot is on its way
      const watch = async (ms: number) => {
        await game.pass(ms);
        // Goes on in small steps until the target stands to the right of the range's box, so both
        // measurements see a similar scene.
        while (boxTargetStage.x <= boxRanged.x) await game.pass(100);
        return measure(game);
      };
      // `watch` takes a span, not a moment, so the second call passes the 55 minutes that are
      // left. Arguments are evaluated from left to right, which keeps the earlier measurement
      // first.
      const { value, text } = growth(await watch(WARM), await watch(HOUR - WARM));
      await game.world.close();
      return { value, text: `${value.toFixed(3)}×: ${text}`, ok: value <= GOAL };
    },
  },
  {
    name: 'an hour of play, opening and closing everything, against its first five minutes',
    goal: `at most ${GOAL}× of anything, with ${PANELS} panels or more`,
    async run() {
      const game = await Game.enter(await openWorld(), { username: 'veteran' });
      const ways = waysToOpen(game);
      const { clock } = game.engine;
      // The times given to `playUntil` count from here, unlike the spans of `watch`: the second
      // call gets the full hour and goes on from where the first stopped.
      const start = clock.now;
      const playUntil = async (time: number) => {
        while (clock.now - start < time) {
          // The clock is looked at only after three whole plays and a lost line, so the time may
          // be overrun, but no play is cut short and the measurement comes after a reconnection
          // both times.
          for (let i = 0; i < 3; i++) await play(game, ways);
          await game.loseLine();
        }
        return measure(game);
      };
      const before = await playUntil(WARM);
      const after = await playUntil(HOUR);
      await game.world.close();
      const { value, text } = growth(before, after);
      return {
        value,
        text: `${value.toFixed(3)}× with ${seen.size} panels: ${text}`,
        ok: value <= GOAL && seen.size >= PANELS,
      };
    },
  },
];

import { beforeAll, describe, expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { ActOperate } from '#features/activity/activityRules';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { EndlessCmd } from '#features/EndlessPractice/EndlessCmd';
import { PracticeTowerCmd, PracticeType } from '#features/practice/PracticeTowerCmd';
import { ForeverCmd } from '#features/welfareForever/ForeverCmd';
import type { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { Fate } from '../tools/tour/Fate.ts';
import { tell } from '../tools/tour/Findings.ts';
import { flawsOf } from '../tools/tour/flaws.ts';
import { HastySeat } from '../tools/tour/HastySeat.ts';
import { Hints } from '../tools/tour/hints.ts';
import { PractisedSeat } from '../tools/tour/PractisedSeat.ts';
import { Repertoire } from '../tools/tour/Repertoire.ts';
import { Seat } from '../tools/tour/Seat.ts';
import { Sight } from '../tools/tour/Sight.ts';
import { Tourist } from '../tools/tour/Tourist.ts';
import { type Plan, type Report, tour } from '../tools/tour/tour.ts';
import { bagOf } from '../world/server/game/bag.ts';
import { lifetimeCard } from '../world/server/game/features.ts';
import { Chance, Coin, type Feature, FunID, give, type Player } from '../world/server/game/kit/index.ts';
import { sendMail } from '../world/server/game/mail/index.ts';
import { BarePlayer, bareServer } from './harness/bare.ts';
import type { Game } from './harness/Game.ts';
import { enterGame, openWorld } from './harness/index.ts';

test.each([
  ['newcomer', 'fair', 1],
  ['newcomer', 'bad', 2],
  ['veteran', 'fair', 4],
  ['veteran', 'bad', 3],
] as const)('the %s finds nothing in %s weather', async (username, weather, seed) => {
  const { findings, reached } = await tour({ username, weather, seed, steps: 400 });
  expect(findings.map((one) => tell(one, seed))).toEqual([]);
  expect(reached).toContain('zhujiemian3');
});

test('somebody impatient on a weak phone and a slow line finds nothing either', async () => {
  const { findings } = await tour({ username: 'newcomer', weather: 'fair', impatient: true, seed: 5, steps: 100 });
  expect(findings.map((one) => tell(one, 5))).toEqual([]);
});

/** A battle that midnight may overtake, and a chest for what he has done today. */
const DUES: Pick<Repertoire, 'claims' | 'deeds'> = {
  claims: [{ cmd: DailyTaskCmd.REQ_GET_LIVELESS, body: { tasktype: 0 } }],
  deeds: [
    { cmd: PracticeTowerCmd.REQ_INFO, body: { querytype: PracticeType.RET_BUY_TIME } },
    { cmd: ActivityCmd.OPERATE, body: { activeID: FunID.NEWSER_BATTLE, operate: ActOperate.BATTLE, operateParm: 1 } },
  ],
};

test('whatever comes between, he loses nothing, and finds his way back', async () => {
  const fate = new Repertoire(DUES);
  const { findings } = await tour({ username: 'veteran', weather: 'fair', fate, seed: 1, steps: 200 });
  expect(findings.map((one) => tell(one, 1))).toEqual([]);
});

test('what he has paid for is no offer, though there is some each day', () => {
  const { claims } = new Repertoire().learn(1, { lifetimeCard });
  expect(claims).toEqual([{ cmd: ForeverCmd.CARD_CLAIM, body: {} }]);
});

interface Post {
  mails: { title: string; attached: object[] }[];
}

const postOf = ({ id, game }: Pick<Player, 'id' | 'game'>) => game.world.store.find<Post>(`mail.${id}`)!.mails;
const isTwin = ({ title }: { title: string }) => title === 'twin';

const triesOf = ({ id, game }: Player) => game.world.store.find<object>(`practice.today.${id}`)!;

test.each<[what: string, newDay: Feature['newDay'], found: string[]]>([
  ['nothing', () => {}, []],
  ['all that lies in his bag', (player) => void bagOf(player).items.splice(0), ['bag']],
  [
    'a try that he has bought',
    (player) => void Object.assign(triesOf(player), { usedtime: 0 }),
    [PracticeTowerCmd.REQ_INFO],
  ],
  [
    'one of two letters that are alike',
    (player) => void postOf(player).splice(postOf(player).findIndex(isTwin), 1),
    ['twin'],
  ],
  [
    'what he had earned, and gives everybody more',
    (player) => {
      for (const letter of postOf(player)) if (letter.title.endsWith('补发')) letter.attached = [];
      give(player, [Coin.GOLD, 1_000_000]);
    },
    [DailyTaskCmd.REQ_GET_LIVELESS],
  ],
])('he notices when midnight takes %s', (_, newDay, found) => {
  const { player } = new BarePlayer(bareServer({ thief: { newDay } }), 'veteran', 1);
  for (let i = 0; i < 2; i++) sendMail(player, { title: 'twin', text: '', goods: [Coin.YB, 5] });
  const losses = new Fate(new Repertoire(DUES), new Chance(1)).complaints(player, '(midnight)');
  expect(losses.map(({ about }) => about.split(' ')[0])).toEqual(found);
});

test('he notices when a second login takes what no request would give him', () => {
  const progressOf = ({ id, game }: Player) => game.world.store.get(`run.${id}`, () => ({ points: 0 }));
  let logins = 0;
  const game = bareServer({
    thief: {
      enter(player) {
        progressOf(player).points = logins++ ? 0 : 7;
        if (logins > 2) postOf({ id: anna.id, game: player.game }).pop();
      },
    },
  });
  const { player } = new BarePlayer(game, 'veteran', 1);
  const { player: anna } = new BarePlayer(game, 'anna', 1);
  sendMail(anna, { title: 'hers', text: '', goods: [Coin.YB, 5] });
  const losses = new Fate(new Repertoire(DUES), new Chance(1)).complaints(player, '(a second login)');
  expect(losses).toEqual([
    { about: 'run', says: '(a second login) takes run.points 7, and leaves 0' },
    { about: 'hers', says: '(a second login) takes 钻石×5 out of the letter' },
  ]);
});

test.each([
  ['may skip', ['btnExit']],
  ['has to wait out', ['btnSkip', 'btnExit']],
])('he comes home from a battle that he %s', async (_, avoided) => {
  const hints = new Hints([
    { ways: { zhandou: ['btnAutoHuting', 'wait 2000', 'btnChlg', 'btnSave'] }, avoid: { zhandou3: avoided } },
  ]);
  const { findings, reached } = await tour({ username: 'veteran', weather: 'fair', seed: 1, steps: 45, hints });
  expect(findings.map((one) => tell(one, 1))).toEqual([]);
  expect(reached).toEqual(expect.arrayContaining(['zhandou', expect.stringMatching(/^jiesuan/)]));
});

test('a way that he is told is reported if not even an untouched veteran can go it', async () => {
  const hints = new Hints([{ ways: { bag: ['btnBag', 'btnNowhere'] } }]);
  const { findings } = await tour({ username: 'veteran', weather: 'fair', seed: 1, steps: 45, hints });
  expect(findings).toMatchObject([{ kind: 'out of reach', screen: 'bag', about: 'btnNowhere' }]);
});

test('the button of a message is no obstacle for what the message hides', async () => {
  const game = await enterGame();
  const { engine, client, managers } = game;
  void game
    .module<typeof import('#game/kyr/bootstrap/AlertBox')>('src/game/kyr/bootstrap/AlertBox.ts')
    .AlertBox.show('告示', '灯会延期');
  const { button } = engine.stage.children.at(-1) as AlertBox;
  const { x, y } = button.toGlobal({ x: button.width / 2, y: 0 });
  managers.actEntranceManager.view.addChild(new engine.Button()).size(80, 60).pos(x, y);
  await game.settle();
  expect(flawsOf(new Sight({ engine, panels: client.UIStage.getInstance() }))).toEqual([]);
});

test('but the buttons of the bar are obstacles, though their view is as large as the city', async () => {
  const { engine, client, managers } = await enterGame();
  const { x, y } = managers.funEntranceManager.view.btnBag.toGlobal({ x: 10, y: 10 });
  const buried = managers.actEntranceManager.view.addChild(new engine.Button()).size(40, 40).pos(x, y);
  buried.name = 'btnBuried';
  const flaws = flawsOf(new Sight({ engine, panels: client.UIStage.getInstance() }));
  expect(flaws).toMatchObject([{ kind: 'out of reach', about: 'btnBuried' }]);
});

describe('in a ruin', () => {
  function ruin(game: Game): void {
    const { build } = game.module<typeof import('./panels/ruin.ts')>('tests/panels/ruin.ts');
    build(() => give(game.player!, [Coin.GOLD, 1]));
    (game.world.game.features as unknown as { owners: Map<string, unknown> }).owners.delete(EndlessCmd.REQ_FIRST_RWD);
  }
  const plan: Plan = { username: 'anna', weather: 'fair', seed: 3, steps: 1000, hints: new Hints(), tamper: ruin };
  let report: Report;

  beforeAll(async () => {
    report = await tour(plan);
  });

  test.each([
    ['error', 'throwing', /the floor gives way/, ['tap to-throwing', 'tap btnGo']],
    ['error', 'unanswered', /server.*13\.9/],
    ['error', 'speechless', /987654/],
    ['error', 'untold', /2\.16\.77/],
    ['missing picture', 'bare', /imgGone.*gone\.png/],
    ['broken text', 'untold', /操作返回/],
    ...[0, 1, 2, 3, 4, 5, 6].map((i) => ['broken text', 'garbled', new RegExp(`^lab${i}`)] as const),
    ['cut text', 'narrow', /labShort.*too long/],
    ['cut text', 'narrow', /labClipped.*cut off/],
    ['cut text', 'narrow', /labOutside.*leaves its window/],
    ['overlap', 'crowded', /labAbove and labBelow/, ['tap to-crowded']],
    ['out of reach', 'blocked', /btnBelow.*btnAbove/],
    ['out of reach', 'blocked', /btnAway/],
    ['astray', 'blocked', /btnTasks.*"任务" reaches btnMail/],
    ['astray', 'blocked', /btnGift .*middle reaches btnHelp/],
    ['dead end', 'locked', /no tap/, ['tap to-locked', 'wait 15000']],
    ['books', 'forging', /wealth.*the client has 7,/, ['tap to-forging', 'tap btnGo']],
    ['dots', 'zhujiemian3', /987 is lit/],
    ['growth', 'growing', /^nodes/],
    ['growth', 'growing', /^listeners/],
    ['growth', 'growing', /^timers/],
    ['growth', 'selling', /^listeners/],
  ] as [string, string, RegExp, string[]?][])('he finds: %s on %s, %s', (kind, screen, pattern, steps) => {
    const there = report.findings.filter((one) => one.kind === kind && one.screen === screen);
    const found = there.find(({ about, says }) => pattern.test(`${about} ${says}`));
    expect(found, report.findings.map((one) => tell(one, 1)).join('\n')).toBeDefined();
    if (steps) expect(found!.steps).toEqual(steps);
  });

  test('he lets pass what he has bought, for as long as it stays in its window', () => {
    expect(report.findings.filter(({ screen, about }) => screen === 'selling' && about === 'nodes')).toEqual([]);
  });

  test('he lets pass what the layout says is meant', () => {
    expect(report.reached).toContain('meant');
    expect(report.findings.filter(({ screen }) => screen === 'meant')).toEqual([]);
  });

  test('the same seed finds the same at the same steps, in bad weather too, and another seed plays otherwise', async () => {
    // stacks also tell who has called the tour
    const gist = ({ findings, ...rest }: Report) => ({
      ...rest,
      findings: findings.map((one) => ({ ...one, says: one.says.split('\n')[0] })),
    });
    const inStorm = async (seed: number) => gist(await tour({ ...plan, weather: 'bad', steps: 100, seed }));
    expect(gist(await tour(plan))).toEqual(gist(report));
    const first = await inStorm(5);
    expect(await inStorm(5)).toEqual(first);
    expect(await inStorm(7)).not.toEqual(first);
  });

  test('he goes to a screen by the way that he remembers, and stays around it', async () => {
    const around = { screens: ['crowded'], ways: report.ways };
    const { reached, findings } = await tour({ ...plan, steps: 30, around });
    expect(findings.map(({ kind }) => kind)).toEqual(['overlap']);
    expect(reached).not.toContain('garbled');
  });

  test('he notices what only a fresh login gets wrong', async () => {
    let logins = 0;
    const forget = (game: Game) => logins++ > 0 && game.client.MyLogicData.data!.wealth.forget();
    const { findings } = await tour({ ...plan, steps: 5, tamper: forget });
    expect(findings[0]).toMatchObject({
      kind: 'books',
      about: 'wealth',
      says: expect.stringContaining('fresh login'),
    });
  });
});

/** A player in the city, before the doors to what only a tap shows to be wrong. */
async function seatInCellar<Kind extends Seat>(
  Kind: new (...how: ConstructorParameters<typeof Seat>) => Kind,
): Promise<Kind> {
  const seat = new Kind(await openWorld(), { username: 'anna', seed: 1, height: 1334, hints: new Hints() });
  await seat.load();
  while (!seat.isHome) await seat.take('wait 1000');
  seat.game.module<typeof import('./panels/ruin.ts')>('tests/panels/ruin.ts').build();
  await seat.witness();
  return seat;
}

test('the impatient player notices what he does by tapping on, and that nothing answers his first tap', async () => {
  const seat = await seatInCellar(HastySeat);
  give(seat.game.player!, [Coin.YB, 1_000_000]);
  const purchases = Array.from({ length: 12 }, () => 'tap btnBuy');
  for (const step of ['tap to-eager', ...purchases, 'tap btnClose']) await seat.take(step);
  for (let visits = 0; visits < 3; visits++)
    for (const step of ['tap to-swapping', 'tap btnLook', 'tap btnClose']) await seat.take(step);
  const found = seat.findings.all.map(({ kind, screen }) => `${kind} on ${screen}`);
  expect(found).toEqual(
    expect.arrayContaining(['misled on eager', 'misled on swapping', 'twice on eager', 'unheard on eager']),
  );
});

test('the practised player notices a tap that he has to make again', async () => {
  const seat = await seatInCellar(PractisedSeat);
  for (const step of ['tap to-shy', 'tap btnGo', 'tap btnGo', 'tap btnClose']) await seat.take(step);
  expect(seat.findings.all).toMatchObject([{ kind: 'lost', screen: 'shy', about: 'btnGo' }]);
});

test("he notices what comes of a tap, and what doesn't", async () => {
  const seat = await seatInCellar(Seat);
  const found = async (...steps: string[]) => {
    for (const step of steps) expect([step, await seat.take(step)]).toEqual([step, true]);
    const { findings, silences, ticks } = seat;
    return [...findings.all, ...silences.dead, ...ticks.dead].map(({ kind, about }) => `${kind}: ${about}`);
  };
  const visit = ['tap to-quiet', 'tap btnDead', 'tap btnClose'];
  expect(await found('tap to-honest', 'tap btnGo', 'tap btnClose', ...visit, ...visit)).toEqual([]);
  expect(await found(...visit)).toEqual(['silence: btnDead']);
  await found('tap to-yesterdays', 'tap btnClose', 'tap to-yesterdays');
  await new Tourist(seat, new Chance(1), new Hints()).stayOvernight();
  expect(await found('tap btnClose')).toContain('stale: labDay');
  expect(await found('tap to-refusing', 'tap btnGo', 'tap btnClose')).toContain('refusal: btnGo');
  expect(await found('tap to-offering', 'tap btnGo', 'tap btnClose')).toContain('refusal: btnGo (8.5)');
  const silenced = ['tap to-insistent', 'tap btnAsk', 'tap checkTips', 'tap btnConfirm'];
  expect(await found(...silenced, 'tap btnAsk')).toContain('broken promise: the tick');
  await found('tap btnClose', 'tap btnClose');
  const ticks = await found('tap to-heedless', 'tap checkIdle', 'tap checkHeeded', 'tap btnGo', 'tap btnClose');
  expect(ticks).toContain('broken promise: checkIdle');
  expect(ticks).not.toContain('broken promise: checkHeeded');
  for (const room of ['turning', 'closing']) {
    expect(await found(`tap to-${room}`, 'tap btnGo', 'tap btnClose')).toContain(`lost place: ${room}`);
    if (room === 'turning') await found('tap btnClose');
  }
  expect(await found('tap to-burying', 'tap btnGo')).toContain('unseen: buried');
});

test('a tick whose window goes with the page has broken no promise, though another window lay above it', async () => {
  const seat = await seatInCellar(Seat);
  for (const step of ['tap to-heedless', 'tap checkIdle']) await seat.take(step);
  const { IntroPanel } = seat.game.module<typeof import('#features/Others/IntroPanel')>(
    'src/gamePlay/proxys/renderImpl/sysImple/Managers/Others/IntroPanel.ts',
  );
  IntroPanel.getMe().showIntro(50);
  await seat.witness();
  expect(seat.place).not.toBe('heedless');
  expect(seat.ticks.dead).toMatchObject([{ about: 'checkIdle' }]);
  await seat.load();
  expect(seat.ticks.dead).toEqual([]);
});

test('what the cells of a list keep for other entries is no growth', async () => {
  const seat = new Seat(await openWorld(), { username: 'anna', seed: 1, height: 1334, hints: new Hints() });
  await seat.load();
  const { List, Label, stage } = seat.game.engine;
  const list = stage.addChild(new List());
  list.array = [{}];
  // the login has settled by then
  const { nodes } = await seat.weigh(10_000);
  const mark = list.cells[0]!.addChild(new Label());
  expect(await seat.weigh(0)).toMatchObject({ nodes: nodes! + 1 });
  mark.visible = false;
  expect(await seat.weigh(0)).toMatchObject({ nodes });
});

/*
 * Compares showing a new chat line in a channel of 100 lines with showing it in an empty one.
 * Notices are handed straight to the client's chat manager, so neither server nor network is part
 * of the time. The chat window has to be open first, as the measured time runs to the end of a
 * frame.
 */
import { ChatCmd, ChatType } from '#features/chat/ChatCmd';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';

const GOAL = 1.5;
const FULL = 100;
const ROUNDS = 60;

/**
 * Counts on through all rounds, so every line has a new text and the speakers change among seven
 * residents.
 */
let said = 0;

function hear({ managers, player }: Game): void {
  const { id, name } = player!.zone.residents[said % 7]!;
  const notice = {
    btChatType: ChatType.WORLD,
    dwSrcOnlyId: id,
    szName: name,
    szChatMsg: `灯市今晚开到几点？第${said++}次问了{i:101}`,
  };
  managers.chatManager.sendCall(ChatCmd.ADD_NOTICE_CHAT, { notice });
}

/** The ms from a line's coming to the end of the frame that shows it, in a channel that holds so many. */
function timeOfLine(game: Game, held: number): number {
  const { chatManager } = game.managers;
  chatManager.clearMsg();
  for (let i = 0; i < held; i++) hear(game);
  // These frames work off the filling, which would otherwise fall into the measured frame.
  for (let frame = 0; frame < 3; frame++) game.engine.advance(16);
  const start = performance.now();
  hear(game);
  game.engine.advance(16);
  return performance.now() - start;
}

export const rows: BenchRow[] = [
  {
    name: 'a new line into a full channel, against one into an empty channel',
    goal: atMostTimes(GOAL),
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world);
      await game.tap('listMsg');
      await game.sees('聊 天');
      // Each round measures both channels one after the other, and clearing at the start of a
      // measurement keeps them independent.
      const rounds = Array.from({ length: ROUNDS }, () => [timeOfLine(game, FULL), timeOfLine(game, 0)] as const);
      await world.close();
      return compared(median(rounds.map(([full]) => full)), median(rounds.map(([, empty]) => empty)), GOAL);
    },
  },
];

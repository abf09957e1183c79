// What is called from the stands while a match is at stake. It follows from the match and the time, so all hear the same.
import { Phase } from '#features/chapionship/ChapionShipCmd';
import { isSilenced, type Line, lineOf } from '../chat/lines.ts';
import { isAbout } from '../friend/relations.ts';
import type { Zone } from '../kit/index.ts';
import type { Match } from './Tournament.ts';

/** In each span of so many seconds somebody has the word. */
const TURN = 45;
/** So many turns back a player still hears. */
const CATCH_UP = 5;
/** Only so many of the keenest residents go there, and those who fight have other things to do. */
const SPECTATORS = 100;

/** [0] is the one whom the speaker backs. */
const CALLS: Record<number, readonly string[]> = {
  [Phase.BET]: [
    '押[0]，今晚的汤钱都在这了。',
    '[0]的站位我抄过，没抄会。{i:102}',
    '我跟着人多的那边押，上回就这么输的。',
    '别问我押谁，我押的是热闹。{i:101}',
    '[0]昨天还在桥头问路，今天就上场了。',
    '占个座，给没来的那位也留一个。',
  ],
  [Phase.FIGHT]: [
    '[0]，别看观众，看对面！',
    '刚才那一下谁看清了？我在剥瓜子。{i:113}',
    '[0]稳住，汤还热着。{i:104}',
    '前排的灯笼放低一点，后面看不见。',
    '这一场值回伞钱了。{i:103}',
    '喊得太早，嗓子没了，[0]加油。',
  ],
};

/** What is heard of that from a moment on, in seconds, in the zones that share the match. */
export function callsFor(zones: readonly Zone[], match: Match, phase: number, from: number): Line[] {
  const host = zones[0]!;
  const { game } = host;
  const calls = CALLS[phase] ?? [];
  const last = Math.floor(game.clock.seconds / TURN);
  const first = Math.max(Math.floor(from / TURN) + 1, last - CATCH_UP + 1);
  const fighters = [match.leftSide, match.rightSide];
  const spectators = zones
    .flatMap(({ residents }) => residents.slice(0, SPECTATORS / zones.length))
    .filter(({ id }) => !fighters.includes(id));
  const turns = Array.from({ length: calls.length && Math.max(0, last - first + 1) }, (_, i) => first + i);
  return turns.flatMap((turn) => {
    const chance = host.chance('stands', match.id, turn);
    const speaker = chance.some(spectators).find((one) => isAbout(one, turn * TURN));
    const { name } = game.personOf(chance.pick(fighters))!;
    // all have their turn before one comes again
    const call = host.chance('calls', match.id, Math.floor(turn / calls.length)).some(calls)[turn % calls.length]!;
    if (!speaker || isSilenced(speaker)) return [];
    return { ...lineOf(speaker, 0, { szChatMsg: call.replace('[0]', () => name) }), dwSendTime: turn * TURN };
  });
}

// What the residents say. It follows from the zone and the time, so all hear the same, and none of it is saved.

import { ChatType } from '#features/chat/ChatCmd';
import type { Partly, stChatNotice } from '#game/kyr/netconnection/command';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { isAbout } from '../friend/relations.ts';
import { items, type Zone } from '../kit/index.ts';
import { noticeOf } from './announce.ts';
import { isSilenced, type Line, lineOf } from './lines.ts';

/** In each span of so many seconds somebody has the word. */
export const TURN = 90;
const SUMMONED = 101;
const RARE = 4;

const SMALL_TALK = [
  '有人一起打首领吗？我负责喊加油。',
  '我把前排后排放反了，居然过了。{i:102}',
  '右边那只石狮子到底什么时候回来？',
  '晚安各位，灯给你们留着。{i:111}',
  '灯市今晚开到几点？还差一盏风灯。',
  '食堂今天的汤是谁放的辣？就一点点也不行。{i:113}',
  '卡了半天的关，换个站位就过去了。',
  '互送灯的加我，每天都回。{i:103}',
  '雷塔的钟又快了五分钟，另一座慢了五分钟。',
  '攒了好久的券，手有点抖。{i:110}',
  '在檐径问路，人家往上指。',
  '谁看见我的伞了？借走的那位留了张条。',
  '十连里全是熟人，挺热闹的。{i:108}',
  '英雄抽了一屋子，先练谁？',
  '先练喜欢的，剩下的交给汤。{i:104}',
  '夜巷什么都卖，就是不肯找零。',
  '铜鸦刚才是不是动了一下？{i:112}',
  '渡船又晚了，船家说故事还没讲完。',
  '挂了一夜，醒来背包比我还撑。',
  '今天也是黄昏，真准时。{i:101}',
];

export const ANSWERS = [
  '在呢，刚把汤端下来。',
  '收到，等我打完这一关。{i:104}',
  '好说，明天的灯别忘了。',
  '我在屋顶上，风大，你再说一遍？',
  '巧了，我也正想找你。{i:101}',
  '先记在账上，回头细聊。',
];

let rareCards: number[] | undefined;

/** What is heard in a zone at the beginning of a turn: mostly a line, now and then somebody's luck. */
export function heardAt(zone: Zone, turn: number): { line?: Line; notice?: Partly<stChatNotice> } {
  const chance = zone.chance('talk', turn);
  const speaker = chance.some(zone.residents).find((one) => isAbout(one, turn * TURN));
  if (!speaker || isSilenced(speaker)) return {};
  if (turn % 5 === 0) {
    rareCards ??= items.all
      .filter(({ type, cardID, quality }) => type === ItemType.CARD && cardID && quality >= RARE)
      .map(({ id }) => id);
    return { notice: noticeOf(speaker, SUMMONED, { numbers: [chance.pick(rareCards)] }) };
  }
  // all lines have their turn before one comes again
  const szChatMsg = zone.chance('lines', Math.floor(turn / SMALL_TALK.length)).some(SMALL_TALK)[
    turn % SMALL_TALK.length
  ];
  return { line: lineOf(speaker, ChatType.WORLD, { szChatMsg, dwSendTime: turn * TURN }) };
}

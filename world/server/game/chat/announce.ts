import { ChatCmd } from '#features/chat/ChatCmd';
import { NoticeTpl } from '#features/chat/tpl/NoticeTpl';
import type { Partly, stChatNotice } from '#game/kyr/netconnection/command';
import { asItems, type Goods, type Person, table } from '../kit/index.ts';
import { Zone } from '../Zone.ts';

/** What fills the placeholders of an announcement. */
interface News {
  /** Who is named after the one whom it is about: [1|1], [1|2] … */
  others?: readonly Person[];
  /** Plain texts, such as a guild's name. Their indices follow those of the people: [13|1] */
  words?: readonly string[];
  /** Amounts, and the ids of items, cards, skills, monsters and maps: [5|0], [4|1] … */
  numbers?: readonly number[];
  /** [8|0] */
  goods?: Goods;
}

export const announcements = table(NoticeTpl);

export function noticeOf(about: Person | Zone, id: number, news: News): Partly<stChatNotice> {
  const people = [...(about instanceof Zone ? [] : [about]), ...(news.others ?? [])];
  return {
    nID: announcements.row(id).id,
    szSrcName: [...people.map(({ name }) => name), ...(news.words ?? [])],
    onlyids: people.map(({ id }) => id),
    nParam: [...(news.numbers ?? [])],
    BoardItems: news.goods ? asItems(news.goods) : [],
  };
}

/**
 * Tells all who are there in a zone the row `id` of "mydb_gonggao_tbl". Whom it is about is [1|0]:
 *
 *     announce(player, 102, { numbers: [itemId, count] });
 */
export function announce(about: Person | Zone, id: number, news: News = {}): void {
  const zone = about instanceof Zone ? about : about.zone;
  const notice = noticeOf(about, id, news);
  for (const listener of zone.present) listener.send(ChatCmd.MSG_NOTICE, notice);
}

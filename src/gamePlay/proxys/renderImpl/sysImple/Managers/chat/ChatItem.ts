import type { pbDisPlayFormationSingle } from '#game/kyr/netconnection/command';
import { readId } from '#game/kyr/netconnection/Id';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { cStr, EDGED, formatHTML, linkStr, playerText } from '#game/kyr/render/sysTools/richText';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { CardTpl } from '#game/resource/pattern/CardTpl';
import { getTpl } from '../card/heroTables.ts';
import { GameAction } from '../Others/GameAction.ts';
import { type ChatLine, ChatSpecialType } from './ChatCmd.ts';
import { isSystemLine } from './chatRules.ts';
import { ShareDef } from './ShareDef.ts';

const { NORMAL_LIGHT_WHITE: WHITE, NORMAL_BLACK: INK, NORMAL_GREEN: GREEN, QUALITY_BLUE_LIGHT: BLUE } = HTMLColor;

const Action = { RED_PACKET: 19, SHARED_HERO: 75, HELP: 76, REPLAY: 82, JOIN_TEAM: 148 };
const LocalText = { JOIN: 43, RECRUITING: 44 };
/** The `btLine` of a call for help with the book of challenges. */
const HELP_REQUEST = 1;
/** "{~label|action|parameters~}", from the first opening to the last closing: a text has one link at most. */
const INLINE_LINK = /\{~([^|]*)\|(.*)~\}/s;

interface SharedHero {
  display: pbDisPlayFormationSingle;
  tpl?: CardTpl;
  onlyId: -1;
  /** With all that its owner has, which the record of the hero doesn't say. */
  power?: number;
}

const sharedHeroes: SharedHero[] = [];
/** A share keeps its number, however often it is measured and drawn. */
const shareNumbers = new WeakMap<pbDisPlayFormationSingle, number>();

function heroShare(display: pbDisPlayFormationSingle, power?: number): string {
  const tpl = getTpl(display.cardid);
  if (!shareNumbers.has(display)) shareNumbers.set(display, sharedHeroes.push({ display, tpl, onlyId: -1, power }) - 1);
  const link = linkStr(`[${tpl?.name ?? ''}]`, `${Action.SHARED_HERO}?${shareNumbers.get(display)}`, 0, WHITE, EDGED);
  return cStr('大家看看我这个', WHITE, 0, EDGED) + link + cStr('如何？点击英雄名查看', WHITE, 0, EDGED);
}

/** A text of the game's own, with its colours, sizes and link. */
function ownText(text: string, colour: string, size: number): string {
  const link = INLINE_LINK.exec(text);
  if (!link) return formatHTML(text, colour, size);
  const [whole, label, rest] = link;
  const [action, ...parameters] = rest!.split('|');
  const href = `${action}?${parameters.join('|')}`;
  // the link to a red packet goes with the text around it
  const plain = text.includes(String(Action.RED_PACKET));
  return (
    formatHTML(text.slice(0, link.index), colour, size) +
    (plain ? linkStr(label!, href, 0, colour) : linkStr(label!, href, 0, WHITE, EDGED)) +
    formatHTML(text.slice(link.index + whole.length), colour, size)
  );
}

/** What a line of the chat says, and where its links lead. */
export const ChatItem = {
  /** A line's message as rich text. What a player wrote shows as it was typed: it can bring emoji, and nothing else. */
  getFmtedMsg(line: ChatLine, colour: string = INK, size = 22, brief = false): string {
    const { dwSrcOnlyId, i64parm1 = 0, i32parm1 = 0, chatspecialtype } = line;
    if (line.sharecardinfo) return heroShare(line.sharecardinfo, i32parm1 || undefined);
    if (line.isNotice) return line.szChatMsg;
    const isOurs = line.isLocal || isSystemLine(line);
    const words = line.szChatMsg.replace(/&nbsp;|[\r\n]/g, ' ');
    const text = isOurs ? words : playerText(words);
    if (line.btLine === HELP_REQUEST) {
      return linkStr(text, `${Action.HELP}?${dwSrcOnlyId}_${i32parm1}`, size, brief ? WHITE : colour);
    }
    if (chatspecialtype === ChatSpecialType.RECORD_SHARE) {
      return (
        cStr(text, colour) + linkStr(cStr(' 点击观看', BLUE, 0, EDGED), `${Action.REPLAY}?${i64parm1}_${i32parm1}`)
      );
    }
    if (chatspecialtype === ChatSpecialType.TEAMARENA_RECRUIT) {
      const join = cStr(` ${StrTools.getLocalText(LocalText.JOIN)}`, GREEN, 0, EDGED);
      const href = `${Action.JOIN_TEAM}?${dwSrcOnlyId}_${line.platformid ?? 0}`;
      return cStr(`${StrTools.getLocalText(LocalText.RECRUITING)}。`, colour) + linkStr(join, href);
    }
    if (!text) return '';
    if (i64parm1 || i32parm1) return ShareDef.getMsg(line, brief ? colour : undefined);
    return isOurs ? ownText(text, colour, size) : cStr(text, colour, size);
  },

  /** For the "link" of every text that shows the chat. */
  linkClick(href: string): void {
    const [id, value] = href.split('?');
    const action = Number(id);
    if (value === undefined) GameAction.doAction(action);
    else if (action === Action.HELP) {
      const [onlyid = '', parm] = value.split('_');
      GameAction.doAction(action, { onlyid: readId(onlyid), parm: Number(parm) });
    } else GameAction.doAction(action, { value });
  },

  /** The hero behind the link of a share. */
  displayByChatMsg: (number: number): SharedHero | undefined => sharedHeroes[number],
};

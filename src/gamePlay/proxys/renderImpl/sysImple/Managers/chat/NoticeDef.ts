import type { stBaseItemInfo, stChatNotice } from '#game/kyr/netconnection/command';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { cStr, linkStr, playerText } from '#game/kyr/render/sysTools/richText';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { GemTpl } from '#game/resource/pattern/GemTpl';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { Framework } from '#vesk/framework/Framework';
import { SysRef } from '../../SysRef.ts';
import { getTpl } from '../card/heroTables.ts';
import { InsTpl } from '../combat/InsTpl.ts';
import { NoticeTpl } from './tpl/NoticeTpl.ts';

const { NORMAL_LIGHT_WHITE: WHITE, NORMAL_GOLD: GOLD, QUALITY_ORANGE: ORANGE } = HTMLColor;
const { QUALITY_BLUE_LIGHT: BLUE, QUALITY_GREEN_LIGHT: GREEN, NUM2_ENOUGH_NOT: RED } = HTMLColor;
const NUMBER_COLOUR = '#f85e01';

const Kind = {
  ROLE_NAME: 1,
  MONSTER_NAME: 2,
  ITEM_N_NUM: 3,
  CARD_NAME: 4,
  NUMBER: 5,
  RELATION: 6,
  GEM: 7,
  RANDOM_ITEM_N_NUM: 8,
  WARBEAM: 9,
  SKILL_NAME: 12,
  RAW_STR: 13,
  MAP: 16,
  SRV_ID: 18,
  CARD_LEV: 19,
} as const;

/** The announcements whose people come from other servers, and those whose number is a VIP level. */
const CROSS_NOTICE = [22];
const VIP_NOTICE = [0, 1, 11];
const PLAYER_CARD_ACTION = 53;

const PLACEHOLDER = /\[(\d+)\|(\d+)\]/g;
/** In braces: a label, which may hold placeholders, then a bar and an action. */
const LINK = /^((?:\[\d+\|\d+\]|[^|])*)\|(\d+)(?:\|.*)?$/;

const itemOf = (id = 0) => ItemTpl.peek(id);
const inQuality = (text: string, quality = 0) => cStr(text, QualityType.getDeepColor(quality));

function lot({ itemid, itemcount }: stBaseItemInfo): string {
  const item = itemOf(itemid);
  if (!item) return cStr('[无效的物品id]', WHITE);
  return inQuality(`[${item.name}]${itemcount > 1 ? `×${itemcount}` : ''}`, item.quality);
}

/** The hero on a hero's card, and what is said of it. */
function hero(itemId: number, say: (name: string, star: number, quality: number) => string): string | undefined {
  const item = itemOf(itemId);
  if (!item) return undefined;
  const card = getTpl(item.cardID, true);
  if (!card) return cStr(`[无效的卡牌ID:${itemId}]`, ORANGE);
  const kind = getTpl(card.sign);
  return kind && say(kind.name, card.star, item.quality);
}

/** What stands for each kind of placeholder; nothing where a row is missing. `n` is the number of that index. */
const VALUES: Record<number, (n: number, index: number, notice: stChatNotice) => string | undefined> = {
  [Kind.ROLE_NAME](_, index, { nID, szSrcName, onlyids }) {
    const [name = '', id] = [szSrcName[index], onlyids[index]];
    if (!id) return cStr(playerText(name), BLUE);
    const shown = SysRef.othersManager.getPlatformName(name, id, CROSS_NOTICE.includes(nID));
    return linkStr(playerText(shown), `${PLAYER_CARD_ACTION}?${id}`, 0, BLUE);
  },
  [Kind.MONSTER_NAME](n) {
    const monster = MonsterTpl.peek(n);
    return cStr(monster ? (getTpl(monster.sign)?.name ?? '') : '无效的怪物id', GREEN);
  },
  [Kind.ITEM_N_NUM]: (_n, _index, { nParam: [itemid = 0, itemcount = 0] }) => lot({ itemid, itemcount }),
  [Kind.CARD_NAME]: (n) => hero(n, (name) => cStr(`[${name}]`, ORANGE)),
  [Kind.NUMBER]: (n, _, { nID }) =>
    VIP_NOTICE.includes(nID) ? cStr(StrTools.getVIPStr(n), RED) : cStr(String(n), NUMBER_COLOUR),
  [Kind.GEM](n) {
    const gem = GemTpl.peek(n);
    return gem ? inQuality(`[${gem.name}]`, itemOf(n)?.quality) : cStr(`无效的宝石ID:${n}`, BLUE);
  },
  [Kind.RANDOM_ITEM_N_NUM]: (_, index, { BoardItems }) =>
    BoardItems.slice(index)
      .map((one) => `${lot(one)}&nbsp;`)
      .join(''),
  [Kind.WARBEAM]: (n) => cStr(`无效的法阵ID:${n}`, BLUE),
  [Kind.SKILL_NAME]: (n) => cStr(SkillTpl.peek(n)?.[1]?.name ?? '无效的技能ID', GREEN),
  [Kind.RAW_STR]: (_, index, { szSrcName }) => cStr(playerText(szSrcName[index]), BLUE),
  [Kind.MAP]: (n) => cStr(InsTpl.peek(n)?.name ?? `无效的地图：${n}`, BLUE),
  [Kind.SRV_ID]: (n) => cStr(`[${n}区]`, BLUE),
  [Kind.CARD_LEV]: (n) => hero(n, (_, star, quality) => inQuality(`[${star}]`, quality)),
};

/**
 * The language of announcements. "[kind|index]" is a placeholder, "{…}" stands out, and "{label|action}" is a link:
 *
 *     [1|0]在夜市换到了[3|0]，{好手气}！{我也去|16}
 *
 * Braces are read before anything is filled in, so no name can bring its own.
 */
export const NoticeDef = {
  ...Kind,
  CROSS_NOTICE,

  getFmtedMsg(notice: stChatNotice): string {
    let template = NoticeTpl.peek(notice.nID)?.content ?? '';
    // the level brings these letters along
    if (VIP_NOTICE.includes(notice.nID)) template = template.replace(/(\[5\|\d+\].*?)VIP/g, '$1');
    const fill = (text: string) =>
      text.replace(PLACEHOLDER, (_, kind, index) => NoticeDef.fillFmtedMsg(notice, Number(kind), Number(index)));
    const runs = template.split(/\{([^{}]*)\}/).map((text, i) => {
      if (i % 2 === 0) return text && cStr(fill(text), WHITE);
      const link = LINK.exec(text);
      return link ? linkStr(fill(link[1]!), `${link[2]}?${JSON.stringify(notice)}`, 0, GOLD) : cStr(fill(text), GOLD);
    });
    return runs.join('');
  },

  /** What takes the place of one placeholder. */
  fillFmtedMsg(notice: stChatNotice, kind: number, index: number): string {
    const number = notice.nParam[index] ?? 0;
    const value = kind in VALUES ? VALUES[kind]!(number, index, notice) : '';
    if (value === undefined && Framework.getInstance().isDebug) {
      SendMsgTools.message(`错误的公告id${notice.nID},解析${kind}时出错`);
      SendMsgTools.message(`id -> ${number}`);
    }
    return value ?? '';
  },
};

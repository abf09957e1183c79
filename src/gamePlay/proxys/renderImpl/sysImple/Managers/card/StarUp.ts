import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import type { CardTpl } from '#game/resource/pattern/CardTpl';
import { entriesOf, splitAsItems, type TableItem } from '#game/resource/pattern/itemLists';
import type { TplTable } from '#game/resource/pattern/TplTable';
import { Camp } from './Camp.ts';
import { getStarTpl, getTpl } from './heroTables.ts';
import { BaseStarZSTpl } from './tpl/BaseStarZSTpl.ts';
import { CardStarItemTpl } from './tpl/CardStarItemTpl.ts';
import { CardStarTask } from './tpl/CardStarTask.ts';

/** What it takes to rise from a star. */
export interface StarUpEntry<Row = BaseStarTpl> {
  starTpl: Row;
  cardTpl: CardTpl;
  /** Copies of one hero, each with the row of its star. */
  cost: readonly (Row & { id: number; camp: number; count: number })[];
  /** Any heroes of a camp, or of a group of camps. */
  camp: readonly { camp: number; star: number; count: number }[];
  srcCost: readonly TableItem[];
  /** The ids of the tasks that lead on instead. */
  task: readonly string[];
}

interface Tasked {
  CardID: number;
  /** A bit for each task of its star that is done. */
  Task: number;
}

/** What an item can stand in for. */
const Substitute = { CAMP: 0, SAME_HERO: 1 } as const;
const SPIRIT_STAR = 13;

export const numbersOf = (text: string) => entriesOf(text).map((entry) => entry.split('_').map(Number));

/** Makes the entries of a table, each when it is first asked for. */
function entriesFrom<Row extends BaseStarTpl | BaseStarZSTpl>(table: TplTable<Row>) {
  const made = new WeakMap<Row, StarUpEntry<Row>>();

  function make(starTpl: Row): StarUpEntry<Row> {
    const cardTpl = getTpl(starTpl.sign);
    if (!cardTpl) throw new Error(`cardobj未读取到卡牌数据,卡牌id${starTpl.id}`);
    return {
      starTpl,
      cardTpl,
      cost: numbersOf(starTpl.cost1).map(([id = 0, count = 0]) => ({
        ...table.get(id)!,
        id,
        camp: getTpl(id)!.camp,
        count,
      })),
      camp: numbersOf(starTpl.cost2)
        .filter(({ length }) => length > 1)
        .map(([camp = 0, star = 0, count = 0]) => ({ camp, star, count })),
      srcCost: splitAsItems(starTpl.srcCost),
      task: 'task' in starTpl ? entriesOf(starTpl.task) : [],
    };
  }

  return (cardid: number): StarUpEntry<Row> | undefined => {
    const row = table.peek(cardid);
    if (row && !made.has(row)) made.set(row, make(row));
    return row && made.get(row);
  };
}

const substitute = (type: number, camp: number, star: number) =>
  CardStarItemTpl.all.find((row) => row.type === type && row.camp === camp && row.star === star);

/** What the tables say of the way from one star to the next. */
export const StarUp = {
  getTpl: entriesFrom(BaseStarTpl),
  /** The leap from five stars to nine. */
  getZSTpl: entriesFrom(BaseStarZSTpl),
  getTaskTpl: (id: number | string) => CardStarTask.peek(id),
  getBaseTpl: (cardid: number) => getTpl(cardid, true),
  getCardTpl: (cardid: number) => getTpl(cardid),
  getSign: (cardid: number): number => getTpl(cardid, true)?.sign ?? 0,

  canUpStar: (cardid: number): boolean => Boolean(getTpl(cardid, true)?.newId),

  canUpPSLevel: ({ Star, pSLevel }: { Star: number; pSLevel: number }): boolean =>
    Star === SPIRIT_STAR && (!pSLevel || getStarTpl(SPIRIT_STAR, pSLevel + 1) !== undefined),

  /** Those of these tasks whose bits are set. */
  doneTasks: (ids: readonly string[], bits: number): CardStarTask[] =>
    ids.flatMap((id, i) => (bits & (1 << i) && CardStarTask.peek(id)) || []),

  /** By how much a hero's finished tasks have raised its highest level. */
  getStarTaskLev: ({ Task }: Pick<Tasked, 'Task'>, entry?: { task: readonly string[] }): number =>
    StarUp.doneTasks(entry?.task ?? [], Task).reduce((sum, { levMax }) => sum + Number(levMax), 0),

  /** By how much they have raised the level of resonance that its next star needs. */
  getExtraLev(card?: Tasked): number {
    const done = card ? StarUp.doneTasks(StarUp.getTpl(card.CardID)?.task ?? [], card.Task) : [];
    return done.reduce((sum, { lev }) => sum + lev, 0);
  },

  /** The item that stands in for any hero of a camp and star. */
  getItem: (camp: number, star: number) => substitute(Substitute.CAMP, camp, star),
  /** The one that stands in for a copy of the hero itself: as its row names the camp, and for a hero of that camp. */
  getSelfItem: (camp: number, star: number) => substitute(Substitute.SAME_HERO, camp, star),
  getSelfItemTpl: (camp: number, star: number) =>
    substitute(Substitute.SAME_HERO, Camp.groupOf(camp) ?? Camp.ALL, star),
};

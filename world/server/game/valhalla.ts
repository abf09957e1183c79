/*
 * Keeps a list of cells for each camp, in which a player places heroes of that camp. A request is
 * checked and carried out by `operate`; only then does the client get the whole hall, followed by
 * an echo of its request, and other features hear that strength has changed. A hero who is used up
 * elsewhere leaves his cell through `lostHeroes`, which ends with the same news. The length of a
 * camp's list is its number of open cells, so emptying a cell must write 0 and not shorten the
 * list.
 */
import { Camp } from '#features/card/Camp';
import { Hold } from '#features/card/Hold';
import { ValhallaCode as Code, ValhallaCmd, ValhallaOper } from '#features/valhalla/ValhallaCmd';
import { cellRows } from '#features/valhalla/valhallaRules';
import type { pbValhallaOperate } from '#game/kyr/netconnection/command';
import { type HeldHero, heroesOf, heroKinds, heroStars, needHero } from './card/index.ts';
import { did, FAILED, type Feature, FunID, give, kept, need, type Player, pay, Resident, refuse } from './kit/index.ts';

/** By camp, its open cells: each with its hero, or 0. */
const hallOf = kept('valhalla', () => ({ camps: Camp.campArr.map((): number[] => []) }));

const isPlaced = (player: Player, id: number) => hallOf(player).camps.some((cells) => cells.includes(id));
const signOf = ({ cardid }: HeldHero) => heroStars.row(cardid).sign;
const campOf = (hero: HeldHero) => heroKinds.row(signOf(hero)).camp;

function placedHeroesOf(player: Player): HeldHero[] {
  const ids = new Set(hallOf(player).camps.flat());
  return heroesOf(player).filter(({ cardonlyid }) => ids.has(cardonlyid));
}

function tell(player: Player): void {
  player.send(ValhallaCmd.MSG_INFO, {
    camps: hallOf(player).camps.map((cells, camp) => ({
      camp,
      cellnum: cells.length,
      cardids: cells.flatMap((val, i) => (val ? { key: i + 1, val } : [])),
    })),
    onlyids: placedHeroesOf(player).map(({ cardonlyid, cardid }) => ({ key: cardonlyid, val: cardid })),
  });
}

function operate(player: Player, { type, camp, index, onlyid }: pbValhallaOperate): void {
  const cells = need(hallOf(player).camps[camp], Code.WRONG_CAMP);
  // Clients count cells from 1. An `index` of 0 gives -1, for which there is no row, so it is
  // refused below like one past the end.
  const at = index - 1;
  const { cost } = need(cellRows(camp)[at], Code.NO_SUCH_CELL);
  if (type === ValhallaOper.OPEN) {
    // Cells open strictly in order. With two open, only index 3 (`at` 2) passes: index 2 is
    // already open, and index 4 is not the next.
    need(at === cells.length, at < cells.length ? Code.IS_OPEN : Code.NOT_THE_NEXT);
    pay(player, cost, Code.ITEMS_SHORT);
    cells.push(0);
  } else if (type === ValhallaOper.SET) {
    need(at < cells.length, Code.LOCKED);
    const hero = needHero(player, onlyid, Code.NO_SUCH_HERO);
    need(campOf(hero) === camp, Code.WRONG_CAMP);
    need(heroStars.row(hero.cardid).valAttr.length, Code.NO_SUCH_HERO);
    need(!isPlaced(player, onlyid), Code.IS_THERE);
    // Whoever stands in the target cell is about to be replaced, so he doesn't count. A hero can
    // thus take the place of another with the same sign, but not join him from a different cell,
    // not even one of another camp.
    const others = placedHeroesOf(player).filter(({ cardonlyid }) => cardonlyid !== cells[at]);
    need(!others.map(signOf).includes(signOf(hero)), Code.KIND_IS_THERE);
    cells[at] = onlyid;
  } else if (type === ValhallaOper.REMOVE) {
    need(cells[at], Code.EMPTY);
    // The request must name the hero who is really there, so one based on an outdated view removes
    // nobody else.
    need(cells[at] === onlyid, Code.ANOTHER_HERO);
    cells[at] = 0;
  } else refuse(FAILED);
}

/** Heroes in its cells, one of a kind, make all others stronger. */
export const valhalla: Feature = {
  after: ['card'],
  funcId: FunID.VALHALLA,
  closed: Code.CLOSED,
  enter: tell,

  requests: {
    [ValhallaCmd.REQ_OPER](player, request) {
      operate(player, request);
      tell(player);
      player.send(ValhallaCmd.REQ_OPER, { ...request, code: request.type });
      did(player, 'strengthChanged');
    },
  },
  refused: (player, code, cmd) =>
    code === FAILED ? player.result(cmd, code) : player.send(ValhallaCmd.REQ_OPER, { code }),

  deeds: {
    // nobody can use up who is placed, but a developer may
    lostHeroes(player, { heroes }) {
      const isGone = (id: number) => heroes.some(({ cardonlyid }) => cardonlyid === id);
      const hall = hallOf(player);
      if (!hall.camps.flat().some(isGone)) return;
      hall.camps = hall.camps.map((cells) => cells.map((id) => (isGone(id) ? 0 : id)));
      tell(player);
      did(player, 'strengthChanged');
    },
  },
  holds: (player, { cardonlyid }) => (isPlaced(player, cardonlyid) ? Hold.IN_VALHALLA : Hold.NONE),
  owns: (person) => (person instanceof Resident ? {} : { ids: placedHeroesOf(person).map(({ cardid }) => cardid) }),

  /** In each camp two from behind his first team, and a free cell. */
  veteran(player) {
    const guests = heroesOf(player)
      .slice(6)
      .filter(({ lev, cardid }) => lev > 1 && heroStars.row(cardid).valAttr.length);
    hallOf(player).camps = Camp.campArr.map((camp) => {
      const ofCamp = guests.filter((hero) => campOf(hero) === camp).slice(0, 2);
      // The closing 0 is the free cell: a camp with two guests has three cells open, one without
      // guests has one.
      return [...ofCamp.map(({ cardonlyid }) => cardonlyid), 0];
    });
    give(player, [cellRows(Camp.WATER)[0]!.costArr[0]!.type, 100]);
  },
};

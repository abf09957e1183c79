// The sheet of sockets, for whoever's hero it shows.

import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import type { baoshizhuUI } from '#ui/baoshizhuUI';
import type { Card } from '../card/cardBase/Card.ts';
import type { Wearer } from '../fate/heroSlots.ts';
import { awakenedGem, gemOf } from './Gem.ts';
import { serverDay } from './gemChecks.ts';
import type { CardGemBox, Socket } from './runtime/CardGemBox.ts';
import { awakenedOn, gemIn, POSITIONS, socketRows, type Worn } from './socketRules.ts';

const Opens = { DAY: 47, LEVEL: 50, STAR: 516 } as const;
const SOCKETS = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13] as const;

interface Marks {
  socket(pos: number): Partial<Socket>;
  awakened(gem: GemTpl): Partial<Socket>;
}

/**
 * The place in this array is the socket's number: 0 to 11 are three for each of the four
 * positions, 12 and 13 the divine stones. The view needs a `box` for each.
 */
export const socketCells = (view: baoshizhuUI): CardGemBox[] => SOCKETS.map((socket) => view[`box${socket}`]);

export function drawSockets(view: baoshizhuUI, hero: Worn & Wearer, marks: Marks): void {
  for (const [pos, cell] of socketCells(view).entries()) {
    const gem = gemIn(hero, pos);
    const opens = whatOpens(hero, pos);
    // The order of the spreads matters: the marks may override `pos` and `opens`, and a gem comes
    // last, so that a socket holding one shows as unlocked whatever the marks say.
    cell.dataSource = { pos, opens, ...marks.socket(pos), ...(gem && { ...gemOf(gem.id), lock: false }) };
  }
  for (const pos of POSITIONS) {
    const entry = awakenedOn(hero, pos);
    const gem = entry && awakenedGem(entry);
    const place = view[`boxAwkGem${pos}`];
    view[`boxGemPos${pos}`].visible = !gem;
    place.visible = gem !== undefined;
    // Here `pos` is a position from 0 to 3, not a socket number; null clears what an earlier hero
    // left.
    place.dataSource = gem ? { pos, ...gem, ...marks.awakened(gem.tpl) } : null;
  }
}

/** What a hero is still without, in the room of a socket. */
function whatOpens(hero: Wearer, socket: number): string {
  const { srcOpenDay, star, lev } = socketRows()[socket]!;
  // Days count from one past the row's value: with `srcOpenDay` 3 the socket stays shut through
  // day 3 and the text names day 4. Level is the unchecked last case, so the text means something
  // only for a locked socket.
  if (serverDay() <= srcOpenDay) return `第${srcOpenDay + 1}天`;
  return hero.star < star ? `${star}星` : `${lev}级`;
}

export function sayWhatOpens({ Star }: Card, socket: number): void {
  const { srcOpenDay, star, lev } = socketRows()[socket]!;
  if (serverDay() <= srcOpenDay) SendMsgTools.msgByID(Opens.DAY, [srcOpenDay + 1]);
  else if (Star < star) SendMsgTools.msgByID(Opens.STAR, [star]);
  // alone the number would read as the player's own level
  else SendMsgTools.msgByID(Opens.LEVEL, [`英雄${lev}`]);
}

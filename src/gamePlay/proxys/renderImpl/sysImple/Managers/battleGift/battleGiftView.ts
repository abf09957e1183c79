// What the page of the draw and its windows show alike.
import type { stTaoFaZengLiSave } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { bandsOf, CHOSEN, placeOf, type Ware } from './battleGiftRules.ts';

const Text = { NEXT_HERO: 1676, NO_MORE_HEROES: 1677 } as const;

export interface Prize {
  item: Ware;
  isWon: boolean;
}

/** The ten places of the board, the grand prize's first. */
export function boardOf(draw: stTaoFaZengLiSave | null): (Prize | undefined)[] {
  const board = Array.from<Prize | undefined>({ length: CHOSEN + 1 });
  for (const { type, prize: prizes } of draw?.prizeinfo ?? []) {
    for (const { index, prize, isget } of prizes) {
      if (prize?.itemid)
        board[placeOf(type, index)] = { item: { dwBaseId: prize.itemid, dwCount: prize.itemcount }, isWon: isget };
    }
  }
  return board;
}

/** Tells in which round the next hero can be won. */
export function nextHeroText(event: number, round: number): string {
  const band = bandsOf(event).find(({ first, cardStar }) => first >= round && cardStar > 0);
  return band ? StrTools.toStr(Text.NEXT_HERO, [band.cardStar, band.first]) : StrTools.toStr(Text.NO_MORE_HEROES);
}

import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CoinType } from '../shop/CoinType.ts';

/** What a label says of a price: held and needed, in red while that is too little. */
export const countAgainst = (held: number, needed: number) => ({
  text: StrTools.heldOf(held, needed),
  color: held < needed ? '#d93c3c' : '#f4f4f4',
});

/** An item that is to be paid, as a `<CountedItem/>` shows it. */
export const heldOfNeeded = (dwBaseId: number, needed: number) => ({
  item: { dwBaseId },
  line: countAgainst(CoinType.getItemNum(dwBaseId), needed),
});

// What the player can afford: the red dots ask here.
import { CoinType } from '../../shop/CoinType.ts';
import { Camp } from '../Camp.ts';
import { canFillAll, slotsOf } from '../star/costSlots.ts';
import { type Beast, heroCostOf, levelRowOf, levelRows, nextGradeOf } from './beastRules.ts';

export function canWorship(beast: Beast): boolean {
  const row = levelRowOf(beast);
  if (!row || beast.curexp >= row.reqTime) return false;
  // the beast of chaos eats what any of the others does
  const menus = Camp.specialCamp.includes(beast.camptype)
    ? Camp.campArr.flatMap((camp) => levelRows(camp)[0] ?? [])
    : [row];
  return menus.some(
    ({ reqRes: [coin = 0], reqTool: [item = 0] }) =>
      item > 0 && CoinType.getCoinNum(coin) >= row.reqRes[1]! && CoinType.getItemNum(item) >= row.reqTool[1]!,
  );
}

export function canGradeUp(beast: Beast): boolean {
  const next = nextGradeOf(beast);
  if (!next || beast.curlevel < next.reqLev) return false;
  const [item = 0, amount = 0] = next.reqTool;
  return CoinType.getItemNum(item) >= amount && canFillAll(slotsOf(heroCostOf(next)));
}

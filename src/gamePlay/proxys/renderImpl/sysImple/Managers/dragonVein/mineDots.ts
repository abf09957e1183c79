import { FunID } from '../funcOpen/FunID.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';

export const MineDot = {
  ENTRANCE: genType(FunID.DRAGON_VEIN, 0, 0),
  PIONEER: genType(FunID.DRAGON_VEIN, 1, 0),
  BOOK: genType(FunID.DRAGON_VEIN, 1, 3),
} as const;

/** A dot of one of the tabs, which also lights the way there. */
export function watchMineDot(panel: object, dot: number, check: () => boolean): void {
  RDBinder.watch(panel, dot, check);
  RDBinder.lightAlso(dot, MineDot.ENTRANCE, RDType.RIFT);
}

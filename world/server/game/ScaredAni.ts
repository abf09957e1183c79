import { Camp } from '#features/card/Camp';
import { type Beast, heroCostOf, levelRowOf, levelRows, nextGradeOf } from '#features/card/ScaredAni/beastRules';
import { BeastCode, BeastOper, SacredAniCmd } from '#features/card/ScaredAni/SacredAniCmd';
import { StarCode } from '#features/card/star/StarCmd';
import type { pbSaintMonsterOpt } from '#game/kyr/netconnection/command';
import {
  did,
  type Feature,
  FunID,
  type Goods,
  give,
  kept,
  need,
  needCount,
  needGoods,
  type Player,
  pay,
  Resident,
  refuse,
} from './kit/index.ts';
import { Refusal } from './kit/refusals.ts';
import { consume, needOffering } from './star/feed.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** `of` is the camp. */
    worshipped: Plain;
  }
}

/** What is wrong with an offering, in this command's codes. Whatever else it is, something holds a hero. */
const CODES: Record<number, number> = {
  [StarCode.NO_SUCH_HERO]: BeastCode.NO_SUCH_HERO,
  [StarCode.TWICE]: BeastCode.HERO_TWICE,
  [StarCode.TOO_FEW]: BeastCode.WRONG_HEROES,
  [StarCode.UNFIT]: BeastCode.WRONG_HEROES,
  [StarCode.ITEMS_SHORT]: BeastCode.STAND_INS_SHORT,
};
/** By camp: level and grade. */
const VETERANS = [
  [20, 3],
  [12, 2],
  [9, 1],
  [24, 4],
  [5, 0],
  [0, 0],
] as const;

const stateOf = kept('ScaredAni', () => ({
  beasts: Camp.campArr.map((camptype): Beast => ({ camptype, curlevel: 0, curexp: 0, currank: 0 })),
}));

const asGoods = ([id = 0, count = 0]: readonly number[]): Goods => [id, count];

/** A full level is left at once; only the last stays full. */
function worship(player: Player, beast: Beast): void {
  const { reqTime, reqRes, reqTool } = levelRowOf(beast)!;
  need(beast.curexp < reqTime, BeastCode.AT_THE_TOP);
  // Looked at by itself first, so that lacking the tool has a code of its own; the payment below
  // then covers tool and resource together.
  needGoods(player, asGoods(reqTool), BeastCode.ITEMS_SHORT);
  pay(player, [asGoods(reqTool), asGoods(reqRes)], BeastCode.TOO_POOR);
  // With a `reqTime` of 10, the tenth worship leads to the next level at 0. Where no next row
  // exists, progress stays at 10, and the check above refuses the eleventh.
  if (++beast.curexp === reqTime && levelRows(beast.camptype)[beast.curlevel + 1]) {
    beast.curlevel++;
    beast.curexp = 0;
  }
  did(player, 'worshipped', { of: beast.camptype });
}

function gradeUp(player: Player, beast: Beast, { costcardonlyids, costcarditems }: pbSaintMonsterOpt): void {
  const next = need(nextGradeOf(beast), BeastCode.AT_THE_TOP);
  need(beast.curlevel >= next.reqLev, BeastCode.LEVEL_TOO_LOW);
  needGoods(player, asGoods(next.reqTool), BeastCode.ITEMS_SHORT);
  const standIns = costcarditems.flatMap(({ itemid, itemcount }) => {
    // The count is the client's and sizes the array below, so it has to be bounded before that is
    // filled.
    needCount(itemcount, next.reqCard[2]!, BeastCode.WRONG_HEROES);
    return Array<number>(itemcount).fill(itemid);
  });
  const costs = { ...heroCostOf(next), items: [{ dwBaseId: next.reqTool[0]!, dwCount: next.reqTool[1]! }] };
  const offering = { Parm1OnlyId: [], Parm1Item: [], Parm2OnlyId: costcardonlyids, Parm2Item: standIns };
  try {
    consume(player, needOffering(player, costs, offering));
  } catch (error) {
    // `refuse` throws, so the line below is reached only by errors that are no refusals, and those
    // pass unchanged.
    if (error instanceof Refusal) refuse(CODES[error.code] ?? BeastCode.HERO_HELD);
    throw error;
  }
  // Reached only once the offering has been consumed; a refusal leaves the grade as it was.
  beast.currank++;
}

/** Each camp's beast makes the heroes of that camp stronger. */
export const ScaredAni: Feature = {
  funcId: FunID.SACRED_ANI,
  closed: BeastCode.CLOSED,
  enter: (player) => player.send(SacredAniCmd.UPDATE_INFO, { infos: stateOf(player).beasts }),

  requests: {
    [SacredAniCmd.REQ_OPER](player, request) {
      const { opttype, camptype } = request;
      const beast = need(
        stateOf(player).beasts.find((one) => one.camptype === camptype),
        BeastCode.NO_SUCH_CAMP,
      );
      if (opttype === BeastOper.WORSHIP) worship(player, beast);
      else if (opttype === BeastOper.GRADE_UP) gradeUp(player, beast, request);
      else refuse(BeastCode.FAILED);
      // Any other operation has been refused by now, so two codes are enough.
      const code = opttype === BeastOper.WORSHIP ? BeastCode.WORSHIPPED : BeastCode.GRADED_UP;
      player.result(SacredAniCmd.REQ_OPER, code, {
        parm1: opttype,
        parm2: camptype,
        parm3: beast.curlevel,
        parm4: beast.curexp,
        parm5: beast.currank,
      });
      did(player, 'strengthChanged');
    },
  },

  // Residents have no saved state, so nothing is shown of their beasts.
  owns: (person) => (person instanceof Resident ? {} : { saintmonsterinfo: stateOf(person).beasts }),

  veteran(player) {
    for (const beast of stateOf(player).beasts) {
      // The camp's number is the row: camp 3 gets level 24 and grade 4. Level and grade must be
      // set before the gifts, which are read from the rows that these two select.
      [beast.curlevel, beast.currank] = VETERANS[beast.camptype]!;
      beast.curexp = 3;
      give(player, [[levelRowOf(beast)!.reqTool[0]!, 400], asGoods(nextGradeOf(beast)!.reqTool)]);
    }
  },
};

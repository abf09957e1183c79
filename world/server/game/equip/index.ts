/*
 * Connects equipment to the rest of the game: requests, refusals, deeds of heroes and the
 * developers' wishes. A request goes to the function that does the work and is answered once that
 * returns; a refusal comes to `refused` instead, which has to choose the reply by the command.
 * `forge` and `synthesise` send their own answers, so they are entered directly.
 */
import { EquipSynCmd, WearCode } from '#features/equip/EquipSynCmd';
import { EquipType } from '#features/equip/EquipType';
import { slotOf } from '#features/equip/gearRules';
import { heldById } from '../bag.ts';
import { did, FAILED, type Feature, FunID, needOpen } from '../kit/index.ts';
import { levelOf } from '../role.ts';
import { forge, synthesise } from './forge.ts';
import { operate } from './glory.ts';
import { dressVeteran, giveSuit, outfit } from './outfits.ts';
import { ownedPiece } from './pieces.ts';
import { strip, takeOff, wear } from './wearing.ts';

/**
 * Adds these names to the shared list of deeds, so that `did` accepts them with the right details.
 */
declare module '../kit/deeds.ts' {
  interface Deeds {
    woreEquipment: Plain;
    synthesisedEquipment: Plain;
    /** By so many levels. */
    intensifiedEquipment: Plain;
    raisedGlory: Plain;
  }
}

/** What heroes wear, and all ways of making it better. */
export const equip: Feature = {
  after: ['bag', 'card'],
  requests: {
    [EquipSynCmd.REQ_TAKE_ON](player, { i64WearId, cardonlyid }) {
      // One id fills one slot, so at most one piece comes off; an empty slot gives none, and
      // `i64TakeOffId` stays undefined.
      const [replaced] = wear(player, cardonlyid, [i64WearId]);
      // The piece has left the bag by now and is found on the hero. `wear` has refused heroes in
      // the crystal, whose pieces `ownedPiece` would pass over.
      const btPos = slotOf(ownedPiece(player, i64WearId)!.gear);
      player.send(EquipSynCmd.RET_TAKE_ON, {
        nErrorCode: WearCode.DONE,
        btPos,
        i64WearId,
        i64TakeOffId: replaced?.i64ItemID,
      });
    },
    [EquipSynCmd.REQ_TAKE_ALL](player, { i64EquipId, cardonlyid }) {
      // one that he has just put on by hand is no longer in the bag
      const there = i64EquipId.filter((id) => heldById(player, id));
      // If none of the named pieces is left in the bag, `wear` refuses the empty list.
      wear(player, cardonlyid, there);
      player.send(EquipSynCmd.RET_TAKE_ALL, { nErrorCode: WearCode.DONE });
    },
    [EquipSynCmd.REQ_TAKE_OFF](player, { itemid, cardonlyid }) {
      takeOff(player, cardonlyid, itemid);
      player.send(EquipSynCmd.RET_TAKE_OFF, { thecode: WearCode.DONE, itemid, cardonlyid });
    },
    [EquipSynCmd.REQ_MERAGE_EQUIP]: synthesise,
    [EquipSynCmd.REQ_INTEN]: forge,
    [EquipSynCmd.REQ_GLORY_EQUIP_OPT](player, { opt, equiponlyid }) {
      needOpen(player, FunID.GLORY_EQUIP);
      const code = operate(player, Number(opt), equiponlyid);
      player.send(EquipSynCmd.RET_GLORY_EQUIP_OPT, { opt, equiponlyid, code });
    },
  },
  // Each reply has its own field for the code: `nErrorCode`, `thecode` or `code`. Forging has no
  // reply of its own and uses the plain result, as its success does.
  refused(player, code, cmd) {
    if (code === FAILED || cmd === EquipSynCmd.REQ_INTEN) player.result(cmd, code);
    else if (cmd === EquipSynCmd.REQ_TAKE_ON) player.send(EquipSynCmd.RET_TAKE_ON, { nErrorCode: code });
    else if (cmd === EquipSynCmd.REQ_TAKE_ALL) player.send(EquipSynCmd.RET_TAKE_ALL, { nErrorCode: code });
    else if (cmd === EquipSynCmd.REQ_TAKE_OFF) player.send(EquipSynCmd.RET_TAKE_OFF, { thecode: code });
    else if (cmd === EquipSynCmd.REQ_MERAGE_EQUIP) player.send(EquipSynCmd.RET_MERAGE_EQUIP, { thecode: code });
    else player.send(EquipSynCmd.RET_GLORY_EQUIP_OPT, { code });
  },

  deeds: {
    heroReborn(player, { hero, returns }) {
      // `strip` has already put the pieces themselves into the bag, levels included. The list gets
      // only their base ids, one entry for each piece.
      returns.items.push(...strip(player, hero).map(({ dwBaseID }) => ({ itemid: dwBaseID, itemcount: 1 })));
    },
    lostHeroes(player, { heroes }) {
      for (const hero of heroes) strip(player, hero);
    },
    // masters count from a level on
    reachedLevel: (player) => did(player, 'strengthChanged'),
  },
  owns: (person) => ({ playerlv: levelOf(person) }),
  outfit,
  veteran: dressVeteran,
  wishes: {
    '养成/获得整套装备': {
      hint: '阶数 套数，例如 7 1',
      // An order without any rows is refused by `giveSuit`; `7 2` asks for two of each piece of
      // order 7.
      grant: (player, order = 1, count = 1) => giveSuit(player, EquipType.NORMAL, order, count),
    },
    '养成/获得整套荣耀装备': {
      hint: '阶数 套数，例如 2 1',
      grant: (player, order = 1, count = 1) => giveSuit(player, EquipType.GLORY, order, count),
    },
  },
};

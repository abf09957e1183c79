import type { stCrystalSlotInfo, stSingleCardInfo, stSyncCrystalHeroData } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { Card } from '../card/cardBase/Card.ts';
import { TOP_HEROES } from '../equip/resonance.ts';

export interface CrystalSlot {
  /** From 1. */
  readonly index: number;
  readonly ins?: stCrystalSlotInfo;
  readonly card?: Card;
  /** The second from which it takes a hero again; 0 if it needs no rest. */
  readonly avT: number;
}

const NOTHING: stSyncCrystalHeroData = {
  lev: 0,
  breach: false,
  heros: [],
  slotVal: 0,
  attrLev: 0,
  starVal: 0,
  slotInfo: [],
  maxLev: 0,
  gongming: 0,
  limitoverlv: 0,
};

/** The crystal as the server has told it once. */
export class Crystal {
  /** Both by the hero. */
  readonly top = new Map<Id, stSingleCardInfo>();
  readonly added = new Map<Id, CrystalSlot>();
  private readonly slots = new Map<number, CrystalSlot>();

  constructor(readonly info = NOTHING) {
    for (const hero of info.heros) this.top.set(hero.cardonlyid, hero);
    for (const ins of [...info.slotInfo].sort((a, b) => a.index - b.index)) {
      const card = ins.cardInfo?.cardid ? new Card(ins.cardInfo) : undefined;
      const avT = !card && ins.cdVal > 0 ? Math.floor(serverTime()) + ins.cdVal : 0;
      const slot = { index: ins.index, ins, card, avT };
      this.slots.set(ins.index, slot);
      if (card) this.added.set(card.OnlyID, slot);
    }
  }

  get isKnown(): boolean {
    return this.info !== NOTHING;
  }

  /** Only with all of its top heroes has it a level, and do its stones count. */
  get isWhole(): boolean {
    return this.top.size >= TOP_HEROES;
  }

  /** The top heroes, and those in the slots. */
  get members(): Id[] {
    return [...this.top.keys(), ...this.added.keys()];
  }

  slot(index: number): CrystalSlot {
    return this.slots.get(index) ?? { index, avT: 0 };
  }
}

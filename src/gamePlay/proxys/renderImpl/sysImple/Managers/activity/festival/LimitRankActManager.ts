/*
 * Gathers the rank contests in one window, with one FateRaceManager for each id in CONTESTS.
 */
import { FunID } from '../../funcOpen/FunID.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActFrameManager } from '../base/ActFrameManager.ts';
import { FateRaceManager } from '../fateRace/FateRaceManager.ts';

const BUTTON = 33;

/**
 * The id is all that differs between the contests here, so another one needs only its FunID in
 * this list. They are set up in this order.
 */
const CONTESTS = [
  FunID.CS_FATE_RACE,
  FunID.SUMMON_RANK,
  FunID.RELIC_RANK,
  FunID.TALENT_RANK,
  FunID.CP_RANK,
  FunID.TREASURE_RANK,
  FunID.PROPHETCALL_RANK,
  FunID.TREASURE_RANK_2,
  FunID.TREASURE_RANK_3,
  FunID.GEM_SINGLE_RANK,
  FunID.XINGPAN_SINGLE_RANK,
];

/** The window of the rank contests. */
export class LimitRankActManager extends ActFrameManager {
  override initManager(): void {
    for (const id of CONTESTS) new FateRaceManager(id, this).setUp();
  }

  override get rdType(): number {
    return RDType.LIMIT_RANK;
  }

  override get buttonID(): number {
    return BUTTON;
  }
}

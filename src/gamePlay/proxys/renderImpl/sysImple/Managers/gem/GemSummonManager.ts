/*
 * Sets up the inherited hunt for gems purely through constant getters: which page and summon type
 * it is, which rates, pictures and introduction belong to it. It keeps no state and adds no steps;
 * gift and effect are both switched off.
 */
import { TacticalHuntManager } from '../card/format/tactical/TacticalHuntManager.ts';
import { RateType, SummonType } from '../summon/SummonType.ts';
import { HuntPage } from '../turnTable/HuntPage.ts';

/** The draw of gems, a page of the treasure hunt. */
export class GemSummonManager extends TacticalHuntManager {
  override get page(): HuntPage {
    return HuntPage.GEMS;
  }
  override get summonType(): number {
    return SummonType.GEM_SUMMON;
  }
  override get summonProType(): number {
    return RateType.GEM;
  }
  override get isShowGift(): boolean {
    return false;
  }
  override get effectId(): number {
    return 1124;
  }
  override get isShowEffect(): boolean {
    return false;
  }
  override get bgRes(): string {
    return 'bg_kdmz.jpg';
  }
  override get titleRes(): string {
    return 'title_kdmz.png';
  }
  override get introId(): number {
    return 2142;
  }
}

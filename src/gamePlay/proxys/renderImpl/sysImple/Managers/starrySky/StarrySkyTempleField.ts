import type { pbFightResult } from '#game/kyr/netconnection/command';
import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { MapActType } from '../map/MapActType.ts';
import { StarrySkyTempleInfo } from './StarrySkyTempleInfo.ts';

/** Every battle of the temple stands alone, and asks for its result. */
export class StarrySkyTempleField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.STARRYSKYTEMPLE);
    this.endOpenPanel = SysRef.starrySky;
  }

  override setCombatInfo(report: pbFightResult, insTpl: InsTpl, isReplay = false, video = 0): void {
    super.setCombatInfo(report, insTpl, isReplay, video, false);
  }

  /** It is the title for which he came. */
  override get outcome(): string[] {
    const { title } = StarrySkyTempleInfo.getMe();
    return this.lastChlgInfo?.win && title ? [`成为${title.name}`] : [];
  }
}

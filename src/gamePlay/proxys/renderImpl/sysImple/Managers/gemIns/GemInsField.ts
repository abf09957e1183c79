import { SysRef } from '../../SysRef.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { GemFormat } from './GemFormat.ts';

/** Where the stages of the gem dungeon are fought. */
export class GemInsField extends CombatFieldBase {
  override initManager(): void {
    this.register(MapActType.GEM);
    this.endOpenPanel = SysRef.gemInsManager;
  }

  /** Who has attempts left needn't wait for a certain round. */
  override get showsSkip(): boolean {
    return super.showsSkip || Boolean(SysRef.gemInsManager.data?.cnt);
  }

  override get skipRefusal(): undefined {
    return undefined;
  }

  /** It is the stars for which he fights. Those that he has won before stay. */
  override get outcome(): string[] {
    const { data } = SysRef.gemInsManager;
    return data?.cnt ? [`本关已得${data.cnt}/${data.stars.length}星`] : [];
  }

  protected override handleChlgStart(): void {
    GemFormat.getMe().closeMe();
    SysRef.gemInsManager.closeMe();
    SysRef.trainingManager.closeMe();
  }
}

import { clock } from '#engine';
import { splitAsItems } from '#game/resource/pattern/itemLists';
import { SysRef } from '../../../SysRef.ts';
import { MapActType } from '../../map/MapActType.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { EventField } from '../base/EventField.ts';

/** The battle against the world boss. Its bar shows how the prize grows, in the place of hit points. */
export class WorldBossField extends EventField {
  protected override readonly countsDamage = true;

  override initManager(): void {
    this.register(MapActType.WORLD_BOSS);
  }

  protected override get event() {
    return SysRef.worldBoss;
  }

  override initBossHub(): void {
    const { view } = this;
    const [prize] = splitAsItems(this.event.actControlTpl.orther);
    view.bossWorldBoss.visible = true;
    view.imgBossRwd.resID = prize ? CoinType.getItemIcon(prize.dwBaseId) : '';
    view.proWorldBoss.value = 0;
    view.labWorldBossDmg.text = '0';
    view.labBossRwd.text = '×1';
  }

  /** A blow is added to the damage only after the bars have heard of it. */
  override refreshHPNFury(): void {
    clock.later(this, this.showDamage);
  }

  override closeBossHub(): void {
    this.view.bossWorldBoss.visible = false;
  }

  private showDamage(): void {
    if (!this.combating) return;
    const { view, event, totalDmg } = this;
    const multiplier = event.getRwd(totalDmg);
    view.labWorldBossDmg.text = totalDmg;
    view.proWorldBoss.value = event.getValue(totalDmg);
    view.labBossRwd.text = multiplier ? `×${multiplier}` : '1';
  }
}

/*
 * Shows one mark on the bar of supplies with its icon, its name and the goods it takes, and opens
 * the buff's details on a tap.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CBClanDetailBuffBoxUI } from '#ui/cells/CBClanDetailBuffBoxUI';
import { statusOf } from '../city/buffs.ts';
import { CBCityBuffClickPanel } from '../city/CBCityBuffClickPanel.ts';
import { type Milestone, UpkeepKind } from './upkeepRules.ts';

const UPKEEP_TEXT = 1839;

/** A mark on the bar of supplies. */
export class CBClanDetailBuffBox extends CBClanDetailBuffBoxUI<Milestone> {
  override onAwake(): void {
    this.on('tap', this, () => {
      const milestone = this.dataSource!;
      // Only marks of the kind MILESTONE open the details; a tap on another does nothing.
      if (milestone.buffType === UpkeepKind.MILESTONE) CBCityBuffClickPanel.getMe().open(milestone);
    });
  }

  protected override showData({ buffId, buffLev, buffType, totalGoods }: Milestone): void {
    const status = statusOf({ buffId, buffLev });
    // Without a known status the icon is emptied, so the box doesn't keep that of an earlier row.
    this.icon.resID = status?.icon || '';
    this.labName.text = buffType === UpkeepKind.STATE ? StrTools.toStr(UPKEEP_TEXT) : (status?.name ?? '');
    this.labVal.text = totalGoods;
  }
}

import { CBCityBuffIconBoxUI } from '#ui/cells/CBCityBuffIconBoxUI';
import { type Buff, statusOf } from '../city/buffs.ts';
import { CBCityBuffClickPanel } from '../city/CBCityBuffClickPanel.ts';

/** A buff of a guild or of a city. A tap explains it. */
export class CBCityBuffIconBox extends CBCityBuffIconBoxUI<Buff> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource && CBCityBuffClickPanel.getMe().open(this.dataSource));
  }

  protected override showData(buff: Buff): void {
    const status = statusOf(buff);
    this.buffLev.text = status?.level ?? '';
    this.bufficon.resID = status?.icon || '';
  }
}

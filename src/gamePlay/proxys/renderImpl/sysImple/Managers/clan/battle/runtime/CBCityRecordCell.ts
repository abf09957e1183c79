import type { stClanWarClanEvents } from '#game/kyr/netconnection/command';
import { CBCityRecordCellUI } from '#ui/cells/CBCityRecordCellUI';
import { SysRef } from '../../../../SysRef.ts';
import { CBOptType } from '../cmd/ClanBattleCmd.ts';

/** An event of the war, as high as its text needs. One with fights leads to them. */
export class CBCityRecordCell extends CBCityRecordCellUI<stClanWarClanEvents> {
  override onAwake(): void {
    this.btnVideo.on('tap', this, () => {
      const { cityId, tmpId } = this.dataSource!;
      SysRef.clanBattleManager.ask(CBOptType.ET_CITY_RECORD, { parm1: cityId, parm2: tmpId });
    });
  }

  protected override showData({ eventDetial, tmpId }: stClanWarClanEvents): void {
    const { desc } = this;
    desc.text = eventDetial;
    this.btnVideo.visible = Boolean(tmpId);
    this.height = desc.height + 2 * desc.y;
  }
}

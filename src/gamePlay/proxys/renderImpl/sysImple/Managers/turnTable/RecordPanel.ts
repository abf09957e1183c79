/*
 * Shows the winnings on a wheel in two lists, the player's own and those of the others.
 * `getRecStr` turns a record into coloured HTML and is static, because the wheel's window uses it
 * too, for its newest record.
 */
import type { pbSingleZhuanPanLog } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { zhuanpan3UI } from '#ui/zhuanpan3UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';

/**
 * Without a `count`, or with 0, the text names the prize alone.
 */
export type PrizeRecord = pbSingleZhuanPanLog & { count?: number };

const HAS_WON = 1082;
const PLAIN = '#bebebe';
const FONT_SIZE = 20;
const LINE = 34;

/** Who has won what: the player and the others, each given with the newest first. */
export class RecordPanel extends TipsBase<zhuanpan3UI, Record<'self' | 'srv', readonly PrizeRecord[]>> {
  constructor() {
    super(zhuanpan3UI);
  }

  /**
   * A `fontSize` of 0 leaves the size out of the style.
   */
  static getRecStr({ name, onlyid, itemid, count }: PrizeRecord, showCount = true, fontSize = 0): string {
    const item = ItemTpl.get(itemid);
    const winner = StrTools.playerText(SysRef.othersManager.getPlatformName(name, onlyid));
    const prize = `${item?.name ?? ''}${showCount && count ? `×${count}` : ''}`;
    const size = fontSize ? `;font-size:${fontSize}px` : '';
    const span = (text: string, color: string) => `<span style='color:${color}${size}'>${text}</span>`;
    return span(winner + StrTools.toStr(HAS_WON), PLAIN) + span(prize, QualityType.getColor(item?.quality ?? 0));
  }

  override renderInfo(): void {
    const { listSelfLog, listSrvLog, labNoneOwn, pLog } = this.view;
    const { self, srv } = this._info;
    for (const [list, records] of [
      [listSelfLog, self],
      [listSrvLog, srv],
    ] as const) {
      // Room for all lines at once: 10 records make 340.
      list.height = records.length * LINE;
      // Records come with the newest first, so the oldest ends up on top. `toReversed` copies,
      // which leaves the caller's array as it was.
      list.array = records.toReversed().map((record) => ({ desc: RecordPanel.getRecStr(record, true, FONT_SIZE) }));
    }
    listSelfLog.visible = self.length > 0;
    labNoneOwn.visible = !self.length;
    // Back to the top, wherever it was scrolled to before.
    pLog.vertical.value = 0;
  }
}

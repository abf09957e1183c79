import { clock } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { guildPK25UI } from '#ui/guildPK25UI';
import { SysRef } from '../../../../SysRef.ts';
import { WarRoom } from '../WarRoom.ts';
import { hourOn, Stage } from '../warRules.ts';
import { asDate } from './cityWords.ts';

const TIME_FORMAT_TEXT = 1674;
/** Where the marker stands. The truce is there twice: before this hour it is that of the morning. */
const MARKER = { [Stage.DECLARE]: 462, [Stage.PREPARE]: 723, [Stage.COMBAT]: 883, [Stage.TRUCE]: 1001 };
const Morning = { UNTIL: 9, MARKER: 213 };

/** The stages of a day, and which of them it is. */
export class CBCitySeasonPanel extends WarRoom<guildPK25UI> {
  constructor() {
    super(guildPK25UI, { atlas: 'longmai.json', free: true });
  }

  override afterOpen(): void {
    clock.loop(1000, this, this.draw);
  }

  override afterClose(): void {
    clock.cancelAll(this);
  }

  override draw(): void {
    const now = serverTime();
    const { stage } = SysRef.clanBattleManager;
    this.view.labTime.text = asDate(StrTools.toStr(TIME_FORMAT_TEXT), now);
    this.view.imgTime.y = stage === Stage.TRUCE && now < hourOn(now, Morning.UNTIL) ? Morning.MARKER : MARKER[stage];
  }
}

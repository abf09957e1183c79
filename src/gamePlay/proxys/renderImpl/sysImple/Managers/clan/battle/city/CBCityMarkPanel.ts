/*
 * Lets an officer set or clear his guild's mark on a city. The choice lives in the mark field,
 * apart from the mark the city already has: opening copies the latter into the former, and redraws
 * leave the choice alone. Both buttons end in send, and clearing is sending mark 0.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guildPK12UI } from '#ui/guildPK12UI';
import { SysRef } from '../../../../SysRef.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBOptType } from '../cmd/ClanBattleCmd.ts';
import { CityPanel } from './CityPanel.ts';
import { showCityHead, showCityTerms } from './cityHead.ts';
import { type CityEntry, markOf } from './cityRecords.ts';

const CHOOSE_FIRST_TEXT = 1823;
const MARKS = [1, 2, 3, 4, 5, 6] as const;
const NONE = 0;

/** An officer marks a city for his own guild. */
export class CBCityMarkPanel extends CityPanel<guildPK12UI, number> {
  private mark = NONE;

  constructor() {
    super(guildPK12UI);
  }

  protected get cityId(): number {
    return this.subject;
  }

  override initManager(): void {
    super.initManager();
    this.closeOnceOrdered();
  }

  override initPanel(): void {
    const { view } = this;
    for (const mark of MARKS) view[`btnMark${mark}`].on('tap', this, () => this.choose(mark));
    view.btnClear.on('tap', this, () => this.send(NONE));
    // With nothing chosen no order goes out, since a 0 would clear the mark.
    view.btnSure.on('tap', this, () => (this.mark ? this.send(this.mark) : SendMsgTools.msgByID(CHOOSE_FIRST_TEXT)));
  }

  protected drawCity(city: CityEntry): void {
    showCityHead(this.view, city);
    showCityTerms(this.view, city);
    // Depends on the mark the guild has already set, not on the one being chosen.
    this.view.btnClear.disabled = !this.given;
  }

  /** What he chooses then stays chosen, whatever happens to the city meanwhile. */
  override afterOpen(): void {
    this.choose(this.given);
  }

  private get given(): number {
    // A city that the store doesn't know counts as unmarked.
    return this.city ? markOf(this.city.info, MyClanData.CalnId) : NONE;
  }

  private choose(chosen: number): void {
    this.mark = chosen;
    this.view.btnSure.gray = !chosen;
    // Shows at most one image: choosing 4 hides the other five, and 0 hides all six.
    for (const mark of MARKS) this.view[`imgMark${mark}`].visible = mark === chosen;
  }

  private send(mark: number): void {
    SysRef.clanBattleManager.order(CBOptType.ET_MARK, { parm1: this.cityId, parm2: mark });
  }
}

/*
 * Lets an officer pick a minute from a folding list and orders the attack for that minute of the
 * combat hour. The list, the label and the order all share the one minute field. Any redraw folds
 * the list, also one caused by news of the city.
 */
import { guildPK21UI } from '#ui/guildPK21UI';
import { SysRef } from '../../../../SysRef.ts';
import { CBOptType, WarGp } from '../cmd/ClanBattleCmd.ts';
import { CityPanel } from './CityPanel.ts';

/**
 * A row's index equals its minute, so the select handler can take the index as the minute.
 */
const MINUTES = Array.from({ length: 60 }, (_, sec) => ({ sec }));
const FOLDED = { rotation: 270, height: 35 };
const UNFOLDED = { rotation: 90, height: 173 };

/** An officer chooses the minute at which the guild's teams strike together. */
export class CBCityAttackTimePanel extends CityPanel<guildPK21UI, number> {
  private minute = 0;

  constructor() {
    super(guildPK21UI);
  }

  protected get cityId(): number {
    return this.subject;
  }

  override initManager(): void {
    // Without this call the panel would not follow changes to its city.
    super.initManager();
    this.closeOnceOrdered();
  }

  override initPanel(): void {
    const { listTime, labHour, btnArrow, btnOpen } = this.view;
    labHour.text = this.getGpV(WarGp.COMBAT_HOUR);
    listTime.array = MINUTES;
    listTime.selectHandler = (minute) => this.choose(minute);
    btnArrow.on('tap', this, () => this.unfold(!listTime.visible));
    btnOpen.on('tap', this, this.confirm);
  }

  protected drawCity(): void {
    this.view.labSecond.text = this.minute;
    this.unfold(false);
  }

  private unfold(unfolded: boolean): void {
    const { btnArrow, imgSecBg, listTime } = this.view;
    const { rotation, height } = unfolded ? UNFOLDED : FOLDED;
    btnArrow.rotation = rotation;
    imgSecBg.height = height;
    listTime.visible = unfolded;
  }

  private choose(minute: number): void {
    // A negative index means that no row is selected, as after the reset below, and must not
    // replace the chosen minute.
    if (minute < 0) return;
    this.minute = minute;
    // so that the same minute folds the list again
    this.view.listTime.selectedIndex = -1;
    this.drawCity();
  }

  private confirm(): void {
    // Hour and minute travel apart: 20:15 goes out as parm2 20 and parm4 15.
    const time = { parm2: this.getGpV(WarGp.COMBAT_HOUR), parm4: this.minute };
    SysRef.clanBattleManager.order(CBOptType.ET_ATTACK_TIME, { parm1: this.cityId, ...time });
  }
}

/*
 * Draws a city of the war map from its record and from the outlook that the battle manager has on
 * it, and fills the ring of actions around it. New data leads to showEff, which redraws the
 * picture only when something it depends on has changed, and restarts the effects if none are
 * playing. Taps go through the battle manager, both for opening the ring and for sending the
 * chosen option, so this box keeps no rules of its own about what is allowed.
 */
import type { Button, Label } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CBCityBoxUI } from '#ui/cells/CBCityBoxUI';
import { SysRef } from '../../../../SysRef.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBTools } from '../CBTools.ts';
import { type CityOption, optionsAt } from '../city/cityOptions.ts';
import { type CityEntry, holderOf, markOf } from '../city/cityRecords.ts';
import { type CityScene, sceneOf } from '../city/cityStates.ts';
import { defenderOf, guildName, playStateEffect, type StateEffect, timeOfDay } from '../city/cityWords.ts';

const Colour = { OWN: '#7bf6c1', OTHER: '#f4f4f4' } as const;
/** Where the defender's name stands: beside the attacker's, or alone. */
const PlateX = { CONTEST: 368, OWNER: 260 } as const;
/** Where the ring hangs: below the names of both sides, so that they can be read while one chooses. */
const RingY = { CONTEST: 374, OWNER: 290 } as const;
/**
 * The indices name the fields opt0 to opt5 and are also the positions in options, so a city can
 * offer six options at the most.
 */
const BUTTONS = [0, 1, 2, 3, 4, 5] as const;

/** A city on the map, and the ring of what can be done with it. */
export class CBCityBox extends CBCityBoxUI<CityEntry | null> {
  private options: readonly CityOption[] = [];
  private effects: StateEffect[] = [];
  /** All that its picture follows from, as it was when it was drawn. */
  private shown = '';

  override onAwake(): void {
    this.boxClick.on('tap', this, this.onCityClick);
    for (const index of BUTTONS) this[`opt${index}`].on('tap', this, () => this.onOptClick(index));
  }

  get isRingOpen(): boolean {
    return this.boxOpt.visible;
  }
  /**
   * Needs the box to have a parent already, since the drawing order is set there: 1 while open, 0
   * when closed.
   */
  set isRingOpen(open: boolean) {
    this.boxOpt.visible = open;
    // it lies over the neighbours
    this.parent!.zOrder = Number(open);
  }

  protected override showData(): void {
    if (this.isRingOpen) this.showOptStatus();
    this.showEff();
  }

  /**
   * Can be called as often as one likes: an unchanged city costs a comparison and no redraw.
   */
  showEff(): void {
    const city = this.dataSource;
    if (!city) return;
    const outlook = SysRef.clanBattleManager.outlookOn(city.cityid);
    const scene = sceneOf(city.info, outlook);
    // Compared by content, so a fresh record with equal values counts as unchanged. Whatever else
    // the picture comes to depend on has to enter this list too, or the city keeps showing its old
    // state.
    const now = JSON.stringify([city.info, scene, outlook.guild]);
    if (now !== this.shown) {
      this.shown = now;
      this.stopEffects();
      this.showCity(city);
      this.showSides(city, scene);
    }
    // Stands outside the comparison because stopEffects can also be called from elsewhere, as when
    // the city leaves sight. The picture is then still valid but the list is empty, and the next
    // call starts the effects again.
    if (!this.effects.length) this.effects = scene.effects.map((effect) => playStateEffect(this.boxEff, effect));
  }

  /**
   * Emptying the list while reading it keeps an effect from being disposed twice, and tells
   * showEff that nothing is playing.
   */
  stopEffects(): void {
    for (const effect of this.effects.splice(0)) effect?.dispose();
  }

  private showCity({ tpl, info }: CityEntry): void {
    const { country } = info;
    const holder = holderOf(info)?.clanId;
    const mark = markOf(info, MyClanData.CalnId);
    const isFoe = info.left?.clanId === MyClanData.CalnId;
    this.imgCity.skin = CBTools.getSkin(tpl.icon);
    // The first match wins: a city held by the player's guild is own, one where that guild stands
    // on the left side is foe, one held by another guild is other, and one without a holder is
    // free. A city of another guild that the player's guild is attacking thus shows as foe, not
    // other.
    this.imgPlate.skin = CBTools.getSkin(
      `${holder === MyClanData.CalnId ? 'own' : isFoe ? 'foe' : holder ? 'other' : 'free'}.png`,
    );
    this.imgPlate.visible = true;
    this.cityName.text = tpl.name;
    this.mark.visible = mark !== 0;
    this.mark.skin = CBTools.getMarkSkinById(mark);
    this.imgCountry.visible = Boolean(country?.clanId);
    if (!country?.clanId) return;
    this.imgCountry.skin = CBTools.getFlagSkin(country.cityFlag);
    this.labCountry.text = country.cityName;
  }

  /**
   * With an attacker the right name is shown even if no guild defends, and plate and ring move to
   * make room: the ring hangs at 374 instead of 290. Without one, the right name appears only when
   * a guild holds the city, and the attacker's labels are left untouched.
   */
  private showSides(city: CityEntry, { attacker, defenderKills = 0, timed }: CityScene): void {
    const defender = defenderOf(city);
    this.boxDetail.visible = attacker !== undefined;
    this.boxRightName.visible = attacker !== undefined || defender.id !== undefined;
    this.boxRightName.x = attacker ? PlateX.CONTEST : PlateX.OWNER;
    this.boxOpt.y = attacker ? RingY.CONTEST : RingY.OWNER;
    this.rightName.text = defender.name;
    this.setClanNameColor(this.rightName, defender.id);
    this.boxAttackTime.visible = timed !== undefined;
    this.attack.text = timed ? StrTools.toStr(timed.text) : '';
    this.time.text = timed ? timeOfDay(timed.time) : '';
    if (!attacker) return;
    this.leftName.text = guildName(attacker.name, attacker.id);
    this.setClanNameColor(this.leftName, attacker.id);
    this.leftTeams.text = attacker.teams;
    this.leftCp.text = attacker.kills;
    this.rightTeams.text = defender.teams;
    // Only a defending guild has its kills shown; a city that none defends shows 0.
    this.rightCp.text = defender.id ? defenderKills : 0;
  }

  setClanNameColor(label: Label, clanId?: Id): void {
    label.color = clanId === MyClanData.CalnId ? Colour.OWN : Colour.OTHER;
  }

  /**
   * The manager has the first word: if it turns the tap down, the buttons are not filled anew.
   */
  onCityClick(): void {
    if (!this.dataSource || !SysRef.clanBattleManager.clickCityBox(this)) return;
    this.showOptStatus();
    SysRef.clanBattleManager.clearRing(this);
  }

  /** The buttons of its ring. */
  get ring(): readonly Button[] {
    return BUTTONS.map((index) => this[`opt${index}`]).slice(0, this.options.length);
  }

  showOptStatus(): void {
    const city = this.dataSource;
    if (!city) return;
    const buttons = BUTTONS.map((index) => this[`opt${index}`]);
    // The new list may be shorter than the last. Going from four options to two, opt2 and opt3
    // would otherwise stay visible, as only the first two buttons are handed on below.
    for (const button of buttons) button.visible = false;
    // Kept for onOptClick, which finds the option by the index of the tapped button.
    this.options = optionsAt(city.info, SysRef.clanBattleManager.outlookOn(city.cityid));
    CBTools.setNodeAttr(this.options.map((type, i) => ({ node: buttons[i]!, type })));
  }

  onOptClick(index: number): void {
    if (this.dataSource) SysRef.clanBattleManager.sendMsgByOptType(this.options[index] ?? 0, this.dataSource);
  }
}

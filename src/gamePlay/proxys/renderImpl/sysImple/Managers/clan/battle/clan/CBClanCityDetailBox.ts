/*
 * Draws one row of the guild's city list: the city, its defender, its state as text and effect,
 * and a line of text that CBClanCityDetailPanel has prepared. A tap on the button sends that panel
 * to the city.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CBClanCityDetailBoxUI } from '#ui/cells/CBClanCityDetailBoxUI';
import { CBTools } from '../CBTools.ts';
import type { CityEntry } from '../city/cityRecords.ts';
import { type CityState, STATE_EFFECTS, STATE_TEXTS } from '../city/cityStates.ts';
import { defenderOf, playStateEffect, type StateEffect } from '../city/cityWords.ts';
import { CBClanCityDetailPanel } from './CBClanCityDetailPanel.ts';

interface CityRow {
  city: CityEntry;
  sort: CityState;
  teams: string;
}

/** A city, and how it stands in today's war. */
export class CBClanCityDetailBox extends CBClanCityDetailBoxUI<CityRow> {
  private effect?: StateEffect;

  override onAwake(): void {
    this.btnOper.on('tap', this, () => CBClanCityDetailPanel.getMe().goToCity(this.dataSource!.city.cityid));
  }

  protected override showData({ city, sort, teams }: CityRow): void {
    this.labName.text = city.tpl.name;
    this.labType.text = city.tpl.typeName;
    this.cityIcon.skin = CBTools.getSkin(city.tpl.icon);
    this.occupy.text = defenderOf(city).name;
    this.teams.text = teams;
    this.labState.text = StrTools.toStr(STATE_TEXTS[sort]);
    // The effect loops until it is disposed of, so without this each new row shown in the box
    // would add another on top.
    this.effect?.destroy();
    // A city that is merely held has no effect in the table, so undefined is passed.
    this.effect = playStateEffect(this.boxEff, STATE_EFFECTS[sort]);
  }
}

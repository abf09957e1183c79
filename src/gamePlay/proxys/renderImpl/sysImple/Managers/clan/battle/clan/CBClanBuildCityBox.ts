/*
 * Shows one candidate city and hands a tap to CBClanBuildPanel, which keeps the choice and redraws
 * the list.
 */
import { CBClanBuildCityBoxUI } from '#ui/cells/CBClanBuildCityBoxUI';
import { CBTools } from '../CBTools.ts';
import type { CBCityTpl } from '../tpl/CBCityTpl.ts';
import { CBClanBuildPanel } from './CBClanBuildPanel.ts';

interface Candidate {
  tpl: CBCityTpl;
  isChosen: boolean;
}

/** A city that could be the capital. */
export class CBClanBuildCityBox extends CBClanBuildCityBoxUI<Candidate> {
  override onAwake(): void {
    // The row is read at the time of the tap, so one listener serves whichever city the box shows.
    this.on('tap', this, () => CBClanBuildPanel.getMe().clickIcon(this.dataSource!));
  }

  protected override showData({ tpl, isChosen }: Candidate): void {
    this.cityIcon.skin = CBTools.getSkin(tpl.icon);
    this.cityName.text = tpl.name;
    this.imgChosen.visible = isChosen;
  }
}

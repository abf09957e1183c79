import { clock, loader } from '#engine';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { zhandou1UI } from '#ui/zhandou1UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { ChatBriefBox } from '../chat/ChatBriefBox.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import type { AutoHuntingTpl } from './AutoHuntingTpl.ts';
import { IdleFight } from './hunt/IdleFight.ts';
import { landOf, Road } from './hunt/Road.ts';

const BENEATH_ALL = -1000;
const ATLAS = 'zhandou.json';

/** The scene behind the HUD while no battle is shown. Its fight is only for the eye: it sends nothing and earns nothing. */
export class AutoHuntingManager extends ManagerBase<zhandou1UI> {
  /** It is open, and the map and the HUD know that. */
  isHunting = false;
  private road?: Road;
  /** The chapter whose land is drawn. */
  private land?: number;
  private fight?: IdleFight;

  constructor() {
    super(zhandou1UI, { atlas: ATLAS, fixUI: true });
  }

  get stageID(): number {
    return SysRef.campaign.stageID;
  }

  get stageTpl(): AutoHuntingTpl | undefined {
    return SysRef.campaign.stageTpl;
  }

  override initManager(): void {
    this.listen(UINotice.UPDATA_PLAYER_STAGE, () => this.fight?.stageTpl?.id !== this.stageID && this.restart());
    this.listen(CardCmd.FORMAT_REFRESH, this.restart);
    UIStage.getInstance().hideBehindFullScreens(this);
  }

  /**
   * Calls `done` when there is something to see here, at once if the player has been here before. The land's pictures come
   * together, and one that the line has lost keeps nobody away.
   */
  bringLand(done: () => void): void {
    if (this._uiInited) {
      done();
      return;
    }
    const pictures = landOf(SysRef.campaign.mapTpl?.mapRes ?? []).flatMap(({ skin }) => skin || []);
    const missing = new Set(pictures.length ? ['land', 'figures'] : ['figures']);
    const come = (part: string) => missing.delete(part) && !missing.size && done();
    LoaderTask.getTask('uiAtlas').run(ATLAS, { owner: this, addRef: false, done: () => come('figures') });
    for (const picture of pictures) loader.load(picture, { kind: 'image', done: () => come('land') });
  }

  /** Shows the land of the current chapter. */
  refreshFieldBg(): void {
    this.land = SysRef.campaign.mapTpl?.mapIndex;
    this.road?.draw(SysRef.campaign.mapTpl?.mapRes ?? []);
  }

  override beforeOpen(): boolean {
    return !SysRef.stageField.openByCombating();
  }

  override wayBack(): () => void {
    return () => SysRef.funEntranceManager.changeUI2CombatMode();
  }

  override initPanel(): void {
    const { view } = this;
    view.zOrder = BENEATH_ALL;
    for (const box of [view.boxField, view.boxCenter]) box.clip = { x: 0, y: 0, width: box.width, height: box.height };
    this.road = new Road(view);
    this.fight = new IdleFight(view, this.road);
    this.refreshFieldBg();
  }

  override afterOpen(): void {
    if (this.isHunting) return;
    this.restart();
    this.announce(true);
    // a guide that waits leads away from here, so the scene is let to open first
    clock.later(this, () => SysRef.funcopenManager.checkAwaitSysGuide());
  }

  override afterClose(): void {
    this.fight?.clean();
    if (this.isHunting) this.announce(false);
  }

  /** Nobody fights where nobody looks. */
  override hideByCmder(commander: object, hide: boolean): void {
    super.hideByCmder(commander, hide);
    clock.later(this, this.followSight);
  }

  private followSight(): void {
    if (this.isOpen && this.view.visible !== Boolean(this.fight?.stageTpl)) this.restart();
  }

  private restart(): void {
    const { fight, stageTpl } = this;
    if (!this.isOpen) return;
    fight?.clean();
    if (this.land !== SysRef.campaign.mapTpl?.mapIndex) this.refreshFieldBg();
    if (stageTpl && this.view.visible) fight?.start(stageTpl);
  }

  private announce(hunting: boolean): void {
    this.isHunting = hunting;
    SysRef.combatInfoManager.showChest();
    MapSwitchTool.handleMapChange();
    ChatBriefBox.getMe().hideByCmder(this, hunting);
  }
}

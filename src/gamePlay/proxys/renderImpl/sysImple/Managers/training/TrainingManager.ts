import type { Sprite } from '#engine';
import { askedBy } from '#game/kyr/render/links';
import type { PanelManager } from '#game/kyr/render/PanelManager';
import { UIStage } from '#game/kyr/render/UIStage';
import { fubenUI } from '#ui/fubenUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { HeroExpdLevPanel } from '../heroExpd/HeroExpdLevPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { HubType, TrainingTpl } from './TrainingTpl.ts';

interface Mode {
  manager: PanelManager;
  redDotType: number;
}

/** The game action that opens the hub, and the one that chooses between the expedition and its difficulties. */
const Action = { HUB: 1, EXPEDITION: 7 };

/**
 * The hub of adventures. It shows the rows of its table; a mode enters itself in its `initManager`:
 *
 *     SysRef.trainingManager.registerSysMan(FunID.DAILYINS, this, genType(FunID.DAILYINS, 0, 0));
 */
export class TrainingManager extends ManagerBase<fubenUI> {
  static readonly MinFunc = FunID.DAILYINS;

  private readonly modes = new Map<number, Mode>();
  /** What opens for the mode that was tapped last. */
  private wanted: PanelManager[] = [];

  constructor() {
    super(fubenUI, { atlas: 'richangfuben.json', layer: 'myMain', funcId: TrainingManager.MinFunc });
  }

  override initManager(): void {
    UIStage.getInstance().on('change', this, this.makeWay);
  }

  /** The mode's dot also lights that of the bottom bar. */
  registerSysMan(funID: number, manager: Mode['manager'], redDotType: number): void {
    this.modes.set(funID, { manager, redDotType });
    RDBinder.lightAlso(redDotType, RDType.TRAINING);
  }

  getRDType(funID: number): number | undefined {
    return this.modes.get(funID)?.redDotType;
  }

  /** For a mode's `initPanel`: its way back leads here. */
  leadBack(btnClose: Sprite): void {
    btnClose.on('tap', this, () => GameAction.backTo(Action.HUB));
  }

  override initPanel(): void {
    const { listSys } = this.view;
    listSys.array = TrainingTpl.all
      .filter(({ panelType }) => panelType === HubType.TRAINING)
      .sort((a, b) => a.rank - b.rank);
    listSys.selectHandler = (index) => this.sysSelected(listSys.array[index]);
  }

  override draw(): void {
    this.view.listSys.refresh();
  }

  private sysSelected(entry?: TrainingTpl): void {
    if (!entry) return;
    this.view.listSys.selectedIndex = -1;
    const mode = this.modes.get(entry.funID);
    if (!mode || !SysRef.funcopenManager.sysAvailable(entry.funID)) return;
    SysRef.soundCtrl.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    // he has changed his mind while it was being loaded
    for (const panel of this.wanted) if (panel.isComing) panel.closeMe();
    const asked = askedBy(() => {
      if (entry.funID === FunID.HERO_EXPEDITION) GameAction.doAction(Action.EXPEDITION);
      else mode.manager.openMe();
    });
    this.wanted = [mode.manager, ...asked];
    this.makeWay();
  }

  /** The hub stays until the mode is there, so that nobody stands in the city meanwhile. */
  private makeWay(): void {
    // the expedition's difficulty is chosen over it
    const choice = HeroExpdLevPanel.getMe();
    if (this.wanted.some((panel) => panel.isOpen && panel !== choice)) this.closeMe();
  }

  override afterClose(): void {
    this.wanted = [];
  }
}

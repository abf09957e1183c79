/*
 * Holds what the tabs of the observatory have in common, along with the tests for whether fusion
 * is open. A page hands its tab number to the constructor, and `setUp` registers it with the frame
 * under that number.
 */
import { NOWHERE, type View } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { TplParser } from '#game/resource/pattern/TplParser';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { PanelSettings } from '../PanelSettings.ts';
import { RDType } from '../redDot/RDType.ts';
import { FateParam } from './FateCmd.ts';

/**
 * The numbers are handed to `TabNav`, so they must agree with the order of the tabs in the frame.
 */
export const FateTab = { DIVINE: 0, FUSE: 1, BAG: 2 } as const;

export const FateDot = { DIVINE: RDType.genType(FunID.FATE, 0, 1), FUSE: RDType.genType(FunID.FATE, 0, 2) } as const;

export const hasVipOf = (parameter: number): boolean => MyLogicData.VipLev >= TplParser.getIns().getGpV(parameter);

/**
 * Either enough VIP or the function's own condition will do.
 */
export const fusionIsOpen = (): boolean =>
  hasVipOf(FateParam.FUSE_VIP) || SysRef.funcopenManager.sysAvailable(FunID.FATEFUSE);

/** A tab of the observatory. Its layout fills the frame. */
export abstract class FatePage<Kind extends View> extends ManagerBase<Kind> {
  private readonly tab: number;

  constructor(uiClass: ViewClass<Kind>, tab: number, settings?: PanelSettings) {
    // The settings of a subclass come last and so win over these defaults.
    super(uiClass, { atlas: 'zhanbu.json', funcId: FunID.FATE, ...settings });
    this.tab = tab;
  }

  override setUp(): this {
    const frame = SysRef.fateMainMan;
    this.setMasterManager(frame);
    // `mayOpen` is wrapped in a function so that it is asked when needed, not once at
    // registration.
    TabNav.addCoInfo('tabFate', this.tab, this, 'boxContent', () => this.mayOpen(), frame);
    return super.setUp();
  }

  override initListeners(): void {
    super.initListeners();
    // beside its controls the frame has the taps
    this.view.hitArea = NOWHERE;
  }
}

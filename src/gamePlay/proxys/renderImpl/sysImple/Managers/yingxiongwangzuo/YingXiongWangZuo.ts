import type { Label } from '#engine';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { wangzuozhuUI } from '#ui/wangzuozhuUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { FuncOpenTpl } from '../funcOpen/tpl/FuncOpenTpl.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';

/** The pages of the throne, in the order of their tabs. A page's dot also lights the building in the city. */
export const ThronePage = {
  CRYSTAL: { tab: 0, funcId: FunID.LEV_CRYSTAL, dot: RDType.LEV_CRYSTAL_TAB, image: 'imgLevCrystal' },
  BLESSING: { tab: 1, funcId: FunID.BLESSING, dot: genType(FunID.BLESSING, 0), image: 'imgTipBless' },
  BEASTS: { tab: 2, funcId: FunID.SACRED_ANI, dot: genType(FunID.SACRED_ANI, 99), image: 'imgTipSacread' },
  VALHALLA: { tab: 3, funcId: FunID.VALHALLA, dot: genType(FunID.VALHALLA, 0), image: 'imgTipYingling' },
  STAR_CHART: { tab: 4, funcId: FunID.XINGPAN, dot: genType(FunID.XINGPAN, 0), image: 'imgTipXingpan' },
  TACTICS: { tab: 5, funcId: FunID.TACTICAL, dot: genType(FunID.TACTICAL, 0), image: 'imgTipTactical' },
} as const;
export type ThronePage = (typeof ThronePage)[keyof typeof ThronePage];

/**
 * The frame around the ways in which all heroes grow at once. It knows none of them, and opens with whichever is opened:
 *
 *     override initManager() { SysRef.yingxiongwangzuo.addPage(this, ThronePage.BEASTS); }
 */
export class YingXiongWangZuo extends ManagerBase<wangzuozhuUI> {
  constructor() {
    super(wangzuozhuUI, { atlas: 'yingxiongwangzuo.json' });
  }

  get View(): wangzuozhuUI {
    return this.view;
  }

  addPage(page: ManagerBase, { tab, dot }: ThronePage): void {
    page.setMasterManager(this);
    TabNav.addCoInfo('tabWangzuo', tab, page, 'boxContent', () => page.mayOpen(), this);
    RDBinder.lightAlso(dot, RDType.LEV_CRYSTAL);
  }

  override initPanel(): void {
    for (const { image, dot } of Object.values(ThronePage)) RDBinder.bindRD(this.view[image], dot);
    this.view.tabWangzuo.on('change', this, this.showTitle);
  }

  override draw(): void {
    const { tabWangzuo } = this.view;
    for (const { tab, funcId } of Object.values(ThronePage)) {
      const hasPage = tabWangzuo.getCoInfoByIndex(tab) !== undefined;
      tabWangzuo.items[tab]!.visible = hasPage && SysRef.funcopenManager.sysAvailable(funcId);
    }
    tabWangzuo.refreshLabel();
    this.showTitle();
  }

  /** Who taps 共鸣水晶 in the city comes to a page of that name. */
  private showTitle(): void {
    const { tabWangzuo } = this.view;
    const page = Object.values(ThronePage).find(({ tab }) => tab === tabWangzuo.selectedIndex);
    const name = page && FuncOpenTpl.get(page.funcId)?.funcName;
    if (name) this.view.getChild<Label>('title')!.text = name;
  }
}

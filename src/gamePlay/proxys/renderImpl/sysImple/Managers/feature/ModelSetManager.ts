/*
 * Lists the figures of one kind, heroes or skins, shows the selected one in a panel, and sends the
 * choice to the server settings. The tabs decide which kind is listed, and a change of tab drops
 * the selection. The figure on show belongs to this page, which destroys it when another is
 * selected or the page closes.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { changeappearance2UI } from '#ui/changeappearance2UI';
import { SysRef } from '../../SysRef.ts';
import { FeaturePage, FeatureTab } from './FeaturePage.ts';
import { FeatureTool } from './FeatureTool.ts';
import { FeatureTpl } from './FeatureTpl.ts';
import { hasModel, isModel } from './featureRules.ts';
import { byUse, fellowOf, type LookEntry, me, showBonus } from './lookEntries.ts';

/** The figure by which others see the player: that of a hero, or of a skin. */
export class ModelSetManager extends FeaturePage<changeappearance2UI, LookEntry> {
  private figure?: { id: number; role: PlayerUIRole };

  constructor() {
    super(changeappearance2UI, FeatureTab.MODEL);
  }

  isUnlocked({ tpl }: { tpl: FeatureTpl }): boolean {
    return hasModel(tpl, me);
  }

  override initPanel(): void {
    const { tabType, btnChange } = this.view;
    // Set before the listener is added, so that this first choice doesn't draw the page.
    tabType.selectedIndex = 0;
    tabType.on('change', this, this.showOtherKind);
    btnChange.on('tap', this, this.change);
  }

  protected get list() {
    return this.view.listModel;
  }

  protected entries(): LookEntry[] {
    const entryOf = (tpl: FeatureTpl) => ({
      tpl,
      fellow: fellowOf(tpl),
      icon: String(tpl.headFrame),
      unlocked: hasModel(tpl, me),
      inUse: tpl.id === FeatureTool.myModel,
    });
    // The index of the tab is compared with the type in the table, so the tabs must keep that
    // order: 1, the second, holds the skins.
    return FeatureTpl.all
      .filter((tpl) => isModel(tpl) && tpl.type === this.view.tabType.selectedIndex)
      .map(entryOf)
      .sort(byUse);
  }

  protected showSelected(entry: LookEntry | undefined): void {
    const { view } = this;
    this.showFigure(entry?.tpl.id);
    showBonus(view, entry?.tpl.attrs);
    view.htmlDesc.html = entry ? describe(entry) : '';
    // Without an entry the button stays enabled, and a tap then tells that nothing is chosen.
    const { unlocked = true, inUse = false } = entry ?? {};
    view.btnChange.disabled = !unlocked || inUse;
    view.btnChange.label = inUse ? '使用中' : unlocked ? '替换' : '未获得';
  }

  override afterClose(): void {
    this.showFigure();
  }

  /** The same one goes on moving while the page is drawn again. */
  private showFigure(id?: number): void {
    // This also ends the call when there is neither an old figure nor a new one, as on closing an
    // empty page.
    if (id === this.figure?.id) return;
    this.figure?.role.destroy();
    this.figure = id === undefined ? undefined : { id, role: FeatureTool.getCosUIModel(id, true) };
    if (this.figure) this.view.boxModel.addChild(this.figure.role);
  }

  private change(): void {
    const { selected } = this;
    if (selected?.unlocked) {
      SysRef.roleInfoManager.changeSetting('bodyId', selected.tpl.id);
      this.closeMe();
    } else SendMsgTools.message(selected ? '未解锁该形象' : '未选择形象');
  }
}

function describe({ tpl: { name, reqFashion, req1 }, unlocked }: LookEntry): string {
  // A look that needs skins is told by its name alone. That of a hero adds a gray note: for good
  // once unlocked, otherwise the stars it takes, such as "获得5星" and the name for req1 of 5.
  if (reqFashion.length) return unlocked ? name : `获取${name}`;
  return `${name}${StrTools.formatHTML(unlocked ? '（永久）' : `（获得${req1}星${name}后解锁）`, '#bebebe', 24)}`;
}

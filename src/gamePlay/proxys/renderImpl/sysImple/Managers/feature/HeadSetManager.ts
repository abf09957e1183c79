/*
 * Lists the heads that the player can choose, shows what unlocks the selected one, and sends the
 * choice to the server settings. Whether a head is unlocked is worked out from the rules at each
 * drawing and stored nowhere. The same rules feed the bonus for heroes, which has to be handed on
 * again whenever something unlocks a head.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { changeappearance1UI } from '#ui/changeappearance1UI';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import { FeaturePage, FeatureTab } from './FeaturePage.ts';
import { FeatureTool } from './FeatureTool.ts';
import { FeatureTpl } from './FeatureTpl.ts';
import { hasHead, headBonus, listedHeads } from './featureRules.ts';
import { byUse, fellowOf, type LookEntry, me, showBonus } from './lookEntries.ts';

const FOR_GOOD = 943;

/** The player's head. Each one that is unlocked makes all of his heroes stronger, worn or not. */
export class HeadSetManager extends FeaturePage<changeappearance1UI, LookEntry> {
  private _headArr?: FeatureTpl[];

  constructor() {
    super(changeappearance1UI, FeatureTab.HEAD);
  }

  override initManager(): void {
    super.initManager();
    this.listen(UINotice.VIP_LEV_CHANGE, this.unlocksChanged);
    this.listen(UINotice.AVATAR_FEATURE_CHANGE, this.redraw);
  }

  isUnlocked({ tpl }: { tpl: FeatureTpl }): boolean {
    return hasHead(tpl, me);
  }

  /** Something that unlocks heads has changed: the VIP level, or which heroes the player has ever had. */
  unlocksChanged(): void {
    const heads = this.heads.filter((tpl) => hasHead(tpl, me)).map(({ id }) => id);
    CardTool.setOwned(headBonus, { heads });
    this.redraw();
  }

  private get heads(): FeatureTpl[] {
    // Worked out once and then kept. Which of the two first looks is listed depends on the
    // player's sex, so that must be known at the first call.
    this._headArr ??= listedHeads(FeatureTpl.all, FeatureTool.bornLook);
    return this._headArr;
  }

  override initPanel(): void {
    this.view.btnChange.on('tap', this, this.change);
  }

  protected get list() {
    return this.view.listHead;
  }

  protected entries(): LookEntry[] {
    // Whoever has chosen no head is taken to wear the one he was born with, so that one is marked
    // as in use.
    const entryOf = (tpl: FeatureTpl) => ({
      tpl,
      fellow: fellowOf(tpl),
      icon: String(tpl.head),
      unlocked: hasHead(tpl, me),
      inUse: tpl.id === FeatureTool.myHead,
    });
    return this.heads.map(entryOf).sort(byUse);
  }

  protected showSelected(entry: LookEntry | undefined, tapped: boolean): void {
    if (!entry) return;
    const { view } = this;
    const { tpl, unlocked } = entry;
    const condition = unlocked ? StrTools.toStr(FOR_GOOD) : `获得${keyTo(entry)}后解锁`;
    view.imgIcon.resID = entry.icon;
    view.labName.text = tpl.name;
    view.labCond.text = `（${condition}）`;
    // The button is gray but not disabled, so that a tap still reaches change, which tells the
    // reason.
    view.btnChange.gray = !unlocked || entry.inUse;
    view.btnChange.label = entry.inUse ? '使用中' : '替换';
    showBonus(view, tpl.attrs);
    // Drawing the page selects an entry too, and must not bring up a message; only a tap does.
    if (tapped && !unlocked) SendMsgTools.message(condition);
  }

  private change(): void {
    const { selected } = this;
    // With a locked head, or none, the page stays open for another choice. In the other cases it
    // closes, even if the head was already worn and nothing is sent.
    if (!selected?.unlocked) {
      SendMsgTools.message(selected ? '未解锁该头像' : '未选择头像');
      return;
    }
    if (selected.inUse) SendMsgTools.message('头像使用中，无需替换');
    else SysRef.roleInfoManager.changeSetting('headId', selected.tpl.id);
    this.closeMe();
  }
}

/** A hero brings his head only once he has had so many stars. */
function keyTo({ tpl: { reqVIP, req1, name }, fellow }: LookEntry): string {
  // A VIP level goes before stars. With a fellow and req1 of 5 the text is "5星" and the name;
  // without a fellow it is the name alone.
  if (reqVIP) return StrTools.getVIPStr(reqVIP);
  return fellow ? `${req1}星${name}` : name;
}

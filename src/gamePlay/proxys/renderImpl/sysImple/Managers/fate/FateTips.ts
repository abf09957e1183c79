/*
 * Shows one fate in a tip, with buttons that depend on where it is. `open` takes the fate with its
 * place and wearer, while `peek` gives neither, which leaves the button box hidden. When the bag
 * changes, the fate is looked up again by its `onlyId`, and `renderInfo` draws texts, attributes
 * and power before `renderBtn` settles the buttons. The handlers read the current info at the tap,
 * so they act on the renewed fate.
 */
import type { Sprite } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { yunshitipsUI } from '#ui/yunshitipsUI';
import { Framework } from '#vesk/framework/Framework';
import { SysRef } from '../../SysRef.ts';
import { isSaid } from '../bag/bagRules.ts';
import { getCard } from '../card/bagQueries.ts';
import { CardTool } from '../card/CardTool.ts';
import { WearableTip } from '../card/WearableTip.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { TEXT } from '../tips/SkillLevPanel.ts';
import { FateChangeBag } from './FateChangeBag.ts';
import { FateCmd, FateParam } from './FateCmd.ts';
import { FateDevourTip } from './FateDevourTip.ts';
import { entriesOf, type FateEntry, frameOf, type ShownFate, titleOf } from './FateEntry.ts';
import { fusionIsOpen } from './FatePage.ts';
import { FateUpStarPanel } from './FateUpStarPanel.ts';
import { attrsOfFates, isFusable, nextLevelOf, nextStarOf, recipeWith } from './fateRules.ts';

/** Where the fate is, which decides on the buttons. */
export const TipPos = { NOWHERE: 0, WORN: 2, BAG: 5 } as const;

interface Info {
  data: ShownFate;
  pos?: number;
  /** The hero who wears it. */
  onlyid?: Id;
}

const Text = { NOBODY: 379, DEVOUR: 381 } as const;

/** A fate: what it gives, who wears it, and what can be done with it. */
export class FateTips extends WearableTip<yunshitipsUI, Info> {
  constructor() {
    super(yunshitipsUI, { single: false });
  }

  override initManager(): void {
    this.follow(FateCmd.MSG_BAG_INFO, (info) => {
      const { data, onlyid = 0 } = info;
      // A fate that is worn is looked up on its hero, any other in the bag, since the bag's map
      // doesn't hold what is worn.
      const fates = getCard(onlyid)?.Fates ?? [...SysRef.fateManager.Bag.values()];
      const [now] = entriesOf(fates.filter(({ onlyId }) => onlyId === data.data.onlyId));
      // The fresh entry replaces data, row and item, while the place and the wearer stay. If the
      // fate is gone, the result is undefined.
      return now && { ...info, data: { ...data, ...now } };
    });
  }

  /** Shows a fate without buttons, unless a tip is open already. */
  peek(data: ShownFate): void {
    if (!this.isOpen) this.open({ data }, false);
  }

  /** Only one that the player owns has buttons. */
  private get entry(): FateEntry {
    // The cast holds only for fates that have a row in the tables, so this is for the button
    // handlers and not for drawing.
    return this._info.data as FateEntry;
  }

  override initPanel(): void {
    const { view } = this;
    // Closes the tip before the next window opens. The step still reads `_info` afterwards, so
    // closing must leave that in place.
    const leaveBy = (button: Sprite, step: () => void) =>
      button.on('tap', this, () => {
        this.closeMe();
        step();
      });
    for (const button of [view.btnDevour2, view.devour5]) {
      button.label = StrTools.toStr(Text.DEVOUR);
      leaveBy(button, () => FateDevourTip.getMe().open(this.entry));
    }
    // Unlike the buttons above, these leave the tip open beneath the star panel.
    for (const button of [view.upStar, view.upStar1])
      button.on('tap', this, () => FateUpStarPanel.getMe().open(this.entry));
    // The slot is passed on counted one higher: `cellIndex` 2 becomes `index` 3.
    leaveBy(view.btnChange, () =>
      FateChangeBag.getMe().open({ info: { OnlyID: this._info.onlyid }, index: this.entry.data.cellIndex + 1 }),
    );
    view.btnTakeOff.on('tap', this, () => {
      // No wearer is named, so `reqTakeOff` takes the hero on the page.
      SysRef.fateManager.reqTakeOff(this.entry.data.onlyId);
      this.closeMe();
    });
    // Fusion gets the kind of fate, not this single copy.
    leaveBy(view.btnFuse, () => SysRef.openMe('fateFuseManager', this.entry.data.baseId, true));
  }

  override afterOpen(): void {
    // The tip is raised while `ItemGetPanel` is open.
    this.view.zOrder = ItemGetPanel.getMe().isOpen ? 2 : 0;
    super.afterOpen();
  }

  override renderInfo(): void {
    const { view } = this;
    const shown = this._info.data;
    const { data, item, tpl } = shown;
    view.imgCtn.skin = frameOf(item.quality);
    view.boxFate.dataSource = shown;
    view.labName.text = titleOf(shown) + (Framework.getInstance().isDebug && !shown.isItem ? `/${data.onlyId}` : '');
    view.labName.color = QualityType.getColor(item.quality);
    // A fate that nobody owns has no wearer to name.
    view.labMaster.visible = data.onlyId !== 0;
    view.labMaster.text = this.wearersName();
    view.htmlDesc.html = StrTools.formatHTML(item.desc, '#734425', 20);

    view.boxAttr.visible = Boolean(tpl?.attr.length);
    const attrs = attrsOfFates([data], 'attr3');
    view.listAttr1.array = attrs;
    // a rate is worth nothing by itself
    const power = Math.round(AttrType.getCPByArr(AttrType.arr2MetaArr(attrs), true));
    // The power is rounded first, so a value such as 0.4 counts as 0 and hides the box.
    view.boxCP.visible = power > 0;
    view.boxCP.cp = power;
    // Both texts become empty if there is no row, as when no next level exists, or if `isSaid`
    // turns the text down.
    const [effect, coming] = [tpl, nextLevelOf(data)].map((row) => (row && isSaid(row.desc) ? row.desc : ''));
    view.boxSkill.visible = Boolean(effect || coming);
    view.htmlSkill.html = StrTools.formatHTML(effect, ...TEXT);
    this.renderBtn();
  }

  private wearersName(): string {
    const { data, onlyid } = this._info;
    // the numbers of another player's fates say nothing of one's own: his hero is the one on the screen
    const { shown } = SysRef.cardObServeMain;
    if (shown) return shown.Name;
    const wearer = SysRef.fateManager.fateInCard(data.data.onlyId);
    return wearer?.Name ?? (onlyid ? StrTools.toStr(Text.NOBODY) : '未穿戴');
  }

  private renderBtn(): void {
    const { view } = this;
    const { pos } = this._info;
    const fate = this._info.data.data;
    // `grows` means that there is a further level, `rises` that there is a further star, whether
    // or not the player can afford them.
    const [grows, rises] = [nextLevelOf(fate) !== undefined, nextStarOf(fate) !== undefined];
    view.btnDevour2.visible = view.devour5.visible = grows;
    view.upStar.visible = view.upStar1.visible = rises;
    view.imgTipStar.visible = view.imgTipStar1.visible = SysRef.fateManager.canStarUp(fate);
    view.btn2.visible = pos === TipPos.WORN;
    // A fate that is taken off goes into the bag, which needs room for it.
    view.btnTakeOff.gray = SysRef.fateManager.isFull;
    // In the bag the group appears only if a level or a star is left to gain. With neither, the
    // whole button box is hidden, as `btn2` needs a worn fate.
    view.btn5.visible = pos === TipPos.BAG && (grows || rises);
    // the observatory, with its bag, may have been opened from a hero in the crystal
    view.boxBtn.visible = view.btn5.visible || (view.btn2.visible && !CardTool.openCardInLev());
    const isRipe = isFusable(fate, this.getGpV(FateParam.FUSE_STAR)) && recipeWith(fate.baseId) !== undefined;
    // Three things must agree: the fate is ripe and part of a recipe, fusion is open, and
    // `openCardCanOper` allows it.
    view.btnFuse.visible = isRipe && fusionIsOpen() && CardTool.openCardCanOper();
  }
}

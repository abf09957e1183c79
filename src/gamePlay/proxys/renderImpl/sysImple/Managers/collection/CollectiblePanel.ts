/*
 * Holds what the windows about a single collectible share: looking it up by id, describing its
 * effects and asking to raise it. Only the id is stored, so each redraw reads the newest state
 * from CollectionManager. Subclasses supply renderInfo, which draw calls again whenever the museum
 * or the bag changes.
 */
import type { View } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { tellShortage } from '../shop/money.ts';
import { Operate } from './CollectionCmd.ts';
import type { CollectionTpl } from './CollectionTpl.ts';
import { type Collectible, nextRow } from './collectionRules.ts';
import { MUSEUM_PANEL } from './museumPanels.ts';

/** A window about one collectible, by its id. It follows the server and the bag. */
export abstract class CollectiblePanel<Kind extends View> extends TipsBase<Kind, number> {
  constructor(uiClass: ViewClass<Kind>) {
    super(uiClass, MUSEUM_PANEL);
  }

  override initManager(): void {
    this.listen(['museumChanged', ItemCmd.UPDATE_BAG_ITEM], this.redraw);
  }

  override draw(): void {
    this.renderInfo();
  }

  /**
   * Read afresh on each use, because a sync replaces the object in the manager's map. The window
   * must be opened with an id that the map holds.
   */
  protected get one(): Collectible {
    return SysRef.collectionManager.getCollectionById(this._info)!;
  }

  /** What it does at some star, and how far its task has come. */
  protected effectsAt({ describe, haveStr }: CollectionTpl): string {
    const progress = haveStr ? [StrTools.replaseStr(haveStr, [this.one.actVal])] : [];
    return StrTools.formatHTML([...describe, ...progress].join('{br}'));
  }

  protected reqUpStar(): void {
    // A shortage ends it here, and nothing is sent.
    if (tellShortage(nextRow(this.one)?.upStar ?? [])) return;
    SysRef.collectionManager.operate(Operate.UPSTAR, { id: this._info });
  }
}

/*
 * Runs the prayer's page inside the museum's frame. The lattices and the level belong to
 * CollectionManager; this class works out each lattice's state from them and the server's clock,
 * and asks again when a running prayer ends. A change of either the data or the bag rechecks the
 * red dots and redraws. Taps lead on to a reward, an item's tips, the bag of tributes or a
 * message, depending on the state.
 */
import { clock } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { bowuguan2UI } from '#ui/bowuguan2UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { SPMallCmd } from '../../spMall/SPMallCmd.ts';
import { SPGift, SPType } from '../../spMall/SPType.ts';
import { SItemTips } from '../../tips/SItemTips.ts';
import { LATTICES_PARAM, Operate } from '../CollectionCmd.ts';
import { isMuseumOpen, MUSEUM_PANEL, MuseumDot } from '../museumPanels.ts';
import type { ShownLattice } from './PrayCell.ts';
import { PrayUpPanel } from './PrayUpPanel.ts';
import { type Lattice, latticesAt, levelOfLattice } from './prayRules.ts';
import { TributeBag } from './TributeBag.ts';

const HELP = 1501;

/** The prayer: tributes lie in lattices for some hours, one after the other, and leave a reward. */
export class PrayManager extends ManagerBase<bowuguan2UI> {
  constructor() {
    super(bowuguan2UI, MUSEUM_PANEL);
  }

  override initManager(): void {
    SysRef.collectionManager.addPage(this, 1, 'boxPray');
    // A sync can start or end a prayer and so needs refresh, which also sets the timer. The
    // notices below don't touch end times and only need changed.
    this.listen('museumChanged', this.refresh);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE, SPMallCmd.REFRESHED], this.changed);
    RDBinder.watch(this, MuseumDot.PRAY_LEVEL, () => isMuseumOpen() && PrayUpPanel.checkLvUp());
    RDBinder.watch(this, MuseumDot.PRAY_TAB, () => isMuseumOpen() && this.cells.some(({ hasTip }) => hasTip));
    // The level's dot sits inside this page, so it must light the tab too for the player to find
    // it.
    RDBinder.lightAlso(MuseumDot.PRAY_LEVEL, MuseumDot.PRAY_TAB);
  }

  /**
   * Computed anew on each read, because the states depend on the present time.
   */
  private get cells(): ShownLattice[] {
    const { prayItems, prayLev } = SysRef.collectionManager;
    const hasTribute = TributeBag.heldTributes().length > 0;
    // Ids are compared with the global number of lattices, and those equal to it or above are left
    // out: with 8, id 7 is the last one kept. A tip marks a reward to collect, or an idle lattice
    // while the bag holds a tribute.
    return latticesAt(prayItems, prayLev, serverTime())
      .filter(({ boxID }) => boxID < this.getGpV(LATTICES_PARAM))
      .map((one) => ({ ...one, hasTip: one.state === 'done' || (one.state === 'idle' && hasTribute) }));
  }

  /** Now, and again when the running prayer ends, wherever the player is by then. */
  refresh(): void {
    const running = this.cells.find(({ state }) => state === 'running');
    // Times are in seconds and the clock takes milliseconds: 30 seconds left gives 30000. When it
    // fires, the next running prayer is found and gets a timer in turn.
    if (running) clock.once((running.endTime - serverTime()) * 1000, this, this.refresh);
    this.changed();
  }

  private changed(): void {
    // The dots must be right even while the page is closed, so they are rechecked on each change
    // and not just when drawing.
    RDBinder.recheck(this);
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipLvUp, MuseumDot.PRAY_LEVEL);
    view.btnTips.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    view.btnPrayLv.on('tap', this, () => PrayUpPanel.getMe().openMe());
    view.imgPrivilege.on('tap', this, () => SysRef.spMallManager.openFor(SPGift.PRAY));
    view.listPray.renderHandler = (cell) => {
      // The handler runs again for the same cell on each render, and without this the taps would
      // pile up and fire several times.
      cell.offAll(this);
      cell.on('tap', this, () => this.tapped(cell.dataSource!));
    };
  }

  override draw(): void {
    const { view } = this;
    view.listPray.array = this.cells;
    view.labLevel.text = `祈愿等级 ${SysRef.collectionManager.prayLev}`;
    // Shown only while the privilege has a value other than 0.
    view.boxEff.visible = SysRef.spMallManager.getSPValueBySPId(SPType.PRAY_AUTO_EAT) !== 0;
  }

  private tapped({ state, boxID, itemID }: Lattice): void {
    // The order matters: a finished lattice is tested first, because one that still names its
    // tribute would otherwise only show the item's tips. An idle one opens the bag with its id. A
    // locked one tells its unlocking level, unless that is infinite, when the tap does nothing.
    if (state === 'done') SysRef.collectionManager.operate(Operate.WISH_REWARD, { boxid: boxID });
    else if (itemID) SItemTips.showTips({ dwBaseId: itemID });
    else if (state === 'idle') TributeBag.getMe().open(boxID);
    else if (Number.isFinite(levelOfLattice(boxID))) SendMsgTools.message(`祈愿等级${levelOfLattice(boxID)}解锁`);
  }
}

/*
 * Lets the player pick a slot, a recipe and a count and asks the server to make the pieces, or
 * hands the whole chain of the slot to `AutoEquipSynPanel`. A turn to another slot refills the
 * product list, and `renderItem` then works out the sources, the limit of the picker and the price
 * for the selected recipe. Notices about the bag, equipment, wealth, level and day recheck the red
 * dots and redraw. `counted` ties the picker's number to its recipe, so a redraw can keep the
 * number while another recipe starts afresh.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { FontColor } from '#game/kyr/render/sysTools/comp/script/FontColor';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhuangbei2UI } from '#ui/zhuangbei2UI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { CountPicker } from '../../item/CountPicker.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { showNamed } from '../display.ts';
import { EquipSynCmd, MergeCode } from '../EquipSynCmd.ts';
import { NORMAL_SLOTS } from '../gearRules.ts';
import { pieceOf } from '../pieces.ts';
import { AutoEquipSynPanel, chainOf } from './AutoEquipSynPanel.ts';
import { type Recipe, recipesOf } from './synthesisRules.ts';

/** Pieces that were raised aren't used up one by one. */
const sourcesFor = ({ reqID }: Recipe): number =>
  MyLogicData.data?.bag
    .getItemsByBaseId(reqID)
    .reduce((sum, { swlev, swhislev, dwCount = 0 }) => sum + (swlev || swhislev ? 0 : dwCount), 0) ?? 0;

/**
 * Three single pieces of which one was raised count as 2, too few for a `reqCnt` of 3 whatever the
 * gold.
 */
const canMake = (recipe: Recipe) => sourcesFor(recipe) >= recipe.reqCnt && MyLogicData.MyGold >= recipe.reqGold;
const canMakeAny = () => NORMAL_SLOTS.flatMap(recipesOf).some(canMake);

/** Makes a better piece of several lesser ones, or a whole chain of them at once. */
export class CardEquipSynthetic extends ManagerBase<zhuangbei2UI> {
  private picker!: CountPicker;
  /** What the picker's count is of. */
  private counted?: Recipe;
  /** The day on which he has looked in last. */
  private openedOn?: number;

  constructor() {
    super(zhuangbei2UI);
  }

  override initManager(): void {
    const frame = SysRef.equipSYNMain;
    this.setMasterManager(frame);
    TabNav.addCoInfo('tabEquipSYNFun', 0, this, 'boxEquip', () => this.mayOpen(), frame);

    this.listen(
      [
        ItemCmd.UPDATE_BAG_ITEM,
        ItemCmd.UPDATE_EQUIP_ITEM,
        ItemCmd.UPDATE_WEALTH,
        UINotice.UPDATE_OTHER_DATA,
        UINotice.PLAYER_LEVEL_CHANGE,
        Session.NEW_DAY,
      ],
      () => {
        RDBinder.recheck(this);
        this.redraw();
      },
    );
    this.listen(EquipSynCmd.RET_MERAGE_EQUIP, ({ thecode }) => {
      // Only success has a sound, but each result code goes on to the message below.
      if (thecode === MergeCode.DONE) SysRef.soundCtrl.playEffectSound(EventSoundRes.ITEM_GOT);
      SendMsgTools.msgByOper(EquipSynCmd.RET_MERAGE_EQUIP, thecode);
    });

    // The dot types must follow `EQUIP_COM_0` in the order of the slots, since `initPanel` binds
    // its four dots by the same sum.
    for (const slot of NORMAL_SLOTS)
      RDBinder.watch(this, RDType.EQUIP_COM_0 + slot, () => recipesOf(slot).some(canMake));
    RDBinder.watch(this, RDType.COMBINE_TAB0, canMakeAny);
    RDBinder.watch(this, RDType.COMBINE, this.callsFromCity);
  }

  /** The city's dot asks once a day: until he has looked in while something could be made. */
  private callsFromCity(): boolean {
    if (!SysRef.funcopenManager.sysAvailable(FunID.ENTRY_COMBINE)) return false;
    const today = MyLogicData.data?.openSrvDay;
    if (LoginInfo.savedData.getSaveData(SaveDataEnum.EQUIPSYN_SHARE_TIP_DAY) === today || !canMakeAny()) return false;
    // Being open now or opened earlier today counts as seen. This check also writes: the day goes
    // into `savedData`, where the line above finds it without needing `openedOn`.
    const isSeen = this.isOpen || this.openedOn === today;
    if (isSeen) LoginInfo.savedData.changeData([{ type: SaveDataEnum.EQUIPSYN_SHARE_TIP_DAY, data: today }]);
    return !isSeen;
  }

  // ---- what it shows ----

  private get slot(): number {
    return this.view.tabSlot.selectedIndex;
  }

  /**
   * Read from `recipesOf` and not from the list, whose rows are copies. `renderItem` compares
   * recipes by identity, which works because `recipesOf` hands out the same objects again once it
   * has found any. Undefined while no row is selected.
   */
  private get recipe(): Recipe | undefined {
    return recipesOf(this.slot)[this.view.listProducts.selectedIndex];
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderNum,
      field: view.labCount,
      steps: [
        [view.btnDecrease, -1],
        [view.btnAdd, 1],
      ],
      changed: (count) => this.showCount(count),
    });
    for (const [slot, dot] of [view.imgTip0, view.imgTip1, view.imgTip2, view.imgTip3].entries())
      RDBinder.bindRD(dot, RDType.EQUIP_COM_0 + slot);
    view.tabSlot.on('change', this, this.showSlot);
    view.listProducts.selectHandler = () => this.renderItem();
    view.btnCom.on('tap', this, this.makeChosen);
    view.btnAll.on('tap', this, this.offerChain);
  }

  override preOpen(): void {
    // The day is noted before the recheck, so that `callsFromCity` already counts this visit.
    this.openedOn = MyLogicData.data?.openSrvDay;
    RDBinder.recheck(this);
    this.view.tabSlot.selectedIndex = 0;
    // Called outright, so that the page is built anew even if the tab stood on 0 already.
    this.showSlot();
  }

  override turnToSource(itemId: number): void {
    const { tabSlot, listProducts } = this.view;
    for (const slot of NORMAL_SLOTS) {
      const place = recipesOf(slot).findIndex(({ product }) => product === itemId);
      if (place < 0) continue;
      // The slot comes first: a change of tab runs `showSlot`, which selects the first row and
      // would undo a place that was set before it.
      tabSlot.selectedIndex = slot;
      listProducts.selectedIndex = place;
      listProducts.scrollTo(place);
    }
  }

  private showSlot(): void {
    // Makes `renderItem` set the count back to 0 even when the same recipe comes up again.
    this.counted = undefined;
    this.draw();
    this.view.listProducts.selectedIndex = 0;
    this.view.listProducts.getScript(ListPopComp)!.exe();
  }

  override draw(): void {
    this.view.listProducts.array = recipesOf(this.slot).map((recipe) => ({ ...recipe, tip: canMake(recipe) }));
    // The button for the chain goes by pieces alone; whether the gold is enough is asked in
    // `offerChain`.
    this.view.btnAll.gray = !chainOf(this.slot).made;
    this.renderItem();
  }

  private renderItem(): void {
    const { view, recipe } = this;
    if (!recipe) return;
    const sources = sourcesFor(recipe);
    showNamed(view.boxOld, view.labOldName, pieceOf({ dwBaseID: recipe.reqID }));
    showNamed(view.boxNew, view.labNewName, pieceOf({ dwBaseID: recipe.product }));
    view.labProgress.text = `${sources}/${recipe.reqCnt}`;
    FontColor.of(view.labProgress).colorState = sources < recipe.reqCnt ? 1 : 0;
    // what comes and goes meanwhile leaves the count as he has set it, once there was anything to count
    const most = Math.floor(sources / recipe.reqCnt);
    // Seven sources at three apiece give a `most` of 2. Gold plays no part in this limit;
    // `showPrice` marks a price that is too high.
    if (recipe === this.counted && this.picker.most) this.picker.limit(most);
    else this.picker.reset(0, most);
    this.counted = recipe;
  }

  private showCount(count: number): void {
    const { view, picker } = this;
    // Each end of the range turns off the button that would lead past it. Without enough sources
    // both ends are 0, so both buttons and the slider are off.
    view.btnAdd.disabled = count === picker.most;
    view.btnDecrease.disabled = view.btnCom.gray = count === 0;
    view.sliderNum.disabled = picker.most === 0;
    this.showPrice(count);
  }

  private showPrice(count: number): void {
    const { labGold } = this.view;
    // Three pieces at 200 gold each show 600; without a recipe the price is 0.
    const gold = count * (this.recipe?.reqGold ?? 0);
    labGold.text = StrTools.getCurrencyStr(gold);
    FontColor.of(labGold).colorState = MyLogicData.MyGold < gold ? 1 : 0;
  }

  // ---- what it sends ----

  /** One at a time: a correction of the count that is on its way would make more pieces. */
  private makeChosen(): void {
    const { recipe, picker } = this;
    if (this.isOnItsWay(EquipSynCmd.REQ_MERAGE_EQUIP, { srcequipid: recipe?.reqID })) return;
    // A count of 0 ends in one of two messages: nothing chosen if the picker has room, too few
    // pieces if its limit is 0.
    if (recipe && picker.count) {
      const wish = { isbatch: false, srcequipid: recipe.reqID, targetnum: picker.count, equippos: this.slot };
      this.request(EquipSynCmd.REQ_MERAGE_EQUIP, wish, EquipSynCmd.RET_MERAGE_EQUIP);
    } else SendMsgTools.message(picker.most ? '未选择合成数量' : '装备数量不足');
  }

  private offerChain(): void {
    const { made, gold } = chainOf(this.slot);
    // `batchOf` doesn't look at the gold held, so the sum for the chain is compared here. Nine of
    // the lowest kind at three apiece make 3, and these make 1 more: `made` is 4, and `gold`
    // covers all four. With nothing to make the sum is 0, which leaves the answer to the next
    // message.
    if (MyLogicData.MyGold < gold) SendMsgTools.message('金币不足');
    else if (!made) SendMsgTools.message('当前没有可合成的装备');
    else AutoEquipSynPanel.getMe().open(this.slot);
  }
}

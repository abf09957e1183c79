/*
 * Keeps which skins the player has activated, wears and has raised, and runs the window where a
 * hero tries them on. Server messages replace that state; own passes it on to CardTool for the
 * attribute bonus and then redraws. Other managers query the same state by skin id or by the sign
 * of a hero kind. In the window, index alone decides which look is shown: turnTo sets it, draws,
 * and slides the strip to match. Buttons only send requests, and the state changes when the
 * server's messages arrive.
 */
import type { Touch } from '#engine';
import { type Sprite, stopTweens, tween } from '#engine';
import type { pbQueryUpFashionRet, pbSyncFashionInfo, stBaseItemInfo } from '#game/kyr/netconnection/command';
import { gild } from '#game/kyr/render/sysTools/gild';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { Fashiontpl } from '#game/resource/pattern/Fashiontpl';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { yingxiongpifuUI } from '#ui/yingxiongpifuUI';
import { Logger } from '#vesk/tools/log/Logger';
import { SysRef } from '../../SysRef.ts';
import { CardCamp } from '../card/CardCamp.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { libraRowOf } from '../card/libra/CardLibraTpl.ts';
import { ModelType } from '../card/ModelType.ts';
import type { HeroRecord } from '../card/strength/Hero.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { GetWayTip } from '../tips/GetWayTip.ts';
import { FashionUpgrades } from './FashionUpgrades.ts';
import { attrsOfSkin, levelOfSkin, skinBonus, skinLevels, skinRow, skinsOf, wornSkinOf } from './fashionRules.ts';

/**
 * Ids of texts, resolved through StrTools.toStr.
 */
const Text = { TAKE_OFF: 1079, WEAR: 1080, SPEND: 2087, TO_ACTIVATE: 2088, NOT_OWNED: 2089, ACTIVATE: 2090 } as const;
const DONE = 0;
const CELL_WIDTH = 189;
const SLIDE_MS = 300;

/**
 * Gives 0 when no row is found for the skin, which is also how a hero without a skin comes out.
 */
const modelOf = (skinId: number, ui: boolean) => skinRow(skinId)?.[ui ? 'modelUI' : 'modelScene'] ?? 0;
const isInBag = ({ itemID }: Fashiontpl) => CoinType.getItemNum(itemID) > 0;

/** The player's skins, for whoever shows a hero; and the window in which one hero tries them on. */
export class FashionManager extends ManagerBase<yingxiongpifuUI> {
  /**
   * Ids of activated skins. Whether one is worn is kept apart, in owned.fashions.
   */
  private activated: readonly number[] = [];
  /**
   * Both lists are pairs: in fashions itemid is a hero sign and itemcount the skin it wears; in
   * fashionlevs itemid is a skin and itemcount its level.
   */
  private owned: { fashions: stBaseItemInfo[]; fashionlevs: stBaseItemInfo[] } = { fashions: [], fashionlevs: [] };

  private hero?: Card;
  private onClose?: () => void;
  /** Which look is shown: 0 is the hero's own, and its skins follow. */
  private index = 0;
  private figure?: PlayerUIRole;
  /**
   * The model last given to the figure, so that drawFigure can skip a redraw that doesn't change
   * it.
   */
  private model = 0;

  constructor() {
    super(yingxiongpifuUI, { free: true });
  }

  override initManager(): void {
    this.listen(CardCmd.MSG_FASHION, this.takeSkins);
    this.listen(CardCmd.RET_UP_FASHION, this.takeLevel);
    // The bag decides what can be activated or raised, so a change there can alter tips and
    // buttons.
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
    // These report the result code of each answer. RET_UP_FASHION is heard a second time here,
    // besides takeLevel, which stores the level.
    for (const cmd of [
      CardCmd.RET_ACT_FASHION,
      CardCmd.RET_TAKE_FASHION,
      CardCmd.RET_TAKE_OFF_FASHION,
      CardCmd.RET_UP_FASHION,
    ])
      this.listen(cmd, ({ thecode }) => SendMsgTools.msgByOper(cmd, thecode));
  }

  private takeSkins({ fashions, acedfashions, fashionlev }: pbSyncFashionInfo): void {
    // An unknown skin is only logged and stays in the list; lookups of its row then fall back to 0
    // or to no bonus.
    for (const { itemcount: id } of fashions)
      if (!skinRow(id)) Logger.getMe().warn(`应该是老号 有皮肤但是表里找不到 ${id}`);
    // Must be set before own, which redraws, and drawing asks isGet.
    this.activated = acedfashions;
    this.own({ fashions, fashionlevs: fashionlev });
  }

  private takeLevel({ thecode, fashionid, newlev }: pbQueryUpFashionRet): void {
    if (thecode !== DONE) return;
    // The old entry has to go: lookups take the first match, so a level appended behind it would
    // never be read.
    const others = this.owned.fashionlevs.filter(({ itemid }) => itemid !== fashionid);
    this.own({ ...this.owned, fashionlevs: [...others, { itemid: fashionid, itemcount: newlev }] });
  }

  /**
   * Replaces the record as a whole and hands the same one to CardTool along with skinBonus. The
   * field is set before the redraw because drawing reads levels and worn skins from it.
   */
  private own(owned: typeof this.owned): void {
    this.owned = owned;
    CardTool.setOwned(skinBonus, owned);
    this.redraw();
  }

  // ---- what others ask ----

  isGet(skinId: number): boolean {
    return this.activated.includes(skinId);
  }

  /** It is new, and the player has a hero who could wear it. */
  isWelcome(skinId: number): boolean {
    return !this.isGet(skinId) && SysRef.cardBagManager.Cards.some(({ Sign }) => Sign === skinRow(skinId)?.sign);
  }

  isWear(skinId: number): boolean {
    // Compares itemcount, since itemid is the hero's sign in this list.
    return this.owned.fashions.some(({ itemcount }) => itemcount === skinId);
  }

  levelOf(skinId: number): number {
    return levelOfSkin(this.owned, skinId);
  }

  getfashionidBySign(sign: number): number {
    return wornSkinOf(this.owned, sign);
  }

  /** This and the next two give 0 where no skin is worn. */
  GetFashionModelScene(sign: number, ui = false): number {
    return modelOf(this.getfashionidBySign(sign), ui);
  }

  GetFashionskillIDOff(sign: number): number {
    return skinRow(this.getfashionidBySign(sign))?.skillIDOff ?? 0;
  }

  getOtherCardSelectedFashionModel(card: { Data?: HeroRecord } | undefined, ui: boolean): number {
    // Reads the worn skin from the card's own data, not from this player's record.
    return modelOf(card?.Data?.fashionindex ?? 0, ui);
  }

  /** Whether the bag holds all that its next level takes. */
  getUpgradesTip(skinId: number): boolean {
    // Rows start at level 1, so the current level is the index of the next row: at level 2, index
    // 2 is level 3. At the highest level there is no row, and the answer is false.
    const next = this.isGet(skinId) ? skinLevels(skinId)[this.levelOf(skinId)] : undefined;
    return next?.costItems.every(({ type, value }) => CoinType.getItemNum(type) >= value) ?? false;
  }

  /** It can be activated, or raised. */
  private hasTip(skin: Fashiontpl): boolean {
    return this.isGet(skin.id) ? this.getUpgradesTip(skin.id) : isInBag(skin) && this.isWelcome(skin.id);
  }

  checkTip(card: Card): boolean {
    const found = skinsOf(card.Sign).some((skin) => this.hasTip(skin));
    // The red dot follows only the card shown in cardMain; for other cards the caller just gets
    // the result.
    if (card === SysRef.cardMain.Card) RDBinder.sendTip(this, RDType.CARD_FASHION_ACT, found);
    return found;
  }

  openPanel(hero: Card, onClose?: () => void): void {
    // Without a worn skin findIndex gives -1, and adding 1 makes it 0, the hero's own look. If the
    // second skin is worn, its place 1 becomes index 2.
    this.open(hero, skinsOf(hero.Sign).findIndex(({ id }) => this.isWear(id)) + 1, onClose);
  }

  private open(hero: Card, index: number, onClose?: () => void): void {
    // The fields must be set before openMe, because beforeOpen refuses to open without a hero. An
    // omitted onClose also clears the one from an earlier opening.
    Object.assign(this, { hero, index, onClose });
    this.openMe();
  }

  override wayBack(): () => void {
    // Copied now, since afterClose clears the hero before the way back is taken.
    const { hero, index, onClose } = this;
    return super.wayBack(() => this.open(hero!, index, onClose));
  }

  // ---- what it shows ----

  /** Not from the library, which shows a skin as anybody would get it. */
  private get raisesHere(): boolean {
    return SysRef.cardMain.isOpen;
  }

  private get skin(): Fashiontpl | undefined {
    // Index 0 reads place -1 and so gives undefined, which stands for the hero's own look.
    return skinsOf(this.hero!.Sign)[this.index - 1];
  }

  override beforeOpen(): boolean {
    return this.hero !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    view.btnclose.on('tap', this, () => this.closeMe());
    view.btnleft.on('tap', this, () => this.turnTo(this.index - 1));
    view.btnright.on('tap', this, () => this.turnTo(this.index + 1));
    view.pSkin.on('press', this, this.pullStrip);
    // A slide that is still running would move the strip against the finger, so it is stopped as
    // the drag starts.
    view.listfashion.on('dragstart', this, () => stopTweens(view.listfashion)).on('dragend', this, this.leaveStrip);
    // The skin can be taken for granted in these three handlers, as draw hides their buttons for
    // the hero's own look.
    view.btnget.on('tap', this, () => this.use(this.skin!));
    view.btnUpgrade.on('tap', this, () => FashionUpgrades.getMe().open({ sign: this.skin!.id }));
    view.btnPreview.on('tap', this, () => SysRef.combatChlgManager.reqPreviewIns(this.skin!.showfight));
  }

  override afterOpen(): void {
    const { view } = this;
    stopTweens(view.listfashion);
    // Set at once, without a slide, so the window opens with the chosen look already in the
    // middle.
    view.listfashion.x = this.placeFor(this.index);
    this.modelAlone = false;
  }

  override afterClose(): void {
    // Cleared before the callback runs, so that a callback which opens the window for another hero
    // doesn't lose that hero.
    this.hero = undefined;
    this.onClose?.();
  }

  override mouse_click({ target }: Touch): void {
    // A click on btnSet leaves the model alone on view; a click elsewhere brings the rest back. As
    // btnSet hides itself too, the next click restores it.
    this.modelAlone = target === this.view.btnSet;
  }

  private set modelAlone(alone: boolean) {
    const { btnSet, herobox, boxname } = this.view;
    btnSet.visible = herobox.visible = boxname.visible = !alone;
  }

  /** Where the strip has this look in the middle. */
  private placeFor(index: number): number {
    const { pSkin, listfashion } = this.view;
    // With a width of 567 and a spacing of 11, look 0 lies at (567 - 189) / 2 = 189, and each
    // further look 200 to the left, so look 1 is at -11.
    return (pSkin.width - CELL_WIDTH) / 2 - index * (CELL_WIDTH + listfashion.spaceX);
  }

  private pullStrip(): void {
    const { listfashion } = this.view;
    // The last look in the middle is the leftmost position and the first look the rightmost, so
    // the strip can't be pulled past either; height 0 keeps it level.
    const x = this.placeFor(listfashion.array.length - 1);
    listfashion.startDrag({ bounds: { x, y: listfashion.y, width: this.placeFor(0) - x, height: 0 } });
  }

  /** It stops at the next look in that direction, however short the way of the finger. */
  private leaveStrip(): void {
    // The distance from the current look's place, in looks, positive when pulled left. With 200
    // per look, going from -11 to -61 gives 0.25, which is rounded up to one whole look. An
    // unmoved strip gives 0 and stays.
    const looks = (this.placeFor(this.index) - this.view.listfashion.x) / (this.placeFor(0) - this.placeFor(1));
    this.turnTo(this.index + Math.sign(looks) * Math.ceil(Math.abs(looks)));
  }

  /**
   * Does not check the range. The callers keep to it: the arrows are hidden at the ends and the
   * drag is bounded.
   */
  private turnTo(index: number): void {
    this.index = index;
    this.draw();
    tween<Sprite>(this.view.listfashion, { x: this.placeFor(index) }, SLIDE_MS, { replace: true });
  }

  /**
   * Leaves the strip's position alone, so a redraw caused by a message doesn't disturb a drag or a
   * slide.
   */
  override draw(): void {
    const { view, skin } = this;
    const hero = this.hero!;
    view.imgBg.skin = CardCamp.getCampBg(hero.Camp);
    view.labName.text = hero.Name;
    view.imgCamp.skin = getFullResUrl('uiACBase', CardCamp.getFlagRes(hero.Camp));
    this.drawLooks(hero);
    this.drawFigure(skin?.modelUI ?? hero.Tpl.uiModel);
    view.attrs.visible = view.btnPreview.visible = view.btnget.visible = skin !== undefined;
    view.labPlain.visible = !skin;
    view.btnUpgrade.visible = skin !== undefined && this.isGet(skin.id) && this.raisesHere;
    // Where the skin can't be raised, level 0 is passed, which shows its base attributes without
    // those of its levels.
    if (skin) this.drawSkin(skin, view.btnUpgrade.visible ? this.levelOf(skin.id) : 0);
  }

  private drawLooks({ Sign, Name }: Card): void {
    const { view } = this;
    // The order has to match index: the hero's own look first, then the skins as skinsOf lists
    // them.
    const looks = [
      { icon: libraRowOf(Sign)?.icon || '', name: Name, isOwned: true, hasTip: false },
      ...skinsOf(Sign).map((skin) => ({
        icon: skin.res || '',
        name: skin.name,
        isOwned: this.isGet(skin.id),
        hasTip: this.hasTip(skin) && (this.raisesHere || !this.isGet(skin.id)),
      })),
    ];
    view.listfashion.array = looks.map((look, i) => ({
      ...look,
      isShown: i === this.index,
      show: () => this.turnTo(i),
    }));
    view.btnleft.visible = this.index > 0;
    view.btnright.visible = this.index < looks.length - 1;
  }

  private drawFigure(model: number): void {
    if (model === this.model) return;
    this.model = model;
    if (this.figure) this.figure.changeModel({ type: ModelType.CLOTHS, model });
    else this.figure = this.view.boxModel.addChild(ModelType.createUIModel(model));
  }

  private drawSkin(skin: Fashiontpl, level: number): void {
    const { btnget, imgTip, listattr } = this.view;
    const isAtHand = this.isGet(skin.id) || isInBag(skin);
    const toWear = this.isWear(skin.id) ? Text.TAKE_OFF : Text.WEAR;
    // An activated skin offers to be worn or taken off; one that is only in the bag offers
    // activation; otherwise the label says it isn't owned.
    btnget.label = StrTools.toStr(this.isGet(skin.id) ? toWear : isAtHand ? Text.ACTIVATE : Text.NOT_OWNED);
    gild(btnget, isAtHand);
    // Grey means that the item is in the bag but no hero of its kind is among the player's cards.
    btnget.gray = isAtHand && !this.isGet(skin.id) && !this.isWelcome(skin.id);
    imgTip.visible = this.getUpgradesTip(skin.id);
    listattr.array = attrsOfSkin(skin, level).map(({ type, value }, i, all) => ({
      attr: AttrType.toName(type),
      num: `+${AttrType.toStr(type, value)}`,
      gang: { visible: i < all.length - 1 },
    }));
  }

  // ---- what it sends ----

  private use(skin: Fashiontpl): void {
    const { id, sign } = skin;
    if (!this.isGet(id)) {
      this.activate(skin);
      return;
    }
    // Wearing needs just the skin's id, while taking off also names the hero's sign.
    if (!this.isWear(id)) this.request(CardCmd.REQ_TAKE_FASHION, { fashionindex: id }, CardCmd.RET_TAKE_FASHION);
    else this.request(CardCmd.REQ_TAKE_OFF_FASHION, { heromark: sign, fashionid: id }, CardCmd.RET_TAKE_OFF_FASHION);
  }

  private activate({ id, itemID }: Fashiontpl): void {
    const item = MyLogicData.data?.bag.getItemByBaseId(itemID);
    if (!item) {
      GetWayTip.getMe().openID(itemID);
      return;
    }
    // Sends the id of the item in the bag, not the base id by which it was found.
    const send = () => this.request(CardCmd.REQ_ACT_FASHION, { itemid: item.i64Id! }, CardCmd.RET_ACT_FASHION);
    // nothing to decide: the answer says that the hero is missing
    if (!this.isWelcome(id)) {
      send();
      return;
    }
    const { name, quality } = item.baseInfo!;
    const words = (text: string, colour = '#bebebe') => StrTools.getHtmlStr(text, colour, 22);
    MessageBox.showMsg(
      words(StrTools.toStr(Text.SPEND)) +
        words(name, QualityType.getColor(quality)) +
        words(StrTools.toStr(Text.TO_ACTIVATE)),
      send,
    );
  }
}

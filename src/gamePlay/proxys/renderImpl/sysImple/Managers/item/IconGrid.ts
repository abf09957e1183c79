import { clock, type Sprite, sound, type Touch } from '#engine';
import { GridBase } from '#game/kyr/render/sysTools/comp/GridBase';
import { IconComp } from '#game/kyr/render/sysTools/comp/script/IconComp';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { ItemKind, ItemType } from '#game/resource/pattern/ItemKind';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { CardCamp } from '../card/CardCamp.ts';
import { CardStarItemTpl } from '../card/tpl/CardStarItemTpl.ts';
import { EquipTool } from '../equip/EquipTool.ts';
import { FateUpStarTpl } from '../fate/tpl/FateUpStarTpl.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import { XingguangtiTpl } from '../xingpan/tpl/XingguangtiTpl.ts';
import { PARTS, type PartName, type PartOf } from './iconParts.ts';
import { readableScale, TextPlate } from './TextPlate.ts';

const CLICK_SOUND = 'ty_onclick.mp3';
const UPGRADE = 1111;
/** How the mark of each badge type is turned. */
const BADGE_TURNS = 2073;
/** From this star on heroes have wings instead of stars. */
const ASCENDED = 13;

/** How much of its width a level may take from the marks beside it. */
const BESIDE = 0.62;

const base = (file: string) => (file ? getFullResUrl('uiACBase', file) : '');

/**
 * An item, wherever one is seen: its picture in the frame of its quality, and whatever there is to tell about its kind. A
 * tap opens its tip.
 *
 *     box.addChild(new IconGrid({ dwBaseId: 310001, dwCount: 5 }));
 *
 * Most screens get theirs by `IconComp`. Each part is made when an item first needs it, and stays for the next one.
 */
export class IconGrid extends GridBase<Item> {
  private readonly parts: Partial<Record<PartName, Sprite>> = {};
  private readonly blockQBg: boolean;
  private readonly blockQEff: boolean;
  private readonly speCnt: boolean;
  private _showGemLev: boolean;
  /** Its owner wants it to be seen, and it has nothing to show. */
  private wanted = true;
  private blank = false;

  constructor(
    item: Item | null = null,
    width?: number,
    height?: number,
    scale?: number,
    /** A plain ground instead of that of its quality. */
    blockQBg = false,
    /** Without the glow of its quality. */
    blockQEff = false,
    /** Its owner shows the count. */
    speCnt = false,
    showGemLev = true,
  ) {
    super(width, height, scale);
    this.blockQBg = blockQBg;
    this.blockQEff = blockQEff;
    this.speCnt = speCnt;
    this._showGemLev = showGemLev;
    this.info = item;
  }

  get showGemLev(): boolean {
    return this._showGemLev;
  }
  set showGemLev(show: boolean) {
    if (show === this._showGemLev) return;
    this._showGemLev = show;
    if (this.info) this.checkGemLev(this.info);
  }

  /** It is seen while its owner wants that and it has an item. */
  override get visible(): boolean {
    return super.visible;
  }
  override set visible(visible: boolean) {
    this.wanted = visible;
    super.visible = visible && !this.blank;
  }

  override infoUpdate(): void {
    const item = this.info;
    try {
      if (item) QueryTools.readItemTemplate(item);
    } finally {
      // an item that can't be read must not leave the former one on show
      this.blank = !item?.baseInfo;
      this.visible = this.wanted;
    }
    if (!item) return;
    this.checkUpdateIcon(item);
    this.checkBound(item);
    this.checkExpireTip(item);
    this.checkQuality(item);
    this.checkCampStar(item);
    this.checkEquipStar(item);
    this.renderEquipInten(item);
    this.checkPatch(item);
    this.updateCount();
    this.checkCardInfo(item);
    this.checkGemLev(item);
    this.checkXingpanLev(item);
    this.checkFateFlag(item);
    this.checkGloryEquip(item);
    this.checkGodHood(item);
    this.checkBadge(item);
  }

  /** Gives a part that is wanted, and hides one that isn't. */
  protected part<Name extends PartName>(name: Name, wanted: unknown): PartOf<Name> | undefined {
    let part = this.parts[name];
    if (!wanted) {
      if (part) part.visible = false;
      return undefined;
    }
    if (!part) {
      part = this.parts[name] = PARTS[name](this);
      part.name = name;
      part.tag = DEPTHS.indexOf(name);
      const above = this.children.findIndex((other) => (other.tag as number) > (part!.tag as number));
      this.addChildAt(part, above < 0 ? this.children.length : above);
    }
    part.visible = true;
    return part as PartOf<Name>;
  }

  /** Some fates move, those with three stars in their own way. */
  protected checkUpdateIcon({ dwBaseId, baseInfo, fateTpl, starlv = 0 }: Item): void {
    const effId = fateTpl && ((starlv === 3 && fateStarOf(dwBaseId, starlv)?.eff) || fateTpl.eff);
    this.play('fateEffect', effId);
    this.part('icon', true)!.resID = String(effId ? fateTpl!.icon : baseInfo!.icon);
  }

  protected checkBound({ btbinding }: Item): void {
    this.part('bound', btbinding);
  }

  protected checkExpireTip(item: Item): void {
    this.part('expiry', ItemTool.canExpire(item));
    this.spoil();
  }

  /** It turns gray when its time is up, though nothing else has changed about it by then. */
  private spoil(): void {
    const item = this.info;
    if (!item) return;
    this.setLockState(ItemTool.expired(item), this);
    const left = (item.endtime ?? 0) - serverTime();
    if (left > 0 && ItemTool.canExpire(item)) clock.once(left * 1000, this, this.spoil);
  }

  protected checkQuality(item: Item): void {
    const { quality, effID } = item.baseInfo!;
    const isPlain = this.blockQBg || item.blockQBg;
    this.part('frame', true)!.skin = QualityType.getFullGridBg(isPlain ? -1 : quality);
    const effId = this.blockQEff || item.blockQEff ? 0 : effID;
    const isBehind = ItemKind.isGloryEquip(item);
    this.play('glowBehind', isBehind && effId);
    this.play('glow', !isBehind && effId);
  }

  /** The stars of the hero that it is, or that it becomes. */
  protected checkCampStar(item: Item): void {
    const star = heroStarOf(item);
    this.part('heroStars', star > 0 && star < ASCENDED)?.show(star);
    const wings = this.part('ascension', star >= ASCENDED);
    if (wings) wings.skin = base(`img_feisheng${star - ASCENDED + 1}.png`);
  }

  protected checkEquipStar({ equipInfo }: Item): void {
    this.part('equipStars', equipInfo?.equipStar)?.show(equipInfo!.equipStar);
  }

  protected renderEquipInten(item: Item): void {
    const { equipInfo, swlev = 0, swhislev = 0 } = item;
    const plain = equipInfo && !ItemKind.isGloryEquip(item);
    this.say('intensified', plain && swlev > 0 && `+${swlev}`);
    this.say('awakened', plain && swhislev > 0 && `${swhislev}觉`);
  }

  protected checkPatch({ baseInfo }: Item): void {
    const { isPatch, isSpirit, isFashionPatch, cardCamp } = baseInfo!;
    this.part('patch', isPatch);
    this.part('spirit', isSpirit);
    this.part('fashionPatch', isFashionPatch);
    const flag = CardCamp.getGridFlagRes(cardCamp);
    const camp = this.part('camp', flag);
    if (camp) camp.skin = base(flag);
  }

  /** Shows a count, or that of the item. */
  updateCount(count = -1): void {
    const { dwCount = 0, showCount = true } = this.info!;
    const shown = count === -1 ? dwCount : count;
    const plate = this.part('count', shown > 1 && showCount && !this.speCnt);
    if (!plate) return;
    plate.text = StrTools.getCurrencyStr(shown);
    plate.keepReadable(this.scaleX, this.width - 4);
  }

  protected checkCardInfo({ cardInfo }: Item): void {
    this.say('heroLevel', cardInfo && String(cardInfo.lev));
  }

  protected checkGemLev(item: Item): void {
    const isGem = this._showGemLev && ItemKind.isGem(item);
    const row = item.tpl ?? item.gemTpl;
    this.say('gemLevel', isGem && `${row?.lev ?? 1}级`);
    this.part('gemStars', isGem && row?.star)?.show(row!.star);
  }

  protected checkXingpanLev(item: Item): void {
    const isAstral = this._showGemLev && ItemKind.isXingguagnti(item);
    const level = isAstral && (item.lev || astralLevelOf(item.dwBaseId));
    this.say('astralLevel', level && `${level}级`);
  }

  protected checkFateFlag({ fateTpl, starlv = 0 }: Item): void {
    this.part('fateStars', fateTpl && starlv)?.show(starlv);
    const remark = fateTpl && fateTpl.remark !== '0' && fateTpl.remark;
    this.part('fateFlag', remark);
    this.say('fateRemark', remark);
  }

  protected checkGloryEquip(item: Item): void {
    const { gloryupgradelv = 0, glorystrengthenlv = 0, gloryglyphlv = 0 } = item;
    const isGlory = ItemKind.isGloryEquip(item);
    this.say('upgrade', isGlory && gloryupgradelv > 0 && StrTools.toStr(UPGRADE, [gloryupgradelv]));
    this.say('strengthened', isGlory && glorystrengthenlv > 0 && `+${glorystrengthenlv}`);
    const stars = isGlory ? Math.floor(gloryglyphlv / 5) : 0;
    this.part('inscription', stars)?.show(stars);
  }

  /** Godhoods and glory equipment have a grade; godhoods, grimoires and badges a level. */
  protected checkGodHood(item: Item): void {
    const { godHoodTpl, badgeTpl, equipInfo, level = 0, lev = 0 } = item;
    const grade = (ItemKind.isGloryEquip(item) ? equipInfo?.graded : godHoodTpl?.type) ?? 0;
    const mark = this.part('grade', grade);
    if (mark) mark.skin = base(EquipTool.getGloryGradedRes(grade));
    const hasLevel = ItemKind.isGrimoires(item) || badgeTpl?.quality;
    const shown = godHoodTpl?.type ? level : hasLevel ? lev : 0;
    this.say('level', shown > 0 && `${shown}级`);
  }

  protected checkBadge({ badgeTpl, starVal = 0 }: Item): void {
    const isBadge = badgeTpl?.quality;
    this.part('badge', isBadge);
    const type = this.part('badgeType', isBadge);
    if (type) type.rotation = Number(StrTools.toStr(BADGE_TURNS).split('|')[badgeTpl!.type - 1] ?? 0);
    this.part('badgeStars', isBadge && starVal)?.show(starVal);
  }

  protected override clickHandler(touch: Touch): void {
    touch.stop();
    this.answer(false);
  }

  protected answer(canOper: boolean): void {
    const item = this.info;
    if (!item) return;
    sound.play(getFullResUrl('sound', CLICK_SOUND));
    if (this.clickFunc) this.clickFunc(item);
    else SItemTips.showTips(item, canOper);
  }

  /** An effect that nobody wants any more is given back at once. */
  private play(name: 'glow' | 'glowBehind' | 'fateEffect', effId: number | false | null | undefined): void {
    if (!effId) {
      this.parts[name]?.destroy();
      delete this.parts[name];
      return;
    }
    const effect = this.part(name, true)!;
    effect.resID = String(effId);
    effect.changeMotion(MotionCfg.EFF, true);
  }

  private say(name: PartsThatSay, text: string | false | 0 | null | undefined): void {
    const part = this.part(name, text);
    if (!part) return;
    part.text = text as string;
    if (part instanceof TextPlate) part.keepReadable(this.scaleX, this.width * BESIDE);
    // the remark has no more room than its flag
    else if (name !== 'fateRemark') part.scale = readableScale(part.fontSize, this.scaleX);
  }
}

const DEPTHS = Object.keys(PARTS) as PartName[];
type PartsThatSay = { [Name in PartName]: PartOf<Name> extends { text: string } ? Name : never }[PartName];

function heroStarOf({ dwBaseId, fragTpl, cardInfo, baseInfo }: Item): number {
  if (fragTpl && !Array.isArray(fragTpl)) return fragTpl.starNum;
  if (cardInfo) return cardInfo.star;
  const { cardID, type } = baseInfo!;
  if (cardID > 0) return BaseStarTpl.get(cardID)?.star ?? 0;
  if (type !== ItemType.CARD) return 0;
  return CardStarItemTpl.get(dwBaseId)?.star ?? 0;
}

function fateStarOf(fateId: number, star: number): FateUpStarTpl | undefined {
  return FateUpStarTpl.get(fateId)?.[star];
}

function astralLevelOf(dwBaseId: number): number {
  return XingguangtiTpl.where({ dwBaseId })[0]?.lev ?? 0;
}

IconComp.Grid = IconGrid as typeof IconComp.Grid;

import type { Image, Label, Sprite } from '#engine';
import { YYBling } from '#game/kyr/render/sysTools/YYBling';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { AttrCellBase, captionOf, gainOf, UNCHANGED } from './AttrCellBase.ts';

/** An attribute, and how its row is to show it. */
export interface ShownAttr extends AttrEntry {
  /** After the next step. */
  nextValue?: number;
  nextBling?: boolean;
  nonPlusSign?: boolean;
  /** Of somebody else's hero: there is nothing to compare. */
  isObserve?: boolean;
  /** 1 and 2 light the row's ground. */
  flag?: number;
  /** The row stays empty. */
  noAttr?: boolean;
  twoWord?: boolean;
  prefix?: string;
  /** Between name and value. */
  deli?: string;
  color?: string;
  /** The value alone, as something that was rolled: `isMax` is -1 if perfectly, 1 if it can rise no more. */
  noName?: boolean;
  isMax?: number;
  isSpe?: boolean;
  bling?: boolean;
  /** What the attribute means. */
  tipDesc?: string;
  /** What "btnArrow" does, and for whom. */
  fun?(entry: ShownAttr): void;
  man?: object;
}

const MAX_MARKS: Record<number, string> = { [-1]: 'ui/pengren/tx_wanmei.png', 1: 'ui/pengren/tx_jizhi.png' };
const ROLLED = { plain: ['#7afb1e', 'upjiantou1.png'], special: ['#0a85e8', 'jt_up2.png'] } as const;
const CHANGE = { up: ['#3B9063', 'upjiantou.png'], down: ['#ff0000', 'downjiantou.png'] } as const;
/** Between a value and what is said of it. */
const GAP = 20;

const base = (file: string) => getFullResUrl('uiACBase', file);

/**
 * The usual row of attribute lists. Its layout may have: "imgBG", "imgIcon", "imgIcon2"; "labName" and "labAttr", or
 * "labAttr" or "labAll" alone for both; for the next step "labNextAttr" with "imgArrow" or "imgNextArrow", or "labAdd" in
 * "labAttr"; for the difference "labAddAttr", alone or with "imgAddArrow" in "boxAddAttr"; "imgMax" and "btnArrow".
 *
 *     <AttrCell width="278" height="44"><Label name="labName"/><Label name="labAttr" left="120"/></AttrCell>
 */
export class AttrCell<Entry extends ShownAttr = ShownAttr> extends AttrCellBase<Entry> {
  /** The value's colour as the layout has it, and that of the next one. */
  private usualColor?: string;
  private nextColor?: string;

  protected showAttr(entry: Entry): void {
    const { type, value, flag, color } = entry;
    const ground = this.getChild<Image>('imgBG');
    if (ground) ground.skin = base(flag === 1 || flag === 2 ? 'tongjidi1.png' : 'tongjidi.png');
    if (entry.noAttr) {
      this.write('labName', '');
      this.write('labAttr', '');
      this.showIcon(0);
      return;
    }
    this.showIcon(type);
    this.showIcon(type, 'imgIcon2');
    this.write('labAll', `${AttrType.toName(type)}：${AttrType.toStr(type, value)}`);
    this.paint(undefined);
    this.showValue(entry);
    this.showNext(entry);
    this.showDifference(entry);
    if (color) this.paint(color);
    this.getChild('btnArrow')?.on('tap', this, this.arrowTapped);
  }

  private showValue(entry: Entry): void {
    const { type, value, prefix = '', deli = ' ' } = entry;
    const amount = AttrType.toStr(type, value);
    if (this.write('labName', captionOf(type, entry.twoWord))) this.write('labAttr', amount);
    else if (!entry.noName) this.write('labAttr', `${prefix}${AttrType.toName(type)}${deli}${amount}`);
    else if (this.getChild('imgMax')) this.showRolled(entry);
    else this.write('labAttr', amount);
    blink(this, entry.noName && entry.bling);
  }

  private showRolled({ type, value, isMax = 0, isSpe }: Entry): void {
    const mark = MAX_MARKS[isMax];
    const rises = !mark && value !== 0;
    const [color, arrow] = isSpe ? ROLLED.special : ROLLED.plain;
    this.showPicture('imgMax', mark);
    this.showPicture('imgArrow', rises && base(arrow));
    this.write('labAttr', rises ? AttrType.toStr(type, value) : '');
    this.paint(color);
  }

  private showNext({ type, value, nextValue, nextBling, nonPlusSign }: Entry): void {
    const next = nextValue ? AttrType.toStr(type, nextValue) : '';
    const label = this.write('labNextAttr', next);
    if (label) {
      this.nextColor ??= label.color;
      label.color = next === AttrType.toStr(type, value) ? UNCHANGED : this.nextColor;
      this.showPart('labNextAttr', next, nextBling);
      this.showPart('imgArrow', next, false);
    } else this.write('labAdd', next && `${nonPlusSign ? '' : '+'}${next}`);
    this.showPart('imgNextArrow', next, nextBling);
  }

  private showDifference(entry: Entry): void {
    const { type, value, nextValue, isObserve } = entry;
    if (!this.getChild('boxAddAttr')) {
      this.showPart('labAddAttr', nextValue, true);
      this.write('labAddAttr', nextValue ? gainOf(entry, nextValue) : '');
      this.placeAfter('labAddAttr', 'labAttr', GAP);
      return;
    }
    this.showPart('boxAddAttr', nextValue && !isObserve, true);
    if (!nextValue) return;
    const [color, arrow] = nextValue > value ? CHANGE.up : CHANGE.down;
    this.showPicture('imgAddArrow', base(arrow));
    const label = this.write('labAddAttr', AttrType.toStr(type, nextValue - value));
    if (label) label.color = color;
    this.placeAfter('boxAddAttr', 'labAttr', GAP);
  }

  private paint(color: string | undefined): void {
    const label = this.getChild<Label>('labAttr');
    if (!label) return;
    this.usualColor ??= label.color;
    label.color = color ?? this.usualColor;
  }

  private showPart(name: string, wanted: unknown, blinking: unknown): void {
    const part = this.getChild(name);
    if (!part) return;
    part.visible = Boolean(wanted);
    blink(part, wanted && blinking);
  }

  private showPicture(name: string, skin: string | false | undefined): void {
    const image = this.getChild<Image>(name);
    if (!image) return;
    image.visible = Boolean(skin);
    if (skin) image.skin = skin;
  }

  private arrowTapped(): void {
    const entry = this.dataSource;
    entry?.fun?.call(entry.man, entry);
  }
}

function blink(node: Sprite, on: unknown): void {
  if (on) YYBling.register(node);
  else YYBling.unregister(node);
}

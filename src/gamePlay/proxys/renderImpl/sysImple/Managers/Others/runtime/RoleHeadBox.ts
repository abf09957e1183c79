import { Box, type Control, clock, type Image, type Label, type Sprite, stopTweens, tween } from '#engine';
import type { EditorImg } from '#game/kyr/render/sysTools/comp/EditorImg';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { CoinType } from '../../shop/CoinType.ts';

/** Currencies are shown by children that are called "coin1", "coin2" and so on. */
const COIN = /^coin(\d+)$/;
/** How long half a bump of the head takes, in ms. */
const BUMP = 50;

/** The player at the top of many screens, with what there is to spend. A tap on the head tells more. */
export class RoleHeadBox extends Box {
  private static readonly shown = new Set<RoleHeadBox>();
  private expWidth = 0;
  /** What leads to more of a currency, by its type. */
  private readonly ways = new Map<number, Control>();

  constructor() {
    super();
    this.once('display', this, this.bind);
    this.on('destroy', this, () => RoleHeadBox.shown.delete(this));
  }

  /** Something about the player has changed. All boxes show it at the end of the frame. */
  static refreshData(): void {
    clock.later(RoleHeadBox, RoleHeadBox.refresh);
  }

  private static refresh(): void {
    for (const box of RoleHeadBox.shown) box.show();
  }

  get head(): EditorImg {
    return this.getChild<EditorImg>('head')!;
  }

  /** Where gold flies to. */
  get goldIcon(): Sprite | undefined {
    return this.getChild('coin1')?.getChild('icon');
  }

  /** Something has flown into the head. */
  headTween(): void {
    for (const [name, scale] of [
      ['head', 0.85],
      ['headBg', 1.15],
      ['imgBorder', 1.15],
    ] as const) {
      const part = this.getChild(name);
      if (!part) continue;
      stopTweens(part);
      tween(part, { scaleX: scale, scaleY: scale }, BUMP, {
        onDone: () => tween(part, { scaleX: 1, scaleY: 1 }, BUMP),
      });
    }
  }

  private bind(): void {
    this.expWidth = this.getChild('imgExp')?.width ?? 0;
    this.head.on('tap', this, () => SysRef.openMe('roleInfoManager'));
    this.dot('headTip', RDType.ROLE);
    for (const child of this.children) {
      const type = COIN.exec(child.name)?.[1];
      if (type) this.bindCoin(Number(type), child as Box);
    }
    RoleHeadBox.shown.add(this);
    this.show();
  }

  private bindCoin(type: number, coin: Box): void {
    const buy = type === CoinType.YB ? null : coin;
    SysRef.othersManager?.bindWealth(type, coin.getChild<Label>('num'), buy);
    coin.getChild<EditorImg>('icon')!.resID = CoinType.getCoinResId(type);
    const add = coin.getChild<Control>('add');
    if (add) add.visible = buy !== null;
    if (add) this.ways.set(type, add);
    const tip = coin.getChild('tip');
    if (tip && type === CoinType.GOLD) RDBinder.bindRD(tip, RDType.GOLD);
    else if (tip) tip.visible = false;
  }

  private dot(name: string, type: number): void {
    const image = this.getChild<Image>(name);
    if (image) RDBinder.bindRD(image, type);
  }

  private show(): void {
    const { data, name } = MyLogicData;
    if (!data) return;
    const { curExp, maxExp } = data.wealth;
    this.dataSource = {
      name: StrTools.cutSrvSuffix(name),
      level: String(MyLogicData.getLevel()),
      cp: String(MyLogicData.getCP()),
      vip: { visible: PfApi.getMe().canPay() },
      vipNum: { text: StrTools.getVIPStr(MyLogicData.VipLev, true) },
      head: { resID: FeatureTool.getMyIcon() },
      imgExp: { width: this.expWidth * (maxExp ? Math.min(1, curExp / maxExp) : 0) },
    };
    for (const [type, way] of this.ways) way.gray = !CoinType.hasWay(type);
    FeatureTool.setCosPortBorder(this.getChild<EditorImg>('imgBorder'), 0, 0, true);
  }
}

import { clock, type Point, type Sprite, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { IconComp } from '#game/kyr/render/sysTools/comp/script/IconComp';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import type { zhandou3UI } from '#ui/zhandou3UI';
import { SysRef } from '../../SysRef.ts';
import { HuntItem, iconsFor } from './campaignRules.ts';

const FRAME = 1000 / 60;
/** Coins and stars: their size, the ms between two of them and of a flight, and how much later the stars follow. */
const ICON = { size: 62, gap: 1.5 * FRAME, ms: 40 * FRAME, starsAfter: 300 };
/** Items: their scale at both ends, the ms between two of them, and their pixels a ms. */
const CELL = { from: 0.7, to: 0.5, gap: 7 * FRAME, speed: 0.75 };
/** The starts that items share when they are more than there are starts. */
const SPARE = { first: 10, count: 6 };
const BAG_MOUTH = { x: 20, y: 56 };

/** What was claimed flies to its places: gold to the coin, experience to the portrait, all else into the bag. */
export class RewardFly {
  private readonly layer: Sprite;
  private readonly home: Sprite;
  private readonly starts: readonly Point[];

  constructor(private readonly view: zhandou3UI) {
    this.layer = view.boxAfkARwdPoint;
    this.home = this.layer.parent!;
    this.starts = this.layer.children.map(({ x, y }) => ({ x, y }));
  }

  /** While the HUD is open, things fly above all panels. */
  lift(lifted: boolean): void {
    (lifted ? KYRRender.myFloat : this.home).addChild(this.layer);
  }

  show(items: readonly Item[], minutes: number): void {
    const { boxGold, boxExp, boxHead } = this.view;
    const [goldArea, expArea] = Math.random() < 0.5 ? [boxGold, boxExp] : [boxExp, boxGold];
    const exp = items.find(({ dwBaseId }) => dwBaseId === HuntItem.EXP);
    const gold = items.find(({ dwBaseId }) => dwBaseId === HuntItem.GOLD);
    this.layer.parent?.addChild(this.layer);
    for (let n = 0; n < iconsFor(minutes); n++) {
      const delay = n * ICON.gap;
      if (gold) clock.alsoOnce(delay, this, this.flyIcon, gold, goldArea, boxHead.goldIcon ?? boxHead);
      if (exp) clock.alsoOnce(delay + ICON.starsAfter, this, this.flyIcon, exp, expArea, boxHead.head);
    }
    const others = items.filter((item) => item !== exp && item !== gold);
    for (const [n, item] of others.entries()) clock.alsoOnce(n * CELL.gap, this, this.flyCell, item, n);
  }

  private within(node: Sprite, across = Math.random(), down = Math.random()): Point {
    return this.layer.toLocal(node.toGlobal({ x: node.width * across, y: node.height * down }));
  }

  /** Along a curve that bends to the side on which it begins. */
  private flyIcon(item: Item, area: Sprite, target: Sprite): void {
    const across = Math.random();
    const from = this.within(area, across);
    const bend = this.within(area.getChild(across < 0.5 ? 'left' : 'right')!);
    const to = this.within(target, 0.5, 0.5);
    const icon = this.layer.addChild(new IconApe(`${item.baseInfo?.icon}`, false, false));
    Object.assign(icon, { width: ICON.size, height: ICON.size, anchorX: 0.5, anchorY: 0.5, ...from });
    const way = { t: 0 };
    const at = (axis: 'x' | 'y', { t } = way) =>
      (1 - t) ** 2 * from[axis] + 2 * t * (1 - t) * bend[axis] + t ** 2 * to[axis];
    tween(way, { t: 1 }, ICON.ms, {
      onStep: () => icon.pos(at('x'), at('y')),
      onDone: () => {
        icon.destroy();
        if (item.dwBaseId === HuntItem.EXP) this.view.boxHead.headTween();
      },
    });
  }

  private flyCell(item: Item, n: number): void {
    const bar = SysRef.funEntranceManager;
    const from = this.starts[n] ?? this.starts[SPARE.first + Math.floor(Math.random() * SPARE.count)]!;
    const to = this.layer.toLocal(bar.view.btnBag.toGlobal(BAG_MOUTH));
    const cell = this.layer.addChild(IconComp.genByObj(item));
    Object.assign(cell, { scale: CELL.from, ...from });
    const ms = Math.hypot(to.x - from.x, to.y - from.y) / CELL.speed;
    tween<Sprite>(cell, { x: to.x, y: to.y, scaleX: CELL.to, scaleY: CELL.to }, ms, {
      onDone: () => {
        cell.destroy();
        bar.bagAni();
      },
    });
  }
}

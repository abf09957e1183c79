import {
  type Control,
  classNamed,
  clock,
  type Handler,
  type List,
  type Point,
  type Script,
  type Sprite,
  stopTweens,
  tween,
} from '#engine';
import type { RawItem } from '#game/resource/pattern/readItemTemplate';
import { GridBase } from './comp/GridBase.ts';
import { IconComp } from './comp/script/IconComp.ts';

/** How long the finger takes to its target, and how often it shows the way. */
const POINTING = { ms: 1000, times: 2 };

/** What the script of a list of camps can do. */
interface CampChooser extends Script {
  setArr(data: readonly unknown[] | null, render?: unknown, select?: unknown): void;
}

/** What screens do again and again. */
export class UITools {
  static bind<Owner>(node: Sprite, fn: Handler<Owner>, owner: Owner): void {
    node.on('tap', owner, fn);
  }

  /** Puts an icon into the middle of a container, and beneath its topmost child if asked to. */
  static addIcon(container?: Sprite | null, grid?: Sprite | null, belowTop = false): void {
    if (!container || !grid) return;
    if (belowTop) container.addChildAt(grid, Math.max(0, container.children.length - 1));
    else container.addChild(grid);
    grid.pos((container.width - grid.shownWidth) / 2, (container.height - grid.shownHeight) / 2);
  }

  static removeIcon(container?: Sprite | null): GridBase | undefined {
    const grid = container?.children.find((child): child is GridBase => child instanceof GridBase);
    grid?.removeSelf();
    return grid;
  }

  /** Shows an item in a container, in the icon that is there if that shows the same thing already. */
  static refreshIcon(
    container: Sprite,
    grid: GridBase | null | undefined,
    item: RawItem | null | undefined,
    belowTop = false,
    scaleIndex = 1,
    showGemLev = true,
  ): GridBase | undefined {
    if (!item) return undefined;
    if (grid?.info?.dwBaseId === item.dwBaseId) {
      UITools.showItem(grid, item);
      return grid;
    }
    const fresh = IconComp.genByObj(item, scaleIndex, false, false, false, showGemLev);
    UITools.removeIcon(container);
    UITools.addIcon(container, fresh, belowTop);
    return fresh;
  }

  /** Fills an icon anew, also with the same item: its count may be another one by now. */
  static showItem(grid: GridBase, item: RawItem): void {
    if (grid.info === item) grid.infoUpdate();
    else grid.info = item;
  }

  /** Moves a node into another parent without moving it on the screen. */
  static changeLayer(node: Sprite, newParent: Sprite): void {
    if (node.parent) node.moveTo(newParent);
  }

  /** A copy of plain data. */
  static deepClone<T>(obj: T): T | null {
    return obj ? JSON.parse(JSON.stringify(obj)) : null;
  }

  /** Writes an object down for people, or some of its fields. */
  static objectToString(obj: object | null | undefined, keys: readonly string[] = []): string {
    if (!obj) return 'null';
    try {
      const { length } = keys;
      const copy = Object.entries(UITools.deepClone(obj)!).filter(([key]) => !length || keys.includes(key));
      return JSON.stringify(Object.fromEntries(copy), null, 2);
    } catch {
      return ['{', ...Object.entries(obj).map(([key, value]) => `${key} = ${value}`), '}'].join('\n');
    }
  }

  /** Shows an arrow at each end of a list beyond which there is more, in place of the list's own. */
  static bindListScrollTip(list: List, nextArrow?: Sprite | null, prevArrow?: Sprite | null): void {
    const { scrollBar } = list;
    if (nextArrow) list.moreSkin = '';
    const show = () => {
      if (prevArrow) prevArrow.visible = list.visible && scrollBar.value > scrollBar.min;
      if (nextArrow) nextArrow.visible = list.visible && scrollBar.value < scrollBar.max;
    };
    const soon = () => clock.frameOnce(1, show, show);
    scrollBar.on('change', show, soon);
    list.on('fill', show, soon);
    list.on('resize', show, soon);
    show();
  }

  /** Hands data to the camps of a list; without any it shows all of them. */
  static setList(data: readonly unknown[] | null, list: Control, render?: unknown, select?: unknown): void {
    const type = classNamed('CampList') as (new () => CampChooser) | undefined;
    if (type) list.getScript(type)?.setArr(data, render, select);
  }

  /** Lets a finger go to a target twice. */
  static tipFinger(finger: Sprite, target: Point, owner: object): void {
    stopTweens(finger);
    const { x, y } = finger;
    finger.visible = true;
    const point = (times: number) => {
      const again = () => {
        finger.pos(x, y);
        if (times > 1) point(times - 1);
        else finger.visible = false;
      };
      tween(finger, { x: target.x, y: target.y }, POINTING.ms, { onDone: again });
    };
    clock.once(0, owner, () => point(POINTING.times));
  }
}

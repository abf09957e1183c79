/*
 * A window with a list of twenty dishes and a button that uses an item from the bag. The layout is
 * registered under a name and the view loads it by that name. The handlers are then wired to the
 * parts that the layout declares with `var`.
 */
import { type Button, defineViews, type Label, type Layout, type List, type Sprite, View } from '#engine';
import { ItemOper } from '#features/bag/ItemOper';
import { ManagerBase } from '#features/ManagerBase';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';

export const GOLD_BAG = 330004;

/**
 * The names must match the `var` entries of the layout; the double cast in the constructor keeps
 * the compiler from checking that.
 */
interface MenuUI extends View {
  listDishes: List;
  btnPay: Button;
}

const dish: Layout = {
  is: 'Box',
  set: { width: 400, height: 100 },
  children: [
    { is: 'Label', set: { name: 'labDish' } },
    { is: 'Image', set: { name: 'imgNew', x: 200, skin: 'ui/baseUI/red-dot.png' } },
  ],
};
const layout: Layout = {
  is: 'View',
  set: { width: 600, height: 600 },
  children: [
    { is: 'List', var: 'listDishes', set: { width: 400, height: 300 }, children: [dish] },
    { is: 'Button', var: 'btnPay', set: { y: 400, width: 200, height: 60, label: '结账单' } },
  ],
};

class MenuView extends View {
  protected override createChildren(): void {
    defineViews({ testMenu: layout });
    this.loadScene('testMenu');
  }
}

/** More dishes than fit, the last one new. A tap on one floats its name; the bill is paid from a bag of gold. */
export class Menu extends ManagerBase<MenuUI> {
  dishes: (string | null)[] = Array.from({ length: 20 }, (_, index) => `第${index}道菜`);

  constructor() {
    super(MenuView as new () => View as new () => MenuUI);
  }

  override initPanel(): void {
    const { listDishes, btnPay } = this.view;
    listDishes.renderHandler = (cell, index) => {
      cell.getChild<Label>('labDish')!.text = this.dishes[index]!.trim();
      // Set to true or false for each index, so a cell rendered again for another dish doesn't
      // keep the dot.
      cell.getChild<Sprite>('imgNew')!.visible = index === this.dishes.length - 1;
    };
    listDishes.selectHandler = (index) => SendMsgTools.message(`点了${this.dishes[index]}`);
    // Gives the list 20 empty objects, for the texts come from `dishes` by index. The handlers are
    // set first, so they are there whenever rendering starts.
    listDishes.array = this.dishes.map(() => ({}));
    btnPay.on('tap', this, () => ItemOper.useItem(MyLogicData.data!.bag.getItemByBaseId(GOLD_BAG)));
  }
}

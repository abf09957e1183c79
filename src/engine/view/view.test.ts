/*
 * Checks how layouts turn into live views: fields, slots, cells, scripts, timelines and the
 * replacing of layouts while views are open. The layouts and classes defined here stay registered
 * for the whole run, so a test also meets what the earlier ones left. ShopUI and the `shop` layout
 * serve several tests, which spread `shop` into changed copies instead of altering it.
 */
import { beforeEach, expect, test } from 'vitest';
import {
  advance,
  Box,
  Button,
  createView,
  defineViews,
  type HBox,
  type Label,
  type Layout,
  type List,
  type ListOf,
  pointer,
  registerClass,
  replaceViews,
  Script,
  stage,
  startHeadless,
  type Timeline,
  View,
} from '#engine';

startHeadless();
// The stage is shared, so a view left on it by one test would otherwise still be there in the
// next.
beforeEach(() => stage.removeChildren());

/**
 * Later tests take its children apart by position, as buy, gold and list, so their order matters.
 */
const shop: Layout = {
  is: 'Window',
  inside: { title: { text: '商店' } },
  children: [
    { is: 'Button.gold', var: 'btnBuy', set: { label: '购买' } },
    { is: 'Label', var: 'labGold', set: { text: '0' } },
    { is: 'List', var: 'listGoods', set: { width: 100, height: 100 }, children: [{ is: 'Good' }] },
  ],
};

// `shop` is made from `Window`, so its three children land where the slot is, between `head` and
// `btnClose`. `Button.gold` has no class of its own: its plan ends up with the type `Button` and
// the merged settings.
defineViews({
  'Button.gold': { is: 'Button', set: { width: 200, height: 60, title: { color: '#201a16' } } },
  Window: {
    is: 'View',
    set: { width: 600, height: 800 },
    children: [
      { is: 'HBox', set: { name: 'head' }, children: [{ is: 'Label', set: { name: 'title', text: '?' } }] },
      { is: 'Slot' },
      { is: 'Button', var: 'btnClose' },
    ],
  },
  Good: {
    is: 'Box',
    runtime: 'game.shop.Good',
    set: { width: 100, height: 40 },
    children: [{ is: 'Label', set: { name: 'price' } }],
  },
  shop,
});

class ShopUI extends View {
  /**
   * `declare` emits no field. A real one could be set to undefined after the base constructor,
   * wiping out the control that was put there while the view was being built.
   */
  declare btnBuy: Button;
  declare btnClose: Button;
  declare labGold: Label;
  declare listGoods: List;
  declare ani1: Timeline;

  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('shop');
  }
}

test('a view has its controls as fields, in the place that its frame keeps for them', () => {
  const view = new ShopUI();
  expect([view.width, view.btnBuy.width, view.btnBuy.title.color]).toEqual([600, 200, '#201a16']);
  expect(view.children.map((one) => one.name)).toEqual(['head', 'btnBuy', 'labGold', 'listGoods', 'btnClose']);
  // `inside` reaches the title although it sits one level down in `head`, because the search for
  // the name goes through nested children.
  expect(view.getChild<Label>('title')!.text).toBe('商店');
  expect(view.btnClose).toBeInstanceOf(Button);
});

test('a cell is a plain box until its class is there, and then gets each record', () => {
  const view = new ShopUI();
  // `game.shop.Good` isn't registered yet, so the cells are plain boxes. The key `price` of a
  // record goes to the child of that name, and a number is shown as text just like a string.
  view.listGoods.array = [{ price: 5 }, { price: '8' }];
  expect(view.listGoods.cells.map((cell) => cell.getChild<Label>('price')!.text)).toEqual(['5', '8']);

  const told: unknown[] = [];
  class Good extends Box<{ gold: number }> {
    protected override showData(good: { gold: number }): void {
      this.getChild<Label>('price')!.text = `${good.gold} 金币`;
    }
  }
  // From here on the runtime name of the `Good` layout is found, so the view made next is of this
  // class and shows its record through `showData`.
  registerClass('game.shop.Good', Good);
  const cell = createView<Good>('Good');
  // Listening starts before the record is set, so `told` proves that setting it tells exactly
  // once.
  cell.on('data', cell, (good: unknown) => told.push(good));
  cell.dataSource = { gold: 7 };
  expect([cell.getChild<Label>('price')!.text, cell.dataSource, told]).toEqual(['7 金币', { gold: 7 }, [{ gold: 7 }]]);
});

test('a cell keeps its fields, also those of its pieces, wherever it stands; what fills its slot is the view’s', () => {
  class Row extends Box {
    static override readonly layout = 'Row';
    declare labName: Label;
    declare labCoin: Label;
    awoke: string[] = [];
    /**
     * Reads both labels at once, so it works only if the cell's own fields and those of its pieces
     * are set before it wakes.
     */
    override onAwake(): void {
      this.awoke.push(this.labName.text + this.labCoin.text);
    }
  }
  const label = (field: string, text: string): Layout => ({ is: 'Label', var: field, set: { text } });
  defineViews({
    Coin: { is: 'Box', children: [label('labCoin', '5')] },
    Row: { is: 'Box', runtime: 'game.Row', cell: true, children: [label('labName', 'a'), { is: 'Coin' }] },
    table: {
      is: 'Box',
      children: [
        { is: 'Row', var: 'mine', inside: { labName: { text: 'b' } }, children: [label('labNote', 'c')] },
        { is: 'List', var: 'list', children: [{ is: 'Row' }] },
      ],
    },
  });
  // `game.Row` isn't registered at this point: asking for the layout by name throws, while handing
  // over the class itself works.
  expect(() => createView('Row')).toThrow('has a class');
  expect(createView(Row).awoke).toEqual(['a5']);

  registerClass('game.Row', Row);
  const view = createView<Box & { mine: Row; list: ListOf<Row>; labNote: Label }>('table');
  view.list.array = [{}, {}];
  // Only `mine` changes its label through `inside`, which gives b5. The rows of the list keep the
  // layout's own a5, and each wakes once.
  expect([view.mine, ...view.list.cells].map((row) => row.awoke)).toEqual([['b5'], ['a5'], ['a5']]);
  expect([view.labNote.text, 'labName' in view, 'labCoin' in view]).toEqual(['c', false, false]);
});

test('a saved layout changes open views, and leaves what code did to them', () => {
  const view = stage.addChild(new ShopUI());
  const { btnBuy, labGold } = view;
  let taps = 0;
  btnBuy.on('tap', view, () => taps++);
  labGold.text = '1280';
  view.listGoods.array = [{ price: 5 }];
  const [cell] = view.listGoods.cells;
  labGold.visible = false;

  // The same order as in `shop`: button, label, list.
  const [buy, gold, list] = shop.children!;
  const moved = { ...buy!, set: { ...buy!.set, left: 40, label: '买' } };
  const added: Layout = { is: 'Label', var: 'labNew', set: { text: 'new' } };
  // `labGold` is missing from the new children and is destroyed. The button and the list are kept
  // as the same objects, so the tap listener and the cell survive the move. `labNew` comes first
  // in the slot, right after `head`.
  replaceViews({ shop: { ...shop, children: [added, list!, moved] } });
  expect([view.btnBuy === btnBuy, btnBuy.x, btnBuy.label]).toEqual([true, 40, '买']);
  expect(view.listGoods.cells[0]).toBe(cell);
  btnBuy.emit('tap');
  expect([taps, labGold.destroyed, view.children[1]!.name]).toEqual([1, true, 'labNew']);

  // a window that is closed meanwhile catches up when it opens again
  view.removeSelf();
  // The view is off the stage, so the button keeps its label until the view is added again.
  replaceViews({ shop: { ...shop, children: [buy!, gold!, list!] } });
  expect(btnBuy.label).toBe('买');
  stage.addChild(view);
  // `left` is gone because the restored layout no longer sets it. The label was made anew, so it
  // shows the layout's 0 and not the 1280 that code had written.
  expect([btnBuy.label, btnBuy.left, view.labGold.text]).toEqual(['购买', undefined, '0']);
});

test('a control of the game finds its children when it is told something', () => {
  class Flag extends Box {
    /**
     * Needs its child when it is set; were the settings applied before the children exist,
     * `getChild` would find nothing and this would throw.
     */
    set words(words: string) {
      this.getChild<Label>('labTitle')!.text = words;
    }
  }
  registerClass('game.Flag', Flag);
  const children: Layout[] = [{ is: 'Label', set: { name: 'labTitle' } }];
  defineViews({ flag: { is: 'Box', runtime: 'game.Flag', set: { words: '开始' }, children } });
  expect(createView('flag').getChild<Label>('labTitle')!.text).toBe('开始');
});

test('scripts wake once all is built, and follow their owner onto the stage and off', () => {
  const told: string[] = [];
  class Glow extends Script {
    /**
     * The layout's settings replace this default before `onAwake`, which therefore tells 3.
     */
    color = 1;
    override onAwake(): void {
      // The sibling `after` comes later in the layout, so it is found only if waking waits for the
      // whole layout.
      told.push(`wake ${this.color} ${this.owner.parent?.getChild('after') ? 'complete' : 'early'}`);
    }
    override onEnable(): void {
      told.push('on');
    }
    override onDisable(): void {
      told.push('off');
    }
    override onPress(): void {
      told.push('press');
    }
    override onRelease(): void {
      told.push('release');
    }
  }
  registerClass('game.Glow', Glow);
  const glowing: Layout = { is: 'Box', set: { width: 50, height: 50 }, scripts: [['game.Glow', { color: 3 }]] };
  defineViews({ lamp: { is: 'HBox', children: [glowing, { is: 'Box', set: { name: 'after' } }] } });
  const lamp = createView<HBox>('lamp');
  stage.addChild(lamp);
  pointer.press(10, 10);
  // Released far outside the 50 by 50 box, yet the script that got the press is told of the
  // release too.
  pointer.release(300, 300);
  lamp.removeSelf();
  // The lamp has left the stage, so this second press and release must add nothing to `told`.
  pointer.press(10, 10);
  pointer.release(10, 10);
  expect(told).toEqual(['wake 3 complete', 'on', 'press', 'release', 'off']);
  expect((lamp.children[0] as Box).getScript(Glow)!.color).toBe(3);
});

test('a timeline moves the controls that it names', () => {
  const keys = [
    { of: 'btnBuy', at: 0, to: { y: -100 } },
    { of: 'btnBuy', at: 100, to: { y: 0 } },
    { of: 'btnBuy', at: 200, to: { y: 50 } },
  ];
  // Replaces the layout of the same name, and the plans worked out so far are dropped with it, so
  // the next ShopUI gets `ani1`.
  defineViews({ shop: { ...shop, timelines: { ani1: keys } } });
  const view = stage.addChild(new ShopUI());
  let done = 0;
  view.ani1.play({ done: () => done++ });
  // Read before any time passes: `play` puts the first key in place at once.
  const seen = [view.btnBuy.y];
  for (let i = 0; i < 4; i++) {
    advance(50);
    seen.push(view.btnBuy.y);
  }
  // Values run evenly between keys: at 50 it is halfway from -100 to 0, at 150 halfway from 0 to
  // 50.
  expect(seen).toEqual([-100, -50, 0, 25, 50]);
  expect(done).toBe(1);
});

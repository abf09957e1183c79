/*
 * Turns a table of plans into windows and puts a button for each into the city view. `build` picks
 * the table: with a trade it takes the first, without one the second. For each plan `managerOf`
 * defines a layout, a view and a manager, and the manager goes into the shared `rooms` map under
 * the plan's name. Handlers of one room reach another through that map when they run, so a plan
 * may name a room that is built after it.
 */
import {
  Button,
  type CheckBox,
  clock,
  defineViews,
  Label,
  type Layout,
  type Sprite,
  stage,
  type Tab,
  View,
} from '#engine';
import { CardCmd } from '#features/card/CardCmd';
import { PlayerInterCmd } from '#features/chat/ChatCmd';
import { EndlessCmd } from '#features/EndlessPractice/EndlessCmd';
import { ManagerBase } from '#features/ManagerBase';
import { MailCmd } from '#features/mail/MailCmd';
import { RDBinder } from '#features/redDot/RDBinder';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';

// A ruin with a room for each thing that can be wrong with a screen, and one in which all of that is meant.

interface Plan {
  /**
   * Placed after the close button among the children, in coordinates of a room that is 600 wide
   * and 400 high.
   */
  parts?: Layout[];
  /** What a tap on its button does, and its opening. */
  tapped?(): void;
  /**
   * Called from `afterOpen` with the room's view. The result is dropped, which lets a plan be a
   * one-line arrow that returns whatever `on` gives.
   */
  opened?(view: View): unknown;
  /** It has no way out. */
  locked?: boolean;
  /** It opens beneath all others. */
  isBuried?: boolean;
  /** It leaves all others open. */
  isAbove?: boolean;
}

const LONG = '檐下的灯笼一盏接着一盏亮了起来';
const label = (name: string, text: string, set: object = {}): Layout => ({
  is: 'Label',
  set: { name, text, x: 40, y: 200, ...set },
});
const button = (name: string, set: object, ...children: Layout[]): Layout => ({
  is: 'Button',
  set: { name, width: 80, height: 80, ...set },
  children,
});
const box = (set: Layout['set'], ...children: Layout[]): Layout => ({ is: 'Box', set, children });
/**
 * Cuts at x 150. A label in it starts at x 40 by default, so at most 110 of its width can be seen.
 */
const SLIT = { x: 0, y: 0, width: 150, height: 400 };

/** What the seller does, on the server. */
let buy = () => {};

/**
 * In `garbled`, `${{}}` comes out as `[object Object]`, and the seven labels stand 36 apart, from
 * y 130 to 346. In `blocked`, `btnAway` at x 900 lies beyond the room's width of 600.
 */
const ROOMS: Record<string, Plan> = {
  throwing: {
    tapped() {
      throw new Error('the floor gives way');
    },
  },
  unanswered: { tapped: () => SysRef.sendRpcNotice(EndlessCmd.REQ_FIRST_RWD, { index: 1 }) },
  bare: { parts: [{ is: 'Image', set: { name: 'imgGone', skin: 'icon/gone.png' } }] },
  speechless: { tapped: () => StrTools.toStr(987_654) },
  untold: { tapped: () => SendMsgTools.msgByOper(PlayerInterCmd.EQUIP_INOF, 77) },
  garbled: {
    parts: ['undefined级', '战力NaN', 'null', `${{}}`, '还差[0]个', '<span>金</span>', '{#ff0000红}'].map((text, i) =>
      label(`lab${i}`, text, { y: 130 + i * 36 }),
    ),
  },
  narrow: {
    parts: [
      label('labShort', LONG, { y: 120, width: 100, overflow: 'clip' }),
      box({ clip: SLIT }, label('labClipped', LONG)),
      label('labOutside', LONG, { x: 320, y: 300 }),
    ],
  },
  crowded: { parts: [label('labBelow', LONG), label('labAbove', '已领取', { x: 80, y: 206 })] },
  blocked: {
    parts: [
      button('btnBelow', { y: 200 }),
      button('btnAbove', { y: 200 }),
      button('btnAway', { x: 900 }),
      button('btnTasks', { x: 200, y: 100 }, label('labTasks', '任务', { x: 10, y: 90 })),
      button('btnMail', { x: 236, y: 180 }),
      button('btnGift', { x: 400, y: 100 }),
      button('btnHelp', { x: 420, y: 120, width: 40, height: 40 }),
    ],
  },
  locked: { locked: true },
  forging: { tapped: () => MyLogicData.data!.wealth.setNumByType(1, 7) },
  forgetful: {
    tapped() {
      const news = { left: 1 };
      // The watched number drops from 1 to 0 after a second, and this room deliberately asks for
      // no recheck, unlike a manager that listens for the change.
      RDBinder.watch(news, 987, () => news.left);
      clock.once(1000, news, () => (news.left = 0));
    },
  },
  growing: {
    // Each opening adds a label, a listener and a loop and takes none of them away; that growth is
    // what the room is for.
    opened(view) {
      view.addChild(new Label());
      stage.on('resize', view, () => {});
      clock.loop(1000, view, () => {});
    },
  },
  selling: {
    opened(view) {
      // Reads the module's `buy` at the moment of opening, so it runs the trade that `build` was
      // given, or does nothing without one.
      buy();
      view.addChild(new Label());
      // The listener belongs to a new object instead of the view, so nothing that clears the
      // view's own listeners can find it by its owner.
      stage.on('resize', {}, () => {});
    },
  },
  meant: {
    parts: [
      label('labLog', 'undefined', { y: 120, meant: 'raw' }),
      label('labName', LONG, { y: 160, width: 100, overflow: 'ellipsis' }),
      box({ clip: SLIT, meant: 'cut' }, label('labMarquee', LONG)),
      label('labBelow', LONG, { y: 300 }),
      label('labStamp', '已领取', { x: 80, y: 306, meant: 'overlap' }),
    ],
  },
};

const rooms = new Map<string, ManagerBase>();
const ask = () => rooms.get('asking')!.openMe();
function agree(): void {
  rooms.get('asking')!.closeMe();
  SendMsgTools.message('好');
}
const buyPlaces = () => SysRef.sendRpcNotice(CardCmd.REQ_BUY_BAG);
const buyAtOnce = (one: Sprite) => one.on('release', one, buyPlaces);
/** Whoever leaves the preview doesn't find again what lay beneath. */
function disturb(): void {
  // Hung on the close button of `preview`, beside the `closeMe` that `initPanel` puts there. It
  // changes both rooms that can open the preview: `turning` goes from tab 0 to tab 1, and
  // `closing` is shut.
  rooms.get('turning')!.view.getChild<Tab>('tabSize')!.selectedIndex = 1;
  rooms.get('closing')!.closeMe();
}

/** What a look doesn't tell, but a tap. */
const CELLAR: Record<string, Plan> = {
  quiet: {
    parts: [button('btnDead', { x: 200, y: 100 }), label('labVisits', '1')],
    // Makes each opening leave a trace in the text: `1` becomes `11` at the first. The dead button
    // has no listener at all.
    opened: (view) => {
      view.getChild<Label>('labVisits')!.text += '1';
    },
  },
  yesterdays: {
    parts: [label('labDay', '')],
    opened: (view) => {
      view.getChild<Label>('labDay')!.text = `第${MyLogicData.data!.openSrvDay}天`;
    },
  },
  refusing: { tapped: () => SendMsgTools.message('9级开启') },
  offering: { tapped: () => SysRef.sendRpcNotice(MailCmd.REQ_GETONE_MAIL, { dwMailID: 0 }) },
  honest: {
    parts: [label('labWhy', '9级开启')],
    tapped: () => SendMsgTools.message('9级开启'),
    opened: (view) => {
      // `btnGo` isn't among the parts. `initPanel` adds it because the plan has a `tapped`, and
      // must have run by now.
      view.getChild<Button>('btnGo')!.gray = true;
    },
  },
  buried: { isBuried: true },
  insistent: {
    parts: [button('btnAsk', { x: 200, y: 100 })],
    opened: (view) => view.getChild('btnAsk')!.on('tap', view, ask),
  },
  asking: {
    isAbove: true,
    parts: [
      { is: 'CheckBox', set: { name: 'checkTips', label: '本次登录不再提示', x: 40, y: 100 } },
      button('btnConfirm', { x: 200, y: 200 }),
    ],
    opened: (view) => view.getChild('btnConfirm')!.on('tap', view, agree),
  },
  burying: { tapped: () => rooms.get('buried')!.openMe() },
  heedless: {
    parts: [
      { is: 'CheckBox', set: { name: 'checkIdle', label: '连续召唤', x: 40, y: 100 } },
      { is: 'CheckBox', set: { name: 'checkHeeded', label: '狂暴占卜', x: 40, y: 200 } },
      label('labHeeded', '', { y: 300 }),
    ],
    tapped() {
      // `tapped` is handed no view, so the room looks itself up by name.
      const { view } = rooms.get('heedless')!;
      // Each tap appends one sign, so ticked and then unticked reads `是否`. `checkIdle` is left out
      // on purpose: its state changes nothing.
      view.getChild<Label>('labHeeded')!.text += view.getChild<CheckBox>('checkHeeded')!.selected ? '是' : '否';
    },
  },
  turning: {
    parts: [{ is: 'Tab', set: { name: 'tabSize', labels: '大,小', selectedIndex: 0, x: 200, y: 100 } }],
    tapped: () => rooms.get('preview')!.openMe(),
  },
  closing: { tapped: () => rooms.get('preview')!.openMe() },
  // who acts before a tap is one asks nobody whether the player can have meant it
  eager: { parts: [button('btnBuy', { x: 200, y: 100 })], opened: (view) => buyAtOnce(view.getChild('btnBuy')!) },
  shy: {
    // Empty, but it has to be there: without a `tapped` there would be no `btnGo` for `opened` to
    // listen on.
    tapped() {},
    opened(view) {
      // Taken anew at each opening. A tap 500 ms after it does nothing yet, one after 501 ms sends
      // the request.
      const since = clock.now;
      view
        .getChild('btnGo')!
        .on('tap', view, () => clock.now - since > 500 && SysRef.sendRpcNotice(MailCmd.REQ_MAIL_LIST));
    },
  },
  swapping: {
    parts: [button('btnBuy', { x: 200, y: 100 }), button('btnLook', { x: 200, y: 100 })],
    opened(view) {
      // This `buy` is a button and hides the module's function of that name within the handler.
      const [buy, look] = ['btnBuy', 'btnLook'].map((name) => view.getChild(name)!);
      buyAtOnce(buy!);
      // Both buttons have the same place and size, so one must be hidden. A tap on `btnLook` then
      // puts `btnBuy` right under the finger. Setting both here restores the first state at each
      // opening.
      buy!.visible = false;
      look!.visible = true;
      look!.on('tap', look, () => {
        buy!.visible = true;
        look!.visible = false;
      });
    },
  },
  preview: { isAbove: true, opened: (view) => view.getChild('btnClose')!.on('tap', view, disturb) },
};

function managerOf(
  name: string,
  { parts = [], tapped, opened, locked = false, isBuried, isAbove: free }: Plan,
): ManagerBase {
  const own = locked ? [] : [button('btnClose', { right: 0 })];
  // Has to come before the room opens, since its view loads the scene by this name. The names of
  // the plans must therefore differ from those of other views.
  defineViews({ [name]: { is: 'View', set: { width: 600, height: 400 }, children: [...own, ...parts] } });
  class RoomView extends View {
    protected override createChildren(): void {
      this.loadScene(name);
    }
  }
  // Made anew in each call, as is the view, because both close over this one plan.
  class Room extends ManagerBase {
    constructor() {
      // `friends` is a function, so it lists the rooms as they are when it is asked, those added
      // later included. Without `isBuried` the spread adds neither key.
      super(RoomView, {
        strict4Close: true,
        free,
        ...(isBuried && { layer: 'myMain', friends: () => [...rooms.values()] }),
      });
    }
    override initPanel(): void {
      // A locked room has no such button, and the `?.` then skips the listener.
      this.view.getChild('btnClose')?.on('tap', this, this.closeMe);
      // Index 0 puts the button in the upper left corner of the room.
      if (tapped) this.view.addChild(door('btnGo', 0)).on('tap', this, tapped);
    }
    override afterOpen(): void {
      opened?.(this.view);
    }
  }
  return Room.getMe();
}

function door(name: string, index: number): Button {
  // Six to a row, 70 apart, so that buttons of 60 leave a gap of 10: index 7 stands at x 70, y 70.
  return Object.assign(new Button(), { name })
    .size(60, 60)
    .pos((index % 6) * 70, Math.floor(index / 6) * 70);
}

/** Puts its doors into the city, in the place of everything else that can be tapped. */
export function build(trade?: () => void): void {
  if (trade) buy = trade;
  const { actEntranceManager, funEntranceManager } = SysRef;
  const city = actEntranceManager!.view;
  // Must be done before the doors are added: they become children of the same view and would be
  // switched off with the rest.
  for (const child of [...city.children, funEntranceManager!.view]) child.mouseEnabled = false;
  Object.entries(trade ? ROOMS : CELLAR).forEach(([name, plan], i) => {
    const room = managerOf(name, plan);
    rooms.set(name, room);
    city.addChild(door(`to-${name}`, i)).on('tap', room, room.openMe);
  });
}

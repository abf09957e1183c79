import {
  type Button,
  defineViews,
  type Label,
  type Layout,
  type Panel,
  registerClass,
  type Sprite,
  type Touch,
  View,
} from '#engine';
import { FunID } from '#features/funcOpen/FunID';
import { ManagerBase } from '#features/ManagerBase';
import { TipsBase } from '#features/Others/TipsBase';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { ViewComp } from '#game/kyr/render/sysTools/comp/script/ViewComp';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { UIStage } from '#game/kyr/render/UIStage';
import type { ViewClass } from '#gamePlay/proxys/renderImpl/sysImple/UIApe';

// An inn with a panel for each way in which panels can behave. To be imported once the game has been opened.

interface InnUI extends View {
  btnClose: Button;
  labNote: Label;
  boxPage: Sprite;
}

function scene(name: string, title: string, height: number, ...parts: Layout[]): new () => InnUI {
  const layout: Layout = {
    is: 'View',
    scripts: parts.flatMap(({ scripts = [] }) => scripts),
    set: { width: 600, height },
    children: [
      { is: 'Label', set: { text: title, top: 10, centerX: 0 } },
      { is: 'Label', var: 'labNote', set: { bottom: 10, centerX: 0 } },
      { is: 'Button', var: 'btnClose', set: { top: 0, right: 0, width: 60, height: 60 } },
      ...parts,
    ],
  };
  defineViews({ [name]: layout });
  class InnView extends View {
    protected override createChildren(): void {
      this.loadScene(name);
    }
  }
  return InnView as new () => View as new () => InnUI;
}

class InnPanel extends ManagerBase<InnUI> {
  /** What happened to it, in order. */
  readonly diary: string[] = [];

  override initPanel(): void {
    this.diary.push('init');
  }
  override afterOpen(): void {
    this.diary.push('open');
  }
  override afterClose(): void {
    this.diary.push('close');
  }
  override mouse_click({ target }: Touch): void {
    this.diary.push(`tap ${target.name}`);
  }
}

registerClass('test.TabNav', TabNav);
const tabs: Layout = {
  is: 'Tab',
  runtime: 'test.TabNav',
  var: 'tabHall',
  set: { labels: '客房,账本', left: 30, right: 30, top: 50 },
};
const page: Layout = { is: 'Box', var: 'boxPage', set: { top: 130, left: 0, width: 600, height: 600 } };

/** A frame with two pages, which begins with the first. */
export class Hall extends InnPanel {
  constructor() {
    super(scene('innHall', '大堂', 900, tabs, page));
  }
  override initPanel(): void {
    super.initPanel();
    (this.view as InnUI & { tabHall: TabNav }).tabHall.selectedIndex = 0;
    this.diary.push('ready');
  }
}

class Page extends InnPanel {
  protected join(tab: number): void {
    const hall = Hall.getMe();
    this.setMasterManager(hall);
    TabNav.addCoInfo('tabHall', tab, this, 'boxPage', () => this.mayOpen(), hall);
  }
}

export class Rooms extends Page {
  constructor() {
    super(scene('innRooms', '客房三间', 500));
  }
  override initManager(): void {
    this.join(0);
  }
}

export class Ledger extends Page {
  /** The innkeeper doesn't show it to everybody. */
  locked = false;
  constructor() {
    super(scene('innLedger', '欠账两笔', 500));
  }
  override initManager(): void {
    this.join(1);
  }
  override beforeOpen(): boolean {
    return !this.locked;
  }
}

/** Closes others, as most panels do. */
export class Kitchen extends InnPanel {
  constructor() {
    super(scene('innKitchen', '厨房', 700));
  }
}

/** It is cleared away at midnight. */
export class Supper extends InnPanel {
  constructor() {
    super(scene('innSupper', '晚饭', 700), { forToday: true });
  }
}

/** Its pictures are far away. */
export class Garden extends InnPanel {
  constructor() {
    super(scene('innGarden', '花园', 500), { atlas: 'garden.json' });
  }
}

/** May stand beside the kitchen. */
export class Cellar extends InnPanel {
  constructor() {
    super(scene('innCellar', '酒窖', 500), { friends: () => [Kitchen.getMe()] });
  }
}

const recipe: Layout = {
  is: 'Panel',
  var: 'recipe',
  set: { top: 60, width: 600, height: 100 },
  children: [{ is: 'Box', set: { width: 600, height: 900 } }],
};

/** Closes nobody. */
export class Hint extends InnPanel {
  constructor() {
    super(scene('innHint', '小二的提醒', 400, recipe), { free: true });
  }
}

/** A tip that counts how often it is drawn, and is for those who may see the ranks. */
export class Menu extends TipsBase<InnUI & { recipe: Panel }, string> {
  draws = 0;
  constructor() {
    super(scene('innMenu', '菜单', 300, recipe) as ViewClass<InnUI & { recipe: Panel }>, { funcId: FunID.RANK });
  }
  override initManager(): void {
    this.listen('updateBagWealth', this.redraw);
  }
  override renderInfo(): void {
    this.view.labNote.text = this._info;
  }
  override draw(): void {
    this.draws++;
  }
}

/** Wants an answer: it neither closes others, nor is it closed by a tap beside it. */
export class Question extends InnPanel {
  constructor() {
    super(scene('innQuestion', '要加辣吗', 300), { free: true, strict4Close: true });
  }
}

/** Belongs to the place itself, so it's only hidden while a map covers it. */
export class Yard extends InnPanel {
  constructor() {
    super(scene('innYard', '院子', 200), { fixUI: true });
  }
  override initManager(): void {
    UIStage.getInstance().hideBehindFullScreens(this);
  }
}

const background: Layout = { is: 'Image', var: 'imgAdptBg', set: { width: 750, height: 1334 } };

export class Chart extends InnPanel {
  constructor() {
    super(scene('innChart', '地图', 1334, background));
  }
}

/** Two who write on the same slate. */
const slate = scene('innSlate', '石板', 300);
export class Cook extends InnPanel {
  constructor() {
    super(slate);
  }
}
export class Waiter extends InnPanel {
  constructor() {
    super(slate);
  }
}

/** Writes down how every request went, whatever else is open. */
export class Journal extends InnPanel {
  private codes: number[] = [];
  constructor() {
    super(scene('innJournal', '流水账', 300), { free: true, special: true });
  }
  override initManager(): void {
    this.listen(LogicCmd.TIP_OPER_RET, this.note);
  }
  private note({ dwRet }: OperResult): void {
    this.codes.push(dwRet);
    if (this.isOpen) this.view.labNote.text = this.codes.join(' ');
  }
}

registerClass('test.ViewComp', ViewComp);

/** Hangs above everything, and needs the whole height of the screen to itself. */
export class Lantern extends InnPanel {
  constructor() {
    super(scene('innLantern', '灯笼', 300, { is: 'Box', scripts: [['test.ViewComp', { lev: 3, hideEarth: true }]] }));
  }
}

/** Belongs to the main screen. */
export class Door extends InnPanel {
  constructor() {
    super(scene('innDoor', '大门', 300, { is: 'Box', scripts: [['test.ViewComp', { lev: 1 }]] }));
  }
}

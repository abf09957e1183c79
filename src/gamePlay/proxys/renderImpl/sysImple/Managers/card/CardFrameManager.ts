import { type Sprite, stopTweens, tween } from '#engine';
import { yingxiongbeibaozhuUI } from '#ui/yingxiongbeibaozhuUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { CardCmd, UpgradeCode } from './CardCmd.ts';
import { CardAwakenPanel } from './cardMain/CardAwakenPanel.ts';
import { TrainPanel } from './TrainPanel.ts';

/** The tabs come up from so far below, each taking so many ms longer than the one before it. */
const SLIDE = { way: 60, ms: 50 };
const CAMPS_ABOVE_TABS = 100;

/** The hub of heroes. Its pages, the bag, the library and the line-ups, enter themselves into "tabCardFunc". */
export class CardFrameManager extends ManagerBase<yingxiongbeibaozhuUI> {
  constructor() {
    super(yingxiongbeibaozhuUI, { layer: 'myMain' });
  }

  override initManager(): void {
    this.onResult(CardCmd.RET_UPGRADE, UpgradeCode.LEVELLED, () =>
      SysRef.soundCtrl.playEffectSound(EventSoundRes.LEVEL_UP),
    );
    // both listen from the start
    TrainPanel.getMe();
    CardAwakenPanel.getMe();
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipCard, RDType.CARD_BAG);
    RDBinder.bindRD(view.imgTipLibra, RDType.CARD_LIBRA);
  }

  override afterOpen(): void {
    this.view.tabCardFunc.items.forEach((tab, i) => {
      tab.y = SLIDE.way;
      tween(tab, { y: 0 }, SLIDE.ms * (i + 1), { replace: true });
    });
  }

  override afterClose(): void {
    for (const tab of this.view.tabCardFunc.items) stopTweens(tab);
  }

  /** Puts a page's camps above the tabs. */
  adaptCampTab(box: Sprite): void {
    box.y = this.view.tabCardFunc.toNode({ x: 0, y: -CAMPS_ABOVE_TABS }, box.parent!).y;
  }
}

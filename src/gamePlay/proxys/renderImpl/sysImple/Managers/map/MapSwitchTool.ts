import { clock, Sprite } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { Hideable } from '#game/kyr/render/PanelManager';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { SysRef } from '../../SysRef.ts';
import type { InsTpl } from '../combat/InsTpl.ts';
import { GuideID } from '../guide/GuideTpl.ts';
import { ActHideTpl } from './ActHideTpl.ts';
import { MapActType } from './MapActType.ts';

type Handlers = Map<number, Set<() => void>>;

/** It points a beginner to the idle fight when he has stood about in the city for a while. */
const IDLE_GUIDE = { id: GuideID.IDLE, after: 10_000, every: 1000 };

/**
 * Knows which scene is on the screen, a `MapActType`. Managers hear `UINotice.MAP_CHANGE`, or ask for more:
 *
 *     MapSwitchTool.addInOutActHandler(MapActType.ARENA, () => this.enter(), () => this.leave());
 *     MapSwitchTool.bindHideInAct(this.view.boxEndless, 6);       // a row of mydb_jiemianguihua_tbl
 */
export class MapSwitchTool {
  /** No scene of ours is of these kinds; the names over heads ask all the same. */
  static readonly inPVEMap = false;
  static readonly inPVPMap = false;

  private static current: number = MapActType.MAIN_TOWN;
  private static readonly entering: Handlers = new Map();
  private static readonly leaving: Handlers = new Map();
  private static readonly bound = new Map<ActHideTpl, Set<Sprite | Hideable>>();
  /** The tutorial has been asked for the idle guide, and hasn't finished with it. */
  private static guiding = false;
  private static arrival = 0;

  static get mapActID(): number {
    return MapSwitchTool.current;
  }

  static isInAct(type: number): boolean {
    return MapSwitchTool.current === type;
  }

  /** A change of power isn't announced during a battle. */
  static checkCanShowCP(): boolean {
    return MapSwitchTool.isInAct(MapActType.MAIN_TOWN) || MapSwitchTool.isInAct(MapActType.AUTO_HUNT);
  }

  static checkInCSAct(): boolean {
    return false;
  }

  /** A battlefield has opened with this fight. Without one it has closed, or the idle fight has begun or ended. */
  static handleMapChange(fight?: Pick<InsTpl, 'mapActType' | 'bgm'> | null): void {
    const hunting = SysRef.autoHuntingManager.isHunting;
    const former = MapSwitchTool.current;
    const type = fight?.mapActType ?? (hunting ? MapActType.AUTO_HUNT : MapActType.MAIN_TOWN);
    if (type !== former) {
      const handlers = [...(MapSwitchTool.leaving.get(former) ?? []), ...(MapSwitchTool.entering.get(type) ?? [])];
      MapSwitchTool.current = type;
      for (const handler of handlers) handler();
      for (const [rule, elements] of MapSwitchTool.bound) {
        for (const element of elements) MapSwitchTool.apply(rule, element);
      }
    }
    SysRef.soundCtrl.checkPlayBGM(fight);
    KYRRender._this.logicCommandHandler(UINotice.MAP_CHANGE, undefined);
    MapSwitchTool.awaitIdleness();
  }

  /** The player has come to another scene, or into the game. */
  static awaitIdleness(): void {
    MapSwitchTool.arrival = clock.now;
    if (MapSwitchTool.isInAct(MapActType.MAIN_TOWN)) {
      clock.loop(IDLE_GUIDE.every, MapSwitchTool, MapSwitchTool.checkGuideAutohunt);
    } else clock.cancel(MapSwitchTool, MapSwitchTool.checkGuideAutohunt);
  }

  static addInOutActHandler(type: number, enter?: (() => void) | null, leave?: (() => void) | null): void {
    if (enter) add(MapSwitchTool.entering, type, enter);
    if (leave) add(MapSwitchTool.leaving, type, leave);
  }

  /** From now on a control, or the view of a manager, is seen only where the rule says. */
  static bindHideInAct(element: Sprite | Hideable, ruleId: number): void {
    const rule = ActHideTpl.get(ruleId);
    if (!rule || MapSwitchTool.bound.get(rule)?.has(element)) return;
    add(MapSwitchTool.bound, rule, element);
    if (element instanceof Sprite) element.on('destroy', rule, () => MapSwitchTool.bound.get(rule)?.delete(element));
    MapSwitchTool.apply(rule, element);
  }

  /** Who has opened a panel isn't idle any more. */
  static checkCloseGuideAutohunt(): void {
    const guides = SysRef.guideManager;
    if (UIStage.getInstance().nonFixedOpened() && guides.curGuide?.guideID === IDLE_GUIDE.id) guides.checkQuit();
  }

  private static checkGuideAutohunt(): void {
    const idle = clock.now - Math.max(MapSwitchTool.arrival, SysRef.keyboardManager.lastClickT);
    if (MapSwitchTool.guiding || idle < IDLE_GUIDE.after || !SysRef.funcopenManager.isFree) return;
    if (SysRef.guideManager.running) return;
    MapSwitchTool.guiding = true;
    UIStage.getInstance().on('change', MapSwitchTool, MapSwitchTool.checkCloseGuideAutohunt);
    SysRef.guideManager.checkPushNoobGuide(IDLE_GUIDE.id, () => {
      MapSwitchTool.guiding = false;
    });
  }

  private static apply(rule: ActHideTpl, element: Sprite | Hideable): void {
    const visible = rule.actList.includes(MapSwitchTool.current) === Boolean(rule.showInAct);
    if (element instanceof Sprite) element.visible = visible;
    else element.hideByCmder(rule, !visible);
  }
}

function add<Key, Value>(sets: Map<Key, Set<Value>>, key: Key, value: Value): void {
  sets.set(key, (sets.get(key) ?? new Set<Value>()).add(value));
}

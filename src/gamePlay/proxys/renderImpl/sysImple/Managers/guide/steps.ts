import { List, pointer, type Sprite, Tab } from '#engine';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { UIStage } from '#game/kyr/render/UIStage';
import { SysRef } from '../../SysRef.ts';
import { AFKAreaMapManager } from '../campaign/AFKAreaMapManager.ts';
import type { FormatModelBox } from '../card/format/runtime/FormatModelBox.ts';
import { CreateRolePanel } from '../createRole/CreateRolePanel.ts';
import { HomeTab } from '../funEntrance/HomeTab.ts';
import { GuideOverlay } from './GuideOverlay.ts';
import type { GuideProg } from './GuideProg.ts';
import { GuideSpeakPanel } from './GuideSpeakPanel.ts';
import { GuideType } from './GuideTpl.ts';
import { Spotlight } from './Spotlight.ts';

/** What lists of things and of heroes hold. */
type Entry = { dwBaseId?: number; cardid?: number; CardID?: number } | null;

/** Where the words stand that go with several controls. */
const SPOTLIGHT_WORDS_Y = 450;

/** How each type of step begins. One that doesn't find its target does nothing, and is tried again. */
export const STEPS: Record<number, (step: GuideProg) => void> = {
  [GuideType.SPEAK]: exeSpeak,
  [GuideType.CLICK]: (step) => exeClick(step, partOf(step, step.getComp())),
  [GuideType.CLICK_TOWN_SYS]: (step) => exeClickOnMap(step, SysRef.actEntranceManager),
  [GuideType.CLICK_AFKMAP_SYS]: (step) => exeClickOnMap(step, AFKAreaMapManager.getMe()),
  [GuideType.CLICK_LIST_ITEM]: exeClickListItem,
  [GuideType.USE_BAG_ITEM]: exeUseItem,
  [GuideType.USE_EQUIP_ITEM]: exeUseItem,
  [GuideType.SELECT_FELLOW_CANDI]: exeSelectFellowCandi,
  [GuideType.SELECT_LIST_ITEM]: exeSelectListItem,
  [GuideType.PANEL_HIGHLIGHT]: (step) => exeShow(step, step.getComp()),
  [GuideType.LIST_HIGHLIGHT]: exeListHighlight,
  [GuideType.HIGH_SPEAK]: exeHighSpeak,
  [GuideType.SWAP_SPRITE]: exeSwap,
  [GuideType.SHOW_CREATE_ROLE]: exeCreateRole,
  // it only waits, for `checkPassSpeakProg` or until its time is up
  [GuideType.HERO_EXPD_MULTI_HILIGHT]: () => {},
};

function exeSpeak(step: GuideProg): void {
  const { words, speakerPort, speakerName, toNextCD } = step.progInfo;
  GuideSpeakPanel.getMe().speak(words, speakerPort, speakerName, step);
  step.attach();
  if (!step.isForce) step.after(toNextCD, () => step.finishProg());
}

// ---- taps ----

/** He is where the tab leads to, or has quickened his battles by himself. */
function hasWhatItBrings(target: Sprite): boolean {
  if (target instanceof HomeTab) return target.lit;
  const { combatInfoManager } = SysRef;
  return combatInfoManager.isOpen && target === combatInfoManager.view.btnSpeed && combatInfoManager.combatSpeed > 0;
}

const listsIn = (control: Sprite): Sprite[] =>
  control.children.flatMap((part) => (part instanceof List ? part : listsIn(part)));

/** Nobody is sent for what he has. A button that is switched off is waited for: behind a shield nobody could get past it. */
function exeClick(step: GuideProg, target?: Sprite): void {
  if (!target?.seen || (target as { disabled?: boolean }).disabled) return;
  if (hasWhatItBrings(target) && !UIStage.getInstance().isBehindShield(target)) {
    step.finishProg();
    return;
  }
  step.hilightTarget(target);
  // a finger on the prizes that a row lists means the row, not their tips
  for (const list of listsIn(target)) step.freeze(list);
  step.onTap(() => step.carryOut(), target);
  step.whenDue(() => pointer.click(target));
}

function exeClickOnMap(step: GuideProg, map: { checkTween2Sys(control: Sprite): void }): void {
  const target = step.getComp();
  if (target) map.checkTween2Sys(target);
  exeClick(step, target);
  // into the rectangle that the shield leaves free, neighbours may reach, and buttons beneath which the map brings the target
  if (step.waitingOper) for (const other of besides(target!, step.getCompRoot()!)) step.freeze(other);
}

/** What stands beside a control, and beside all that it lies in. */
function besides(control: Sprite, view: Sprite): Sprite[] {
  const { parent } = control;
  if (control === view || !parent) return [];
  return [...parent.children.filter((other) => other !== control), ...besides(parent, view)];
}

function exeClickListItem(step: GuideProg): void {
  exeClick(step, partOf(step, cellOf(step.getComp<List>(), step.progInfo.selectIndex)));
}

/** The child of a cell or of a piece that the row names; if it names none, the whole. */
function partOf({ progInfo: { cellItem } }: GuideProg, whole?: Sprite): Sprite | undefined {
  return cellItem ? whole?.getChild(cellItem) : whole;
}

function exeUseItem(step: GuideProg): void {
  exeClickEntry(step, (item) => item?.dwBaseId === step.progInfo.itemID);
}

function exeSelectFellowCandi(step: GuideProg): void {
  exeClickEntry(step, (hero) => (hero?.cardid ?? hero?.CardID) === step.progInfo.selectIndex);
}

function exeClickEntry(step: GuideProg, isMeant: (entry: Entry) => boolean): void {
  const list = step.getComp<List>();
  exeClick(step, cellOf(list, (list?.array as readonly Entry[] | undefined)?.findIndex(isMeant) ?? -1));
}

/** Also for the tabs of a page. */
function exeSelectListItem(step: GuideProg): void {
  const { selectIndex } = step.progInfo;
  const list = step.getComp<List | Tab>();
  const cell = list instanceof Tab ? list.items[selectIndex] : cellOf(list, selectIndex);
  if (!list || !cell) return;
  const check = () => list.selectedIndex === selectIndex && step.finishProg();
  check();
  if (step.finished) return;
  step.eachFrame(check);
  // a list that only leads elsewhere takes its selection back before the next frame
  if (!(list instanceof Tab)) step.onTap(() => step.finishProg(), cell);
  step.hilightTarget(cell);
  step.whenDue(() => {
    list.selectedIndex = selectIndex;
  });
}

/** Scrolls there if it must: the list stays so, and what it would hide needlessly might not be found again. */
function cellOf(list: List | undefined, index: number): Sprite | undefined {
  if (!list || !(index in list.array)) return undefined;
  list.reveal(index);
  return list.getCell(index);
}

// ---- things that are only shown ----

function exeShow(step: GuideProg, target?: Sprite): void {
  if (!target?.seen) return;
  step.freeze(target);
  step.hilightTarget(target);
  step.onTap(() => step.finishProg());
}

function exeListHighlight(step: GuideProg): void {
  const { selectIndex, cellItem } = step.progInfo;
  const list = step.getComp<List>();
  exeShow(step, list?.getCell(selectIndex)?.getChild(cellItem));
  if (list && step.waitingOper) step.freeze(list);
}

function exeHighSpeak(step: GuideProg): void {
  const { compName, bbWords } = step.progInfo;
  const view = step.getCompRoot();
  const named = compName.split('_').map((name): Sprite | undefined => view && Reflect.get(view, name));
  const controls = named.filter((control): control is Sprite => Boolean(control?.seen));
  if (!view || !controls.length) return;
  for (const control of controls) step.freeze(control);
  const spotlight = new Spotlight(controls);
  step.atEnd(() => spotlight.end());
  step.attach();
  if (bbWords) GuideOverlay.getMe().showBubble(bbWords, SPOTLIGHT_WORDS_Y);
  step.onTap(() => step.finishProg());
  step.whenDue(() => step.finishProg());
  step.eachFrame(() => view.displayed || step.guide.terminate());
}

// ---- the line-up, and the role ----

/** The first hero is to be dragged onto the second. */
function exeSwap(step: GuideProg): void {
  const { cellItem, selectIndex } = step.progInfo;
  const editor = SysRef.cardFormatManager;
  if (!step.getCompRoot() || !editor.isOpen) return;
  const placeOf = (cardId: number) => editor.getModelBoxByCardID(cardId)?.parent as FormatModelBox | undefined;
  const [from, to] = [placeOf(Number(cellItem)), placeOf(selectIndex)];
  if (!from?.dataSource || !to?.dataSource) return;
  const { cardonlyid, postype } = from.dataSource;
  const goal = to.dataSource.postype;
  step.eachFrame(() => to.dataSource?.cardonlyid === cardonlyid && step.finishProg());
  step.hilightTarget(from, to);
  step.whenDue(() => editor.checkPos(postype, goal));
}

function exeCreateRole(step: GuideProg): void {
  SysRef.sendNotice('throwStatistics', { event: StatisticsValue.EVENT_SHOW_INTRO_STORY });
  SysRef.funEntranceManager.hideByCmder(SysRef.stageField, true);
  CreateRolePanel.getMe().openMe();
  step.finishProg();
}

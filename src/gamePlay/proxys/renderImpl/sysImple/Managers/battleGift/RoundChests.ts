/*
 * Shows the chests for completed rounds, the bar below which they are reached, the contents of the
 * next one, and a bubble for a chest that can't be claimed yet. The owner passes goals and the
 * number of completed rounds to show. A tap on a chest either claims it or fills the bubble, and
 * while the view is displayed a tap elsewhere on the stage hides the bubble.
 */
import { stage, type Touch } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { taofazengliUI } from '#ui/taofazengliUI';
import type { Goal } from '../activity/activityRules.ts';
import { claimRow } from '../activity/sendActOperate.ts';
import { loopProgress } from '../summon/summonState.ts';
import type { BattleGiftBox } from './BattleGiftBox.ts';

const Text = { NEXT_CHEST: 1678, ALL_DONE: 1679 } as const;
const CHEST_WIDTH = 96;
const PAGE_WIDTH = 750;
const BUBBLE = { item: 97, rim: 20 };
/** Of the next chest's. */
const ITEMS_SHOWN = 2;

/** The chests for the rounds that were completed, with their bar and the bubble that tells what one holds. */
export class RoundChests {
  constructor(private readonly view: taofazengliUI) {
    const { imgPreviewBG } = view;
    view.on('display', this, () => stage.on('tap', this, this.hideUnlessTapped));
    view.on('undisplay', this, () => stage.off('tap', this, this.hideUnlessTapped));
    // A view that is already displayed has had its event before this listener existed, so the
    // stage is hooked up at once.
    if (view.displayed) stage.on('tap', this, this.hideUnlessTapped);
    imgPreviewBG.mouseEnabled = true;
  }

  show(chests: readonly Goal[], completed: number): void {
    const { listRwd, proRwd, listNextItem, labDesc1 } = this.view;
    const rounds = chests.map(({ tpl }) => tpl.key1);
    // The first match counts, so the chests have to come in ascending order of key1. With goals at
    // 2, 5 and 8 and 5 rounds completed, the next is 8.
    const next = chests.find(({ tpl }) => tpl.key1 > completed)?.tpl;
    listRwd.array = chests.map((goal) => ({ ...goal, onTap: (chest: BattleGiftBox) => this.tapped(goal, chest) }));
    proRwd.visible = chests.length > 0;
    // Ends at the middle of the last chest: four chests with a gap of 10 give 3 * 106 + 48 = 366.
    // The lower limit of 1 keeps the division below from meeting zero.
    proRwd.width = Math.max(1, (chests.length - 1) * (CHEST_WIDTH + listRwd.spaceX) + CHEST_WIDTH / 2);
    proRwd.value = next ? (loopProgress(rounds, completed, CHEST_WIDTH, listRwd.spaceX) || 0) / proRwd.width : 1;
    listNextItem.visible = next !== undefined;
    listNextItem.array = next?.rwd.slice(0, ITEMS_SHOWN) ?? [];
    labDesc1.text = next ? StrTools.toStr(Text.NEXT_CHEST, [next.key1]) : StrTools.toStr(Text.ALL_DONE);
  }

  private tapped({ tpl, canGet }: Goal, chest: BattleGiftBox): void {
    if (canGet) {
      this.hideContents();
      claimRow(tpl);
    } else this.renderSelectBox(tpl.rwd, chest);
  }

  private renderSelectBox(items: Goal['tpl']['rwd'], chest: BattleGiftBox): void {
    const { imgPreviewBG: bubble, imgPreviewArrow, listPrivew } = this.view;
    const { x } = chest.toNode({ x: CHEST_WIDTH / 2, y: 0 }, bubble.parent!);
    // The last item has no gap behind it: three items with a gap of 5 take 3 * 102 - 5 = 301, and
    // the bubble is 321 wide.
    listPrivew.width = items.length * (BUBBLE.item + listPrivew.spaceX) - listPrivew.spaceX;
    listPrivew.array = items;
    bubble.width = listPrivew.width + BUBBLE.rim;
    // Centred on the chest but kept within the page. For a chest at 700 and a width of 321, 539.5
    // is cut to 429, and the arrow goes to 271 inside the bubble to point at the chest still.
    bubble.x = Math.max(0, Math.min(x - bubble.width / 2, PAGE_WIDTH - bubble.width));
    imgPreviewArrow.x = x - bubble.x;
    bubble.visible = true;
  }

  private hideUnlessTapped({ x, y }: Touch): void {
    if (!this.view.imgPreviewBG.hits(x, y)) this.hideContents();
  }

  hideContents(): void {
    this.view.imgPreviewBG.visible = false;
  }
}

/*
 * Shows the relics of the team being edited and switches between a folded and an unfolded state.
 * Taps change that state through one setter, which starts the motion and then redraws; `draw`
 * reads the relics afresh from the editor and keeps none itself. Once unfolded, a tap on a slot
 * opens the relic window for it.
 */
import { type Sprite, stopTweens, tween } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { yingxiongbuzhenUI } from '#ui/yingxiongbuzhenUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import type { CardFormatManager } from './CardFormatManager.ts';
import { RELIC_LEVELS, RELIC_SLOTS } from './formatRules.ts';
import { ownRelic, ownsRelics, relicSkill } from './relics.ts';

const NEXT_SLOT_TEXT = 1718;
const FOLD_MS = 300;

/** The editor's three relics: folded they are their skills, unfolded the player can change them. */
export class RelicArea {
  private unfolded = false;
  private readonly slots;

  constructor(
    private readonly editor: CardFormatManager,
    private readonly view: yingxiongbuzhenUI,
  ) {
    this.slots = [
      { button: view.btnRelic0, figure: view.boxRelic0, vacancy: view.imgNulRelic0 },
      { button: view.btnRelic1, figure: view.boxRelic1, vacancy: view.imgNulRelic1 },
      { button: view.btnRelic2, figure: view.boxRelic2, vacancy: view.imgNulRelic2 },
    ];
    for (const [slot, { button }] of this.slots.entries()) {
      button.on('tap', this, () => {
        if (this.unfolded) SysRef.relicComBatWear.open(slot, editor.relic[slot]);
        else this.isUnfolded = true;
      });
    }
    // a finger on the small ones means them, too
    view.listRelic.on('tap', this, () => {
      this.isUnfolded = true;
    });
    view.btnShowDesc.on('tap', this, () => {
      this.isUnfolded = !this.unfolded;
    });
    // Sets the starting positions without a visible motion. The contents wait for the first
    // `draw`.
    this.fold(0);
  }

  get isUnfolded(): boolean {
    return this.unfolded;
  }
  /**
   * Setting the state it already has does nothing, so no motion starts over.
   */
  set isUnfolded(unfolded: boolean) {
    if (unfolded === this.unfolded) return;
    this.unfolded = unfolded;
    this.fold(FOLD_MS);
    this.draw();
  }

  draw(): void {
    const { view, unfolded } = this;
    const { relic, relicCanWearCnt } = this.editor;
    view.boxRelic.visible = ownsRelics() && SysRef.funcopenManager.sysAvailable(FunID.RELIC);
    this.slots.forEach(({ button, figure, vacancy }, slot) => {
      const worn = ownRelic(relic[slot] ?? 0);
      figure.visible = worn !== undefined;
      if (worn) figure.dataSource = worn;
      vacancy.visible = !worn && (unfolded || slot > 0);
      // folded, the first one leads to the others
      button.mouseEnabled = unfolded || slot === 0;
      // This counts on the order of the children: whichever is last in the button shows only while
      // unfolded.
      button.children.at(-1)!.visible = unfolded;
    });
    // Stands in for the first slot's own vacancy while folded. It reads the visibility that the
    // loop has just set, so it must come after it.
    view.imgNulRelic0_1.visible = !unfolded && !view.boxRelic0.visible;
    view.listRelic.array = RELIC_SLOTS.map((slot) => relicSkill(relic[slot]));

    // With 1 slot open, entry 0 gives the level for slot 2. Without an entry the label is hidden.
    const nextLevel = RELIC_LEVELS[relicCanWearCnt - 1];
    view.labRelicCntDecs.visible = unfolded && nextLevel !== undefined;
    view.labRelicCntDecs.text =
      unfolded && nextLevel
        ? StrTools.toStr(NEXT_SLOT_TEXT, [this.editor.getGpV(nextLevel), relicCanWearCnt + 1])
        : `可装备神器数量：${relicCanWearCnt}`;
  }

  private fold(ms: number): void {
    const { unfolded } = this;
    const { boxShowRelic, btnRelic1, btnRelic2, listRelic, btnShowDesc } = this.view;
    btnShowDesc.skin = `ui/baseUI/${unfolded ? 'sbtn_shouqi' : 'sbtn_zhankai'}.png`;
    const move = (node: Sprite, to: { x: number } | { alpha: number }, stays = true) => {
      const onDone = () => {
        node.visible = stays;
      };
      // A tap may come in mid-motion, and two tweens mustn't pull one node in opposite directions.
      stopTweens(node);
      // A node that fades out has to stay visible until the end; `onDone` hides it then.
      node.visible = true;
      const motion = tween<Sprite>(node, to, FOLD_MS, { onDone });
      if (!ms) motion.finish();
    };
    // Folded, the box lies its whole width to the left: one 300 wide goes to x = -300.
    move(boxShowRelic, { x: unfolded ? 0 : -boxShowRelic.width });
    move(listRelic, { alpha: Number(!unfolded) }, !unfolded);
    for (const button of [btnRelic1, btnRelic2]) move(button, { alpha: Number(unfolded) }, unfolded);
  }
}

/*
 * Confirms the removal of a hero from a crystal slot, showing its level now and the one it returns
 * to. `removeCard` hands over the slot, `renderInfo` draws it, and the confirm button sends its
 * index. The slot must hold a hero, because its card and server record are taken as present.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { wangzuo3UI } from '#ui/wangzuo3UI';
import { genCard } from '../card/shownHeroes.ts';
import { mayAsk } from '../Others/onAgreed.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { CrystalSlot } from './Crystal.ts';
import { CrystalParam } from './crystalRules.ts';
import { LevCrystalCmd } from './LevCrystalCmd.ts';

const REST_TEXT = 768;
const REST_FORMAT = '[hourhour]:[mm]:[ss]';
const Look = { WORDS: '#bebebe', TIME: '#dec580', SIZE: 20 } as const;

/** Asks before a hero leaves its slot: it falls back to its own level, and the slot has to rest. */
export class LCRemoveCardPanel extends TipsBase<wangzuo3UI, CrystalSlot> {
  constructor() {
    super(wangzuo3UI);
  }

  removeCard(slot: CrystalSlot): void {
    // While the removal for this very slot is still under way, asking again would be pointless, so
    // the window stays shut.
    if (!this.isOnItsWay(LevCrystalCmd.REQ_REMOVE_CARD, { cellIndex: slot.index })) this.open(slot);
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { btnCancel, btnConfirm, labCDDesc } = this.view;
    // The parameter is in seconds and the formatter takes milliseconds. The time is coloured first
    // and then set into the sentence, which gets its own colour around it.
    const rest = TimerServer.formatByMiniSec(REST_FORMAT, this.getGpV(CrystalParam.REST_SECONDS) * 1000, true);
    const words = StrTools.toStr(REST_TEXT, [StrTools.getHtmlStr(rest, Look.TIME, Look.SIZE)]);
    labCDDesc.html = StrTools.getHtmlStr(words, Look.WORDS, Look.SIZE);
    btnCancel.on('tap', this, this.closeMe);
    btnConfirm.on('tap', this, () => {
      // The slot is read at the tap, so the button acts on the one last opened.
      this.request(LevCrystalCmd.REQ_REMOVE_CARD, { cellIndex: this._info.index }, LevCrystalCmd.RET_OPER);
      this.closeMe();
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const card = this._info.card!;
    const { nOldLev } = this._info.ins!;
    view.boxCurCard.dataSource = card;
    // A card made for show at the hero's own level; the slot's card keeps its raised one. With
    // level 200, 3 beyond and an old level of 80, the labels read Lv.203 and Lv.80.
    view.boxOrigCard.dataSource = genCard(card.CardID, nOldLev, card.pSLevel);
    view.labCurLev.text = `Lv.${card.Level + card.limitoverlv}`;
    view.labOrigLev.text = `Lv.${nOldLev}`;
  }
}

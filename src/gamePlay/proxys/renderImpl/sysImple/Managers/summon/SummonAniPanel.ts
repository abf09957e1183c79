import { clock, ease, stopTweens, type Touch, tween } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhaohuan8UI } from '#ui/zhaohuan8UI';
import { SysRef } from '../../SysRef.ts';
import { genCard } from '../card/shownHeroes.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { againLabel, type Drawn, drawnIn, hasShow, isCapped, nextPrice, showPrice } from './drawing.ts';
import { HALL_MUSIC } from './hall.ts';
import { clearEffects, playThenLoop, RITUAL } from './revealEffects.ts';
import type { DrawnHero, SummonCardAniBox } from './runtime/SummonCardAniBox.ts';
import { SpecialShow } from './SpecialShow.ts';
import { summonRowOf } from './summonTables.ts';
import type { SummonTpl } from './tpl/SummonTpl.ts';

/** What the owner of a result does for it. */
interface RevealRequest {
  /** Asks for the same draw once more. */
  again(): void;
  /** Shows it as a list of items, where there is nothing to reveal. */
  list(): void;
}

interface Reveal {
  row: SummonTpl;
  counttype: number;
  heroes: readonly DrawnHero[];
  /** What came beside the heroes, until it has been listed. */
  items: readonly Drawn[];
  again(): void;
  list(): void;
}

/** `turning` is a card whose special show is still to come. */
type Phase = 'ritual' | 'cards' | 'turning' | 'special' | 'over';

const GATHER = 1037;
/** In ms. */
const Time = { RITUAL: 5700, GATHER: 150, POP: 150, NEXT_POP: 30, NEXT_FLIP: 200, DROP: 300, ITEMS: 450 } as const;
const COLUMNS = 5;
/** A card that has the stage to itself is shown so much larger. */
const ALONE = 1.6;

function maySkip(): boolean {
  const known = LoginInfo.storage.getStorage(`${LoginInfo.sid}.SkipSummonAni.${LoginInfo.qid}.`);
  return Boolean(known || LoginInfo.savedData.getSaveData(SaveDataEnum.SKIP_SUMMON_ANI));
}

/** Turns the drawn heroes over, card by card. The first time it has to be watched to its end. */
export class SummonAniPanel extends ManagerBase<zhaohuan8UI> {
  private reveal?: Reveal;
  private phase: Phase = 'over';
  private cells: SummonCardAniBox[] = [];
  private flipped = 0;
  private ritual?: SkEffect;
  private special!: SpecialShow;

  constructor() {
    super(zhaohuan8UI, { atlas: 'zhaohuan.json', standsAlone: true, free: true, strict4Close: true });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, UINotice.UPDATA_SUMMON_INFO], this.redraw);
  }

  /** Bulk draws, kinds without a show and results without a hero are only listed, and what comes during a battle, after that. */
  showPanel(result: OperResult, { again, list }: RevealRequest): void {
    const row = summonRowOf(Number(result.p1));
    const heroes: DrawnHero[] = [];
    const items: Drawn[] = [];
    for (const drawn of drawnIn(result)) {
      const item = ItemTpl.get(drawn.dwBaseId);
      if (item?.cardID && !item.isPatch) heroes.push({ card: genCard(item.cardID), showCardAni: item.showCardAni });
      else items.push(drawn);
    }
    if (!row || !hasShow(row, result.p3) || !heroes.length || SysRef.combatChlgManager.holdsPlayer) {
      list();
      return;
    }
    const unlisted = this.reveal?.items ?? [];
    this.reveal = { row, counttype: result.p3, heroes, items: [...unlisted, ...items], again, list };
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.reveal !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    this.special = new SpecialShow(view);
    view.btnConfirm.on('tap', this, this.closeMe);
    view.btnAgain.on('tap', this, this.again);
  }

  override draw(): void {
    const { row, counttype } = this.reveal!;
    const { boxCost, btnAgain } = this.view;
    btnAgain.label = againLabel(counttype);
    btnAgain.gray = isCapped(row, counttype);
    boxCost.visible = true;
    showPrice(boxCost, nextPrice(row, counttype));
  }

  /** Also with each further result while it is open. */
  override afterOpen(): void {
    const { view } = this;
    this.release();
    this.phase = 'ritual';
    SysRef.soundCtrl.stopMusic();
    SysRef.soundCtrl.playEffectSound(EventSoundRes.SUMMON_OPEN);
    for (const box of [view.boxBtn, view.boxResult, view.boxGetEff]) box.visible = false;
    this.layOut(this.reveal!.heroes);
    this.special.prepare(this.reveal!.heroes);
    this.ritual = ResGetTools.playSkRtEff(view.boxBgEff, RITUAL, 'show')!;
    clock.once(Time.RITUAL, this, this.getAni);
  }

  /** Whoever didn't see the show to its end is told what has come. */
  override afterClose(): void {
    this.release();
    if (this.phase === 'over') this.listItems();
    else this.reveal?.list();
    this.reveal = undefined;
    SysRef.soundCtrl.checkPlayBGM(null, SysRef.summonMain.isOpen ? HALL_MUSIC : undefined);
  }

  override givenUp(): void {
    this.reveal?.list();
    this.reveal = undefined;
  }

  override mouse_click({ target }: Touch): void {
    if (target === this.view.btnAgain || this.phase === 'over' || this.phase === 'turning') return;
    if (this.phase === 'special') {
      // who taps in vain through all that comes before it would never see his first rare hero
      if (!this.special.hasNamed && !maySkip()) return;
      this.special.end();
      this.fanpaiAni();
    } else if (maySkip()) this.closeCardAni();
  }

  /** Whoever doesn't wait for the list of items sees it after the next draw, or when he closes. */
  private again(): void {
    clock.cancel(this, this.listItems);
    this.reveal?.again();
  }

  private layOut(heroes: readonly DrawnHero[]): void {
    const { boxCards, boxEffCard, listCard } = this.view;
    const { spaceX, spaceY } = listCard;
    this.cells = heroes.map((hero, i) => {
      const cell = boxEffCard.addChild(listCard.createCell() as SummonCardAniBox);
      const { width, height } = cell;
      cell.name = `aniCard${i}`;
      cell.anchorX = 0.5;
      cell.anchorY = 0.5;
      cell.pos((i % COLUMNS) * (width + spaceX) + width / 2, Math.floor(i / COLUMNS) * (height + spaceY) + height / 2);
      cell.dataSource = hero;
      return cell;
    });
    const { width, height } = this.cells[0]!;
    const [columns, rows] = [Math.min(heroes.length, COLUMNS), Math.ceil(heroes.length / COLUMNS)];
    boxEffCard.size(columns * (width + spaceX) - spaceX, rows * (height + spaceY) - spaceY);
    boxCards.scale = heroes.length > 1 ? 1 : ALONE;
  }

  private getAni(): void {
    this.gather();
    clock.once(Time.GATHER, this, () => {
      this.renderCard();
      clock.once(Time.NEXT_POP * this.cells.length, this, this.fanpaiAni);
    });
  }

  private gather(): void {
    const { boxGetEff } = this.view;
    this.phase = 'cards';
    boxGetEff.visible = true;
    playThenLoop(boxGetEff, GATHER);
  }

  private renderCard(): void {
    this.view.boxResult.visible = true;
    this.cells.forEach((cell, i) => {
      cell.scale = 0;
      tween(cell, { scaleX: 1, scaleY: 1 }, Time.POP, { ease: ease.backOut, delay: i * Time.NEXT_POP });
    });
  }

  private fanpaiAni(): void {
    const cell = this.cells[this.flipped++];
    if (!cell) {
      this.end();
      return;
    }
    const hero = cell.dataSource!;
    this.phase = hero.showCardAni ? 'turning' : 'cards';
    cell.showAni(() => this.showSpeSingle(hero));
    if (!hero.showCardAni) clock.once(Time.NEXT_FLIP, this, this.fanpaiAni);
  }

  private showSpeSingle(hero: DrawnHero): void {
    if (!hero.showCardAni) return;
    this.phase = 'special';
    this.special.play(hero);
  }

  /** Skips to the end. */
  closeCardAni(): void {
    clock.cancelAll(this);
    SysRef.soundCtrl.stopSound(EventSoundRes.SUMMON_OPEN);
    this.special.end();
    if (this.phase === 'ritual') {
      this.gather();
      this.ritual?.destroy();
    }
    if (!this.view.boxResult.visible) this.renderCard();
    clock.once(Time.POP, this, () => {
      for (const cell of this.cells) cell.showFace();
    });
    this.end();
  }

  private end(): void {
    const { boxBtn, btnAgain, btnConfirm } = this.view;
    this.phase = 'over';
    boxBtn.visible = true;
    for (const button of [btnAgain, btnConfirm]) {
      // by its holder: the button moves itself when it is pressed
      const holder = button.parent!;
      button.mouseEnabled = false;
      holder.y = -1.5 * button.height;
      const onDone = () => {
        button.mouseEnabled = true;
      };
      tween(holder, { y: 0 }, Time.DROP, { ease: ease.backOut, replace: true, onDone });
    }
    clock.once(Time.ITEMS, this, this.listItems);
    LoginInfo.savedData.changeData([{ type: SaveDataEnum.SKIP_SUMMON_ANI, data: true }]);
  }

  private listItems(): void {
    const { reveal } = this;
    if (!reveal?.items.length) return;
    ItemGetPanel.getMe().showPanel(reveal.items);
    reveal.items = [];
  }

  /** Ends what runs, and gives back the cards, figures and effects. */
  private release(): void {
    clock.cancelAll(this);
    SysRef.soundCtrl.stopSound(EventSoundRes.SUMMON_OPEN);
    this.special.end();
    this.special.prepare([]);
    for (const cell of this.cells) {
      stopTweens(cell);
      cell.destroy();
    }
    this.cells = [];
    this.flipped = 0;
    this.ritual?.destroy();
    this.ritual = undefined;
    clearEffects(this.view.boxGetEff);
  }
}

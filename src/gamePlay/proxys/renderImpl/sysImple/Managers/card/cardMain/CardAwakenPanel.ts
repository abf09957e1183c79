/*
 * Keeps the awakening level of each kind of hero and runs the window in which one is raised. A tap
 * only sends a request; the levels change when `takeLevels` gets the server's message, stores
 * them, hands them to the attribute providers and then redraws or closes the window. Both maps go
 * by sign, so all heroes of one kind share a level. The next level, the red dot, the skill and the
 * costs are worked out from these maps and the awakening tables. The window needs `open` to set
 * its hero first, as drawing takes that for granted.
 */
import type { pbSyancCardAwakeData, stTwoVal } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongjuexingshengjieUI } from '#ui/yingxiongjuexingshengjieUI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { SysRef } from '../../../SysRef.ts';
import { riseRow } from '../../attr/riseRows.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { AttrProviders } from '../AttrProviders.ts';
import { CardCmd } from '../CardCmd.ts';
import type { Card, CardSkill } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import type { CardAwakenTpl } from '../tpl/CardAwakenTpl.ts';
import { awakening, awakeningAt, awakeningsOf, skillLevelAt, skillStepsOf } from './awakenRules.ts';
import { awakenedSkillOf } from './heroSheet.ts';

const Text = { AT_THE_TOP: 350, LEVEL: 1788 } as const;
const Colour = { TEXT: '#bebebe', ENOUGH: '#f4f4f4', SHORT: '#d93c3c' } as const;
const FONT_SIZE = 22;

const colourOf = (held: number, needed: number) => (held >= needed ? Colour.ENOUGH : Colour.SHORT);

/** How far each kind of hero is awakened, and the window in which it goes further. */
export class CardAwakenPanel extends ManagerBase<yingxiongjuexingshengjieUI> {
  /** The levels of awakening and of the awakening skill, by sign. One that was never awakened is in neither. */
  readonly awkInfo = new Map<number, stTwoVal>();
  /**
   * Derived from the level in `awkInfo`, so the two are written together in `takeLevels`.
   */
  readonly awkSkillLevel = new Map<number, number>();
  readonly getTpls = awakeningsOf;
  private card?: Card;

  constructor() {
    super(yingxiongjuexingshengjieUI, { atlas: 'peiyang.json', free: true });
  }

  override initManager(): void {
    this.listen(CardCmd.MSG_CARD_AWAKE, this.takeLevels);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE], this.redraw);
    // The shown hero may have left the bag with this change; a disposed one has nothing more to
    // raise, so the window closes.
    this.listen(CardCmd.BAG_REFRESH, () => (this.isOpen && this.card?.disposed ? this.closeMe() : this.redraw()));
  }

  open(card: Card): void {
    // Set before `openMe`, because `draw` reads it without a check.
    this.card = card;
    this.openMe();
  }

  private takeLevels({ datas }: pbSyancCardAwakeData): void {
    // Entries are merged into the maps: a kind that the message doesn't name keeps its level.
    for (const entry of datas) {
      const sign = Number(entry.key);
      this.awkInfo.set(sign, entry);
      this.awkSkillLevel.set(sign, skillLevelAt(sign, entry.val));
    }
    const cardAwake = [...this.awkInfo.values()];
    // The providers get the levels of all kinds, followed by the signs that this message names. It
    // comes before the refresh, so that power is drawn from the new levels.
    AttrProviders.setOwned(awakening, { cardAwake }, ...datas.map(({ key }) => key));
    SysRef.cardMain.refresh();

    const sign = this.card?.Sign;
    // the player may have gone on to a hero of another kind
    if (!datas.some(({ key }) => key === sign)) return;
    // With no further level to show, the window closes.
    if (this.nextOf(sign!)) this.redraw();
    else this.closeMe();
  }

  private levelOf(sign: number): number {
    return this.awkInfo.get(sign)?.val ?? 0;
  }

  private nextOf(sign: number): CardAwakenTpl | undefined {
    // Counts from 0: a kind never awakened asks for level 1, one at level 4 for level 5. Undefined
    // at the top.
    return awakeningAt(sign, this.levelOf(sign) + 1);
  }

  /** Whether a hero can awaken now. */
  checkTips(card: Card): boolean {
    const next = this.nextOf(card.Sign);
    const can =
      next !== undefined &&
      MyLogicData.getLevel() >= next.playerLevel &&
      next.cost.every(({ dwBaseId, dwCount }) => CoinType.getItemNum(dwBaseId) >= dwCount);
    // The dot belongs to the hero that the main frame shows, so checking another leaves it alone.
    // The crystal holds back the dot, but not the returned answer.
    if (card === SysRef.cardMain.Card) RDBinder.sendTip(this, RDType.CARD_AWK_TIP, can && !isInCrystal(card));
    return can;
  }

  /** The awakening skill of one of the player's heroes. */
  skillOf(card: Card): CardSkill | undefined {
    return awakenedSkillOf(card, this.awkSkillLevel.get(card.Sign));
  }

  // ---- the window ----

  override initPanel(): void {
    this.view.btnUp.on('tap', this, () =>
      this.request(CardCmd.REQ_CARD_AWAKE, { belongType: this.card!.Sign }, CardCmd.MSG_CARD_AWAKE),
    );
  }

  override draw(): void {
    const { view } = this;
    const card = this.card!;
    const level = this.levelOf(card.Sign);
    const next = this.nextOf(card.Sign);
    const atTheTop = StrTools.toStr(Text.AT_THE_TOP).slice(0, -1);
    view.boxCard.dataSource = card;
    view.labName.text = card.Name;
    view.boxCP.cp = card.Cp;
    view.labNowLevel.text = level;
    view.labNextLevel.text = next ? next.level : atTheTop;
    // Level 0 may have no row, and the top has no next one; empty lists stand in for both.
    const attrs = AttrType.makeUpgradeAttrArr(
      awakeningAt(card.Sign, level)?.attr ?? [],
      AttrType.arr2Dic(next?.attr ?? []),
    );
    // what a level is the first to bring keeps its place at the next
    attrs.sort((a, b) => a.type - b.type);
    view.listAttr2.array = attrs.map(({ type, value, nextValue }) =>
      riseRow(type, AttrType.toStr(type, value), nextValue === undefined ? atTheTop : AttrType.toStr(type, nextValue)),
    );
    this.drawSkill(card, level);
    view.imgMax.visible = !next;
    view.boxCost.visible = next !== undefined;
    if (next) this.drawCost(next);
  }

  /** The skill as it will be after its next step. */
  private drawSkill({ Sign, Tpl }: Card, level: number): void {
    const { boxSkill, boxAwkSkill, htmlDesc } = this.view;
    const [dwBaseId = 0] = Tpl.awkSkill;
    // Takes the first match in list order, so the steps have to ascend: with steps 3, 6 and 9,
    // level 4 gives 6, and level 9 gives none, which hides the box.
    const step = skillStepsOf(Sign).find((one) => one > level);
    const dwLevel = skillLevelAt(Sign, level) + 1;
    const baseInfo = step ? SkillTpl.peek(dwBaseId)?.[dwLevel] : undefined;
    boxSkill.visible = baseInfo !== undefined;
    if (!baseInfo) return;
    boxAwkSkill.dataSource = { dwBaseId, baseInfo, act: true };
    const when = StrTools.getHtmlStr(`${step}${StrTools.toStr(Text.LEVEL)}：`, Colour.TEXT, FONT_SIZE);
    htmlDesc.html = when + StrTools.formatHTML(baseInfo.effDesc, Colour.TEXT, FONT_SIZE);
  }

  private drawCost({ playerLevel, cost }: CardAwakenTpl): void {
    const { btnUp, labPlayerLevel, labNeedPlayerLevel, listCost } = this.view;
    const level = MyLogicData.getLevel();
    // Grey tells of the player's level alone; items that are lacking show by their colour in the
    // list.
    btnUp.gray = level < playerLevel;
    labPlayerLevel.text = level;
    labPlayerLevel.color = colourOf(level, playerLevel);
    labNeedPlayerLevel.text = `/${playerLevel}`;
    listCost.array = cost.map((item) => {
      // The colour compares the full counts, not the shortened texts: 50 held of 50 is enough, 49
      // is short.
      const held = CoinType.getItemNum(item.dwBaseId);
      const [have, need] = StrTools.inOneUnit(held, item.dwCount);
      return {
        item: { ...item, showCount: false },
        held: { text: have, color: colourOf(held, item.dwCount) },
        needed: `/${need}`,
      };
    });
  }
}

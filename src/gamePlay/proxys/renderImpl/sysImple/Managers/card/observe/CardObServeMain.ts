import type { Id } from '#game/kyr/netconnection/Id';
import { frameOf, type PanelManager } from '#game/kyr/render/PanelManager';
import { UIStage } from '#game/kyr/render/UIStage';
import { yingxiongguanchazhuUI } from '#ui/yingxiongguanchazhuUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { Card, STRANGER } from '../cardBase/Card.ts';
import { skillLevelAt } from '../cardMain/awakenRules.ts';
import { HeroFigure } from '../cardMain/HeroFigure.ts';
import { HeroTab } from '../cardMain/HeroPage.ts';
import { drawHeroHead, fitTabs, PowerFoot } from '../cardMain/heroFrame.ts';
import type { HeroRecord } from '../strength/Hero.ts';
import { CardObServeEquip } from './CardObServeEquip.ts';
import { CardObServeFate } from './CardObServeFate.ts';
import { CardObServeGem } from './CardObServeGem.ts';
import { CardObServePanel } from './CardObServePanel.ts';
import { CardObServeTalent } from './CardObServeTalent.ts';

/** The tabs that are there only once the player himself has their functions. */
const NEEDS = { [HeroTab.FATE]: FunID.FATE, [HeroTab.GEM]: FunID.GEM, [HeroTab.BADGE]: FunID.BADGE };

/**
 * The frame in which a hero is only looked at: another player's, or nobody's. It asks the server nothing. While he is `shown`,
 * `CardTool.openCardCanOper()` keeps the cells and tips that it shares with the player's own heroes from offering anything.
 */
export class CardObServeMain extends ManagerBase<yingxiongguanchazhuUI> {
  /** There is one for as long as the frame is open. */
  card?: Card;
  /** How strong it is with all that its owner has, if that was told: by itself it shows only what it wears. */
  private power?: number;
  figure!: HeroFigure;

  constructor() {
    super(yingxiongguanchazhuUI, { atlas: 'peiyang.json', free: true });
  }

  override initManager(): void {
    const pages = [
      CardObServePanel.getMe(),
      CardObServeEquip.getMe(),
      CardObServeTalent.getMe(),
      CardObServeFate.getMe(),
      CardObServeGem.getMe(),
    ];
    for (const page of pages) page.joinFrame(this);
  }

  openCard(card: Card, page: ManagerBase = CardObServePanel.getMe(), power?: number): void {
    this.card = card;
    this.power = power;
    // lists leave the power of heroes like this one unreckoned
    card.init();
    page.openMe();
    this.redraw();
  }

  override wayBack(): () => void {
    const { card, power } = this;
    return super.wayBack(() => this.openCard(card!, undefined, power));
  }

  /** The hero that the player looks at. Whatever a link has led to from there is about his own again. */
  get shown(): Card | undefined {
    const stage = UIStage.getInstance();
    const leadsOn = (panel: PanelManager) => frameOf(panel) !== this && stage.origins.hasLed(this, panel);
    return this.isOpen && !stage.panelsAbove(this.view).some(leadsOn) ? this.card : undefined;
  }

  /** A hero as a message shows it. What its owner has counts only if that comes with it, as its `playerInfo`. */
  openRecord(record: HeroRecord, owner: Id = STRANGER, power?: number): void {
    const card = new Card(record);
    card.playerOnlyID = owner;
    if (card.isKnown) this.openCard(card, undefined, power);
  }

  /** The level to which the owner has raised the hero's awakening skill, if that is known. */
  get awkSkillLevel(): number | undefined {
    const { Data, Sign } = this.card!;
    const awakening = Data.playerInfo?.cardAwake?.find(({ key }) => key === Sign);
    return awakening && skillLevelAt(Sign, awakening.val);
  }

  /** Its power counts what its owner has, its attributes don't. */
  get isShownAlone(): boolean {
    return this.power !== undefined && this.power > this.card!.Cp;
  }

  override beforeOpen(): boolean {
    return this.card !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    this.figure = new HeroFigure(view.boxModel);
    view.tabCardType.on('change', this, (tab: number) => {
      view.boxMainCP.bottom = tab === HeroTab.GEM || tab === HeroTab.BADGE ? PowerFoot.TALL : PowerFoot.USUAL;
    });
  }

  override afterOpen(): void {
    SysRef.funEntranceManager.hideByCmder(this, true);
  }

  override afterClose(): void {
    this.card = undefined;
    SysRef.funEntranceManager.hideByCmder(this, false);
    // if it has changed meanwhile, the player's own hero below was drawn without what can be done with it
    SysRef.cardMain.refresh();
  }

  override draw(): void {
    const { view } = this;
    const card = this.card!;
    drawHeroHead(view, view.imgCamp, card);
    view.boxCP.cp = this.power ?? card.Cp;
    this.figure.show(card, false);
    for (const [tab, funcId] of Object.entries(NEEDS))
      view.tabCardType.items[Number(tab)]!.visible = SysRef.funcopenManager.sysAvailable(funcId);
    fitTabs(view.tabCardType);
  }
}

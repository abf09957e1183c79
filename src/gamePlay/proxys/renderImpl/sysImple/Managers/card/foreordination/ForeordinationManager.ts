import type { pbDestinyInfo, pbDestinyUpdate } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { sumingUI } from '#ui/sumingUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { AttrProviders } from '../AttrProviders.ts';
import { bagCards } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { sumAttrs } from '../strength/strength.ts';
import { type BondHero, bondAttrs, bondBonus, bondLevelsOf, typesOf } from './bondRules.ts';
import { Colour } from './bondTexts.ts';
import { CardAttrPanel } from './CardAttrPanel.ts';
import { BondChange, ForeordinationCmd } from './ForeordinationCmd.ts';
import { Foreordinationfiltrate } from './Foreordinationfiltrate.ts';
import { ForeordinationTpl } from './ForeordinationTpl.ts';

const COUNT_SIZE = 34;

/** The bonds between heroes: which are active, and the window with all of them. */
export class ForeordinationManager extends ManagerBase<sumingUI> {
  /** The levels of those that are active, by their ids. */
  private infos = new Map<number, number>();
  /** Only bonds that raise one of these attributes are listed, if there are any. */
  private file: readonly number[] = [];

  constructor() {
    super(sumingUI, { atlas: 'zudui.json', free: true });
  }

  override initManager(): void {
    this.listen(ForeordinationCmd.ALL, this.takeAll);
    this.listen(ForeordinationCmd.CHANGED, this.takeOne);
  }

  // ---- what others ask ----

  /** 0 while it isn't active. */
  getLv(id: number): number {
    return this.infos.get(id) ?? 0;
  }

  /** Before heroes are used up: asks whoever would lose a bond with them, but for what those `agreed` already cost. */
  askBefore(usingUp: readonly Card[], goOn: () => void, agreed: readonly Card[] = []): void {
    const without = (gone: readonly Card[]) => this.lostWith(bagCards().filter((card) => !gone.includes(card)));
    const known = without(agreed);
    const lost = without([...agreed, ...usingUp]).filter((bond) => !known.includes(bond));
    this.ask('没有了这些英雄', lost, goOn);
  }

  /** The same before a hero falls to this star, and loses his spirit. */
  askBeforeFall(falling: Card, star: number, goOn: () => void): void {
    const others = bagCards().filter((card) => card !== falling);
    this.ask('回退以后', this.lostWith(others, { sign: falling.Sign, star, spirit: 0 }), goOn);
  }

  private ask(then: string, lost: readonly ForeordinationTpl[], goOn: () => void): void {
    const names = lost.map(({ name }) => `「${name}」`).join('');
    if (names) MessageBox.showMsg(`${then}，宿命${names}会降级或失效，是否继续？`, goOn);
    else goOn();
  }

  private lostWith(cards: readonly Card[], ...fallen: BondHero[]): ForeordinationTpl[] {
    const staying = cards.map(({ Sign: sign, Star: star, pSLevel: spirit }) => ({ sign, star, spirit }));
    const levels = bondLevelsOf([...staying, ...fallen]);
    return ForeordinationTpl.all.filter(({ id }) => (levels[id] ?? 0) < this.getLv(id));
  }

  /** The highest levels first. */
  sorted(rows: readonly ForeordinationTpl[]): ForeordinationTpl[] {
    return rows.toSorted((a, b) => this.getLv(b.id) - this.getLv(a.id));
  }

  /** All attributes that any bond raises, in the order of their types. */
  get arrfile(): number[] {
    return [...new Set(ForeordinationTpl.all.flatMap(typesOf))].sort((a, b) => a - b);
  }

  /** What the player's bonds give, with 0 for what only others would. */
  showArr(): AttrEntry[] {
    return sumAttrs([bondAttrs(AttrProviders.getOwned()), this.arrfile.map((type) => ({ type, value: 0 }))]);
  }

  // ---- what it hears ----

  private takeAll({ infos }: pbDestinyInfo): void {
    this.infos = new Map(infos.map(({ key, val }) => [key, val]));
    this.changed();
  }

  private takeOne({ id, type, lv }: pbDestinyUpdate): void {
    if (type === BondChange.ALIVE) this.infos.set(id, lv);
    else this.infos.delete(id);
    this.changed();
  }

  private changed(): void {
    AttrProviders.setOwned(bondBonus, { destinys: [...this.infos].map(([key, val]) => ({ key, val })) });
    this.redraw();
  }

  // ---- the window ----

  override initPanel(): void {
    this.view.btnFilter.on('tap', this, () => Foreordinationfiltrate.getMe().openPanel(this.file));
    this.view.btnAddition.on('tap', this, this.openAttrPanel);
  }

  override draw(): void {
    const { view, file } = this;
    const { all } = ForeordinationTpl;
    const active = this.infos.size;
    view.listmain.array = this.sorted(
      all.filter((bond) => !file.length || typesOf(bond).some((type) => file.includes(type))),
    );
    view.nums.html =
      StrTools.getHtmlStr(`${active}`, active < all.length ? Colour.FEW : Colour.GOLD, COUNT_SIZE) +
      StrTools.getHtmlStr(`/${all.length}`, Colour.GOLD, COUNT_SIZE);
  }

  override afterClose(): void {
    this.file = [];
  }

  filtrate(types: readonly number[]): void {
    this.file = types;
    this.view.listmain.scrollTo(0);
    this.redraw();
  }

  openAttrPanel(): void {
    CardAttrPanel.getMe().open({ attr: this.showArr() });
  }
}

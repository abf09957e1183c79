import type { pbAmulet } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { KYRRender } from '#game/kyr/render/KYRRender';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import type { CardTpl } from '#game/resource/pattern/CardTpl';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { AttrProviders } from '../AttrProviders.ts';
import { CardCmd } from '../CardCmd.ts';
import { getTpl } from '../heroTables.ts';
import { godHoodIn, gradeIn, type Hero, type HeroRecord, levelIn, tasksIn, toHero } from '../strength/Hero.ts';
import { skillsOfStar } from '../strength/innateSkills.ts';
import { powerOf } from '../strength/strength.ts';
import type { Skill } from '../strength/Way.ts';
import { holdOn } from './holds.ts';
import { isInTeam, MAIN_TEAM } from './lineUps.ts';

/** The id of a hero that the player doesn't have, but that is shown as it would be if he did. */
const AS_IF_OWN = -100;
/** The owner of a hero about whom nothing is known: nothing that the player has makes it stronger. */
export const STRANGER = -1;

export interface CardSkill extends Skill {
  baseInfo: SkillTpl;
  /** The grade from which a hero has it, and whether this one does. */
  grade: number;
  act: boolean;
  card: Card;
}

/** How a hero stands in a trial that goes on over several battles. */
export interface HireInfo {
  hero: HeroRecord;
  hpnow: number;
  hpMax: number;
  /** Who has lent it; 0 for the player's own. */
  hireOnlyId: Id;
  hireScoreVal?: Id;
  /** Its hit points as its line-up has them. */
  hprate?: number;
}

interface Strength {
  attrs: readonly AttrEntry[];
  power: number;
  revision: number;
}

/** How a hero stands in a contest in which each has only so many actions. */
export interface Service {
  lock?: boolean;
  /** The actions that it has used, and has in all. */
  resVal?: number;
  maxVal?: number;
}

/**
 * A hero: one of the player's, which lives in the hero bag, or one that a screen makes to show it. Making one costs next to
 * nothing: attributes and power are worked out when somebody asks.
 */
export class Card {
  /** Its neighbours as the hero bag shows them. */
  Prev?: Card;
  Next?: Card;
  /** Whether its cell has a red dot. */
  Tip = false;
  locked = false;
  disposed = false;
  isRobot = false;
  ext?: HireInfo;
  /** How it stands in the contest for the mines, and in the guild war. */
  draVein?: Service & { assist?: boolean };
  clanWar?: Service & { resTmpVal?: number; dispatch?: boolean };
  /** For one mode only it is lent by a friend, or by the mode itself. */
  aid?: boolean;
  limit?: boolean;
  /** As in `ext`, for one that has none. */
  hprate?: number;

  private record: HeroRecord = {};
  private baseTpl?: BaseStarTpl;
  private tpl?: CardTpl;
  private owner: Id = 0;
  private asHero?: Hero;
  private firstAttrs?: readonly AttrEntry[];
  /** As it was last worked out, and with which revision of the providers. */
  private known?: Strength;
  /** Its power stays 0 until somebody reads its attributes. */
  private dormant: boolean;

  /** It needs a record, or the row of a hero. */
  constructor(record?: HeroRecord | null, tpl?: CardTpl | null, skipInit = false) {
    this.Data = record ?? {};
    this.tpl = tpl ?? this.tpl;
    this.dormant = !record || Boolean(record.noInit) || skipInit;
    if (record) this.initEquipObj();
  }

  // ---- who it is ----

  get Data(): HeroRecord {
    return this.record;
  }
  set Data(record: HeroRecord) {
    if (record.cardid !== this.record.cardid) {
      this.baseTpl = getTpl(record.cardid ?? 0, true);
      this.tpl = getTpl(this.baseTpl?.sign ?? 0);
    }
    this.record = record;
    this.asHero = undefined;
    this.known = undefined;
  }

  /** As the rules of growth know it. */
  get hero(): Hero {
    this.asHero ??= toHero({ cardid: this.Sign, ...this.record });
    return this.asHero;
  }

  /** Whether the tables know it. Of one that they don't, nothing but its record may be asked. */
  get isKnown(): boolean {
    return this.tpl !== undefined;
  }
  get Tpl(): CardTpl {
    return this.tpl!;
  }
  get BaseTpl(): BaseStarTpl {
    return this.baseTpl!;
  }

  get playerOnlyID(): Id {
    return this.owner || (MyLogicData.data?.OnlyId ?? 0);
  }
  set playerOnlyID(owner: Id) {
    this.owner = owner;
    this.known = undefined;
  }

  /** It belongs to another player. */
  get isOthers(): boolean {
    return this.playerOnlyID !== (MyLogicData.data?.OnlyId ?? 0);
  }

  /** Its kind at its star. */
  get CardID(): number {
    return this.record.cardid ?? 0;
  }
  /** This very hero; 0 if it is nobody's. */
  get OnlyID(): Id {
    return this.record.cardonlyid ?? 0;
  }
  get Sign(): number {
    return this.Tpl.sign;
  }
  get Name(): string {
    return this.Tpl.name;
  }
  get Camp(): number {
    return this.Tpl.camp;
  }
  get Job(): number {
    return this.Tpl.job;
  }
  get JobName(): string {
    return this.Tpl.pos;
  }
  get Head(): string {
    return this.Tpl.icon || '';
  }
  /** Its figure in battles, and on its own page. */
  get ModelUI(): number {
    return this.Tpl.sceneModel;
  }
  get bigModel(): number {
    return this.Tpl.uiModel;
  }

  // ---- how far it has come ----

  /** 0 if its record names none. */
  get Level(): number {
    return levelIn(this.record);
  }
  /** Its grade. */
  get Insqua(): number {
    return gradeIn(this.record);
  }
  get Star(): number {
    return this.baseTpl?.star ?? this.record.star ?? 0;
  }
  /** A bit for each task of its star that is done. */
  get Task(): number {
    return tasksIn(this.record);
  }
  /** The level of the spirit that it possesses. */
  get pSLevel(): number {
    return this.record.spiritlv ?? 0;
  }
  /** Levels beyond the limit. */
  get limitoverlv(): number {
    return this.record.limitoverlv ?? 0;
  }

  get showSkills(): CardSkill[] {
    return skillsOfStar(this.CardID).map((skill) => ({
      ...skill,
      baseInfo: SkillTpl.get(skill.dwBaseId)![skill.dwLevel]!,
      act: !this.OnlyID || this.Insqua >= skill.grade,
      card: this,
    }));
  }

  // ---- what it wears ----

  get tskill() {
    return this.record.juexue ?? [];
  }
  /** Each at the index of its socket. */
  get rune(): (pbAmulet | undefined)[] {
    const bySocket: pbAmulet[] = [];
    for (const rune of this.record.amulets ?? []) bySocket[rune.pos] = rune;
    return bySocket;
  }
  get gems() {
    return this.record.gemstones ?? [];
  }
  get awkGems() {
    return this.record.awakenstone ?? [];
  }
  get grimoires() {
    return this.record.book ?? [];
  }
  get badges() {
    return this.record.badges ?? [];
  }
  /** The potions that it has drunk. */
  get Pellet() {
    return this.record.danyao ?? [];
  }
  get Fates() {
    return this.record.fates ?? [];
  }
  /** The treasure that is its alone. */
  get Jewel() {
    return this.record.zhuanshu ?? null;
  }
  get godHood() {
    return godHoodIn(this.record);
  }

  /** Lets the features whose things it wears complete them. */
  initEquipObj(): void {}

  refreshRune({ data }: { data: pbAmulet }): void {
    const amulets = (this.record.amulets ?? []).map((worn) => (worn.onlyid === data.onlyid ? data : worn));
    this.Data = { ...this.record, amulets };
    if (this.countsAsOwn) AttrProviders.refreshCardAttr(this.OnlyID);
  }

  // ---- how strong it is ----

  /** All of its attributes, with those that formulas make of the others. */
  get Attrs(): readonly AttrEntry[] {
    this.dormant = false;
    return this.strength.attrs;
  }

  /** Its combat power. */
  get Cp(): number {
    return this.dormant ? 0 : this.strength.power;
  }

  /** Cheap to ask for, and never stale. */
  private get strength(): Strength {
    if (this.known?.revision !== this.revision) {
      const attrs = this.countsAsOwn
        ? AttrProviders.getInsAttrByCard(this)
        : AttrProviders.getInsAttrs(this.isSomebodys ? this : this.bare);
      this.known = { attrs, power: powerOf(attrs), revision: this.revision };
    }
    return this.known;
  }

  /** What it has without anything that it wears or that its owner has, before the formulas. */
  get initAttrs(): AttrEntry[] {
    return AttrProviders.getInsAttrs(this.bare, false);
  }

  /** Its attributes as they were when they were first asked for with this record. */
  get initedAttr(): readonly AttrEntry[] {
    this.firstAttrs ??= this.Attrs;
    return this.firstAttrs;
  }

  init(): void {
    this.dormant = false;
    this.firstAttrs = undefined;
    this.known = undefined;
  }

  /** The id of a hired hero is a text. */
  private get isSomebodys(): boolean {
    return typeof this.OnlyID === 'string' || this.OnlyID > 0;
  }

  private get countsAsOwn(): boolean {
    return this.OnlyID === AS_IF_OWN || (this.isSomebodys && !this.isOthers);
  }

  private get bare(): HeroRecord {
    return { cardid: this.CardID || this.Sign, lev: this.Level, insqua: this.Insqua, task: this.Task, star: this.Star };
  }

  /** With the same record and the same revision, its attributes are the same. */
  get revision(): number {
    return this.countsAsOwn ? AttrProviders.revisionOf(this.OnlyID) : 0;
  }

  // ---- its life in the hero bag ----

  /** Whether it stands in the player's main line-up. Another player's hero may have the id of one that does. */
  get inTeam(): boolean {
    return !this.isOthers && isInTeam(this.OnlyID, MAIN_TEAM);
  }

  refreshCardData(record: HeroRecord): void {
    this.Data = record;
    if (this.countsAsOwn) AttrProviders.refreshCardAttr(this.OnlyID);
    this.initEquipObj();
    this.init();
    if (this.OnlyID) KYRRender._this.logicCommandHandler(CardCmd.CARD_REFRESH, { onlyid: this.OnlyID });
  }

  /** The `Hold` that keeps it from being used up, 0 if none does. `tell` says it to the player, with the way out. */
  disOper(tell = false, tolerated?: readonly number[] | null): number {
    return holdOn(this, tell, tolerated ?? []);
  }

  dispose(): void {
    if (this.Prev) this.Prev.Next = this.Next;
    if (this.Next) this.Next.Prev = this.Prev;
    this.disposed = true;
  }
}

import type { Id } from '#game/kyr/netconnection/Id';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { type AttrDic, AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { Framework } from '#vesk/framework/Framework';
import { Logger } from '#vesk/tools/log/Logger';
import { Camp } from './Camp.ts';
import type { Card } from './cardBase/Card.ts';
import { Job } from './Job.ts';
import { baseAttrsOf } from './strength/baseAttrs.ts';
import { type Hero, type HeroRecord, toHero } from './strength/Hero.ts';
import { allWays, attrsOfSkills, sumAttrs, withMeta } from './strength/strength.ts';
import type { KeyKind, Owner, Skill, Way } from './strength/Way.ts';
import { joinOwned } from './strength/Way.ts';

type Attrs = readonly AttrEntry[];
type Rule<Result> = (hero: Hero, owner: Owner) => Result;

interface Provider {
  kind: KeyKind;
  name: string;
  rule: Rule<Attrs>;
  /** What it gives by key, and for whom that was worked out. A key that is stale isn't here. */
  cached: Map<Id, { list: Attrs; hero: Hero }>;
}

const KEY_OF: Record<KeyKind, (hero: Hero) => Id> = {
  [AttrDisType.ALL_CARD]: () => 0,
  [AttrDisType.CARD_BASE]: ({ sign }) => sign,
  [AttrDisType.CARD_INS]: ({ cardonlyid }) => cardonlyid,
  [AttrDisType.CAMP]: ({ camp }) => camp,
  [AttrDisType.JOB]: ({ job }) => job,
};

/** Who adds to heroes: to the player's own, and to those that are only shown. */
class Registry {
  readonly ownAttrs = new Map<object, Provider>();
  readonly ownSkills = new Map<object, Rule<readonly Skill[]>>();
  readonly shownAttrs = new Set<Rule<Attrs>>();
  readonly shownSkills = new Set<Rule<readonly Skill[]>>();

  constructor() {
    for (const way of allWays()) {
      const { kind, name, attrs, skills } = way;
      if (attrs) {
        this.ownAttrs.set(way, { kind, name, rule: attrs, cached: new Map() });
        this.shownAttrs.add(attrs);
      }
      if (skills) {
        this.ownSkills.set(way, skills);
        this.shownSkills.add(skills);
      }
    }
  }
}

let made: Registry | undefined;
const registry = () => (made ??= new Registry());

/** What the player has that makes all of his heroes stronger. */
let owned: Owner = {};
/** The same by ways, as text: features tell it whenever they hear from the server, and mostly nothing has changed. */
const told = new Map<Way, string>();
/** How often something went stale: that may be several heroes', and that is one hero's. */
let changesToMany = 0;
const changesTo = new Map<Id, number>();

const isCard = (source: Card | HeroRecord): source is Card => 'Data' in source;
const heroIn = (source: Card | HeroRecord): Hero => (isCard(source) ? source.hero : toHero(source));
const ownerIn = (source: Card | HeroRecord): Owner => (isCard(source) ? source.Data : source).playerInfo ?? {};

function keysMeant(kind: KeyKind, key: Id): readonly Id[] {
  if (kind === AttrDisType.ALL_CARD) return [0];
  if (kind === AttrDisType.CAMP && key === Camp.ALL) return Camp.campArr;
  return kind === AttrDisType.JOB && key === Job.NONE ? Job.FORMATSORT : [key];
}

function noteChange(onlyId?: Id): void {
  if (onlyId === undefined) changesToMany++;
  else changesTo.set(onlyId, (changesTo.get(onlyId) ?? 0) + 1);
}

function total(parts: readonly Attrs[], meta: boolean): AttrEntry[] {
  return meta ? withMeta(sumAttrs(parts)) : sumAttrs(parts);
}

/**
 * Works out the attributes of heroes, and remembers what each provider gives to the player's own until that is said to be
 * stale. Every `Way` is a provider by itself; the `bind…` are for what the world has no part in.
 */
export const AttrProviders = {
  bindBounsAttrByCard(rule: Rule<Attrs>, provider: object, kind: KeyKind, name = '未知'): void {
    registry().ownAttrs.set(provider, { kind, name, rule, cached: new Map() });
    noteChange();
  },

  bindSkillAttrByCard(rule: Rule<readonly Skill[]>, provider: object): void {
    registry().ownSkills.set(provider, rule);
    noteChange();
  },

  bindBounsAttr(rule: Rule<Attrs>): void {
    registry().shownAttrs.add(rule);
  },

  bindSkillAttr(rule: Rule<readonly Skill[]>): void {
    registry().shownSkills.add(rule);
  },

  // ---- what has changed ----

  /** What the player has, as ways are handed it. */
  getOwned: (): Owner => owned,

  /** The player has this of what a way reads. If any of it is new, heroes are worked out anew: those of the keys, or all. */
  setOwned(way: Way, fields: Owner, ...keys: readonly Id[]): void {
    owned = joinOwned(owned, fields);
    const text = JSON.stringify(fields);
    if (text === told.get(way)) return;
    told.set(way, text);
    for (const key of keys) AttrProviders.sendAttrChange(way, key);
    if (keys.length) return;
    registry().ownAttrs.get(way)?.cached.clear();
    noteChange();
  },

  /** Several ways go by the player's level, so a new one makes everything stale. */
  setPlayerLevel(playerlv: number): void {
    if (playerlv === owned.playerlv) return;
    owned = { ...owned, playerlv };
    for (const { cached } of registry().ownAttrs.values()) cached.clear();
    noteChange();
  },

  /** What a provider gives for a key is stale. It is worked out when somebody next asks. */
  sendAttrChange(provider: object, key: Id = 0): void {
    const entry = registry().ownAttrs.get(provider);
    if (!entry) return;
    for (const stale of keysMeant(entry.kind, key)) entry.cached.delete(stale);
    noteChange(entry.kind === AttrDisType.CARD_INS ? key : undefined);
  },

  /** All that is one hero's alone is stale. */
  refreshCardAttr(onlyId: Id): void {
    for (const { kind, cached } of registry().ownAttrs.values())
      if (kind === AttrDisType.CARD_INS) cached.delete(onlyId);
    noteChange(onlyId);
  },

  /** A number that stays the same for as long as nothing of this hero's goes stale. */
  revisionOf: (onlyId: Id): number => changesToMany + (changesTo.get(onlyId) ?? 0),

  // ---- the player's own heroes ----

  /** `base` stands in for the hero's level, grade and star: to show what a step would bring. */
  getInsAttrByCard(card?: Card, base?: Card | HeroRecord | null, meta = true, debug = false): AttrEntry[] {
    if (!card) return [];
    const bySkills = AttrProviders.getSkillAttrByCard(card);
    if (debug) Logger.getMe().debug(`技能：${JSON.stringify(bySkills)}`);
    return total([baseAttrsOf(heroIn(base ?? card)), bySkills, AttrProviders.getBounsAttrByCard(card, debug)], meta);
  },

  getSkillAttrByCard: ({ hero }: Card): AttrEntry[] =>
    attrsOfSkills([...registry().ownSkills.values()].flatMap((rule) => rule(hero, owned))),

  getBounsAttrByCard({ hero }: Card, debug = false): AttrEntry[] {
    const { isDebug } = Framework.getInstance();
    const lists = [...registry().ownAttrs.values()].map(({ kind, name, rule, cached }) => {
      const key = KEY_OF[kind](hero);
      const known = cached.get(key);
      // a preview may have the id of the hero that it stands for, and wear something else
      const fits = known && (kind !== AttrDisType.CARD_INS || known.hero === hero);
      const list = fits ? known.list : rule(hero, owned);
      if (!fits) cached.set(key, { list, hero });
      if (debug && list.length) Logger.getMe().debug(`${name}：${JSON.stringify(list)}`);
      if (isDebug && list.length) Logger.getMe().debug(`attrDebug:${name}_${JSON.stringify(list)}`);
      return list;
    });
    return sumAttrs(lists);
  },

  // ---- heroes that are only shown: another player's, or nobody's ----

  getInsAttrs(source: Card | HeroRecord, meta = true): AttrEntry[] {
    const { getSkillAttr, getBounsAttr } = AttrProviders;
    const hero = heroIn(source);
    return total([baseAttrsOf(hero), getSkillAttr(source, hero), getBounsAttr(source, hero)], meta);
  },

  getSkillAttr(source: Card | HeroRecord, hero = heroIn(source)): AttrEntry[] {
    return attrsOfSkills([...registry().shownSkills].flatMap((rule) => rule(hero, ownerIn(source))));
  },

  getBounsAttr(source: Card | HeroRecord, hero = heroIn(source)): AttrEntry[] {
    return sumAttrs([...registry().shownAttrs].map((rule) => rule(hero, ownerIn(source))));
  },

  // ---- either ----

  getBaseAttr: (source: Card | HeroRecord, meta = false): AttrDic =>
    AttrType.toDic(total([baseAttrsOf(heroIn(source))], meta)),

  getAttrs: attrsOfSkills,
  dic2Arr: (attrs: AttrDic): AttrEntry[] => Object.values(attrs),
};

// A report in words.
import type {
  pbCardObjOnMap,
  pbEffectDetail,
  pbFightResult,
  pbSingletarget,
  pbTargets,
} from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getTpl } from '../card/heroTables.ts';
import { ActionType, BuffUpdateType, CombatCardType, ResolveEffType, Side } from '../combat/CombatConst.ts';
import { DmgType } from '../combat/DmgType.ts';
import { isOfShield, resultsOf, roundsOf } from '../combat/report.ts';
import { skillRow, statusRow } from '../combat/skillRows.ts';
import { getRelicTpl } from '../relic/tpl/RelicTpl.ts';

interface RoundRow {
  isRound: true;
  info: { round: string; liveNum: string };
}
export interface LineRow {
  isRound?: false;
  /** It follows from the line before it, and is indented. */
  subType: boolean;
  info: Line;
}
export type LogRow = RoundRow | LineRow;

const EntryKind = { SKILL: 1, STATUS: 2 } as const;

const Text = {
  CAST: 282,
  HIT: 283,
  CRIT: 285,
  ABSORBED: 286,
  DIED: 288,
  HEALED: 289,
  REVIVED: 291,
  LEECHED: 292,
  STATUS_GAINED: 933,
  STATUS_LOST: 934,
  SHIELD_BROKEN: 935,
  SHIELD_GAINED: 936,
  KIND_WORDS: 938,
  LASTING: 943,
  SUMMONED: 1049,
  DISMISSED: 1050,
} as const;

/**
 * A finished text; `side` travels along because the cell picks its marker by it.
 */
interface Line {
  str: string;
  side: number;
}

interface Unit {
  side: number;
  name: string;
  type: number;
  /** A relic has none. */
  hp?: number;
  /**
   * Kept apart from `hp`, since shield results carry the shield's own final value.
   */
  shield: number;
  /** Its latest death has been told. */
  isFallen?: boolean;
}

/** The skill or status that a result came of. */
interface Cause {
  /**
   * One of EntryKind. It counts from 1, so `kind - 1` is the index into `kindWords`.
   */
  kind: number;
  row?: { name: string; changeDesc?: number };
}

const { HERO, MONSTER, SUMMON, GODWEAPON } = CombatCardType;

const getInfoColor = (side: number): string => (side === Side.LEFT ? 'bc4856' : '3f759d');

/**
 * One Log serves all rounds, because hit points, shields and deaths carry over from round to
 * round. The rounds must therefore be told in order, and each just once.
 */
export function logRows(report: pbFightResult): LogRow[] {
  const log = new Log();
  const rounds = roundsOf(report);
  log.register(report.carobjs);
  return rounds.flatMap(({ roundindex, before, infos }): LogRow[] => {
    // Units that appear during the round are entered before any of it is told; otherwise the lines
    // of a fresh summon would be dropped for want of a unit.
    log.register([...before, ...infos].flatMap(({ objsChange }) => objsChange));
    const lines = [...log.tell(before), ...log.tell(infos)];
    // `liveNum` is read after both calls of `tell`, so the head of a round counts those who still
    // stand at its end.
    return [{ isRound: true, info: { round: `${roundindex}/${rounds.length}`, liveNum: log.liveNum } }, ...lines];
  });
}

/** Follows a report from its start: a result tells only where hit points end up, and a line also says where they were. */
class Log {
  private readonly units = new Map<number, Unit>();
  private readonly kindWords = StrTools.toStr(Text.KIND_WORDS).split('|');
  private rows: LineRow[] = [];
  /** Whether the latest entry is a skill's, and whether the latest skill still gathers its results under itself. */
  private afterSkill = false;
  private attaching = false;

  register(objects: readonly pbCardObjOnMap[]): void {
    for (const { tmpid, side, cardType: type, cardid, cardstar, belongtype, nowhp } of objects) {
      // The first entry stays. From then on `follow` keeps the hit points, and a repeated object
      // would overwrite them with its own `nowhp`.
      if (this.units.has(tmpid)) continue;
      if (type === GODWEAPON) {
        // Without `hp` a relic can act and be named, but `follow` passes over it and it never
        // counts as living or dead.
        this.units.set(tmpid, { side, type, name: getRelicTpl(cardid, cardstar)?.name ?? '', shield: 0 });
      } else if (type === HERO || type === MONSTER || type === SUMMON) {
        this.units.set(tmpid, { side, type, name: getTpl(belongtype)?.name ?? '', hp: Number(nowhp), shield: 0 });
      }
    }
  }

  /**
   * Summons and relics don't count: three heroes on the left, one of them at 0, and two monsters
   * on the right give "2VS2".
   */
  get liveNum(): string {
    const living = [...this.units.values()].filter(({ type, hp }) => hp && type !== SUMMON);
    return [Side.LEFT, Side.RIGHT].map((side) => living.filter((unit) => unit.side === side).length).join('VS');
  }

  /**
   * Starts a fresh list and forgets the last skill, so the first line of a phase can't hang under
   * one of the phase before. The units keep their state.
   */
  tell(details: readonly pbEffectDetail[]): LineRow[] {
    this.rows = [];
    this.afterSkill = false;
    this.attaching = false;
    for (const detail of details) {
      const actor = this.units.get(detail.tmpid);
      if (actor) this.tellDetail(actor, detail);
      // also what makes no line, such as a splash, counts for the lines after it, and may have killed somebody
      const results = resultsOf(detail);
      // Results that were told above are followed again here. That does no harm, since `follow`
      // sets final values and adds nothing up.
      for (const result of results) this.follow(result);
      for (const { tmpid } of results) this.tellDeath(this.units.get(tmpid));
    }
    return this.rows;
  }

  // ---- what stands under what ----

  private tellDetail(actor: Unit, detail: pbEffectDetail): void {
    const { detailType } = detail;
    if (detailType === ActionType.STATUS) this.tellStatus(actor, detail);
    else if (detailType === ActionType.SKILL || detailType === ActionType.NONE) this.tellSkill(actor, detail);
    else if (detailType === ActionType.ADD_CRET || detailType === ActionType.DEL_CRET) {
      this.write(summonLine(actor, detail), this.attaching && this.afterSkill);
      this.afterSkill = true;
    }
  }

  private tellSkill(actor: Unit, { id, lev, infos }: pbEffectDetail): void {
    const row = skillRow(id, lev);
    // A set `reportShow` hides the cast, and so does a missing row; the results below are told all
    // the same.
    if (row && !row.reportShow) {
      this.write(line(actor, Text.CAST, row.name), false);
      this.afterSkill = true;
    }
    this.attaching = true;
    for (const targets of infos) {
      // A hidden skill hangs its results under an earlier entry. If it opens the phase there is
      // none: its first result stands unindented, `attaching` turns false, and the rest of this
      // skill's targets stay unindented too.
      const attached: boolean = this.attaching && this.afterSkill;
      if (!attached && !targets.target?.damagemask) continue;
      this.tellTargets(targets, { kind: EntryKind.SKILL, row }, attached);
      this.attaching = attached;
      this.afterSkill = true;
    }
  }

  private tellStatus(actor: Unit, detail: pbEffectDetail): void {
    const row = statusRow(detail.id, detail.lev);
    // An update needs a text of its own in `changeDesc`; any other change is told unless
    // `reportShow` is set.
    if (!row || (detail.changeType === BuffUpdateType.UPDATE ? !row.changeDesc : row.reportShow)) return;
    const cause = { kind: EntryKind.STATUS, row };
    // With no results the gain, change or loss itself is the line; with results, they take its
    // place.
    if (!detail.infos.length) this.write(this.statusLine(actor, detail, cause), this.afterSkill);
    for (const targets of detail.infos) this.tellTargets(targets, cause, this.afterSkill);
  }

  private tellTargets({ target, triggerTargets }: pbTargets, cause: Cause, attached: boolean): void {
    if (target) this.tellResult(target, cause, attached);
    let trigger = cause;
    for (const result of triggerTargets) {
      if (result.effecttype !== ResolveEffType.NORMAL) {
        // Such a result makes no line, but the next line about this unit must start from its new
        // values.
        this.follow(result);
        continue;
      }
      // The new cause also holds for the results after it, until another `markindex` replaces it.
      if (result.markindex) trigger = { kind: EntryKind.STATUS, row: statusRow(result.markindex, 1) };
      this.tellResult(result, trigger, true);
    }
    // a shield that took its part of the blow comes before the death
    for (const { tmpid } of target ? [target, ...triggerTargets] : triggerTargets)
      this.tellDeath(this.units.get(tmpid));
  }

  private tellResult(result: pbSingletarget, cause: Cause, attached: boolean): void {
    const unit = this.units.get(result.tmpid);
    if (!unit) return;
    // The line has to be built before `follow`, which overwrites the old value. From 500 hit
    // points, a `changehp` of -120 and a `finalhp` of 380 give 120, 500 and 380; then `hp` becomes
    // 380.
    this.write(this.resultLine(unit, result, cause), attached);
    this.follow(result);
  }

  private tellDeath(unit?: Unit): void {
    if (!unit) return;
    const isDead = unit.hp === 0;
    if (isDead && !unit.isFallen) this.write(line(unit, Text.DIED), this.rows.length > 0);
    // Cleared once the unit has hit points again, so a second death after a revival is told as
    // well.
    unit.isFallen = isDead;
  }

  private write(info: Line | undefined, subType: boolean): void {
    if (info?.str) this.rows.push({ subType, info });
  }

  private follow(result: pbSingletarget): void {
    const unit = this.units.get(result.tmpid);
    if (unit?.hp === undefined || result.effecttype === ResolveEffType.SHARE_PAIN_PUPPET) return;
    // Shield results come first because their `finalhp` is not the unit's hit points and must not
    // reach `hp`.
    if (DmgType.hasType(result.damagemask, DmgType.SHIELD_DEL)) unit.shield = 0;
    else if (isOfShield(result)) unit.shield = Number(result.finalhp);
    else if (result.changehp) unit.hp = Number(result.finalhp);
  }

  // ---- the words ----

  private statusLine(unit: Unit, { changeType, cd }: pbEffectDetail, { row }: Required<Cause>): Line | undefined {
    switch (changeType) {
      case BuffUpdateType.ADD:
      case BuffUpdateType.MERGE:
        return line(unit, Text.STATUS_GAINED, row.name, duration(cd));
      case BuffUpdateType.UPDATE:
        // The row names its own text. The three blanks hold the places that `hpLine` fills with
        // the amount and the hit points before and after, so the name and kind land where such
        // texts expect them.
        return line(unit, row.changeDesc ?? 0, '', '', '', row.name, this.kindWords[EntryKind.STATUS - 1]);
      case BuffUpdateType.DELETE:
        return line(unit, Text.STATUS_LOST, row.name);
      default:
        return undefined;
    }
  }

  private resultLine(unit: Unit, result: pbSingletarget, { kind, row }: Cause): Line | undefined {
    const { damagemask, changehp, finalhp } = result;
    const { hp, shield } = unit;
    const is = (flag: number) => DmgType.hasType(damagemask, flag);
    const amount = Math.abs(Number(changehp));
    const hpLine = (text: number) => line(unit, text, amount, hp, finalhp, row?.name, this.kindWords[kind - 1]);
    // The order decides when a mask matches several flags: a critical hit that is also NORMAL is
    // told as critical.
    if (is(DmgType.SHIELD_DEL)) return line(unit, Text.SHIELD_BROKEN, shield, 0);
    if (is(DmgType.SHIELD)) {
      // From a shield of 100, a final value of 250 is a gain, and one of 60 means that it absorbed
      // part of a blow.
      return shield < Number(finalhp)
        ? line(unit, Text.SHIELD_GAINED, shield, finalhp)
        : line(unit, Text.ABSORBED, amount, row?.name, shield, finalhp);
    }
    if (is(DmgType.CRIT)) return hpLine(Text.CRIT);
    // Healing by 300 that ends at 300 began at 0, so it is told as a revival.
    if (is(DmgType.HEAL)) return finalhp === changehp ? line(unit, Text.REVIVED, finalhp) : hpLine(Text.HEALED);
    if (is(DmgType.BUFF)) return hpLine(Text.HIT);
    if (is(DmgType.LEECH)) return hpLine(Text.LEECHED);
    if (is(DmgType.NORMAL)) return hpLine(Text.HIT);
    // A status may change hit points without any flag; its own `changeDesc` then words the line.
    // Other unflagged results get none.
    return kind === EntryKind.STATUS && !damagemask ? hpLine(row?.changeDesc ?? 0) : undefined;
  }
}

/** Every text begins with somebody's colour and name. */
function line({ side, name }: Unit, text: number, ...values: unknown[]): Line {
  return { str: StrTools.toStr(text, [getInfoColor(side), name, ...values]), side };
}

/**
 * A count of 0 or less is put in words instead of a number.
 */
const duration = (rounds: number) => (rounds > 0 ? rounds : StrTools.toStr(Text.LASTING));

function summonLine(unit: Unit, { detailType, cd }: pbEffectDetail): Line | undefined {
  if (unit.type !== SUMMON) return undefined;
  return detailType === ActionType.ADD_CRET ? line(unit, Text.SUMMONED, duration(cd)) : line(unit, Text.DISMISSED);
}

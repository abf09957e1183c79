/*
 * Keeps track of who fights and on which stage, and brings fighters on, moves them and takes them
 * off. The constructor notes every object of the report, place() sets up the grids and the first
 * fighters, and later changes come through the respawn, move and despawn methods. Fighters are set
 * down by put and taken off by deleteCret, which keep stageDic in step with what the stages hold.
 * Grid objects live in a map of their own and occupy nothing. Where the battle has a groupBoss,
 * the foes who aren't bosses share one bar, whose sums are worked out anew from the stages at each
 * refresh.
 */
import { ease } from '#engine';
import type { pbCardObjOnMap, pbEffectDetail } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { CombatTween } from '#gamePlay/proxys/avatarImpl/animation/CombatTween';
import type { PlayerRole } from '#gamePlay/proxys/avatarImpl/role/PlayerRole';
import type { CombatUnit } from '#gamePlay/proxys/logicImpl/CombatUnit';
import { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { Role } from '#gamePlay/proxys/logicImpl/Role';
import type { zhandouUI } from '#ui/zhandouUI';
import { Framework } from '#vesk/framework/Framework';
import { Logger } from '#vesk/tools/log/Logger';
import { ModelType } from '../../card/ModelType.ts';
import { CombatCardType, CombatConst, GP_MAX_RAGE, Side } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import { changesBar, detailsOf, isOfShield, resultsOf } from '../report.ts';
import { skillRow } from '../skillRows.ts';
import { unitOf } from '../unitOf.ts';
import type { Battle } from './Battle.ts';

const RUN_IN = { way: 200, ms: 600 };

/**
 * The position in the array is the place's number, which stageAt relies on. The cast to 0 only
 * satisfies the type check on the field's name; at run time i goes through all places.
 */
export const stagesOf = (view: zhandouUI, isFoe: boolean): CombatStage[] =>
  Array.from({ length: CombatConst.TROOPS_NUM }, (_, i) => view[`box${isFoe ? 'Tar' : 'Self'}Stage${i as 0}`]);

const isFoe = ({ side }: pbCardObjOnMap) => side !== Side.LEFT;

function tellPlace(stage?: CombatStage): void {
  if (stage && Framework.getInstance().isDebug) SendMsgTools.message(`刷新到位置：${stage.index}`);
}

/** Who takes part in a battle, and where each of them stands. */
export class Units {
  /** Every object of the report, also those that come later. */
  readonly cardDic = new Map<number, CombatUnit>();
  /** Who is on the field. */
  readonly stageDic = new Map<number, CombatStage>();
  /** The objects that stand for a place itself. */
  private readonly gridDic = new Map<number, CombatStage>();
  /**
   * Own side first, foes second: stageAt and refreshPool pick by that order.
   */
  private readonly sides: readonly [CombatStage[], CombatStage[]];
  /** The hit points of all foes together, where they share one bar. */
  private bossCret?: Cret;

  constructor(private readonly battle: Battle) {
    const { report, view } = battle;
    this.sides = [stagesOf(view, false), stagesOf(view, true)];
    for (const object of [...report.carobjs, ...detailsOf(report).flatMap(({ objsChange }) => objsChange)]) {
      // The first object with an id wins, so the opening line-up takes precedence over later
      // changes that carry the same id.
      if (!this.cardDic.has(object.tmpid)) this.cardDic.set(object.tmpid, unitOf(object));
    }
  }

  getCardObj(tmpid: number): CombatUnit | undefined {
    return this.cardDic.get(tmpid);
  }

  getCombatStage(tmpid: number): CombatStage | undefined {
    // Fighters are looked for first; only an id that nobody on the field has is taken for a place.
    return this.stageDic.get(tmpid) ?? this.gridDic.get(tmpid);
  }

  stageAt(index: number, onRight: boolean): CombatStage | undefined {
    // Gives undefined for a place number outside the row, which callers have to check.
    return this.sides[onRight ? 1 : 0][index];
  }

  /** One of the two sides has lost everybody for good: whatever still comes has no meaning any more. */
  get isDecided(): boolean {
    const inPlay = [...this.stageDic.values()].filter(({ cret }) => cret && this.battle.results.isInPlay(cret));
    // True as soon as either side has nobody in play, so also while the field is still empty: with
    // two of ours and no foe left, the search for a foe fails and that is enough.
    return [true, false].some((isFoe) => !inPlay.some((one) => one.isFoe === isFoe));
  }

  isGrid(tmpid: number): boolean {
    return this.gridDic.has(tmpid);
  }

  /** The skill of a detail, as it looks in its caster's skin. */
  skillOf({ id, lev, tmpid }: pbEffectDetail): SkillTpl | undefined {
    // The skin's skillIDOff goes into the lookup; a caster who isn't in cardDic simply has none.
    return skillRow(id, lev, this.getCardObj(tmpid)?.fashionTpl?.skillIDOff);
  }

  // ---- coming and going ----

  /** Both sides run in. */
  place(): void {
    const { carobjs, gridobjs } = this.battle.report;
    // Grids come from two lists of the report, and both must be registered before isGrid can tell
    // them from fighters.
    for (const grid of [...gridobjs, ...carobjs.filter(({ cardType }) => cardType === CombatCardType.GRID)]) {
      this.addGrid(grid);
    }
    for (const { tmpid, cardType } of carobjs) {
      if (cardType !== CombatCardType.HERO && cardType !== CombatCardType.MONSTER) continue;
      // The entry is sure to exist, since the constructor has registered all carobjs.
      const stage = this.respawnCret(this.cardDic.get(tmpid)!);
      if (!stage) continue;
      // Set after respawnCret has put him in place: he starts 200 beside it and reaches 0 in 600
      // ms.
      stage.root.x = -RUN_IN.way;
      stage.model!.toRun(false);
      // His model may be gone by the time the run ends.
      CombatTween.to(stage.root, { x: 0 }, RUN_IN.ms, ease.quadOut, () => stage.model?.toStand(false));
    }
  }

  respawnCretByObj(object: pbCardObjOnMap): void {
    // An id once registered as a grid stays one, whatever card type the new object has.
    if (object.cardType === CombatCardType.GRID || this.isGrid(object.tmpid)) this.addGrid(object);
    else tellPlace(this.respawnCret(unitOf(object)));
  }

  despawnCret(tmpid: number): void {
    const stage = this.getCombatStage(tmpid);
    if (!stage) return;
    this.deleteCret(stage);
    // The shared bar is refreshed directly: the stage is already cleared, so refreshBossHub could
    // no longer tell that it belonged to the pool.
    this.refreshPool(false);
  }

  /** All leave their places first: two may change with each other. */
  moveCrets(objects: readonly pbCardObjOnMap[]): void {
    const moves = objects.flatMap(({ tmpid, cardpos }) => {
      const from = this.stageDic.get(tmpid);
      // A move stays on the fighter's own side; only the place number changes.
      const to = from && this.stageAt(cardpos, from.isFoe);
      if (!from?.cret || !to) return [];
      // The figure is taken along and handed to attachCret at the new place.
      return { cret: from.cret, figure: from.takeModel(), to };
    });
    for (const { cret, figure, to } of moves) {
      this.put(cret, to, figure);
      tellPlace(to);
    }
  }

  /** The rest isn't shown: whoever outlives it stands in his place, with what it leaves him. */
  skipToEnd(): void {
    for (const result of detailsOf(this.battle.report).flatMap(resultsOf)) {
      const cret = this.stageDic.get(result.tmpid)?.cret;
      // Results are run through in the order of the report, so the last value for each fighter
      // stands. If one leaves him 300 and a later one 120, he ends with 120; shield results set
      // curShield instead.
      if (cret && changesBar(result)) cret[isOfShield(result) ? 'curShield' : 'curHP'] = Number(result.finalhp);
    }
    const fighters = [...this.stageDic.values()];
    // a bar that all foes share is also that of the fallen
    for (const stage of fighters) this.refreshBossHub(stage, true);
    for (const stage of fighters) {
      if (stage.cret!.curHP <= 0) this.deleteCret(stage);
      else {
        stage.recoverStagePos();
        stage.refreshHPNFury(true);
        stage.model?.toStand(true);
      }
    }
  }

  /**
   * Empties all places of both sides. The entries in cardDic and gridDic stay.
   */
  clear(): void {
    for (const stage of this.sides.flat()) stage.removeCret();
    this.stageDic.clear();
  }

  private addGrid(grid: pbCardObjOnMap): void {
    const stage = this.stageAt(grid.cardpos, isFoe(grid));
    // Only notes which stage the id means: a fighter may stand on the same stage, and nothing is
    // attached to it.
    if (stage) this.gridDic.set(grid.tmpid, stage);
  }

  private respawnCret(unit: CombatUnit): CombatStage | undefined {
    const stage = this.stageAt(unit.cardpos, isFoe(unit));
    if (!stage) {
      Logger.getMe().error(`战斗单位没有位置：${unit.tmpid}->${unit.cardpos}`);
      return undefined;
    }
    const former = this.stageDic.get(unit.tmpid);
    // Someone who comes again under the same id first leaves his old place, so that he never
    // stands in two.
    if (former) this.deleteCret(former);
    const cret = this.createCret(unit);
    this.put(cret, stage);
    if (cret.isBoss) this.battle.field.initBossHub(cret);
    else if (this.isInPool(stage) && !this.bossCret) {
      // Made once, with the first foe of the pool. It stands on no stage and only carries the sums
      // for the bar.
      this.bossCret = new Cret(unit.belongtype);
      this.battle.field.initBossHub();
    }
    this.refreshBossHub(stage, true);
    return stage;
  }

  private createCret(unit: CombatUnit): Cret {
    const cret = new (isFoe(unit) ? Cret : Role)(unit.belongtype);
    cret.tmpID = unit.tmpid;
    cret.name = cret.getTplInfo()?.name ?? '';
    cret.level = unit.cardlev;
    cret.pSLevel = unit.spiritlv;
    // Turned into numbers here, because refreshPool adds them up and the bars divide by them.
    cret.curHP = Number(unit.nowhp);
    cret.maxHP = Number(unit.maxhp);
    cret.maxRagePoint = this.battle.field.getGpV(GP_MAX_RAGE);
    cret.isBoss = unit.isBoss;
    cret.insData = unit;
    cret.onCombat = true;
    // A model given by the report takes the place of the clothes, and must be set before put
    // attaches the figure.
    if (unit.model) cret.feature.Feature.arModels[ModelType.CLOTHS] = unit.model;
    return cret;
  }

  private put(cret: Cret, stage: CombatStage, figure?: PlayerRole): void {
    // Whoever still holds the place is removed from the stage and from stageDic before the new one
    // is attached.
    this.deleteCret(stage);
    cret.index = stage.index;
    stage.attachCret(cret, false, figure);
    this.stageDic.set(cret.tmpID, stage);
  }

  private deleteCret(stage: CombatStage): void {
    // The id is read from the stage's cret, so this has to come before removeCret.
    if (stage.cret) this.stageDic.delete(stage.cret.tmpID);
    stage.removeCret();
  }

  // ---- the boss's bar ----

  /** The hit points or the shield of whoever stands there have changed. */
  refreshBossHub(stage: CombatStage, noTween = false): void {
    if (this.isInPool(stage)) this.refreshPool(noTween);
    else if (stage.cret?.isBoss && !this.battle.insTpl.groupBoss) this.battle.field.refreshHPNFury(stage.cret, noTween);
  }

  private isInPool({ cret, isFoe }: CombatStage): boolean {
    // Bosses are left out even on the foes' side.
    return Boolean(this.battle.insTpl.groupBoss && isFoe && cret && !cret.isBoss);
  }

  private refreshPool(noTween: boolean): void {
    const { bossCret } = this;
    if (!bossCret) return;
    const members = this.sides[1].filter((stage) => this.isInPool(stage));
    // Both sums cover those still on their stages. Foes with 300 and 500 of 1000 each give 800 of
    // 2000; once the first is deleted, the next refresh gives 500 of 1000.
    bossCret.curHP = members.reduce((sum, { cret }) => sum + cret!.curHP, 0);
    bossCret.maxHP = members.reduce((sum, { cret }) => sum + cret!.maxHP, 0);
    this.battle.field.refreshHPNFury(bossCret, noTween);
  }
}

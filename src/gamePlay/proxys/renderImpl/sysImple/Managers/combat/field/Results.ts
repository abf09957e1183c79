import type { BitmapLabel, Sprite, Tween } from '#engine';
import type { pbSingletarget } from '#game/kyr/netconnection/command';
import { YYTween } from '#game/kyr/render/sysTools/YYTween';
import type { Cret } from '#gamePlay/proxys/logicImpl/Cret';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { CombatCardType, ResolveEffType, ResultEff } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import { DmgType } from '../DmgType.ts';
import { changesBar, detailsOf, isOfShield, resultsOf } from '../report.ts';
import type { Battle } from './Battle.ts';
import { numberOf } from './numberLooks.ts';

/** A result as it is shown: a copy of the report's, or a part of one. */
export interface Hit extends pbSingletarget {
  readonly finalhp: number;
  readonly changehp: number;
  /** Its place among all results of the report. */
  readonly order: number;
  /** More of the same result follows; `finalhp` is where the last part ends. */
  readonly partial?: boolean;
}

/** The sum of the running skill. */
interface Counter {
  box: Sprite;
  label: BitmapLabel;
  dealt: number;
  shown: number;
  counting?: Tween;
}

const COUNTER = { ms: 200, jump: 6 };

/** What results do: to the bars, to the numbers that fly, and to the sums of damage. */
export class Results {
  /** All that the foes have lost, but for what summoned ones have done to them. */
  totalDmg = 0;
  private readonly orders = new Map<pbSingletarget, number>();
  /** The result by which each comes back to life for the last time, by his `tmpid`. */
  private readonly revivals = new Map<number, number>();
  /** The latest result that each bar has shown: skills, statuses and what they set off may overtake each other. */
  private readonly shown = { curHP: new WeakMap<Cret, number>(), curShield: new WeakMap<Cret, number>() };
  /** For the left side's skills, and for the right one's. */
  private readonly counters: readonly [Counter, Counter];

  constructor(private readonly battle: Battle) {
    const { view, report } = battle;
    for (const result of detailsOf(report).flatMap(resultsOf)) {
      if (DmgType.hasType(result.damagemask, DmgType.RELIVE)) this.revivals.set(result.tmpid, this.orders.size);
      this.orders.set(result, this.orders.size);
    }
    this.counters = [
      { box: view.boxMySkillDmg, label: view.labMySkillDmg, dealt: 0, shown: 0 },
      { box: view.boxFoeSkillDmg, label: view.labFoeSkillDmg, dealt: 0, shown: 0 },
    ];
  }

  hitOf(result: pbSingletarget): Hit {
    const { finalhp, changehp } = result;
    return { ...result, finalhp: Number(finalhp), changehp: Number(changehp), order: this.orders.get(result) ?? 0 };
  }

  /** He stands, or will again. */
  isInPlay(cret: Cret): boolean {
    return cret.curHP > 0 || (this.revivals.get(cret.tmpID) ?? 0) > (this.shown.curHP.get(cret) ?? 0);
  }

  processDmgRet(hit: Hit, accumulate = false): void {
    const { battle } = this;
    const { changehp, damagemask } = hit;
    const stage = battle.units.getCombatStage(hit.tmpid);
    if (!stage) return;
    if (changesBar(hit)) this.changeBar(stage, hit);
    if (DmgType.hasType(damagemask, DmgType.SHIELD_DEL)) return;
    if (changehp < 0 && accumulate) this.showAccumDmg(stage, -changehp);
    if (changehp < 0 && stage.isFoe) this.addTotalDmg(-changehp);
    const number = numberOf(damagemask, changehp, hit.effecttype === ResolveEffType.REFLECT_DMG);
    if (number) battle.words.flyNum(stage, number);
    if (DmgType.hasType(damagemask, DmgType.RELIVE | DmgType.KEEP_ALIVE) && !hit.partial && stage.displayed) {
      battle.playFrames(stage.modelStage, ResultEff.SAVED);
    }
  }

  private changeBar(stage: CombatStage, hit: Hit): void {
    const { cret } = stage;
    const { finalhp, changehp, order } = hit;
    const bar = isOfShield(hit) ? 'curShield' : 'curHP';
    if (!cret || order < (this.shown[bar].get(cret) ?? 0)) return;
    this.shown[bar].set(cret, order);
    const lived = cret.curHP > 0;
    const notBeyond = changehp < 0 ? Math.max : Math.min;
    cret[bar] = hit.partial ? notBeyond(finalhp, cret[bar] + changehp) : finalhp;
    stage.refreshHPNFury();
    this.battle.units.refreshBossHub(stage);
    if (!lived || cret.curHP > 0) return;
    this.battle.playSound(EventSoundRes.FALL, 0);
    if (this.isInPlay(cret)) return;
    for (const { arr } of cret.stateSumArr) this.battle.words.flyWord(stage, arr[0]!.templateInfo.dieWord);
  }

  private addTotalDmg(amount: number): void {
    const { driver, units, view } = this.battle;
    const actor = driver.drivingAct?.actInfo.tmpid;
    if (actor !== undefined && units.getCardObj(actor)?.cardType === CombatCardType.SUMMON) return;
    this.totalDmg += amount;
    view.labBossDmg.text = this.totalDmg;
    view.labTotaldmg.text = this.totalDmg;
  }

  private showAccumDmg(hurt: CombatStage, amount: number): void {
    const counter = this.counters[hurt.isFoe ? 0 : 1];
    const { box, label } = counter;
    counter.counting?.finish();
    counter.dealt += amount;
    const onStep = () => {
      label.text = Math.floor(counter.shown);
      // a sum of nothing is none
      box.visible = counter.shown >= 1;
    };
    onStep();
    counter.counting = this.battle.tween(counter, { shown: counter.dealt }, COUNTER.ms, { onStep });
    YYTween.shake(label, 0, COUNTER.jump, COUNTER.ms, true);
  }

  resetAccumDmg(): void {
    for (const counter of this.counters) {
      counter.counting?.finish();
      counter.dealt = 0;
      counter.shown = 0;
      counter.box.visible = false;
      YYTween.stopShake(counter.label);
    }
  }

  clear(): void {
    const { view } = this.battle;
    this.resetAccumDmg();
    view.labBossDmg.text = 0;
    view.labTotaldmg.text = 0;
    this.battle.field.closeBossHub();
  }
}

import { clock, ease, loader, stopTweens, tween } from '#engine';
import type { pbFightResult } from '#game/kyr/netconnection/command';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SkTplRef } from '#gamePlay/proxys/avatarImpl/animation/SkTplRef';
import type { CombatUnit } from '#gamePlay/proxys/logicImpl/CombatUnit';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { ActionType, BuffUpdateType, CombatCardType, OutcomeEff, Side } from '../CombatConst.ts';
import { detailsOf, resultsOf } from '../report.ts';
import { hasLook, statusRow } from '../skillRows.ts';
import { bustOf, CALL_EFFECT, CLASH_EFFECT, RUSH_EFFECT } from './Banners.ts';
import type { Battle } from './Battle.ts';
import { FONTS } from './numberLooks.ts';
import {
  effectUrls,
  hold,
  iconUrls,
  letGo,
  loadBuffEff,
  loadSkillEff,
  modelUrl,
  resultUrls,
  skillSounds,
} from './resources.ts';

/** Beginners are given time to read the loading screen: the bar counts so many things more, over so many ms. */
const FAKE = { count: 20, ms: 2000 };

/** So many at a time are on their way: with more, the first of them would come last. */
const AT_ONCE = 3;
/** The first so many skills are waited for, but not longer than so many ms; the ground at most twice as long. */
const FIRST = { skills: 3, ms: 3500 };

/** What is seen and heard for the first time. */
interface News {
  urls: Iterable<string>;
  sounds: readonly string[];
  /** It belongs to a skill, and not to a status. */
  isSkill?: boolean;
}

const modelsOf = (units: Iterable<CombatUnit | undefined>) =>
  Array.from(units).flatMap((unit) =>
    unit?.model && unit.cardType !== CombatCardType.GRID ? modelUrl(unit.model) : [],
  );

/** All that a battle shows from its current round on, in its order. */
function* newsOf({ report, insTpl, units, driver }: Battle): Generator<News> {
  const { mapRes, isPVP } = insTpl;
  yield {
    urls: [
      getFullResUrl('map', mapRes, `${mapRes}.jpg`),
      ...effectUrls(`${isPVP ? CLASH_EFFECT : CALL_EFFECT}|${RUSH_EFFECT}`),
      ...(isPVP ? iconUrls(bustOf(report.leftside), bustOf(report.rightside)) : []),
    ],
    sounds: [EventSoundRes.CLASH, EventSoundRes.FALL],
  };
  const seen = new Set<string>();
  for (const detail of detailsOf(report, driver.round)) {
    const { detailType, tmpid, id, lev, changeType } = detail;
    const results = resultsOf(detail);
    const urls = new Set(results.flatMap(resultUrls));
    const key = `${detailType}/${tmpid}/${id}`;
    const isNew = !seen.has(key) && (detailType !== ActionType.STATUS || changeType !== BuffUpdateType.ROUND_CHANGE);
    seen.add(key);
    const skill = isNew && detailType === ActionType.SKILL ? units.skillOf(detail) : undefined;
    const status = isNew && detailType === ActionType.STATUS ? statusRow(id, lev) : undefined;
    const add = (url: string) => urls.add(url);
    if (status) loadBuffEff(status, add);
    if (!hasLook(skill)) {
      yield { urls, sounds: [] };
      continue;
    }
    const caster = units.getCardObj(tmpid);
    modelsOf([caster, ...results.map((result) => units.getCardObj(result.tmpid))]).forEach(add);
    loadSkillEff(skill, caster?.side !== Side.RIGHT, add);
    const portrait = skill.bigCastWord && caster?.belongtype && QueryTools.getCretTpl(caster.belongtype)?.skillPort;
    iconUrls(skill.castWord, portrait).forEach(add);
    yield { urls, sounds: skillSounds(skill), isSkill: true };
  }
}

/** What tells how it has ended. */
function verdictOf({ win }: pbFightResult): News {
  const pictures = win ? ['tx_shengli.png', 'wing.png'] : ['tx_shibai.png'];
  return {
    urls: [
      ...effectUrls(win ? OutcomeEff.WON : OutcomeEff.LOST),
      ...pictures.map((name) => getFullResUrl('uiACBase', name)),
    ],
    sounds: [win ? EventSoundRes.SUCCESS : EventSoundRes.FAILED],
  };
}

/**
 * Loads what a battle needs, and keeps it until it is released. It begins when its first blows can be seen, and the rest comes
 * while they fight. What can't be loaded counts all the same.
 */
export class Loading {
  resReady = false;
  /** How far the beginners' part of the bar is. */
  curFakeResNum = 0;
  private readonly first = new Set<string>();
  private readonly later = new Set<string>();
  private readonly laterSounds = new Set<string>();
  /** Of the first ones, what is still to come. */
  private readonly missing: Set<string>;
  private readonly ground: string;
  private isLate = false;
  private readonly fakeNum: number;

  constructor(
    battle: Battle,
    fake: boolean,
    private readonly onProgress: (share: number) => void,
    private readonly onReady: () => void,
  ) {
    let skills = 0;
    for (const { urls, sounds, isSkill } of newsOf(battle)) {
      const isFirst = skills < FIRST.skills;
      for (const url of urls) if (!this.first.has(url)) (isFirst ? this.first : this.later).add(url);
      if (isFirst) prepareSounds(sounds);
      else for (const name of sounds) this.laterSounds.add(name);
      if (isSkill && ++skills === FIRST.skills) this.addFigures(battle);
    }
    this.addFigures(battle);
    const verdict = verdictOf(battle.report);
    for (const url of verdict.urls) this.later.add(url);
    for (const name of verdict.sounds) this.laterSounds.add(name);
    [this.ground = ''] = this.first;
    this.missing = new Set(this.first);
    this.fakeNum = fake ? FAKE.count : 0;
    clock.once(FIRST.ms, this, this.hurry);
    const onStep = () => this.checkAllLoadOk();
    if (fake) tween<Loading>(this, { curFakeResNum: FAKE.count }, FAKE.ms, { ease: ease.circIn, onStep });
    this.bring(this.first);
  }

  release(): void {
    stopTweens(this);
    clock.cancelAll(this);
    for (const url of [...this.first, ...this.later]) letGo(this, url);
    this.first.clear();
    this.missing.clear();
    this.later.clear();
    SkTplRef.checkClearRes();
  }

  /** Who does nothing yet comes next. */
  private addFigures({ units }: Battle): void {
    for (const url of modelsOf(units.cardDic.values())) if (!this.first.has(url)) this.later.add(url);
  }

  private bring(urls: Iterable<string>): void {
    const missing: string[] = [];
    for (const url of urls) {
      if (loader.get(url)) this.take(url);
      else missing.push(url);
    }
    const next = () => {
      const url = missing.shift();
      if (url !== undefined) this.take(url, next);
    };
    for (let i = 0; i < AT_ONCE; i++) next();
  }

  private take(url: string, next?: () => void): void {
    hold(this, url, (template) => {
      // it may have been released by now
      if (!this.first.has(url) && !this.later.has(url)) return;
      template?.prepare();
      if (this.missing.delete(url)) this.checkAllLoadOk();
      next?.();
    });
  }

  private hurry(isLast = false): void {
    this.isLate = true;
    if (isLast) this.missing.delete(this.ground);
    else clock.once(FIRST.ms, this, this.hurry, true);
    this.checkAllLoadOk();
  }

  private checkAllLoadOk(): void {
    if (this.resReady) return;
    const { first, missing, curFakeResNum, fakeNum } = this;
    const share = (first.size - missing.size + curFakeResNum) / (first.size + fakeNum);
    this.onProgress(share);
    if (share < 1 && (!this.isLate || missing.has(this.ground))) return;
    this.resReady = true;
    this.bringTheRest();
    this.onReady();
  }

  private bringTheRest(): void {
    this.bring(this.later);
    for (const font of Object.values(FONTS)) {
      loader.load(getFullResUrl('bitmapFont', font), { kind: 'bitmapFont', priority: 5 });
    }
    prepareSounds(this.laterSounds);
  }
}

/** Nobody waits for a sound, but the first blow shall not be silent. */
function prepareSounds(names: Iterable<string>): void {
  for (const name of names) SysRef.soundCtrl.prepareEffectSound(name);
}

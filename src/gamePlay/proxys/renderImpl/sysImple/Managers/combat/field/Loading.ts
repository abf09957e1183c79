import { ease, loader, type SkeletonTemplate, stopTweens, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SkTplRef } from '#gamePlay/proxys/avatarImpl/animation/SkTplRef';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { ActionType, BuffUpdateType, CombatCardType, Side } from '../CombatConst.ts';
import { detailsOf, resultsOf } from '../report.ts';
import { hasLook, statusRow } from '../skillRows.ts';
import { bustOf, CLASH_EFFECT, RUSH_EFFECT } from './Banners.ts';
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

/** All that a battle shows from its current round on. */
function urlsOf({ report, insTpl, units, driver }: Battle): Set<string> {
  const urls = new Set(effectUrls(`${CLASH_EFFECT}|${RUSH_EFFECT}`));
  const add = (url: string) => urls.add(url);
  for (const { model, cardType } of units.cardDic.values()) {
    if (model && cardType !== CombatCardType.GRID) add(modelUrl(model));
  }
  if (insTpl.isPVP) iconUrls(bustOf(report.leftside), bustOf(report.rightside)).forEach(add);
  for (const name of [EventSoundRes.CLASH, EventSoundRes.FALL]) SysRef.soundCtrl?.prepareEffectSound(name);
  const seen = new Set<string>();
  for (const detail of detailsOf(report, driver.round)) {
    const { detailType, tmpid, id, lev, changeType } = detail;
    resultsOf(detail).flatMap(resultUrls).forEach(add);
    const key = `${detailType}/${tmpid}/${id}`;
    if (seen.has(key) || (detailType === ActionType.STATUS && changeType === BuffUpdateType.ROUND_CHANGE)) continue;
    seen.add(key);
    const skill = detailType === ActionType.SKILL ? units.skillOf(detail) : undefined;
    const status = detailType === ActionType.STATUS ? statusRow(id, lev) : undefined;
    if (status) loadBuffEff(status, add);
    if (!hasLook(skill)) continue;
    const caster = units.getCardObj(tmpid);
    loadSkillEff(skill, caster?.side !== Side.RIGHT, add);
    const portrait = skill.bigCastWord && caster?.belongtype && QueryTools.getCretTpl(caster.belongtype)?.skillPort;
    iconUrls(skill.castWord, portrait).forEach(add);
    // nobody waits for a sound, but the first blow shall not be silent
    for (const name of skillSounds(skill)) SysRef.soundCtrl?.prepareEffectSound(name);
  }
  return urls;
}

/** Loads what a battle needs, and keeps it until it is released. What can't be loaded counts all the same. */
export class Loading {
  resReady = false;
  /** How far the beginners' part of the bar is. */
  curFakeResNum = 0;
  private readonly urls: Set<string>;
  private readonly resNum: number;
  private resLoaded = 0;

  constructor(
    battle: Battle,
    fake: boolean,
    private readonly onProgress: (share: number) => void,
    private readonly onReady: () => void,
  ) {
    this.urls = urlsOf(battle);
    this.resNum = this.urls.size + (fake ? FAKE.count : 0);
    const onStep = () => this.checkAllLoadOk();
    if (fake) tween<Loading>(this, { curFakeResNum: FAKE.count }, FAKE.ms, { ease: ease.circIn, onStep });
    for (const url of this.urls) hold(this, url, (template) => this.loaded(url, template));
    for (const font of Object.values(FONTS)) loader.load(getFullResUrl('bitmapFont', font), { kind: 'bitmapFont' });
  }

  release(): void {
    stopTweens(this);
    for (const url of this.urls) letGo(this, url);
    this.urls.clear();
    SkTplRef.checkClearRes();
  }

  private loaded(url: string, template?: SkeletonTemplate | null): void {
    if (!this.urls.has(url)) return;
    template?.prepare();
    this.resLoaded++;
    this.checkAllLoadOk();
  }

  private checkAllLoadOk(): void {
    const share = (this.resLoaded + this.curFakeResNum) / this.resNum;
    this.onProgress(share);
    if (share < 1 || this.resReady) return;
    this.resReady = true;
    this.onReady();
  }
}

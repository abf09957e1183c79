// What skills, statuses and units are drawn from. Other screens use it to have that ready.
import type { SkeletonTemplate } from '#engine';
import type { pbSingletarget } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkillBaseTpl } from '#game/resource/pattern/SkillBaseTpl';
import type { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { SkTplRef } from '#gamePlay/proxys/avatarImpl/animation/SkTplRef';
import { ResolveEffType, ResultEff } from '../CombatConst.ts';
import { DmgType } from '../DmgType.ts';

export const modelUrl = (model: number): string => getFullResUrl('avatar', model, `${model}.sk`);

/** The effects of a column, whose entries begin with their ids. */
export const effectUrls = (entries: string | number, skeleton: number | boolean = true): string[] =>
  String(entries)
    .split(/[|,]/)
    .map((entry) => entry.split('_')[0]!)
    .filter((id) => StrTools.validResID(id))
    .map((id) => getFullResUrl('effect', id, skeleton ? `${id}.sk` : 'start/A0.json'));

const RESULT_EFFECTS: Record<number, readonly number[]> = {
  [ResolveEffType.SOUL_LINK]: [ResultEff.SOUL_LINK],
  [ResolveEffType.DOG]: [ResultEff.DOG],
  [ResolveEffType.SHARE_PAIN_PUPPET]: [ResultEff.PUPPET, ResultEff.PUPPET_BREAKS],
};

export const resultUrls = ({ effecttype, damagemask }: pbSingletarget): string[] => [
  ...(RESULT_EFFECTS[effecttype] ?? []).flatMap((id) => effectUrls(id)),
  ...(DmgType.hasType(damagemask, DmgType.RELIVE | DmgType.KEEP_ALIVE) ? effectUrls(ResultEff.SAVED, false) : []),
];

/** An entry is a sound's name, and after a "_" how many ms later it comes. Names have their own "_" too. */
export function soundOf(entry: string): { name: string; late: number } {
  const [, name = entry, late = 0] = entry.match(/^(.+)_(-?\d+)$/) ?? [];
  return { name, late: Number(late) };
}

export const skillSounds = ({ castTalk, castSound, explodeSound, beatSound }: SkillBaseTpl): string[] =>
  [castTalk, ...[castSound, explodeSound, ...beatSound.split('|')].map((entry) => soundOf(entry).name)].filter((name) =>
    StrTools.validResID(name),
  );

export const iconUrls = (...icons: (string | number | undefined)[]): string[] =>
  icons.filter((icon) => StrTools.validResID(icon)).map((icon) => getFullResUrl('icon', icon!));

const isSkeleton = (url: string) => url.endsWith('.sk');
const taskOf = (url: string) => LoaderTask.getTask(/\.(png|jpg)$/.test(url) ? 'icon' : 'effect');

/** Keeps it for the owner until he lets go. `done` comes in a later frame, also if it can't be loaded. */
export function hold(owner: object, url: string, done: (template?: SkeletonTemplate | null) => void): void {
  if (isSkeleton(url)) SkTplRef.refTpl(owner, url, done);
  else taskOf(url).runByUrl(url, { owner, done: () => done() });
}

export function letGo(owner: object, url: string): void {
  if (isSkeleton(url)) SkTplRef.releaseTpl(owner, url);
  else taskOf(url).clearRefOnceByUrl(owner, url);
}

/** Loads it without keeping it: it stays for a while, in case somebody wants it. */
function warm(url: string, done?: () => void): void {
  const owner = {};
  hold(owner, url, () => {
    letGo(owner, url);
    done?.();
  });
}

/** What is done with each address: a battle collects them, anybody else only warms them. */
type Load = (url: string) => void;

function loadEff(entries: string | number, skeleton: number | boolean = true, load: Load = warm): void {
  for (const url of effectUrls(entries, skeleton)) load(url);
}

export function loadSkillEff(skill: SkillBaseTpl, isOwnSide: boolean, load: Load = warm): void {
  const drawnForFoes = !isOwnSide && StrTools.validResID(skill.foeCastEff);
  loadEff(drawnForFoes ? skill.foeCastEff : skill.castEff, skill.skCast, load);
  if (skill.isRange) loadEff(skill.flyEff, skill.skFly, load);
  else loadEff(skill.moveEff, true, load);
  loadEff(skill.explodeEff, skill.skExplode, load);
  loadEff(skill.beatEff, skill.skBeaten, load);
  if (!skill.infectionHit) return;
  loadEff(skill.infectionBeatEff, skill.skBeaten, load);
  loadEff(skill.flyLinkEff, true, load);
}

export function loadBuffEff(status: StatusTpl, load: Load = warm): void {
  const { toggleWord, dieWord, effID, isFrameEff, stackableEff, toggleEff, beatEff, sceneEff, changeModel } = status;
  for (const url of iconUrls(toggleWord, dieWord)) load(url);
  loadEff(effID, !isFrameEff, load);
  for (const entries of [stackableEff, toggleEff, beatEff, sceneEff]) loadEff(entries, true, load);
  if (changeModel) load(modelUrl(changeModel));
}

export function checkLoadModel(model: number, done?: () => void): void {
  warm(modelUrl(model), done);
}

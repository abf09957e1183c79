/*
 * Turns a fighter from the server's report into a `CombatUnit` by copying its fields and adding
 * skin row, boss flag and model. These come from looking up the ids in its `feature` list in the
 * templates.
 */
import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import { Fashiontpl } from '#game/resource/pattern/Fashiontpl';
import { MonsterTpl } from '#game/resource/pattern/MonsterTpl';
import type { CombatUnit } from '#gamePlay/proxys/logicImpl/CombatUnit';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { FeatureKind } from './CombatConst.ts';

export function unitOf(object: pbCardObjOnMap): CombatUnit {
  // An entry whose count is 0 is passed over like a missing one.
  const named = (kind: number) =>
    object.feature.find(({ itemid, itemcount }) => itemid === kind && itemcount)?.itemcount;
  const skin = named(FeatureKind.SKIN);
  const fashionTpl = (skin && Fashiontpl.get(skin)) || undefined;
  const monsterId = named(FeatureKind.MONSTER);
  const monster = monsterId ? MonsterTpl.get(monsterId) : null;
  const kind = monster && QueryTools.getCretTpl(monster.sign);
  const isBoss = Boolean(monster?.isBoss);
  // A boss's own model beats the skin's, which beats the creature's; the model named in the
  // features comes last.
  const model = (isBoss && kind?.bossModel) || fashionTpl?.modelScene || kind?.sceneModel || named(FeatureKind.MODEL);
  return { ...object, fashionTpl, isBoss, model: model ?? 0 };
}

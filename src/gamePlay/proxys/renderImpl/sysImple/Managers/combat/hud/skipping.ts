// Who may skip a battle, and what those are told who may not yet.
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { SysRef } from '../../../SysRef.ts';
import { stageOf, UNSKIPPABLE } from '../../campaign/campaignRules.ts';
import { MapActType } from '../../map/MapActType.ts';
import type { CombatFieldBase } from '../CombatFieldBase.ts';
import { SkipBattleTpl } from '../tpl/SkipBattleTpl.ts';

const Text = { THEN_SKIP: 1240, OR_REACH: 1307, NOT_HERE: 1407 };

/** The two ways to a convenience: a stage of the campaign, or where one can pay, a VIP level. */
export function waysTo(stage: number, vipLevel: number): string {
  const name = stageOf(stage)?.tollgateName ?? '';
  return PfApi.getMe().canPay() ? `${name}${StrTools.toStr(Text.OR_REACH)}vip${vipLevel}` : name;
}

/** Why the battle on this field can't be skipped; nothing if it can. */
export function skipRefusal(field: CombatFieldBase, mapActType: number): string | undefined {
  if (mapActType === MapActType.ARENA) return field.isReplay ? undefined : SysRef.arenaManager.skipRefusal;
  if (mapActType === MapActType.GEM) return undefined;
  const { stageID, stageTpl } = SysRef.campaign;
  if (mapActType === MapActType.CHAPTER && stageTpl?.type === UNSKIPPABLE) return StrTools.toStr(Text.NOT_HERE);
  const rule = SkipBattleTpl.peek(mapActType);
  if (!rule || stageID > rule.stageCnt || MyLogicData.VipLev >= rule.vipLevel) return undefined;
  return waysTo(rule.stageCnt, rule.vipLevel) + StrTools.toStr(Text.THEN_SKIP);
}

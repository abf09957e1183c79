// Who may skip a battle, and what those are told who may not yet.
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { SysRef } from '../../../SysRef.ts';
import { stageOf } from '../../campaign/campaignRules.ts';
import { SkipBattleTpl } from '../tpl/SkipBattleTpl.ts';

const Text = { THEN_SKIP: 1240, OR_REACH: 1307 };

/** The two ways to a convenience, for a sentence: a stage of the campaign, and where one can pay, a VIP level. */
export function waysTo(stage: number, vipLevel: number): [stage: string, orVip: string] {
  const orVip = PfApi.getMe().canPay() ? StrTools.toStr(Text.OR_REACH, [vipLevel]) : '';
  return [stageOf(stage)?.tollgateName ?? '', orVip];
}

/** What the row of a mode has against skipping its battles; nothing if they may be skipped. */
export function rowRefusal(mapActType: number): string | undefined {
  const row = SkipBattleTpl.peek(mapActType);
  if (!row || SysRef.campaign.stageID > row.stageCnt || MyLogicData.VipLev >= row.vipLevel) return undefined;
  return StrTools.toStr(Text.THEN_SKIP, waysTo(row.stageCnt, row.vipLevel));
}

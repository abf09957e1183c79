import { FunID } from '../../funcOpen/FunID.ts';

export const PlanCmd = {
  REQ_CLAIM: '13.77',
  REQ_BUY: '13.82',
  REQ_CLAIM_TARGET: '13.88',
  /** Buys for the small targets and for the war order alike. */
  REQ_BUY_TARGET: '13.89',
  REQ_CLAIM_WARORDER: '13.103',
} as const;

/** The commands by which the tasks of each event are claimed and bought. */
export const PLAN_CMDS = {
  [FunID.PAN_SHENG_JI_HUA]: { claim: PlanCmd.REQ_CLAIM, buy: PlanCmd.REQ_BUY },
  [FunID.SMALL_TARGET]: { claim: PlanCmd.REQ_CLAIM_TARGET, buy: PlanCmd.REQ_BUY_TARGET },
  [FunID.OPTIONAL_WARORDER]: { claim: PlanCmd.REQ_CLAIM_WARORDER, buy: PlanCmd.REQ_BUY_TARGET },
} as const;

type Commands = (typeof PLAN_CMDS)[keyof typeof PLAN_CMDS];
export const cmdsOf = (actID: number) => PLAN_CMDS[actID as keyof typeof PLAN_CMDS] as Commands | undefined;

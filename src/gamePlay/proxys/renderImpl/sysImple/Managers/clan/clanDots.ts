import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { MyClanData } from './MyClanData.ts';

/** The dots of the hall. Each also lights the guild's tab in the bottom bar. */
export const ClanDot = {
  APPLICATIONS: genType(FunID.CLAN, 0),
  SKILLS: genType(FunID.CLAN, 1),
  PACKETS: genType(FunID.CLAN, 2),
  DONATION: genType(FunID.CLAN, 3),
  ACTIVITY: genType(FunID.CLAN, 4),
  CHIEFTAIN: genType(FunID.CLAN, 5),
  BOSS: RDType.CLAN_BOSS,
} as const;

export const PacketDot = { GRAB: genType(FunID.CLAN, 2, 1), WELFARE: genType(FunID.CLAN, 2, 2) } as const;

/** Whether the player has a guild, and this function of it is open to him. */
export const takesPartIn = (funcId: number): boolean =>
  MyClanData.CalnId !== 0 && SysRef.funcopenManager.sysAvailable(funcId);

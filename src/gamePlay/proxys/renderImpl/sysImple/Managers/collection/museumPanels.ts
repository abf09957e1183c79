/*
 * Holds what the museum's panels share: their loading options, their red dots, and the questions
 * whether the museum is open and how many of an item are held.
 */
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { genType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';

export const MUSEUM_PANEL = { atlas: 'bowuguan.json', free: true } as const;

/**
 * The pairs 1, 0 and 1, 1 belong to the two hunts in RuinsManager, so a new dot needs another.
 */
export const MuseumDot = {
  ENTRANCE: genType(FunID.COLLECTION, 0, 0),
  HUNT_BUTTON: genType(FunID.COLLECTION, 0, 1),
  MUSEUM_TAB: genType(FunID.COLLECTION, 2, 0),
  PRAY_TAB: genType(FunID.COLLECTION, 3, 0),
  PRAY_LEVEL: genType(FunID.COLLECTION, 3, 1),
} as const;

export const isMuseumOpen = (): boolean => SysRef.funcopenManager.sysAvailable(FunID.COLLECTION);

export const heldInBag = (id: number): number => CoinType.getItemNum(id);

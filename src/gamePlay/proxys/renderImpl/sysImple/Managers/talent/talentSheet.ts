/*
 * Fills the sheet with a hero's talents, grimoires and runes, and shows either the talents or the
 * grimoires by the chosen tab. The caller supplies the talent slots through talentAt; the other
 * slots are derived here from the card.
 */
import type { tianfu0UI } from '#ui/tianfu0UI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { runeSocketsOf } from './RuneSockets.ts';
import type { TalentSlot } from './runtime/TalentGidsBox.ts';

export const SubTab = { TALENTS: 0, GRIMOIRES: 1 } as const;

export const grimoiresAreOpen = () => SysRef.funcopenManager.sysAvailable(FunID.GRIMOIRES);

/** The slots of any hero. The buttons and dots are the page's own to show. */
export function drawTalentSheet(view: tianfu0UI, card: Card, talentAt: (pos: number) => TalentSlot): void {
  view.tabType.visible = grimoiresAreOpen();
  view.boxHeading.visible = !view.tabType.visible;
  // Any index other than that of the grimoires shows the talents.
  view.boxTalent.visible = view.tabType.selectedIndex !== SubTab.GRIMOIRES;
  view.boxGrimoires.visible = !view.boxTalent.visible;

  const grimoires = SysRef.grimoiresManager.slotsOf(card);
  // Both tabs are filled whichever is visible. The literal positions let the compiler check the
  // composed field names.
  for (const pos of [0, 1, 2, 3] as const) {
    view[`EquipBox${pos}`].dataSource = talentAt(pos);
    view[`boxGrimoires${pos}`].dataSource = grimoires[pos]!;
  }
  const runes = runeSocketsOf(card);
  for (const pos of [0, 1] as const) view[`boxRune${pos}`].dataSource = runes[pos]!;
}

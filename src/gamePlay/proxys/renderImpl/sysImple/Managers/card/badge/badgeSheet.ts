// The sheet of badges, for whoever's hero it shows.
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { wenzhangUI } from '#ui/wenzhangUI';
import { CardAttrPanel } from '../CardAttrPanel.ts';
import type { Card } from '../cardBase/Card.ts';
import { mainAttrsOf } from '../cardMain/heroSheet.ts';
import { socketsOf } from './Badge.ts';
import { BadgeLibraryManager } from './BadgeLibraryManager.ts';
import { BadgeSuitPanel } from './BadgeSuitPanel.ts';
import { wornOf } from './badgeRules.ts';

const WEARS_NONE_TEXT = 2072;

/**
 * The hero is asked for at each tap and not once at wiring, so the buttons follow a page that has
 * moved on to another hero.
 */
export function wireBadgeSheet(view: wenzhangUI, page: object, shown: () => Card): void {
  view.btnAttr.on('tap', page, () => CardAttrPanel.getMe().open({ card: shown() }));
  view.btnLib.on('tap', page, () => BadgeLibraryManager.getMe().openMe());
  view.btnSuit.on('tap', page, () => showSuits(shown()));
}

export function drawBadgeSheet(view: wenzhangUI, card: Card): void {
  const sockets = socketsOf(card);
  view.listAttrs.array = mainAttrsOf(card);
  // Sockets go to the boxes by their index in the slot rows, not by their type.
  for (const pos of [0, 1, 2, 3] as const) view[`boxGemPos${pos}`].dataSource = sockets[pos]!;
}

/**
 * Empty sockets are entries too, so the worn badges are counted: four entries without ids lead to
 * the message, not to an empty panel.
 */
function showSuits({ badges }: Card): void {
  if (wornOf(badges).length) BadgeSuitPanel.getMe().open(badges);
  else SendMsgTools.msgByID(WEARS_NONE_TEXT);
}

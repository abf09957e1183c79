/*
 * Shows a title's two bonuses and lays its holders out over its seats.
 */
import type { simpleClanMember } from '#game/kyr/netconnection/command';
import { CBClanTitleBoxUI } from '#ui/cells/CBClanTitleBoxUI';
import { CBTools } from '../CBTools.ts';
import type { CBTitleTpl } from '../tpl/CBTitleTpl.ts';

interface HeldTitle {
  tpl: CBTitleTpl;
  holders: readonly simpleClanMember[];
}

/**
 * 1500 becomes 15%, and 50 becomes 0.5%.
 */
const percent = (tenThousandths: number) => `${tenThousandths / 100}%`;

/** A title: what it brings, and its seats. */
export class CBClanTitleBox extends CBClanTitleBoxUI<HeldTitle> {
  protected override showData({ tpl, holders }: HeldTitle): void {
    this.imgTitle.skin = CBTools.getSkin(tpl.icon);
    this.desc1.text = `+${percent(tpl.extraGold)}`;
    this.desc2.text = `+${percent(tpl.extraExp)}`;
    // Seats beyond the holders get an undefined `mem` and are drawn empty: 3 seats with 1 holder
    // give 2 empty ones.
    this.heads.array = Array.from({ length: tpl.titleNum }, (_, seat) => ({ mem: holders[seat] }));
    this.allMembers.visible = tpl.titleNum === 0;
  }
}

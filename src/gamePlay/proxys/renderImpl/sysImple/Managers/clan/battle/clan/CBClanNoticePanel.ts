import { ClanDefNoticePanel } from '../../members/ClanDefNoticePanel.ts';

/** The editor of the guild's notice, over its affairs in the war. */
export class CBClanNoticePanel extends ClanDefNoticePanel {
  constructor() {
    super({ free: true });
  }
}

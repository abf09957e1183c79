/*
 * Shows the guild's present terms for joining and sends those that the officer chooses. JoinTerms
 * handles the controls of the view: it is given the terms on opening and asked for the choice on
 * confirming.
 */
import { guild5UI } from '#ui/guild5UI';
import { ClanCmd } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { JoinTerms } from '../JoinTerms.ts';
import { MyClanData } from '../MyClanData.ts';
import { ClanRecruitPanel } from './ClanRecruitPanel.ts';

/**
 * Read anew at each call, so confirm passes the terms as they are then, not as they were on
 * opening. ClanDB must be there already.
 */
function presentTerms() {
  const { AutoAgreeType, nLevLimit, nScoreValLimit } = MyClanData.ClanDB!;
  return { approval: AutoAgreeType, level: nLevLimit, power: Number(nScoreValLimit) };
}

/** Who may join. */
export class ClanJoinReqPanel extends ClanRoom<guild5UI> {
  /**
   * Made in initPanel because it needs the view; afterOpen and confirm rely on it.
   */
  private terms!: JoinTerms;

  constructor() {
    super(guild5UI, { free: true });
  }

  override initPanel(): void {
    this.terms = new JoinTerms(this.view);
    this.view.btnConfirm.on('tap', this, this.confirm);
    this.view.btnRecruit.on('tap', this, () => ClanRecruitPanel.getMe().openMe());
  }

  override afterOpen(): void {
    this.terms.show(presentTerms());
  }

  private confirm(): void {
    const { approval, level, power } = this.terms.chosen(presentTerms());
    this.request(ClanCmd.REQ_AUTOSET, { _AutoType: approval, combat: power, level }, ClanCmd.MSG_CODE);
  }
}

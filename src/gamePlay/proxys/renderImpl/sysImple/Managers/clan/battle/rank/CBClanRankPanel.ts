/*
 * Shows one of three guild rankings at a time, with the player's own guild in a separate row.
 * Picking a tab drops the entries held, asks the rank manager for the new type and redraws at
 * once; the answer reaches entries later through the callback given to hearRanking. Drawing
 * therefore has to cope with entries that are still undefined, and falls back to what the client
 * knows of its own guild.
 */
import { guildPK10UI } from '#ui/guildPK10UI';
import { SysRef } from '../../../../SysRef.ts';
import { hearRanking } from '../../../rank/hearRanking.ts';
import type { RankEntry } from '../../../rank/RankEntry.ts';
import { RankID } from '../../../rank/RankID.ts';
import { RankType } from '../../../rank/RankType.ts';
import { MyClanData } from '../../MyClanData.ts';
import { CBTools } from '../CBTools.ts';
import { myTally, showCountry } from '../clan/guildMeans.ts';
import { WarRoom } from '../WarRoom.ts';
import { membersOf } from './CBClanRankBox.ts';
import { showPrizes } from './showPrizes.ts';

/** By tab. */
const RANKINGS = [
  { type: RankID.CLANWAR_OCCPUY, title: 'title_zlph.png' },
  { type: RankID.CLANWAR_RES, title: 'title_jfph.png' },
  { type: RankID.CLANWAR_TASK, title: 'title_hyph.png' },
];

/** The guilds of the war: by their cities, their points and their activity. */
export class CBClanRankPanel extends WarRoom<guildPK10UI> {
  private ranking = RANKINGS[0]!;
  /** Unknown until the server has answered. */
  private entries?: readonly RankEntry[];

  constructor() {
    super(guildPK10UI);
  }

  override initManager(): void {
    hearRanking(
      this,
      () => this.ranking.type,
      (entries) => (this.entries = entries),
    );
  }

  override initPanel(): void {
    this.view.tabCBRank.on('change', this, this.selectTab);
    this.view.btnRwd.on('tap', this, () => showPrizes(this.ranking.type, this.myValue));
  }

  /**
   * Works together with the -1 set after closing: by the next opening the index differs from 0
   * again, so the first tab counts as a new choice.
   */
  override preOpen(): void {
    this.view.tabCBRank.selectedIndex = 0;
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.ranking.type);
  }

  override afterClose(): void {
    this.view.tabCBRank.selectedIndex = -1;
    SysRef.clanBattleManager.clearState();
  }

  private selectTab(tab: number): void {
    const ranking = RANKINGS[tab];
    if (!ranking) return;
    this.ranking = ranking;
    // Otherwise the rows of the former ranking would stand under the new title until the answer
    // comes.
    this.entries = undefined;
    this.view.listRank.scrollTo(0);
    // Before the panel is open only the choice is recorded; asking and drawing are left to the
    // opening.
    if (!this.isOpen) return;
    this.askServer();
    this.redraw();
  }

  /**
   * For the ranking by cities this yields the task value, which does no harm as both the points
   * label and the prize button are hidden there.
   */
  private get myValue(): number {
    const war = SysRef.clanBattleManager;
    return this.ranking.type === RankID.CLANWAR_RES ? war.myClanRes : war.myClanTaskVal;
  }

  override draw(): void {
    const { view, entries } = this;
    const { type, title } = this.ranking;
    const byCities = type === RankID.CLANWAR_OCCPUY;
    view.imgTitle.skin = CBTools.getSkin(title);
    view.labTitle.text = RankType.getTitleStrByType(type);
    view.labTitle.visible = !byCities;
    view.listKind.array = byCities ? myTally() : [];
    view.btnRwd.visible = !byCities;
    view.listRank.array = entries ?? [];
    // Undefined entries make this false, so the tip appears for an answer without rows but not
    // while waiting for one.
    view.boxEmptyTip.visible = entries?.length === 0;

    const own = entries?.find(({ guid }) => guid === MyClanData.CalnId);
    // Rank 0 stands for a guild that is not in the list; the label stays hidden until an answer
    // has shown whether it is.
    RankType.setRankRes(own?.rank ?? 0, view.labRank, view.imgRank);
    view.labRank.visible = entries !== undefined;
    view.clanName.text = MyClanData.ClanName;
    // the guild may have grown since it was last told of by itself
    view.labMember.text = own ? membersOf(own) : `${MyClanData.nowNum}/${MyClanData.maxNum}`;
    view.boxCP.cp = Number(own?.dwValue2 ?? MyClanData.CP);
    showCountry(view.imgCountry, view.labCountry, SysRef.clanBattleManager.myCountry?.country);
    view.listCity.visible = byCities;
    view.listCity.array = myTally();
    view.labPoint.visible = !byCities;
    view.labPoint.text = Number(own?.dwValue ?? this.myValue);
  }
}

/*
 * Offers the rankings of the chosen tab and leads from a tapped row to the full leaderboard. The
 * reward manager owns what can be claimed and calls `checkTips` when that changes; each draw then
 * rebuilds the rows and passes on the red dots. The rows and `boards` are filled together, because
 * a tap is resolved by its index in `boards`.
 */
import { paihang1UI } from '#ui/paihang1UI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { type Board, boardsOf, hasRewards, pictureOf } from './boards.ts';
import { RankType } from './RankType.ts';
import { RankTpl } from './tpl/RankTpl.ts';

const Dot = { COMMON: RDType.genType(FunID.RANK, 0), CARD: RDType.genType(FunID.RANK, 1) };
const CROSS_TAB = 2;

/** The way into the leaderboard: its rankings in three groups, and all their rewards at a tap. */
export class RankEntranManager extends ManagerBase<paihang1UI> {
  private boards: readonly Board[] = [];

  constructor() {
    super(paihang1UI, { atlas: 'paihang.json', funcId: FunID.RANK });
  }

  getRankTplByType(type: number = RankType.CP): RankTpl | undefined {
    return RankTpl.peek(type);
  }

  /** Whether a ranking has achievements. */
  isShowAchRwd(type: number): boolean {
    return SysRef.rankRewardManager.getAllActState([type]).length > 0;
  }

  /** What can be claimed has changed. */
  checkTips(): void {
    this.redraw();
  }

  override initPanel(): void {
    const { tabRankType, listRank, btnAuto, imgTipCommon, imgTipCard } = this.view;
    tabRankType.selectedIndex = 0;
    tabRankType.on('change', this, this.redraw);
    listRank.selectHandler = (index) => this.enter(index);
    btnAuto.on('tap', this, () =>
      SysRef.rankRewardManager.claimAll([...RankType.COMMON_RANK_TYPE, ...RankType.CARD_RANK_TYPE]),
    );
    RDBinder.bindRD(imgTipCommon, Dot.COMMON);
    RDBinder.bindRD(imgTipCard, Dot.CARD);
  }

  override draw(): void {
    const { tabRankType, listRank, btnAuto, imgAutoTip } = this.view;
    // Tabs count from 0, so this is the third one; it shows only while the cross-server rankings
    // are available.
    tabRankType.items[CROSS_TAB]!.visible = SysRef.funcopenManager.sysAvailable(FunID.CROSSRANK);
    tabRankType.changeLabels();
    // Groups count from 1 and tabs from 0: tab 0 shows group 1, tab 2 shows group 3.
    this.boards = boardsOf(tabRankType.selectedIndex + 1);
    listRank.array = this.boards.map((board) => ({
      name: board.name,
      ico: pictureOf(`${board.pic}.png`),
      tip: { visible: hasRewards(board) },
    }));
    // Both groups are checked whichever tab is chosen, since the dots and the claim button cover
    // them together. If only card rewards are waiting, the common dot goes off, the card dot goes
    // on and the button stays coloured.
    const common = SysRef.rankRewardManager.claimable(RankType.COMMON_RANK_TYPE).length > 0;
    const card = SysRef.rankRewardManager.claimable(RankType.CARD_RANK_TYPE).length > 0;
    RDBinder.sendTip(this, Dot.COMMON, common);
    RDBinder.sendTip(this, Dot.CARD, card);
    imgAutoTip.visible = common || card;
    btnAuto.gray = !imgAutoTip.visible;
  }

  override askServer(): void {
    SysRef.rankRewardManager.reqHolders();
  }

  private enter(index: number): void {
    const board = this.boards[index];
    if (!board) return;
    // so that the same row can be tapped again
    this.view.listRank.selectedIndex = -1;
    SysRef.rankManager.openByMainType(board.type, this.boards);
  }
}

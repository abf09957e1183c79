/*
 * Shows a knockout bracket for the stage and group picked by two tabs. A tab change leads to
 * refresh, which asks the server and redraws at once with what is at hand; the answer is stored by
 * the listener and drawn again. Drawing accepts the stored group only if it matches the tabs, then
 * fills the tree of four or of eight. Subclasses can replace the manager, the message, the tab and
 * the number of finalists.
 */
import type { Tab } from '#engine';
import type { pbReturnSvrChampionLeagueGroupInfo, stReturnCrsChampionGroupInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guanjunsai9UI } from '#ui/guanjunsai9UI';
import { SysRef } from '../../SysRef.ts';
import { askOnOpening } from '../../whereabouts.ts';
import type { CsChapionCmd } from '../csChapion/CsChapionCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Championship } from './Championship.ts';
import { ChapionOperType, ChapionShipCmd, Stage } from './ChapionShipCmd.ts';
import type { GroupBox } from './cells/GroupBox.ts';
import { bracketOf, isDecided, winnerOf } from './chapionRules.ts';
import { entrantOf } from './entrants.ts';

/** The brackets, a page of a championship's window: one group at a time, or the finals. */
export class GroupPanel extends ManagerBase<guanjunsai9UI> {
  /** So many meet in the finals. */
  protected readonly finalists: number = 4;
  protected readonly cmd: typeof ChapionShipCmd.MSG_GROUP | typeof CsChapionCmd.MSG_GROUP = ChapionShipCmd.MSG_GROUP;
  /** Robots are told by the number of their row alone. */
  protected readonly hasRobotRows: boolean = true;
  private group?: stReturnCrsChampionGroupInfo | pbReturnSvrChampionLeagueGroupInfo;

  constructor() {
    super(guanjunsai9UI, { atlas: 'pk.json', free: true, single: false, dock: () => this.man.view.boxGroup });
  }

  protected get man(): Championship {
    return SysRef.chapionshipManager;
  }

  protected get tab(): Tab {
    return this.view.tabGroup;
  }

  override initManager(): void {
    this.listen(this.cmd, (group) => {
      this.group = group;
      this.redraw();
    });
  }

  private get stage(): number {
    // The big tabs follow the order of the stages, starting at Stage.GROUPS: index 1 gives the
    // stage numbered one higher.
    return Stage.GROUPS + this.view.tabBigGroup.selectedIndex;
  }

  /** The cells of a bracket of eight or of four, in the order of their matches. */
  private treeOf(players: number) {
    const { view } = this;
    // Four players need three matches and eight need seven, so the number of cells is one less
    // than that of players. The last cell is the deciding match.
    if (players === 4) {
      const slots = ([0, 1, 2] as const).map((i) => ({ box: view[`boxTop4_${i}`], look: view[`btnTop4_${i}`] }));
      return { slots, champion: view.boxTop4Chapion };
    }
    const slots = ([1, 2, 3, 4, 5, 6, 7] as const).map((i) => ({ box: view[`box${i}`], look: view[`btnLook${i}`] }));
    return { slots, champion: view.boxChapion };
  }

  override initPanel(): void {
    this.view.tabBigGroup.on('change', this, this.bigGroupChange);
    this.tab.on('change', this, this.refresh);
    // Both trees are wired once, as the panel switches between them by visibility. The box is read
    // at the time of the tap, so the handler finds the match drawn last.
    for (const { box, look } of [4, 8].flatMap((players) => this.treeOf(players).slots)) {
      look.on('tap', this, () => this.lookClick(box));
    }
  }

  override afterOpen(): void {
    const { tabBigGroup } = this.view;
    // Setting the index to 0 reaches refresh through the change handlers. If it is 0 already
    // nothing changes, so refresh is called directly.
    if (tabBigGroup.selectedIndex === 0) this.refresh();
    else tabBigGroup.selectedIndex = 0;
  }

  private bigGroupChange(): void {
    // The smaller tab goes back to the first group, and here too a direct refresh stands in for
    // the change that would not come.
    if (this.tab.selectedIndex === 0) this.refresh();
    else this.tab.selectedIndex = 0;
  }

  refresh(): void {
    // Groups count from 1 and tabs from 0, so the third tab asks for group 3.
    askOnOpening(() => this.man.ask(ChapionOperType.REQ_GROUP, this.tab.selectedIndex + 1, this.stage));
    this.redraw();
  }

  override draw(): void {
    const { view, group, stage, tab } = this;
    const isFinals = stage === Stage.FINALS;
    const players = isFinals ? this.finalists : 8;
    // An answer for another stage or group is treated as an empty list, so a late one cannot fill
    // the wrong bracket. In the finals the hidden tab stands at 0, so their group has to be 1.
    const listed = group?.stage === stage && group.group === tab.selectedIndex + 1 ? group.infos : [];
    const matches = bracketOf(
      listed.map((match) => ({
        ...match,
        leftSide: entrantOf(match.leftSide, this.hasRobotRows),
        rightSide: entrantOf(match.rightSide, this.hasRobotRows),
      })),
      players,
    );
    // The tree is chosen by the number of players and not by the stage: finals of eight would use
    // the same cells as a group.
    const { slots, champion } = this.treeOf(players);
    tab.visible = !isFinals;
    view.boxTop64.visible = players === 8;
    view.boxTop4.visible = players === 4;
    view.labCrown.text = isFinals ? '总冠军' : '小组冠军';
    for (const [i, { box, look }] of slots.entries()) {
      box.dataSource = matches[i];
      look.visible = isDecided(matches[i]);
    }
    // The champion is the winner of the last match in the bracket.
    champion.dataSource = winnerOf(matches.at(-1));
  }

  private lookClick({ dataSource: match }: GroupBox): void {
    if (isDecided(match)) this.man.checkRace({ battleTmpId: match!.battleTmpId ?? 0 });
    else SendMsgTools.message('比赛尚未开始');
  }
}

/*
 * Shows how a series ended, with its score, its prizes and the places of both players. `showPanel`
 * stores the result before it calls the inherited `show`, because `beforeOpen`, `course` and
 * `renderPanel` all read it from the field.
 */
import type { pbSimpleRecPlayerInfo, pbTiantiFightDetail, stBaseItemInfo } from '#game/kyr/netconnection/command';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { SysRef } from '../../SysRef.ts';
import { meAs } from '../arena/runtime/DuelSide.ts';
import { ContestRetPanel } from '../combat/result/ContestRetPanel.ts';
import { scoreInWords } from '../combat/result/course.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { LadderParam, rankChange, scoreOf } from './ladderRules.ts';
import { sideName } from './rivals.ts';

export interface SeriesResult {
  win: boolean;
  myInfo: pbSimpleRecPlayerInfo | null;
  tarInfo: pbSimpleRecPlayerInfo | null;
  prizeitem: readonly stBaseItemInfo[];
  results: readonly Pick<pbTiantiFightDetail, 'winside' | 'fightresult'>[];
}

/** How a series has moved the two. Another mode derives from it, and has its own `words` and `home`. */
export class LadderRetPanel extends ContestRetPanel {
  protected override readonly unchanged = '';
  protected result?: SeriesResult;

  protected get words() {
    return { title: '跨服天梯', value: '排名：', back: '返回天梯' };
  }

  protected get home(): ManagerBase {
    return SysRef.ladderManager;
  }

  showPanel(result: SeriesResult): void {
    this.result = result;
    this.show(result.win, ItemTool.querySrvItems(result.prizeitem));
  }

  override beforeOpen(): boolean {
    return this.result !== undefined;
  }

  override initPanel(): void {
    super.initPanel();
    const { view, words } = this;
    view.labTypeName.text = words.title;
    view.labType.text = view.labRivalType.text = words.value;
    view.btnReturnArena.label = words.back;
    view.btnStatistics.visible = false;
  }

  protected override get course(): string[] {
    // Two fights won and one lost give "2:1", the player's wins first.
    return [scoreInWords(scoreOf(this.result!.results))];
  }

  protected override renderPanel(): void {
    const { myInfo, tarInfo, win } = this.result!;
    // Who had no place before is reckoned from `MIN_RANK`: if that is 500, a new place of 120 is a
    // change of 380.
    const standingOf = (who: pbSimpleRecPlayerInfo) => rankChange(who, this.getGpV(LadderParam.MIN_RANK));
    // Either side may be null; its half is then not filled, while the other still is.
    if (myInfo) this.showMe({ ...meAs(win), ...standingOf(myInfo) });
    if (!tarInfo) return;
    const { onlyid, headid, headframeid, level, rank } = tarInfo;
    // For a rival who fell from 80 to -1, `rankbefore` becomes -1 too. Otherwise `rankChange`
    // would give his old place 80 instead of 暂无.
    this.showRival({
      face: { id: onlyid, head: headid, border: headframeid },
      name: sideName(tarInfo),
      level,
      won: !win,
      // who has fallen off the ladder has no place to show
      ...standingOf(rank < 0 ? { ...tarInfo, rankbefore: rank } : tarInfo),
    });
  }

  protected override goBack(): void {
    // After a skipped battle the ladder screen has never been closed, so there is no battle to
    // leave and nothing to open again.
    if (this.home.isOpen) return;
    SysRef.funEntranceManager.leaveBattle(true);
    this.home.openMe();
  }
}

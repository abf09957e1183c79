/*
 * Draws one topic of the guide and, when it is unfolded, a row for each way or answer below it.
 * The cell keeps no state of its own: a tap goes to the manager, which flips the entry's status
 * and sets the list again. The manager also fills a spare cell to measure rows, so showData has to
 * leave the final height behind when it returns.
 */
import { type Box, type Control, createView, type Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { BianqiangCellUI } from '#ui/cells/BianqiangCellUI';
import { SysRef } from '../../SysRef.ts';
import { GameAction } from '../Others/GameAction.ts';
import { BianqiangIntroPanel } from './BianqiangIntroPanel.ts';
import type { BianqiangTpl } from './BianqiangTpl.ts';
import { type GuideEntry, GuideTab } from './guideEntries.ts';

const textOf = ({ desc }: BianqiangTpl) => StrTools.formatHTML(StrTools.toStr(desc), '#bebebe', 20);

/** A topic of the strategy guide, as high as what it shows. */
export class BianqiangCell extends BianqiangCellUI<GuideEntry> {
  override onAwake(): void {
    this.btnStatus.on('tap', this, () => SysRef.bianqiang.toggle(this.dataSource!));
    this.btnGoTip.on('tap', this, () => BianqiangIntroPanel.getMe().showIntro(this.dataSource!.tpl.desc));
  }

  protected override showData({ tpl, subs, status }: GuideEntry): void {
    const isRes = tpl.index === GuideTab.RES;
    // Guidelines get the button that opens their text in BianqiangIntroPanel; the other tabs get
    // the one that folds and unfolds.
    const unfolds = tpl.index !== GuideTab.GUIDELINE;
    this.boxRes.visible = isRes;
    this.boxQuestion.visible = !isRes;
    this.labRes.text = this.labTopic.text = tpl.name;
    this.boxItem.dataSource = tpl.itemId ? { dwBaseId: tpl.itemId } : null;
    this.htmlRes.html = isRes ? textOf(tpl) : '';
    this.btnStatus.visible = unfolds;
    this.btnStatus.label = status ? '收起' : '展开';
    this.btnGoTip.visible = !unfolds;
    this.boxHead.height = isRes ? this.boxRes.height : this.boxQuestion.height;
    // Rows from the entry shown before go first, or they would pile up. The loop runs over a copy,
    // so destroying rows can't disturb it.
    for (const row of [...this.boxSubs.children]) row.destroy();
    if (status) for (const sub of subs) this.boxSubs.addChild(isRes ? wayRow(sub, tpl.itemId) : answerRow(sub));
    this.boxOpen.visible = status;
    // Has to come last, once the rows are in place. The manager remembers this height by tab,
    // place and status, so it must not depend on anything else that changes.
    this.height = this.boxAll.height;
  }
}

/**
 * A way leads to where the topic's item is had, so the item's id goes along with the action.
 */
function wayRow({ name, actionId }: BianqiangTpl, itemId: number): Sprite {
  const row = createView<Box>('BianqiangWay');
  row.dataSource = { title: name };
  const button = row.getChild<Control>('btnGo')!;
  GameAction.bindWay(actionId, button);
  button.on('tap', row, () => GameAction.workFor(actionId, SysRef.bianqiang, { itemId }));
  return row;
}

function answerRow(answer: BianqiangTpl): Sprite {
  const row = createView<Box>('BianqiangAnswer');
  row.dataSource = { title: answer.name, words: { html: textOf(answer) } };
  return row;
}

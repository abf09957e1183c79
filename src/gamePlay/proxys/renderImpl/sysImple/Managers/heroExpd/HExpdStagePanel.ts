/*
 * Shows a foe of the expedition before the fight, and starts the fight or the choice of a line-up.
 * `showStageInfo` opens the panel with the foe's data; `renderInfo` fills in the foe's side and
 * the spoils, then hands over to `renderMyFmt`. That second half also runs by itself when cards or
 * line-ups change, so it takes nothing from `renderInfo` but the stored `_info`. Saving a line-up
 * that was opened from here goes straight on to the challenge.
 */
import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stSyncExpeditionAdversaryData } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { yuanzheng4UI } from '#ui/yuanzheng4UI';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isDead } from '../card/format/admission.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { teamPower } from '../card/format/teamPower.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { spoilsOf } from './expdRules.ts';
import { ExpdParam } from './HeroExpdCmd.ts';
import { HExpdTargetGrid } from './runtime/HExpdTargetGrid.ts';
import { HExpdTpl } from './tpl/HExpdTpl.ts';

const POWER = 322;
const LINE_UP = FmtType.HERO_EXPEDITION;

/** Heroes by their positions, in the cells of three by three that show them. */
function inCells(cards: readonly (Card | undefined)[], cells: readonly number[]): (Card | null)[] {
  // `cells` tells for each position which cell shows it, so it is searched backwards here. With
  // cells [1, 0, 2], cell 0 finds index 1 and shows the card at position 1. An empty position, or
  // a cell that no position names, gives null, so the result is as long as `cells` and has no
  // holes.
  return cells.map((_, cell) => cards[cells.indexOf(cell)] ?? null);
}

/** A foe before the fight: both sides with their wounds, and what it pays. */
export class HExpdStagePanel extends TipsBase<yuanzheng4UI, stSyncExpeditionAdversaryData> {
  constructor() {
    super(yuanzheng4UI);
  }

  override initManager(): void {
    // The redraw is put off with `clock.later`, and the notices also come while the panel is
    // closed; `renderMyFmt` therefore checks `isOpen` before it touches `_info`.
    this.listen([CardCmd.FORMAT_REFRESH, CardCmd.BAG_REFRESH], () => clock.later(this, this.renderMyFmt));
  }

  showStageInfo(foe: stSyncExpeditionAdversaryData): void {
    this.open(foe);
  }

  override initPanel(): void {
    this.view.btnChlg.on('tap', this, this.challenge);
    this.view.btnFmt.on('tap', this, this.lineUp);
  }

  override renderInfo(): void {
    const { view } = this;
    const { id, subId, pos, infos, szName, scoreVal, headid, headframeid } = this._info;
    const expedition = SysRef.heroExpdManager;
    const row = HExpdTpl.get(id);
    const inContest = SysRef.wonderfulActManager.expedRankMan.open;
    // Outside the contest the bonus is 0 and the tokens stay as the row has them. With a bonus of
    // 50, 25 tokens become floor(25 * 150 / 100) = 37.
    const bonus = inContest ? this.getGpV(ExpdParam.CONTEST_BONUS) : 0;
    view.listRwds.array = row ? spoilsOf(row, expedition.getStageData(subId, pos)?.nType ?? 0, bonus) : [];

    const foes: Card[] = [];
    // Foes are stored by their own position, not in the order of the list, so `foes` may have
    // holes; `inCells` turns them into null.
    for (const foe of infos) foes[foe.pos] = HExpdTargetGrid.cardOf(foe);
    view.listTargets.array = inCells(foes, Camp.MON_POS);
    view.labFoeCP.text = StrTools.toStr(POWER, [scoreVal]);
    view.boxTragetBox.dataSource = { szName, headId: headid, headfarmeId: headframeid };
    view.boxMyBox.dataSource = {
      szName: LoginInfo.loginRole,
      headId: MyLogicData.role?.feature.head ?? 0,
      headfarmeId: FeatureTool.getMyCosBorderID(),
    };
    this.renderMyFmt();
    view.btnSkip.visible = expedition.clears >= this.getGpV(ExpdParam.CLEARS_TO_SKIP);
  }

  private renderMyFmt(): void {
    if (!this.isOpen) return;
    const formats = SysRef.cardFormatManager;
    const mine = formats.getAdvCardsByAdvFmt(LINE_UP, SysRef.heroExpdManager.cardVec, true);
    const isNext = SysRef.heroExpdManager.checkCanMove2(this._info.subId, this._info.pos);
    this.view.btnFmt.gray = !isNext;
    // `every` is true for an empty line-up as well, so the button is grey both when nobody is set
    // and when all who are set have fallen.
    this.view.btnChlg.gray = !isNext || mine.every((card) => !card || isDead(card));
    this.view.listMyFmt.array = inCells(mine, Camp.NORMAL_POS);
    const tactic = SysRef.tacticalManager.rowInUse(formats.getZhenxingByFmtType(LINE_UP));
    // the fallen stay behind, and until a line-up is saved the main one stands in, without those who may not come along
    const fighting = mine.flatMap((card, cell) => (card && !isDead(card) ? { card, cell } : []));
    // Each survivor keeps his position from `mine`, as the gaps of the fallen must not close up:
    // with the second of three dead, the cells handed on are 0 and 2.
    this.view.labMyCP.text = StrTools.toStr(POWER, [teamPower(fighting, tactic)]);
  }

  private challenge(): void {
    const { btnSkip } = this.view;
    // Set anew before every move is sent, so that a skip chosen for an earlier fight doesn't carry
    // over. A tick in a hidden box doesn't count.
    SysRef.heroExpdField.finishAtStart = btnSkip.visible && btnSkip.selected;
    SysRef.heroExpdManager.sendMove2(this._info.subId, this._info.pos);
  }

  private lineUp(): void {
    // Unlike `checkCanMove2`, this also tells the player why nothing opens.
    if (!SysRef.heroExpdManager.leadsTo(this._info.subId, this._info.pos)) return;
    const cards = SysRef.heroExpdManager.cardVec;
    const condition = { desc: `英雄达到${this.getGpV(ExpdParam.LEAST_LEVEL)}级才能出征` };
    SysRef.cardFormatManager.openID(LINE_UP, {
      cards,
      desc: cards.length ? [] : [condition],
      isChlg: true,
      showWounds: true,
      noPresets: true,
      reqSaveCallBack: () => this.challenge(),
    });
  }
}

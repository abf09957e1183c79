/*
 * Shows one matched opponent and offers two ways on: another match, or the formation window from
 * which the fight is started. `open` turns the received target into a `Rival` and hands it to
 * `show`; `draw` then fills the view from `shown`, and a tap on the portrait's border reads that
 * same object. The fight itself is requested only in the save callback that `clickBattle` gives to
 * the formation window.
 */
import type { stFactionTargetSave } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { fuyin1UI } from '#ui/fuyin1UI';
import { SysRef } from '../../../SysRef.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { EventWindow } from '../base/EventWindow.ts';
import { FactionCmd, FactionParameter } from './FactionCmd.ts';
import type { Rival } from './rivals.ts';
import { relicSkillsOf, rivalOf } from './rivals.ts';

const Text = { POWER: 322, NO_CARD: 1285, DEFENCE_SAVED: 1582 } as const;

/** The rival who was found: to be fought, or to be changed for diamonds. */
export class FactionMatchResultPanel extends EventWindow<fuyin1UI, Rival> {
  private figure?: ShownFigure;

  constructor() {
    super(fuyin1UI);
  }

  override initManager(): void {
    super.initManager();
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
  }

  private get faction() {
    return SysRef.factionMain.faction;
  }

  open(target: stFactionTargetSave): void {
    this.faction.operate(FactionCmd.OPT_OPENUI);
    this.show(rivalOf(target, this.getGpV(FactionParameter.ROBOT_MODEL)));
  }

  override initPanel(): void {
    const { view } = this;
    this.figure = new ShownFigure(view.boxModel);
    view.btnReMatch.on('tap', this, () => this.faction.rematch());
    // `mayFight` goes first: when it returns something falsy, the formation window doesn't open.
    view.btnBattle.on('tap', this, () => this.faction.mayFight() && this.clickBattle());
    view.imgBorder.on('tap', this, () => {
      const { onlyId } = this.shown;
      // A robot has no `onlyId`, so there is nobody to ask about and a message appears instead.
      if (onlyId) SysRef.othersManager.reqTargetInfo(onlyId);
      else SendMsgTools.msgByID(Text.NO_CARD);
    });
  }

  override draw(): void {
    const { view, shown: rival } = this;
    view.listCard.array = rival.cards;
    view.listSkill.array = relicSkillsOf(rival);
    // Counts the skills and not the relics, so it also shows for relics that yield no skill.
    view.labNull.visible = view.listSkill.array.length === 0;
    view.labName.text = rival.name;
    view.labCp.text = StrTools.toStr(Text.POWER, [rival.power]);
    view.labCnt.text = this.faction.rewardsInWords;
    view.boxCost.setItem({ type: CoinType.YB, value: this.getGpV(FactionParameter.REMATCH) }, true);
    view.imgHead.resID = FeatureTool.getIcon(rival.head);
    FeatureTool.setCosPortBorder(view.imgBorder, rival.border);
    this.figure!.show(FeatureTool.getCosModelID(rival.body, true));
  }

  override afterClose(): void {
    this.figure?.show();
  }

  clickBattle(type: number = FmtType.FACTION_ATK): void {
    const { faction } = this;
    SysRef.factionFmtManager.openFormat(faction.campType, type, {
      reqSaveCallBack: ({ p1 }) => {
        // `p1` is an offset from `FULL_DATA`, and the sum is the formation type that was saved.
        // Saving the defence only gives a message and leaves this window open; a save of another
        // type requests the fight and closes it.
        if (FmtType.FULL_DATA + Number(p1) === FmtType.FACTIONEX_DEF) SendMsgTools.msgByID(Text.DEFENCE_SAVED);
        else {
          faction.operate(FactionCmd.OPT_FIGHT);
          this.closeMe();
        }
      },
    });
  }
}

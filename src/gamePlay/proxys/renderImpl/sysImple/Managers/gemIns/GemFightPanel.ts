/*
 * Shows the stage selected in the dungeon manager, with its star conditions and first rewards, and
 * leads on to the line-up from which the battle is started. The manager must have set its
 * selection before this opens.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { guanfuxuanshang4UI } from '#ui/guanfuxuanshang4UI';
import { SysRef } from '../../SysRef.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GemFormat } from './GemFormat.ts';
import { isPerfect, stageNumber } from './Progress.ts';
import { conditionRows } from './starLooks.ts';

/** The selected stage: what its stars take, and what it gives. */
export class GemFightPanel extends ManagerBase<guanfuxuanshang4UI> {
  constructor() {
    super(guanfuxuanshang4UI, { free: true });
  }

  override beforeOpen(): boolean {
    // `draw` and `lineUp` take the stage as given, so the panel asks for one here.
    return SysRef.gemInsManager.data !== undefined;
  }

  override initPanel(): void {
    this.view.btnCha.on('tap', this, this.lineUp);
  }

  override draw(): void {
    const { view } = this;
    const stage = SysRef.gemInsManager.data!;
    const { recCP, chapter, pass, firstRwd } = stage.tpl;
    view.labRecCp.text = recCP;
    view.labChapterName.text = chapter;
    view.labStageName.text = `（第${stageNumber(pass)}关）`;
    view.listCon.array = conditionRows(stage).map(({ desc, color, bg, pic }) => ({
      bg: getFullResUrl('uiACBase', bg),
      desc: { text: desc, color },
      star: getFullResUrl('uiACBase', pic),
    }));
    view.imgFinal.visible = isPerfect(stage);
    // A stage with all its stars has nothing more to win, so rewards and button give way to the
    // final mark.
    view.boxRwd.visible = view.boxFirstRwd.visible = view.btnCha.visible = !isPerfect(stage);
    // One star is enough to mark the first rewards as received.
    view.listRwd.array = firstRwd.map((item) => ({ ...item, hasGet: stage.cnt > 0 }));
  }

  private lineUp(): void {
    const dungeon = SysRef.gemInsManager;
    const stage = dungeon.data!;
    this.closeMe();
    GemFormat.getMe().openID(FmtType.CARD_FT_GEMSTONE, {
      isChlg: true,
      desc: conditionRows(stage),
      // The callback keeps the stage read at the tap, so the battle is for that one even if the
      // selection changes meanwhile.
      reqSaveCallBack: () => dungeon.fight(stage.tpl),
    });
  }
}

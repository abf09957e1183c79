/*
 * Shows one entry of the raid log and opens the detailed battle record on a tap. The same row
 * serves both directions: `retType` says whether the player's convoy was hit or he was the raider,
 * and from that `showData` picks the opponent, the texts and the win or loss picture.
 */
import type { stTransportRecord } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { CBPlunderRecordBoxUI } from '#ui/cells/CBPlunderRecordBoxUI';
import { FeatureTool } from '../../../feature/FeatureTool.ts';
import { nameOf } from '../../../rank/RankEntry.ts';
import { TeamArenaDetailRecordPanel } from '../../../teamArena/record/TeamArenaDetailRecordPanel.ts';
import { OperType } from '../../../video/VideoCmd.ts';
import { asDate } from '../city/cityWords.ts';
import { RaidSide } from './convoyRules.ts';
import { kindOf } from './convoyViews.ts';

const ON_ME = { REPELLED: 1841, ROBBED: 1842 };
const MINE = { REPELLED: 1843, ROBBED: 1844 };

/** Its `retType` is a `RaidSide`; its `winside` isn't 0 where the escort has won. */
type Raid = stTransportRecord & { retType: number };

/** A raid, and who was on the other side. */
export class CBPlunderRecordBox extends CBPlunderRecordBoxUI<Raid> {
  override onAwake(): void {
    this.report.on('tap', this, () =>
      TeamArenaDetailRecordPanel.getMe().openPanel(this.dataSource!, OperType.CLAN_WAR_PLUNDER),
    );
  }

  protected override showData({ retType, winside, briefing, taskId, dotime }: Raid): void {
    const wasEscort = retType === RaidSide.ON_ME;
    const wasRepelled = winside !== 0;
    // The raider stands on the left and the escort on the right, so the opponent is on the side
    // that the player wasn't.
    const other = wasEscort ? briefing?.leftPlayer : briefing?.rightPlayer;
    const texts = wasEscort ? ON_ME : MINE;
    const names = [other ? nameOf(other.name, other.onlyid) : '', kindOf(taskId)?.name ?? ''];
    // The player has won if his escort repelled the raid (true, true) or his own raid wasn't
    // repelled (false, false). A raid of his that was repelled gives false and true, a loss.
    this.imgState.skin = getFullResUrl('uiACBase', wasEscort === wasRepelled ? 'img_sheng.png' : 'img_bai.png');
    this.head.resID = FeatureTool.getIcon(other?.headid);
    FeatureTool.setCosPortBorder(this.border, other?.headfarmeid ?? 0);
    this.desc.text = StrTools.toStr(wasRepelled ? texts.REPELLED : texts.ROBBED, names);
    this.time.text = asDate('[yy]-[momo]-[dd] [hh]:[mm]:[ss]', dotime);
  }
}

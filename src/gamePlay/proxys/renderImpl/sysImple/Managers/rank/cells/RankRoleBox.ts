import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { SysRef } from '../../../SysRef.ts';
import { ModelType } from '../../card/ModelType.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { idOf, isGuild, isOwn, membersOf, nameOf, type RankEntry, showCardOf } from '../RankEntry.ts';
import { HERO_RANKS, RankID } from '../RankID.ts';
import { RankType } from '../RankType.ts';
import { RankBox } from './RankBox.ts';

const NO_CARD_TEXT = 1285;

/**
 * One of the first three, standing in "model", with "name" and "val", and if it likes "val1" (only guilds have that much to
 * say), "val3" and "jifen". Null is an empty place, and undefined one of which nothing is known yet.
 */
export class RankRoleBox extends RankBox<RankEntry | null | undefined> {
  private figure?: PlayerUIRole | null;

  constructor() {
    super();
    this.on('tap', this, this.tapped);
  }

  protected override showData(entry?: RankEntry | null): void {
    const empty = entry === null ? '虚位以待' : '';
    this.write('name', entry ? captionOf(entry) : empty);
    const value = (column: number) => (entry ? RankType.getValStr(entry, true, column) : '');
    const isClan = entry?.type === RankID.CLAN;
    const isOfOtherZones = entry?.type === RankID.BS_CROSS_CLAN;
    this.write('val', isClan ? `${value(0)} ${value(1)}` : value(0));
    this.write('val1', isClan ? value(2) : isOfOtherZones ? `等级：${entry.dwLevel} 成员：${membersOf(entry)}` : '');
    this.writeOrHide('val3', entry ? RankType.getOtherChar(entry.type, entry) : '');
    this.write('jifen', entry ? `积分：${entry.nVal ?? 0}` : '');
    this.figure?.dispose();
    this.figure = entry ? figureOf(entry) : null;
    if (this.figure) this.getChild('model')!.addChild(this.figure);
  }

  private tapped(): void {
    const entry = this.dataSource;
    if (!entry || (!entry.robot && isGuild(entry))) return;
    if (entry.robot || !idOf(entry)) SendMsgTools.msgByID(NO_CARD_TEXT);
    else if (!HERO_RANKS.has(entry.type)) showCardOf(entry);
    else if (!isOwn(entry)) SysRef.rankManager.reqHero(entry.type, idOf(entry));
  }
}

/** A robot's row, where nothing else tells how it looks. */
const robotOf = ({ disInfo, onlyid, tpl }: RankEntry) => (disInfo || onlyid ? undefined : tpl);

function captionOf(entry: RankEntry): string {
  if (isGuild(entry)) return nameOf(entry.szClanName ?? '', entry.guid ?? 0, true);
  return robotOf(entry)?.name ?? nameOf(entry.szName ?? '', idOf(entry));
}

function figureOf(entry: RankEntry): PlayerUIRole | null {
  const { type, cardInfo, disInfo, onlyid, bodyId = 0, titleId } = entry;
  const robot = robotOf(entry);
  // the player's own skins are for his own heroes
  const heroOf = (id: number) => ModelType.getUIModel(id, false, false, false, isOwn(entry));
  if (robot) return heroOf(Number.parseInt(robot.card, 10));
  if (HERO_RANKS.has(type) && cardInfo) return heroOf(cardInfo.itemid || cardInfo.val1);
  if (onlyid && isOwn(entry)) return FeatureTool.getMyUIModel();
  const body = disInfo?.bodyId || bodyId;
  return body && FeatureTool.isLook(body) ? FeatureTool.getCosUIModel(body, false, disInfo?.titleid || titleId) : null;
}

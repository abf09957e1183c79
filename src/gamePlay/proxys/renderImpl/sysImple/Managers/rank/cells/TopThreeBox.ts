import type { Image, Label } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../RankEntry.ts';
import { RankBox } from './RankBox.ts';

const Text = { NOBODY: 324, NO_CARD: 1285 };
const MEDALS = ['1st', '2nd', '3rd'];

/** One of the first three, in the words of whichever ranking he comes from. */
export interface PodiumEntry {
  rank?: number;
  /** The place is empty. */
  noOne?: boolean;
  name?: string;
  myname?: string;
  onlyid?: Id;
  onlyId?: Id;
  botid?: number;
  racepoint?: number;
  record?: number;
  val?: number | string;
  /** His likes, and whether the player has given one today. */
  worship?: number;
  hasWorShip?: boolean;
  bodyId?: number;
  titleId?: number;
}

/** The records of the three stones: an empty place where the ranking is shorter. */
export const topThree = (entries: readonly PodiumEntry[]): PodiumEntry[] =>
  MEDALS.map((_, i) => entries[i] ?? { rank: i + 1, noOne: true });

/** Whether somebody stands there. */
export const isHeld = (entry?: PodiumEntry | null): entry is PodiumEntry =>
  Boolean(entry) && !entry!.noOne && entry!.rank !== -1;

/**
 * One of the first three, standing in "boxModel" above "labName". A layout of its own has those of the others that it wants:
 * "imgRank", "rank", "hbox" holding "cp", "labVal" and "boxClick".
 */
export class TopThreeBox extends RankBox<PodiumEntry | null | undefined> {
  private figure?: PlayerUIRole | null;

  override onAwake(): void {
    this.getChild('boxClick')?.on('tap', this, this.showCard);
  }

  protected override showData(entry?: PodiumEntry | null): void {
    const held = isHeld(entry) ? entry : undefined;
    const empty = entry ? StrTools.toStr(Text.NOBODY) : '虚位以待';
    this.write('labName', held ? nameOf(held.name ?? held.myname ?? '', idOf(held)) : empty);
    this.write('labVal', held ? `层数：${held.record ?? 0}` : '');
    if (entry?.rank) this.showMedal(entry.rank);
    this.showValue(held);
    this.figure?.dispose();
    const body = held?.bodyId;
    this.figure = body && FeatureTool.isLook(body) ? FeatureTool.getCosUIModel(body, false, held.titleId) : null;
    if (this.figure) {
      const place = this.getChild('boxModel')!;
      place.addChild(this.figure);
      // a title is read, however small its bearer stands there
      this.figure.overHead.scale = 1 / place.scaleX;
    }
  }

  private showMedal(rank: number): void {
    this.write('rank', rank > 0 ? rank : '');
    const [image, medal] = [this.getChild<Image>('imgRank'), MEDALS[rank - 1]];
    if (image && medal) image.skin = `ui/baseUI/${medal}.png`;
  }

  private showValue(held?: PodiumEntry): void {
    const line = this.getChild('hbox');
    if (!line) return;
    line.visible = held !== undefined;
    const label = line.getChild<Label>('cp');
    if (label && held) label.text = held.racepoint ?? held.record ?? held.val ?? '';
  }

  private showCard(): void {
    const id = this.dataSource ? idOf(this.dataSource) : 0;
    if (!id) SendMsgTools.msgByID(Text.NO_CARD);
    else if (id !== LoginInfo.loginOnlyID) SysRef.othersManager.reqTargetInfo(id);
  }
}

const idOf = ({ onlyid, onlyId }: PodiumEntry): Id => onlyid || onlyId || 0;

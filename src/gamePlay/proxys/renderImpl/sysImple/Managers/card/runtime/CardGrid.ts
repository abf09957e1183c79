import { Box, Image, type Label } from '#engine';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { CardCamp } from '../CardCamp.ts';
import type { Card } from '../cardBase/Card.ts';
import { getStarTpl } from '../heroTables.ts';
import type { CardStarList } from './CardStarList.ts';
import { getDescNum, getPossessSpiritRes, getStarEffId, getStarNum, getStarRes } from './stars.ts';

const ROBOT_TEXT = 1284;
/** How large the lights along the frame are for each unit of the cell's width. */
const GLOW_SCALE = 0.89 / 124;

/**
 * A hero's portrait; a tap opens the hero. `<CardGrid/>` is the usual one, in any size. A layout of its own has those of the
 * children that it wants: "bg", "icon", "ctn" (the frame), "glow" (lights that run along it), "camp", "level", "star", "team",
 * "tip", "labName" and "labJob".
 * A cell that shows more derives from it, and hands its hero to `showCard`.
 */
export class CardGrid<Data = Card | null | undefined> extends Box<Data> {
  static readonly getStarNum = getStarNum;
  static readonly getStarRes = getStarRes;
  static readonly getPossessSpiritRes = getPossessSpiritRes;
  static readonly getStarEffId = getStarEffId;
  static readonly getDescNum = getDescNum;

  card?: Card;
  /** In which size its level is written, where its layout is taken so small that it couldn't be read otherwise. */
  levelSize = 0;
  /** As its layout has it: cells that derive from this one paint it over. */
  private levelColor?: string;
  private glow?: SkEffect | null;

  constructor() {
    super();
    this.listenToTaps();
  }

  protected listenToTaps(): void {
    this.on('tap', this, () => this.card && this.onMouseClick(this.card));
  }

  protected override showData(data: Data): void {
    this.showCard(data as Card | null | undefined);
  }

  protected showCard(card?: Card | null): void {
    this.card = card?.isKnown ? card : undefined;
    this.visible = this.card !== undefined;
    if (!card?.isKnown) return;
    const look = getStarTpl(card.Star, card.pSLevel);
    this.write('labName', card.Name);
    this.write('labJob', card.JobName);
    this.paint('camp', CardCamp.getGridFlagRes(card.Camp));
    this.paint('ctn', look?.icon);
    this.paint('bg', look?.bg);
    this.showGlow(look?.bgEff);
    this.showLevel(card);
    this.mark('team', card.inTeam);
    this.showTip();
    const icon = this.getChild<IconApe>('icon');
    if (icon) icon.resID = this.portraitOf(card);
    const stars = this.getChild<CardStarList>('star');
    if (stars) stars.dataSource = card;
  }

  /** Its red dot, as soon as that is worked out. */
  showTip(): void {
    this.mark('tip', Boolean(this.card?.OnlyID) && this.card!.Tip);
  }

  protected portraitOf(card: Card): string {
    return card.Head;
  }

  protected onMouseClick(card: Card): void {
    if (card.isRobot) {
      SendMsgTools.msgByID(ROBOT_TEXT);
      return;
    }
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    if (card.OnlyID && !card.isOthers) SysRef.cardMain.openCard(card);
    else SysRef.cardObServeMain.openCard(card);
  }

  private showLevel({ Level, limitoverlv }: Card): void {
    const label = this.getChild<Label>('level');
    if (!label) return;
    this.levelColor ??= label.color;
    label.color = this.levelColor;
    if (this.levelSize) label.fontSize = this.levelSize;
    label.text = Level ? Level + limitoverlv : '';
  }

  private showGlow(effect = 0): void {
    const box = this.getChild('glow');
    if (box && effect && this.glow?.resID !== String(effect)) {
      this.glow?.destroy();
      this.glow = ResGetTools.playSkEffect(box, effect, 'texiao', true);
      this.glow!.scale = box.width * GLOW_SCALE;
    }
    if (this.glow) this.glow.visible = effect !== 0;
  }

  protected write(name: string, text: string): void {
    const label = this.getChild<Label>(name);
    if (label) label.text = text;
  }

  protected mark(name: string, visible: boolean): void {
    const child = this.getChild(name);
    if (child) child.visible = visible;
  }

  private paint(name: string, picture = ''): void {
    const image = this.getChild(name);
    if (!(image instanceof Image)) return;
    image.visible = picture !== '';
    if (picture) image.skin = getFullResUrl('uiACBase', picture);
  }
}

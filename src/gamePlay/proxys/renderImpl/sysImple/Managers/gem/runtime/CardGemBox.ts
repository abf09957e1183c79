import { Box, type Image, type Label, type Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../../SysRef.ts';
import type { CardStarList } from '../../card/runtime/CardStarList.ts';
import type { Gem } from '../Gem.ts';
import { GemTips } from '../GemTips.ts';

/** A socket, with its gem if it holds one. */
export interface Socket extends Partial<Gem> {
  /** Its number; for an awakened gem its position. */
  pos: number;
  lock?: boolean;
  /** What opens it, while it is locked. */
  opens?: string;
  /** Something can be done for it. */
  tip?: boolean;
  /** Its hero sits in the crystal. */
  levCrystal?: boolean;
  /** Its gem is only shown. */
  noClick?: boolean;
  /** It belongs to a plan of the crystal, as the socket `index`. */
  spe?: boolean;
  index?: number;
}

/** A socket, or the place of an awakened gem. A tap on one that holds a gem opens the gem's tip. */
export class CardGemBox extends Box<Socket | null> {
  constructor() {
    super();
    this.on('tap', this, () => {
      const socket = this.dataSource;
      if (socket?.tpl && socket.data) this.tapped({ tpl: socket.tpl, data: socket.data }, socket);
    });
  }

  protected tapped(gem: Gem, { pos, noClick }: Socket): void {
    SysRef.gemManager.curPos = pos;
    GemTips.getMe().open(gem, !noClick, true);
  }

  protected override showData(socket: Socket | null): void {
    const { tpl, lock = false, opens = '', tip = false, levCrystal = false, noClick }: Partial<Socket> = socket ?? {};
    const shown = {
      lock,
      imgTip: tip,
      imgCrystal: levCrystal && tpl,
      imgAdd: socket && !tpl && !lock && !levCrystal && !noClick,
      imgGem: tpl,
      info: tpl,
    };
    for (const [name, is] of Object.entries(shown)) this.getChild<Sprite>(name)!.visible = Boolean(is);
    this.getChild<Label>('opens')!.text = opens;
    if (!tpl) return;
    const info = this.getChild<Box>('info')!;
    this.getChild<Image>('imgGem')!.skin = getFullResUrl('icon', tpl.icon);
    info.getChild<Label>('lev')!.text = `${tpl.lev}级`;
    info.getChild<CardStarList>('star')!.Star = tpl.star;
  }
}

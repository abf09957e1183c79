/*
 * Fills a list cell with a server's name, state and start date, and with the account's role where
 * the cell has room for one. The static helpers give the same name and state picture to code
 * outside the cell.
 */
import { Box, type Button, type Image, type Label, type Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SrvCfg } from '../LoginInfo.ts';
import { SrvState } from '../SrvState.ts';

/** A server among others, and with it the role that the account has there. */
export class SrvItem extends Box<SrvCfg | undefined> {
  /**
   * A given name wins. Without one, id 12 with mpf 1 reads 安卓12服.
   */
  static getSrvName({ id, name, mpf }: SrvCfg): string {
    if (name) return name;
    return `${{ 1: '安卓', 2: '苹果' }[Number(mpf)] ?? ''}${id}服`;
  }

  static getSrvStateRes({ state }: SrvCfg): string {
    // The gravest bit decides: REC with MAINTAIN (5) gives 3. HOT alone and no bit at all both
    // give 2.
    const look = state & SrvState.OFF ? 4 : state & SrvState.MAINTAIN ? 3 : state & SrvState.REC ? 1 : 2;
    return getFullResUrl('uiAtlasClip', 'denglu', `art_fu${look}.png`);
  }

  protected override showData(server: SrvCfg | undefined): void {
    if (!server) return;
    this.getChild<Image>('imgState')!.skin = SrvItem.getSrvStateRes(server);
    this.getChild<Button>('btnName')!.label = SrvItem.getSrvName(server);
    this.getChild<Label>('labDate')!.text = server.startdate;
    this.getChild<Sprite>('imgRec')!.visible = Boolean(server.state & SrvState.REC);
    // Cells without boxPort have no role fields to fill.
    if (!this.getChild('boxPort')) return;
    this.getChild<Label>('labCharName')!.text = server.rolename;
    this.getChild<Label>('labCharLev')!.text = server.level ? `Lv.${server.level}` : '';
    this.getChild<Image>('imgPort')!.skin = server.head ? getFullResUrl('icon', server.head) : '';
  }
}

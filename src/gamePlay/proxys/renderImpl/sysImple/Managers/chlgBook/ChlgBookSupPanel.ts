/*
 * Shows the three helper places of a group with the reward for helping, and lets the player ask
 * for help in a chat channel. `showMe` keeps group, skill and state in `shown`, from which both
 * `draw` and `publish` read. A tap on a place brings up the channel list under it, and a choice
 * there goes through the chat manager's check before the request is sent.
 */
import type { Touch } from '#engine';
import type { stChallengeCretData } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem, TableSkill } from '#game/resource/pattern/itemLists';
import { tiaozhan3UI } from '#ui/tiaozhan3UI';
import { SysRef } from '../../SysRef.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ChlgBookCmd, ChlgBookType, HELP_CHANNELS } from './ChlgBookCmd.ts';

const ABOUT_HELP = 8551;
const CHOOSER_GAP = 10;

type Group = Pick<stChallengeCretData, 'group' | 'crets'> & { supRwd: readonly TableItem[] };

export const skillIconOf = (skill: TableSkill | null): string => String(skill?.templateInfo.resID ?? '');

/** Who has helped with a group, and the way to ask for more. */
export class ChlgBookSupPanel extends ManagerBase<tiaozhan3UI> {
  private shown?: { group: Group; skill: TableSkill | null; gray: boolean };

  constructor() {
    super(tiaozhan3UI, { free: true });
  }

  showMe(group: Group, skill: TableSkill | null, gray = false): void {
    // Stored before anything opens, because `beforeOpen` refuses without it and `draw` reads it
    // unchecked.
    this.shown = { group, skill, gray };
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  override beforeOpen(): boolean {
    return this.shown !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    const { imgChatBg, listChat } = view;
    for (const slot of [view.img0, view.img1, view.img2]) {
      slot.on('tap', this, (touch: Touch) => {
        // The view's own tap handler hides the chooser, so this tap must not get through to it.
        touch.stop();
        imgChatBg.x = slot.x;
        imgChatBg.y = slot.y + slot.height + CHOOSER_GAP;
        imgChatBg.visible = true;
      });
    }
    view.on('tap', this, () => {
      imgChatBg.visible = false;
    });
    listChat.array = HELP_CHANNELS.map((channel) => {
      // A channel without settings gets an empty name and no price. A price moves the name up,
      // from -1 to -10.
      const { typeName = '', reqGold = 0 } = SysRef.chatManager.getCfg(channel) ?? {};
      return { words: { text: typeName, centerY: reqGold ? -10 : -1 }, price: reqGold ? `${reqGold}金币` : '' };
    });
    listChat.selectHandler = (index) => {
      if (index < 0) return;
      this.publish(HELP_CHANNELS[index]!);
      // Clearing the selection lets the same channel be chosen twice running; the check for a
      // negative index above ignores the call that this may cause.
      listChat.selectedIndex = -1;
    };
  }

  override preOpen(): void {
    this.view.imgChatBg.visible = false;
  }

  override draw(): void {
    const { view } = this;
    const { group, skill, gray } = this.shown!;
    view.listRwd.array = group.supRwd;
    for (const i of [0, 1, 2] as const) {
      const helper = group.crets[i];
      view[`imgHead${i}`].resID = helper ? FeatureTool.getIcon(helper.headId) : '';
      view[`imgBg${i}`].visible = helper !== undefined;
      view[`labName${i}`].text = helper?.szName ?? '虚位以待';
    }
    view.imgSkill.resID = skillIconOf(skill);
    view.imgBg.gray = view.imgSkill.gray = gray;
    // it becomes active with the last helper, and needs no more
    view.listChat.gray = !gray;
    view.htmlDesc.html = StrTools.formatHTML(StrTools.toStr(ABOUT_HELP));
  }

  private publish(channel: number): void {
    if (!SysRef.chatManager.checkChannel(channel, true)) return;
    this.request(ChlgBookCmd.REQ_CHA, { etype: ChlgBookType.REQ_SUP, parm1: this.shown!.group.group, parm2: channel });
  }
}

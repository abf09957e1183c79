/*
 * Shows the card of a player or a robot and offers what can be done with him: befriend, block,
 * chat, duel, copy the id, report. `reqTargetInfo` remembers the id and sends the question; the
 * listener passes the matching answer to `showPanel`, which turns it into a `CardHolder` and opens
 * the panel. A record already at hand can go to `showPanel` directly, as the arena ranking does
 * with robots. `draw` and the tap handlers all read that one holder, and changes of relations
 * redraw it.
 */
import type { Sprite } from '#engine';
import type { stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import { type Id, lowBits } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { jingjichang5UI } from '#ui/jingjichang5UI';
import { SysRef } from '../../SysRef.ts';
import { PlayerInterCmd } from '../chat/ChatCmd.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { FriendCmd, RelationType } from '../friend/FriendCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { CardHolder, ViewedRecord } from './partners.ts';
import { holderOf } from './partners.ts';
import { ReportPanel } from './ReportPanel.ts';

/** Another player's card, behind every head in the game. */
export class PartnerPanel extends ManagerBase<jingjichang5UI> {
  private holder?: CardHolder;
  private isStranger = false;
  /** Whose card was asked for last. */
  private asked?: Id;

  constructor() {
    super(jingjichang5UI, { free: true });
  }

  override initManager(): void {
    this.listen(PlayerInterCmd.INOF_BACK, (card) => {
      // If A's card and then B's are asked for, A's late answer no longer matches `asked` and is
      // dropped.
      const isAsked = card.displayInfo?.simpleinfo?.onlyId === this.asked;
      if (isAsked && this.isWhereAsked(PlayerInterCmd.EQUIP_INOF)) this.showPanel(card);
    });
    // he may say yes while his card is being read
    this.listen([FriendCmd.INFO_ADD_RELATION, FriendCmd.INFO_DEL_RELATION], this.redraw);
  }

  /** Asks for somebody's card, which then opens. Who plays on another server is found by that. */
  reqTargetInfo(dwOnlyId: Id, platid?: number, zoneid?: number): void {
    this.asked = dwOnlyId;
    this.request(PlayerInterCmd.EQUIP_INOF, { dwOnlyId, platid, zoneid }, PlayerInterCmd.INOF_BACK);
  }

  /**
   * `holderOf` gives undefined for a record with neither a look nor a known robot, and
   * `beforeOpen` then returns false.
   */
  showPanel(record: ViewedRecord): void {
    this.holder = holderOf(record);
    this.isStranger = Boolean(record.bOtherSvr);
    this.openMe();
  }

  /**
   * `draw` and the tap handlers use `holder!` without a check and rely on this.
   */
  override beforeOpen(): boolean {
    return this.holder !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    // Puts the shared conditions before an action: the player must not be from another server, and
    // the friend feature must be open. `act.call` hands over the panel as `this`, which is why
    // `whisper` can be passed unbound.
    const social = (button: Sprite, act: (this: PartnerPanel, look: stSimpleDisplayInfo) => void) =>
      button.on('tap', this, () => {
        if (this.isStranger) SendMsgTools.message('对方非本服玩家，无法进行此操作');
        else if (SysRef.funcopenManager.panelCanOpen(FunID.FRIEND)) act.call(this, this.holder!.look!);
      });
    for (const way of [view.btnAdd, view.btnBlock]) SysRef.friendManager.bindWay(way);
    SysRef.funcopenManager.dimWay(view.btnCha, FunID.FIGHT);
    social(view.btnAdd, ({ myname, onlyId }) => {
      SysRef.friendManager.addRelationReq(RelationType.FRIEND, myname, onlyId);
      this.closeMe();
    });
    social(view.btnBlock, ({ myname, onlyId }) => {
      SysRef.friendManager.checkBlock(myname, onlyId);
      this.closeMe();
    });
    social(view.btnChat, this.whisper);
    view.boxHead.mouseEnabled = false;
    // Not wrapped in `social`, so `isStranger` doesn't stop a duel; `duel` checks its own feature
    // instead.
    view.btnCha.on('tap', this, this.duel);
    view.btnCopy.on('tap', this, () => PfApi.getMe().copyStr(String(this.holder!.face.id)));
    view.btnReport.on('tap', this, this.report);
  }

  override draw(): void {
    const { view } = this;
    // `look` is undefined for a robot, so what is read from it needs a fallback, while the other
    // fields are filled for both kinds.
    const { look, face, name, level, power, heroes, relics } = this.holder!;
    view.boxHead.dataSource = face;
    view.labName.text = name;
    view.labLev.text = level;
    view.labCP.text = power;
    view.labVip.text = look ? StrTools.getVIPStr(look.viplev, true) : 'V 0';
    view.labClan.text = look?.clanname || '暂无';
    view.labID.text = String(face.id);
    view.labZone.text = look ? `S${MyLogicData.data!.PfID}.${look.zoneid}` : '';
    // A robot has no id to copy and can't be challenged or reported. `duel` reads `look!` and
    // relies on its button being hidden here.
    view.boxID.visible = view.btnCha.visible = view.btnReport.visible = look !== undefined;
    // who is on the blacklist is let go there
    const isBlocked = SysRef.friendManager.isRelation(face.id, RelationType.BLOCKED);
    view.boxButton.visible = look !== undefined && isNeighbour(look) && !isBlocked;
    const isFriend = SysRef.friendManager.isRelation(face.id);
    view.btnAdd.visible = !isFriend;
    // Grey only marks the button; a tap still reaches `whisper`, which tells the player to add a
    // friend first.
    view.btnChat.gray = !isFriend || SysRef.friendManager.isClosed;
    view.listCard.array = heroes;
    view.listSkill.array = relics;
    // `relics` is empty when no relic skill is found, not a row of empty slots, so its length
    // decides.
    view.labNothing.visible = !relics.length;
    FeatureTool.setTitleRes(view.imgTitle, look?.titleid ?? 0);

    const [peerages, peerage] = [SysRef.jueweiManager, look?.peeragelevel];
    view.labJuewei.text = peerages.getName(peerage);
    view.imgJuewei.resID = peerages.getRes(peerage);
    view.imgJueweiBig.resID = peerages.getRes(peerage, true);
  }

  /**
   * For somebody who isn't a friend the card stays open after the message. For a friend, the chat
   * manager first gets the target's details, then opens the talk by his id.
   */
  private whisper({ onlyId, myname, lev, sex, headId, headframeid }: stSimpleDisplayInfo): void {
    if (!SysRef.friendManager.isRelation(onlyId)) {
      SendMsgTools.message('请先添加对方为好友');
      return;
    }
    SysRef.chatManager.checkAddPMTarget({
      dwOnlyId: onlyId,
      szName: myname,
      dwLevel: lev,
      nSex: sex,
      headId,
      headframeid,
    });
    SysRef.chatManager.open4PM(onlyId);
    this.closeMe();
  }

  private duel(): void {
    // The platform and zone go along with the id, because the rival may play on another server.
    const { onlyId, platid, zoneid } = this.holder!.look!;
    if (SysRef.funcopenManager.panelCanOpen(FunID.FIGHT))
      this.request(
        FriendCmd.REQ_FIGHT,
        { taronlyid: onlyId, tarplatid: platid, tarzoneid: zoneid },
        FriendCmd.RET_FIGHT,
      );
  }

  private report(): void {
    // Hands over copies of the shown values, so the report doesn't depend on this panel's holder
    // afterwards.
    const { name, face, look, level, power } = this.holder!;
    ReportPanel.getMe().showPanel({ name, onlyId: face.id, vip: look?.viplev ?? 0, level, cp: power });
  }
}

/** Whether he plays on the player's own server. */
function isNeighbour({ onlyId, zoneid }: stSimpleDisplayInfo): boolean {
  const { PfID, PlatForm } = MyLogicData.data!;
  // Bits 13 to 20 of the id's low part are compared with `PfID`: low bits of 40965 give 40965 >>>
  // 13 = 5. The zone must match as well, since either alone isn't enough.
  return ((lowBits(onlyId) >>> 13) & 0xff) === PfID && zoneid === PlatForm?.zoneid;
}

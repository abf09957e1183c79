import { type Box, clock, Filter, type Image, type Sprite } from '#engine';
import { StatisticsValue } from '#game/kyr/logic/StatisticsValue';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { TplParser } from '#game/resource/pattern/TplParser';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { SexType } from '#gamePlay/proxys/logicImpl/SexType';
import { PfApi } from '#pf/PfApi';
import { denglu1UI } from '#ui/denglu1UI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { onAgreed } from '../Others/onAgreed.ts';
import { NameField } from './NameField.ts';

const WIDEST = '一二三四五六';
const TITLE = 24;
/** A server that says nothing for so long won't any more, in ms. */
const PATIENCE = 15_000;
/** Who taps the story away may tap once more: that isn't meant for the button which now lies there. In ms. */
const REST = 800;
/** Of a longer frame, such as the one that brings the figures, no more counts: he hasn't seen the rest of it. */
const LONGEST = 100;

/** Who isn't chosen stands back a little. */
const LARGE = 1.5;
const SMALL = 1.35;
const DIM = new Filter().brightness(-40);

/** One of the two who may become the player. */
interface Candidate {
  sex: number;
  box: Box;
  button: Sprite & { selected: boolean };
  role: PlayerUIRole;
}

/** Who the player is, and by what name. */
export class CreateRolePanel extends ManagerBase<denglu1UI> {
  private candidates: Candidate[] = [];
  private name!: NameField;
  private sex = -1;
  /** The name is the player's own: it isn't replaced without being asked. */
  private typed = false;
  /** Once is enough until the name fits again. */
  private warned = false;
  private _busy = false;
  /** For how long he has had the screen before him, in ms. */
  private seenFor = 0;

  constructor() {
    super(denglu1UI, { atlas: 'denglu.json', strict4Close: true });
  }

  override initManager(): void {
    this.listen(Session.OFF_LINE, this.answered);
    this.listen(LoginCmd.RET_CREATE_ROLE, ({ errorcode }) => errorcode && this.answered());
  }

  override initPanel(): void {
    const { view } = this;
    const { inputName, labDesc, btnMale, btnFemale, boxMyModel, boxModel } = view;
    this.name = new NameField(inputName, WIDEST);
    inputName.on('input', this, this.nameTyped);
    labDesc.html = StrTools.formatHTML(StrTools.toStr(TITLE), '#bebebe', 26);
    view.btnDice.on('tap', this, this.drawName);
    onAgreed(view.btnConfirm, this, this.confirm);
    this.candidates = [
      this.invite(SexType.MALE, 1002, boxMyModel, btnMale),
      this.invite(SexType.FEMALE, 1001, boxModel, btnFemale),
    ];
    this.choose(SexType.MALE);
    this.sendNotice('throwStatistics', { event: StatisticsValue.EVENT_START_CREATE_ROLE });
  }

  override afterOpen(): void {
    this.busy = false;
    this.seenFor = 0;
    this.view.btnConfirm.mouseEnabled = false;
    clock.frameLoop(1, this, this.rest);
  }

  private rest(): void {
    this.seenFor += Math.min(clock.delta, LONGEST);
    if (this.seenFor < REST) return;
    clock.cancel(this, this.rest);
    this.view.btnConfirm.mouseEnabled = true;
  }

  /** The campaign's first battle, which can lead here, has hidden the bottom bar. */
  override afterClose(): void {
    this.busy = false;
    if (SysRef.stageField) SysRef.funEntranceManager.hideByCmder(SysRef.stageField, false);
  }

  /** The server says why it makes no such role, or can't be heard any more: the player may try again. */
  private answered(): void {
    this.busy = false;
  }

  private invite(sex: number, model: number, box: Box, button: Candidate['button']): Candidate {
    const role = AvatarProxy.getShadowUIRole({ szModel: model });
    // they look at each other
    if (sex === SexType.FEMALE) role.changeDir(1);
    box.getChild('feet')!.addChild(role);
    for (const control of [box, button]) control.on('tap', this, () => this.choose(sex));
    return { sex, box, button, role };
  }

  private choose(sex: number): void {
    if (sex === this.sex) return;
    this.sex = sex;
    for (const { sex: own, box, button, role } of this.candidates) {
      const isChosen = own === sex;
      button.selected = isChosen;
      box.getChild('light')!.visible = isChosen;
      box.getChild<Image>('stand')!.skin = getFullResUrl(
        'uiAtlasClip',
        'denglu',
        isChosen ? 'podium-on.png' : 'podium.png',
      );
      role.scale = isChosen ? LARGE : SMALL;
      role.filters = isChosen ? [] : [DIM];
      if (isChosen) role.gotoAndPlay(false, MotionCfg.BORED, true);
    }
    if (!this.typed) this.drawName();
  }

  private drawName(): void {
    const request = { sex: this.sex, szName: '' };
    TplParser.getIns().getRandomRoleName(request);
    this.view.inputName.text = request.szName;
    this.typed = this.warned = false;
  }

  private nameTyped(): void {
    this.typed = true;
    const { isTooLong } = this;
    if (isTooLong && !this.warned) SendMsgTools.message('角色名超过最大长度');
    this.warned = isTooLong;
  }

  private get isTooLong(): boolean {
    return this.name.isTooLong;
  }

  private confirm(): void {
    const { text } = this.view.inputName;
    if (!text) SendMsgTools.message('名字不能为空');
    else if (this.isTooLong) SendMsgTools.message('角色名过长');
    else {
      this.busy = true;
      PfApi.getMe().checkContentSensitive(
        text,
        (isBad, _, __, unchecked) => this.checked(text, isBad, unchecked),
        'names',
      );
    }
  }

  private checked(roleName: string, isBad: boolean, unchecked = false): void {
    if (!isBad) {
      KYRRender.kyrLogin.createAvatar({ roleName, sex: this.sex });
      return;
    }
    this.busy = false;
    if (!unchecked) SendMsgTools.message('名称中含有敏感词');
  }

  /** A name is being looked at, or a role is being made: one at a time, and as it was confirmed. */
  private set busy(busy: boolean) {
    if (busy === this._busy) return;
    this._busy = busy;
    this.view.mouseEnabled = busy ? false : undefined;
    this.view.btnConfirm.disabled = busy;
    this.view.btnConfirm.held = busy;
    if (busy) clock.once(PATIENCE, this, this.giveUp);
    else clock.cancel(this, this.giveUp);
  }

  private giveUp(): void {
    this.busy = false;
    SendMsgTools.message('服务器没有应答，请再试一次');
  }
}

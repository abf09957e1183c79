/*
 * Importing this module writes handlers onto the shared `LoginLeader.screens`, through which the
 * login opens the story or role creation, plays sound and effects, and reports the player's level.
 * The panels are fetched anew by `getMe` at each call. Between story and role creation the story
 * panel's `told` decides.
 */
import { LoginLeader } from '#game/kyr/login/LoginLeader';
import { postLevInfo } from '#game/kyr/login/serverList';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SexType } from '#gamePlay/proxys/logicImpl/SexType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { introGames, playIntroPackage } from '../miniGame/miniGames.ts';
import { BgStoryPanel } from './BgStoryPanel.ts';
import { CreateRolePanel } from './CreateRolePanel.ts';

// What the login needs of the features around it.
Object.assign(LoginLeader.screens, {
  showStory() {
    // who was already looking for a name when the line broke goes on with that
    if (BgStoryPanel.getMe().told) CreateRolePanel.getMe().openMe();
    else BgStoryPanel.getMe().openMe();
  },
  createRole: () => CreateRolePanel.getMe().openMe(),
  closeCreateRole: () => CreateRolePanel.getMe().closeMe(),
  introGames,
  playIntroPackage,
  postLevInfo(force) {
    const { data, role, sex } = MyLogicData;
    // Without player data there is no id to report, so nothing is posted.
    if (!data) return;
    const head = role?.feature.head ? FeatureTool.getMyIcon() : SexType.toPortrait(sex);
    // This calls the imported function, not the method around it: a method's name isn't in scope
    // in its own body.
    postLevInfo({ level: MyLogicData.getLevel(), head, id: data.OnlyId }, force);
  },
  playMusic: (name) => SysRef.soundCtrl?.checkPlayBGM(null, name),
  playEffect: (box, id, motion) => ResGetTools.playSkEffect(box, id, motion, true),
} satisfies Partial<typeof LoginLeader.screens>);

import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { AvatarProxy } from '#gamePlay/proxys/avatarImpl/AvatarProxy';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { Framework } from '#vesk/framework/Framework';
import { ModelType } from '../card/ModelType.ts';
import { setTitleRes } from '../title/setTitleRes.ts';
import { FeatureTpl } from './FeatureTpl.ts';
import { PLAIN } from './featureRules.ts';
import { PortBorderTpl } from './PortBorderTpl.ts';

/** What the player wears beside the figure. Whoever keeps it enters it. */
interface Worn {
  title(): number;
  border(): number;
  /** When the player's own frame ends, in seconds of the server; 0 never. */
  borderEnd(border: number): number;
}

/** The lights that run on a frame, and what they were started from: they go on while the same frame is drawn again. */
const borderEffects = new WeakMap<IconApe, { effStr: string; effArr: SkEffect[] }>();
/** The player's own figures that change with the player, and how each was asked for. */
const myModels = new Map<PlayerUIRole, { inPanel: boolean; noTitle: boolean }>();

const lookOf = (id: number) => FeatureTpl.get(id);
const lastingBorder = (border: number, end: number) => (end && serverTime() >= end ? PLAIN : border);

/** Tells developers what a table lacks; players simply don't see it. */
function lacking(what: string, id: number): void {
  if (Framework.getInstance().isDebug) AlertBox.show('提示', `未找到${what}数据，id:${id}`);
}

/**
 * Players as they want to be seen: heads, busts and figures by the looks of "mydb_changeappearance_tbl", the frames around
 * their heads, and their titles.
 *
 *     cell.head.resID = FeatureTool.getIcon(record.headId);
 *     FeatureTool.setPortBorderByDis(cell.imgBorder, record);
 */
export const FeatureTool = {
  worn: { title: () => 0, border: () => PLAIN, borderEnd: () => 0 } as Worn,

  /** Whether a head is one that players can have, rather than a monster's picture. */
  isLook(head = 0): boolean {
    return FeatureTpl.has(head || 1);
  },

  /** The picture of a head. Who has chosen none has the first. */
  getIcon(head = 0): string {
    return lookOf(head || 1)?.head || '';
  },

  /** The head of who leads a side in a battle. A monster's `headId` is its picture itself. */
  getLeaderIcon(headId: number): string {
    return (FeatureTool.isLook(headId) && FeatureTool.getIcon(headId)) || `${headId}.png`;
  },

  /** The look of the first day, which is the player's for as long as he has chosen none. */
  get bornLook(): number {
    return BORN[MyLogicData.sex] ?? 1;
  },
  get myHead(): number {
    return MyLogicData.role?.feature.head || FeatureTool.bornLook;
  },
  get myModel(): number {
    return MyLogicData.role?.feature.model || FeatureTool.bornLook;
  },

  getMyIcon(): string {
    return FeatureTool.getIcon(FeatureTool.myHead);
  },

  getBust(head = 0): string {
    return lookOf(head || 1)?.bust || '';
  },

  /** The model of a look: as it stands in panels, or in the world. */
  getCosModelID(id: number, inPanel = false): number {
    const look = lookOf(id);
    if (!look) lacking('模型', id);
    return (inPanel ? look?.uiModel : look?.sceneModel) ?? 0;
  },

  /** A figure with a look, which belongs to whoever asks for it. Titles are only seen in the world. */
  getCosUIModel(id: number, inPanel = false, titleId = 0, noStar = false): PlayerUIRole {
    const arModels = ModelType.newModelArr();
    arModels[ModelType.CLOTHS] = FeatureTool.getCosModelID(id, inPanel);
    const figure = AvatarProxy.getUIRole({ arModels });
    if (!inPanel && titleId) figure.changeTitle(titleId);
    if (!noStar) figure.addStarEff(lookOf(id)?.effStr, !inPanel);
    return figure;
  },

  /** The player's own figure. With `follow` it changes whenever the player does. */
  getMyUIModel(follow = true, inPanel = false, noTitle = false): PlayerUIRole {
    const figure = FeatureTool.getCosUIModel(FeatureTool.myModel, inPanel, 0, true);
    dress(figure, noTitle);
    if (follow) {
      myModels.set(figure, { inPanel, noTitle });
      figure.on('destroy', FeatureTool, () => myModels.delete(figure));
    }
    return figure;
  },

  /** The player looks different now. */
  updateMyUIModel(): void {
    for (const [figure, { inPanel, noTitle }] of myModels) {
      figure.changeModel({ type: ModelType.CLOTHS, model: FeatureTool.getCosModelID(FeatureTool.myModel, inPanel) });
      dress(figure, noTitle);
    }
  },

  /** The frame that the player wears: the plain one once the time of the chosen one is over. */
  getMyCosBorderID(): number {
    const { border, borderEnd } = FeatureTool.worn;
    return lastingBorder(border(), borderEnd(border()));
  },

  /** Draws a frame around a head, the plain one once its time is over; `mine` draws the player's own. */
  setCosPortBorder(image: IconApe | null | undefined, border = PLAIN, endTime = 0, mine = false): void {
    const id = mine ? FeatureTool.getMyCosBorderID() : lastingBorder(border, endTime);
    const row = PortBorderTpl.get(id);
    if (!row) lacking('头像框', id);
    if (!row || !image) return;
    if (borderEffects.get(image)?.effStr !== row.eff) lightUp(image, row.eff);
    image.resID = String(row.pic);
  },

  /** The frame of another player, as server records tell it. */
  setPortBorderByDis(
    image: IconApe | null | undefined,
    { headframeid, headframeendtime }: { headframeid: number; headframeendtime: number },
  ): void {
    FeatureTool.setCosPortBorder(image, headframeid, headframeendtime);
  },

  setTitleRes,
};

/** The girl and the boy of the role creation. */
const BORN = [1, 2];

function dress(figure: PlayerUIRole, noTitle: boolean): void {
  figure.changeTitle(noTitle ? 0 : FeatureTool.worn.title());
  figure.addStarEff(lookOf(FeatureTool.myModel)?.effStr, true);
}

/** Lets the lights of a frame, "1016_1017", run on it. */
function lightUp(image: IconApe, effStr: string): void {
  for (const effect of borderEffects.get(image)?.effArr ?? []) effect.destroy();
  const names = effStr && effStr !== '0' ? effStr.split('_') : [];
  const effArr = names.flatMap((name) => ResGetTools.playSkEffect(image, name, 'texiao', true) ?? []);
  borderEffects.set(image, { effStr, effArr });
  image.on('loaded', image, centreLights);
}

function centreLights(this: IconApe): void {
  for (const effect of borderEffects.get(this)!.effArr) effect.pos(this.width / 2, this.height / 2);
}

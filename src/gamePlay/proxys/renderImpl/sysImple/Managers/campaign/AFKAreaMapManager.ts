import {
  type Image,
  type Label,
  type Point,
  type Rect,
  readPixels,
  type Sprite,
  stopTweens,
  type Touch,
  tween,
} from '#engine';
import { MyFilters } from '#game/kyr/render/sysTools/MyFilters';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { zhandou9UI } from '#ui/zhandou9UI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AFKMapTips } from './AFKMapTips.ts';
import { chapters } from './campaignRules.ts';

const ABOVE_FURNITURE = 10;
const SCROLL_MS = 1000;
/** What a land without a chapter answers: "敬请期待" */
const NO_CHAPTER_YET = 46;

const shade = (region: Sprite, dark: boolean) => {
  region.filters = dark ? [MyFilters.getBrightnessFilter(-50)] : [];
};

/** Whether a point of the stage lies on the land itself, and not on the sky in the corners of its picture. */
function isOnLand(region: Image, point: Point): boolean {
  const { x, y } = region.toLocal(point);
  const { width, height } = region;
  if (!region.texture || x < 0 || y < 0 || x >= width || y >= height) return false;
  return Boolean(readPixels(region)?.[4 * (Math.floor(y) * width + Math.floor(x)) + 3]);
}

/** All chapters as islands on one large map. Those that lie ahead are dark. */
export class AFKAreaMapManager extends ManagerBase<zhandou9UI> {
  /** In the order of the chapters. */
  private readonly regions: Image[] = [];
  /** That of the current chapter. */
  private here?: Image;

  constructor() {
    super(zhandou9UI, { fixUI: true });
  }

  override initManager(): void {
    // it lies over the bottom bar, and would stay over whatever takes the place of the idle scene
    this.listen([Session.OFF_LINE, UINotice.MAP_CHANGE], () => this.closeMe());
  }

  override initPanel(): void {
    const { view } = this;
    const { boxMap, imgMap } = view;
    view.zOrder = ABOVE_FURNITURE;
    imgMap.on('press', this, () => imgMap.startDrag({ bounds: this.dragArea }));
    imgMap.on('tap', this, this.tapMap);
    boxMap.on('resize', this, this.showHere);
    for (let index = 0; index < imgMap.children.length; index++) {
      const region = imgMap.getChild<Image>(`img${index}`);
      if (!region) continue;
      this.regions[index] = region;
      region.getChild<Label>('name')!.text = chapters()[index]?.mapName ?? '';
    }
  }

  override afterOpen(): void {
    const current = SysRef.campaign.stageTpl?.mapID ?? 0;
    this.here = this.regions.find((_, index) => chapters()[index]?.mapIndex === current);
    this.regions.forEach((region, index) => {
      const chapter = chapters()[index];
      shade(region, !chapter || chapter.mapIndex > current);
      region.getChild('here')!.visible = region === this.here;
    });
    this.showHere();
    this.coverHunt(true);
  }

  override afterClose(): void {
    this.coverHunt(false);
  }

  /** It fills the screen, so the idle fight and its buttons rest behind it. */
  private coverHunt(covered: boolean): void {
    const { autoHuntingManager, combatInfoManager, huntHeadManager } = SysRef;
    for (const one of [autoHuntingManager, combatInfoManager, huntHeadManager]) one.hideByCmder(this, covered);
  }

  /** Where the picture may lie without showing an edge. */
  private get dragArea(): Rect {
    const { boxMap, imgMap } = this.view;
    const [x, y] = [boxMap.width - imgMap.width, boxMap.height - imgMap.height];
    return { x, y, width: -x, height: -y };
  }

  /** Where the picture lies with a region's sign in the middle, as far as its edges allow that. */
  private centreOn(sign: Sprite): Point {
    const { boxMap, imgMap } = this.view;
    const area = this.dragArea;
    const point = imgMap.toLocal(sign.toGlobal({ x: sign.width / 2, y: 0 }));
    return {
      x: Math.max(area.x, Math.min(0, boxMap.width / 2 - point.x)),
      y: Math.max(area.y, Math.min(0, boxMap.height / 2 - point.y)),
    };
  }

  /** Where the player is on the road, which begins at the lower right. */
  private showHere(): void {
    const { boxMap, imgMap } = this.view;
    const { x, y } = this.here ? this.centreOn(this.here.getChild('stage')!) : this.dragArea;
    boxMap.clip = { x: 0, y: 0, width: boxMap.width, height: boxMap.height };
    stopTweens(imgMap);
    imgMap.pos(x, y);
  }

  /** Scrolls to the sign of a region, which lights up as it arrives. */
  checkTween2Sys(sign: Sprite): void {
    const region = sign.parent!;
    shade(region, true);
    const onDone = () => shade(region, false);
    tween<Sprite>(this.view.imgMap, this.centreOn(sign), SCROLL_MS, { replace: true, onDone });
  }

  private tapMap(touch: Touch): void {
    const bySign = this.regions.findIndex((region) => region?.getChild('stage') === touch.target);
    const index = bySign >= 0 ? bySign : this.regions.findIndex((region) => region && isOnLand(region, touch));
    if (index < 0) return;
    const chapter = chapters()[index];
    if (chapter) AFKMapTips.getMe().open(chapter, () => this.closeMe());
    else SendMsgTools.msgByID(NO_CHAPTER_YET);
  }
}

/*
 * Dresses a figure while it is being initialised: the shadow goes in first, then the doll gets its
 * models slot by slot, its direction and its first motion. Setting the body leads back into
 * initModelConfig, which also renews the tap area.
 */
import { Logger } from '#vesk/tools/log/Logger';
import { addShadow } from './addShadow.ts';
import { RoleBase } from './RoleBase.ts';
import { RoleType } from './RoleType.ts';

/** Somebody in the world, with a shadow. Taps hit the body. */
export class PlayerRole extends RoleBase {
  override roleType: RoleType = RoleType.PLAYER;
  override mouseEnabled: boolean | undefined = true;

  override dispose(): void {
    const { cret } = this.data;
    if (cret) Logger.getMe().debug(`删除人物.....${cret.tmpID}`);
    super.dispose();
  }

  protected override initShadow(): void {
    addShadow(this);
  }

  protected override initDoll(): void {
    super.initDoll();
    const { dir = 0 } = this.data;
    for (const [type, model] of this.models.entries()) this.changeModel({ type, model });
    this.changeDir(dir);
    if (this.isFallen) this.toDead(true);
    else this.toStand();
  }

  protected override initModelConfig(): void {
    super.initModelConfig();
    const { config } = this.doll;
    if (!config) return;
    const { hitAreaW: width, hitAreaH: height } = config;
    // Measured from the feet at 0, 0: a body 100 wide and 200 high gives x -50 and y -200.
    this.hitArea = { x: -width / 2, y: -height, width, height };
  }
}

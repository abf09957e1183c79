import { DisplayActivator } from '#game/display/master/DisplayActivator';
import { AvatarActivator } from '#game/kyr/avatar/AvatarActivator';
import { BootActivator } from '#game/kyr/bootstrap/BootActivator';
import { DemoActivator } from '#game/kyr/demo/DemoActivator';
import { LogicActivator } from '#game/kyr/logic/LogicActivator';
import { LoginActivator } from '#game/kyr/login/LoginActivator';
import { MapActivator } from '#game/kyr/map/MapActivator';
import { NetActivator } from '#game/kyr/netconnection/NetActivator';
import { RenderActivator } from '#game/kyr/render/RenderActivator';
import { ResActivator } from '#game/resource/loader/ResActivator';
import type { Activators } from '#vesk/framework/bundles';

/** The bundles that the client is made of. */
export const activators: Activators = {
  'game.kyr.avatar.Activator': AvatarActivator,
  'game.kyr.bootstrap.Activator': BootActivator,
  'game.kyr.demo.Activator': DemoActivator,
  'game.kyr.logic.Activator': LogicActivator,
  'game.kyr.login.Activator': LoginActivator,
  'game.kyr.map.Activator': MapActivator,
  'game.kyr.netconnection.Activator': NetActivator,
  'game.kyr.render.Activator': RenderActivator,
  'game.display.master.Activator': DisplayActivator,
  'game.resource.loader.Activator': ResActivator,
};

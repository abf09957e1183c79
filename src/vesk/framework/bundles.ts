import type { BundleContext } from './BundleContext.ts';
import type { BundleTable } from './FrameworkEnvConfiger.ts';

/** Starts one bundle: creates its leader and hands it to the context. */
export interface IBundleActivator {
  start(context: BundleContext): void;
  stop?(): void;
}

export type Activators = Record<string, new () => IBundleActivator>;

const bundle = (symbolicName: string, name: string, totem: string, ...requireBundles: string[]) => {
  return { symbolicName, name, totem, activator: `${symbolicName}.Activator`, requireBundles };
};

/** Every bundle of the client. Their order is also the order in which their totems hear a notice. */
const TABLE = [
  bundle('game.kyr.avatar', 'KYR_AVATAR', 'avatar', 'game.kyr.bootstrap'),
  bundle('game.kyr.bootstrap', 'KYR_Bootstrap', 'boot', 'game.display.master', 'game.resource.loader'),
  bundle(
    'game.kyr.demo',
    'KYR_DEMO',
    'demo',
    'game.kyr.avatar',
    'game.kyr.bootstrap',
    'game.kyr.logic',
    'game.kyr.map',
    'game.kyr.login',
    'game.kyr.netconnection',
    'game.kyr.render',
    'game.display.master',
    'game.resource.loader',
  ),
  bundle(
    'game.kyr.logic',
    'game.kyr.logic',
    'logic',
    'game.kyr.render',
    'game.kyr.map',
    'game.kyr.bootstrap',
    'game.kyr.avatar',
    'game.display.master',
    'game.resource.loader',
    'game.kyr.netconnection',
  ),
  bundle('game.kyr.login', 'game.kyr.login', 'login', 'game.kyr.netconnection'),
  bundle(
    'game.kyr.map',
    'KYR_Map',
    'map',
    'game.display.master',
    'game.resource.loader',
    'game.kyr.bootstrap',
    'game.kyr.avatar',
  ),
  bundle('game.kyr.netconnection', 'game.kyr.netconnection', 'netconnection'),
  bundle(
    'game.kyr.render',
    'render',
    'Render',
    'game.kyr.avatar',
    'game.kyr.bootstrap',
    'game.display.master',
    'game.resource.loader',
    'game.kyr.map',
  ),
  bundle('game.display.master', 'Display_Master', 'display'),
  bundle('game.resource.loader', 'Resource_Loader', 'resource'),
];

/** The table of the bundles that have an activator; what the others would have to be active for doesn't wait for them. */
export function tableOf(activators: Activators): BundleTable {
  const there = TABLE.filter((header) => header.activator in activators);
  const names = new Set(there.map((header) => header.symbolicName));
  const bundles = there.map((header) => ({
    ...header,
    requireBundles: header.requireBundles.filter((name) => names.has(name)),
  }));
  return { type: 'env', firstTotem: 'demo', bundles };
}

import { clock, Filter, type Sprite } from '#engine';

const PULSE = { base: 20, height: 80, ms: 800 };

/** The colour filters of the game. Each call makes a new one, but for the white of hits. */
export class MyFilters {
  private static white?: Filter;

  /** For what isn't available. */
  static getGreyMatrix(): Filter {
    return new Filter().saturation(-100).brightness(-35);
  }

  static setGreyMatrix(node?: Sprite | null): void {
    if (node) node.filters = [MyFilters.getGreyMatrix()];
  }

  /** Takes its colours towards the given one, and then darker. */
  static getDarkFilter(red: number, green: number, blue: number): Filter {
    return new Filter().brightness(red / 255 - 35, green / 255 - 35, blue / 255 - 35);
  }

  static getAddClrFilter(red: number, green: number, blue: number): Filter {
    return new Filter().brightness(red, green, blue);
  }

  static getBrightnessFilter(amount = 20): Filter {
    return new Filter().brightness(amount);
  }

  /** The flash of whoever is hit, shared by all. */
  static get whiteFilter(): Filter {
    MyFilters.white ??= new Filter().brightness(200);
    return MyFilters.white;
  }

  /** Lets a node grow bright and dark again, until `stopBright`. */
  static yyBright(node: Sprite, intervalMs = 30): void {
    const filter = MyFilters.getBrightnessFilter(PULSE.base);
    node.filters = [filter];
    clock.loop(intervalMs, node, pulse, filter, clock.now);
  }

  static stopBright(node: Sprite): void {
    clock.cancel(node, pulse);
    node.filters = null;
  }
}

function pulse(filter: Filter, start: number): void {
  const half = PULSE.ms / 2;
  const phase = (clock.now - start) % PULSE.ms;
  const amount = PULSE.base + (1 - Math.abs(phase - half) / half) * PULSE.height;
  filter.matrix = MyFilters.getBrightnessFilter(amount).matrix;
}

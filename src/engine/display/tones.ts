import {
  type Batch,
  type BatchableElement,
  BatcherPipe,
  colorBitGl,
  compileHighShaderGlProgram,
  type Effect,
  ExtensionType,
  extensions,
  type Geometry,
  GlBatchAdaptor,
  generateTextureBatchBitGl,
  getBatchSamplersUniformGroup,
  type InstructionPipe,
  type InstructionSet,
  type Renderer,
  roundPixelsBitGl,
  Shader,
  State,
  UniformGroup,
  type WebGLRenderer,
} from 'pixi.js';
import { type ColorMatrix, chain, type Filter } from './filters.ts';
import { sendParts } from './PartsSource.ts';
import { TextureUnits, UNUSED } from './TextureUnits.ts';

// The renderer's own filters draw what they change into a picture of its own first, and that for each node: a list of
// grey icons would cost more than the rest of the screen. With ours each picture in a batch says how its colours change,
// so that a battle full of flashes and glows is still drawn in a few goes.

/** Lays filters over a node and all that is in it. */
export class Tone implements Effect {
  readonly pipe = 'tone';
  readonly priority = 0;
  readonly filters: readonly Filter[];

  constructor(filters: readonly Filter[]) {
    this.filters = filters;
  }

  destroy(): void {}
}

/** The filters over a picture, the innermost first. */
type Layers = readonly Filter[];

/** So many different ones the shader knows at a time: older devices have no room for more. */
const MOST = 8;

// A picture's `roundPixels` has room for more than the renderer puts there: whether it stands on whole pixels, whether its
// light is added to what lies behind, and from the third bit on the place of its layers among those of its batch.
const ADDED = 2;
const TONES = 4;

/** Adds a picture's light to what lies behind it, for which the blend "add" would need a batch of its own. */
export function addLight(picture: { roundPixels: number }, adds: boolean): void {
  picture.roundPixels = adds ? ADDED : 0;
}

interface TonedBatch extends Batch {
  tones: readonly Layers[];
}

class TonedBatcherPipe extends BatcherPipe {
  /** What lies over the node that is being added. */
  readonly layers: Layers[] = [];
  /** Those of the latest batches. They keep their places for the next ones, so that the shader seldom has to be told. */
  private tones: readonly Layers[] = [];
  /** Those that the pictures need which are being gathered for a batch. */
  private readonly needed = new Set<Layers>();
  private units?: TextureUnits;

  /** Whatever the last time left behind, as when it failed, mustn't colour the screen for good. */
  override buildStart(instructions: InstructionSet): void {
    this.layers.length = 0;
    this.needed.clear();
    super.buildStart(instructions);
  }

  override addToBatch(picture: BatchableElement & { roundPixels?: number }, instructions: InstructionSet): void {
    const layers = this.layers.at(-1);
    const place = layers ? this.placeOf(layers, instructions) : 0;
    picture.roundPixels = (picture.roundPixels! & (TONES - 1)) | (place * TONES);
    super.addToBatch(picture, instructions);
  }

  override break(instructions: InstructionSet): void {
    const first = instructions.instructionSize;
    super.break(instructions);
    this.units ??= new TextureUnits((this.renderer as WebGLRenderer).limits.maxBatchableTextures);
    for (let i = first; i < instructions.instructionSize; i++) {
      const batch = instructions.instructions[i] as TonedBatch;
      batch.tones = this.needed.size ? this.tones : [];
      this.units.settle(batch);
    }
    this.needed.clear();
  }

  override buildEnd(instructions: InstructionSet): void {
    this.break(instructions);
    super.buildEnd(instructions);
  }

  /** Between the arranging of pictures and their drawing. */
  override upload(instructions: InstructionSet): void {
    sendParts();
    super.upload(instructions);
  }

  /** From 1 on. */
  private placeOf(layers: Layers, instructions: InstructionSet): number {
    const { needed } = this;
    let place = this.tones.findIndex((one) => one.length === layers.length && one.every((it, i) => it === layers[i]));
    if (place < 0) {
      place = this.tones.length < MOST ? this.tones.length : this.tones.findIndex((one) => !needed.has(one));
      if (place < 0) {
        this.break(instructions);
        place = 0;
      }
      // earlier batches go on with theirs
      this.tones = [...this.tones.slice(0, place), layers, ...this.tones.slice(place + 1)];
    }
    needed.add(this.tones[place]!);
    return place + 1;
  }
}

class TonePipe implements InstructionPipe<never> {
  static extension = { type: [ExtensionType.WebGLPipes], name: 'tone' } as const;

  private readonly renderer: Renderer;

  constructor(renderer: Renderer) {
    this.renderer = renderer;
  }

  push(tone: Effect): void {
    const { layers } = this;
    layers.push([...(tone as Tone).filters, ...(layers.at(-1) ?? [])]);
  }

  pop(): void {
    this.layers.pop();
  }

  destroy(): void {}

  private get layers(): Layers[] {
    return (this.renderer.renderPipes.batch as TonedBatcherPipe).layers;
  }
}

const toneBit = {
  name: 'tone-bit',
  vertex: {
    header: `
      out float vTone;
      out float vAdded;
    `,
    end: `
      float look = aTextureIdAndRound.x;
      // alone, the first bit is seen to by the renderer
      if (look > 1.5 && mod(look, 2.0) > 0.5) gl_Position.xy = roundPixels(gl_Position.xy, uResolution);
      vAdded = step(${ADDED}.0, mod(look, ${TONES}.0));
      vTone = floor(look / ${TONES}.0);
    `,
  },
  fragment: {
    header: `
      in float vTone;
      in float vAdded;
      uniform mat4 uFactors[${MOST}];
      uniform vec4 uShifts[${MOST}];
    `,
    // older devices find a place in a list only by counting up to it
    end: `
      if (vTone > 0.5 && finalColor.a > 0.0) {
        vec4 tone = vec4(finalColor.rgb / finalColor.a, finalColor.a);
        for (int i = 0; i < ${MOST}; i++) {
          if (abs(vTone - float(i + 1)) < 0.5) tone = clamp(uFactors[i] * tone + uShifts[i], 0.0, 1.0);
        }
        finalColor = vec4(tone.rgb * tone.a, tone.a);
      }
      if (vAdded > 0.5) finalColor.a = 0.0;
    `,
  },
};

const uniforms = new UniformGroup({
  uFactors: { value: new Float32Array(MOST * 16), type: 'mat4x4<f32>', size: MOST },
  uShifts: { value: new Float32Array(MOST * 4), type: 'vec4<f32>', size: MOST },
});
let shader: Shader | undefined;

function toneShader(maxTextures: number): Shader {
  shader ??= new Shader({
    glProgram: compileHighShaderGlProgram({
      name: 'tone',
      bits: [colorBitGl, generateTextureBatchBitGl(maxTextures), roundPixelsBitGl, toneBit],
    }),
    resources: { batchSamplers: getBatchSamplersUniformGroup(maxTextures), tone: uniforms },
  });
  return shader;
}

/** Draws the batches as the renderer does, but with our shader. */
class ToneAdaptor extends GlBatchAdaptor {
  static override extension = { type: [ExtensionType.WebGLPipesAdaptor], name: 'batch' } as const;

  private readonly state = State.for2d();
  /** The matrices that the shader has. */
  private known: (ColorMatrix | undefined)[] = [];

  override contextChange(): void {
    super.contextChange();
    this.known = [];
  }

  override start(pipe: BatcherPipe, geometry: Geometry): void {
    super.start(pipe, geometry, toneShader((pipe.renderer as WebGLRenderer).limits.maxBatchableTextures));
  }

  override execute(pipe: BatcherPipe, batch: TonedBatch): void {
    // the batches of one go share them
    if (batch.action === 'startBatch' && batch.tones.length) this.mix(pipe, batch.tones);
    const { state, texture, geometry } = pipe.renderer as WebGLRenderer;
    this.state.blendMode = batch.blendMode;
    state.set(this.state);
    const { textures, count } = batch.textures;
    for (let unit = 0; unit < count; unit++) if (textures[unit] !== UNUSED) texture.bind(textures[unit]!, unit);
    geometry.draw(batch.topology, batch.size, batch.start);
  }

  private mix(pipe: BatcherPipe, tones: readonly Layers[]): void {
    const matrices = tones.flatMap((layers) => [...layers.map(({ matrix }) => matrix), undefined]);
    if (matrices.every((matrix, i) => matrix === this.known[i])) return;
    this.known = matrices;
    const { uFactors, uShifts } = uniforms.uniforms;
    for (const [i, layers] of tones.entries()) {
      const tone = layers.map(({ matrix }) => matrix).reduce(chain);
      for (let row = 0; row < 4; row++) {
        for (let column = 0; column < 4; column++) uFactors[i * 16 + column * 4 + row] = tone[row * 5 + column]!;
        uShifts[i * 4 + row] = tone[row * 5 + 4]! / 255;
      }
    }
    (pipe.renderer as WebGLRenderer).shader.updateUniformGroup(uniforms);
  }
}

/** Teaches the renderer about tones; before it is opened. */
export function addTones(): void {
  extensions.remove(BatcherPipe, GlBatchAdaptor);
  extensions.add({ type: ExtensionType.WebGLPipes, name: 'batch', ref: TonedBatcherPipe }, TonePipe, ToneAdaptor);
}

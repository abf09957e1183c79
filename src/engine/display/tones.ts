import {
  type BatcherPipe,
  colorBitGl,
  compileHighShaderGlProgram,
  type Effect,
  ExtensionType,
  extensions,
  type Geometry,
  GlBatchAdaptor,
  generateTextureBatchBitGl,
  getBatchSamplersUniformGroup,
  type Instruction,
  type InstructionPipe,
  type InstructionSet,
  type Renderer,
  roundPixelsBitGl,
  Shader,
  UniformGroup,
  type WebGLRenderer,
} from 'pixi.js';
import { type ColorMatrix, chain, type Filter } from './filters.ts';

// The renderer's own filters draw what they change into a picture of its own first, and that for each node: a list of
// grey icons would cost more than the rest of the screen. Ours only switch to a shader that also changes the colours.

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

interface ToneInstruction extends Instruction {
  /** What begins here; without it the last one ends. */
  tone?: Tone;
}

/** The colours as they are changed where the renderer is now: the last one holds. */
const tones: (ColorMatrix | undefined)[] = [];

class TonePipe implements InstructionPipe<ToneInstruction> {
  static extension = { type: [ExtensionType.WebGLPipes], name: 'tone' } as const;

  private readonly renderer: Renderer;

  constructor(renderer: Renderer) {
    this.renderer = renderer;
  }

  push(tone: Effect, _node: unknown, instructions: InstructionSet): void {
    this.add(instructions, tone as Tone);
  }

  pop(_tone: Effect, _node: unknown, instructions: InstructionSet): void {
    this.add(instructions);
  }

  execute({ tone }: ToneInstruction): void {
    if (!tone) tones.pop();
    else if (!tone.filters.length) tones.push(undefined);
    else {
      const own = tone.filters.map((one) => one.matrix).reduce(chain);
      const outer = tones.at(-1);
      tones.push(outer ? chain(own, outer) : own);
    }
  }

  destroy(): void {}

  private add(instructions: InstructionSet, tone?: Tone): void {
    this.renderer.renderPipes.batch.break(instructions);
    instructions.add({ renderPipeId: 'tone', canBundle: false, tone } as ToneInstruction);
  }
}

const toneBit = {
  name: 'tone-bit',
  fragment: {
    header: `
      uniform mat4 uFactors;
      uniform vec4 uAdded;
    `,
    end: `
      if (finalColor.a > 0.0) {
        vec4 tone = clamp(uFactors * vec4(finalColor.rgb / finalColor.a, finalColor.a) + uAdded, 0.0, 1.0);
        finalColor = vec4(tone.rgb * tone.a, tone.a);
      }
    `,
  },
};

const uniforms = new UniformGroup({
  uFactors: { value: new Float32Array(16), type: 'mat4x4<f32>' },
  uAdded: { value: new Float32Array(4), type: 'vec4<f32>' },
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

/** Draws the batches as the renderer does, but with our shader where a tone holds. */
class ToneAdaptor extends GlBatchAdaptor {
  static override extension = { type: [ExtensionType.WebGLPipesAdaptor], name: 'batch' } as const;

  override start(pipe: BatcherPipe, geometry: Geometry, plain: Shader): void {
    const tone = tones.at(-1);
    if (!tone) {
      super.start(pipe, geometry, plain);
      return;
    }
    const { uFactors, uAdded } = uniforms.uniforms;
    for (let row = 0; row < 4; row++) {
      for (let column = 0; column < 4; column++) uFactors[column * 4 + row] = tone[row * 5 + column]!;
      uAdded[row] = tone[row * 5 + 4]! / 255;
    }
    const { limits, shader } = pipe.renderer as WebGLRenderer;
    super.start(pipe, geometry, toneShader(limits.maxBatchableTextures));
    shader.updateUniformGroup(uniforms);
  }
}

/** Teaches the renderer about tones; before it is opened. */
export function addTones(): void {
  extensions.remove(GlBatchAdaptor);
  extensions.add(TonePipe, ToneAdaptor);
}

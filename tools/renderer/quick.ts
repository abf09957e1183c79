// node --import tsx --import ./tools/renderer/quick.ts FILE: lets a tool that uses the engine in Node load the renderer as
// fast as the tests do.
import { register } from 'node:module';
import { pathToFileURL } from 'node:url';
import { pixiForNode } from './forNode.ts';

const url = pathToFileURL(pixiForNode()).href;
const hook = `export const resolve = (name, context, next) =>
  name === 'pixi.js' ? { url: '${url}', shortCircuit: true } : next(name, context);`;
register(`data:text/javascript,${encodeURIComponent(hook)}`);

import * as engine from '#engine';

// hands the engine to what a test runs in the page
Object.assign(globalThis, { engine });

import { defineConfig } from 'vite';
import { layouts } from './tools/dev/layouts.ts';

export default defineConfig({
  publicDir: false,
  plugins: [layouts()],
  // what the packing writes is fetched, not imported
  server: { watch: { ignored: ['**/out/**'] } },
  build: { target: 'es2022' },
  optimizeDeps: { include: ['pixi.js', 'protobufjs', 'fflate'] },
});

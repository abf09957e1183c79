// Runs before each file of tests, also where several share a process.
import { afterEach } from 'vitest';
import { closeWorlds } from './index.ts';

afterEach(closeWorlds);

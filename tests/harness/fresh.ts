// Runs before each file of a unit's tests. They share processes, but each file has modules of its own.
import { vi } from 'vitest';

vi.resetModules();

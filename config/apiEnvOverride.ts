import { keyValue } from '@/platform/key-value/keyValue';

export type RuntimeEnv = 'dev' | 'preview' | 'production';

const KEY = 'dev.apiEnvOverride';

let override: RuntimeEnv | null = null;

function isRuntimeEnv(value: unknown): value is RuntimeEnv {
  return value === 'dev' || value === 'preview' || value === 'production';
}

/** Reads the developer's choice of API environment; it counts as unset until then. */
export function hydrateApiEnvOverride(): void {
  try {
    const stored = keyValue.get(KEY);
    override = isRuntimeEnv(stored) ? stored : null;
  } catch {
    override = null;
  }
}

export function getApiEnvOverride(): RuntimeEnv | null {
  return override;
}

/** Null follows the build. The choice holds for this run even if it can't be stored. */
export function setApiEnvOverride(next: RuntimeEnv | null): void {
  override = next;
  try {
    if (next === null) keyValue.remove(KEY);
    else keyValue.set(KEY, next);
  } catch {
    // A developer setting: the next start simply follows the build again.
  }
}

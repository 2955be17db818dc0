import { appInfo } from '@/platform/app-info/appInfo';

/** The installed package's version. */
export function resolveCurrentVersion(): string {
  return appInfo.nativeVersion || appInfo.version || '0.0.0';
}

/** Whether `current` is older. A piece that is no number decides nothing. */
export function compareVersions(current: string, latest: string): boolean {
  const older = current.split('.').map(Number);
  const newer = latest.split('.').map(Number);
  for (let index = 0; index < Math.max(older.length, newer.length); index += 1) {
    const one = older[index] ?? 0;
    const other = newer[index] ?? 0;
    if (one !== other && !Number.isNaN(one - other)) return one < other;
  }
  return false;
}

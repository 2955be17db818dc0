/*
 * Lets a request pass only from an Android app whose version is above the newest refused one;
 * others get a 426 refusal.
 */
import type { StandinRequest } from '../http';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';

/** Turns old apps away. */
export class AppVersions {
  newestRefused = '2.5.0';

  requireNew({ headers }: StandinRequest): void {
    const version = numbersIn(headers['x-app-version'] ?? '');
    const refused = numbersIn(this.newestRefused);
    const difference = version.map((part, index) => part - (refused[index] ?? 0));
    // The first unequal part decides: 2.10.0 against 2.5.0 gives [0, 5, 0] and is newer, while
    // 2.5.0 itself gives only zeros and is refused.
    const isNewer = (difference.find((part) => part !== 0) ?? 0) > 0;
    if (isNewer && headers['x-app-platform'] === 'android') return;
    throw new ApiRefusal(426, ApiCode.refused, 'SOCIAL_APP_UPGRADE_REQUIRED');
  }
}

function numbersIn(version: string): number[] {
  const parts = /^(\d+)\.(\d+)\.(\d+)$/.exec(version);
  return parts?.slice(1).map(Number) ?? [0, 0, 0];
}

/*
 * Loads the older chats when scope and owner are known, keeps them in state and adds their
 * profiles to those held. A change of scope or owner ends the running load, releases the cached
 * snapshot and starts anew. The result is checked against the current owner again before it is
 * given out.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { requiresNativeImUpgrade } from '../requests/upgradeGate';
import { legacyImCacheKey } from '../storage/legacy/parseLegacyCache';
import { type LegacyImHistory, loadLegacyImHistory } from '../storage/legacyCache';
import { legacyImHistoryDatabase } from '../storage/legacyHistoryDatabase';
import type { ImAccountScope, NativeImCacheSnapshot } from '../storage/snapshot/types';

type Profiles = NativeImCacheSnapshot['profiles'];

/** The account's chats of the older service, once they are read; null for another account's. */
export function useLegacyImHistory(
  scope: ImAccountScope | undefined,
  ownerUserId: string | undefined,
  setProfiles: (update: (held: Profiles) => Profiles) => void,
): LegacyImHistory | null {
  const [history, setHistory] = useState<LegacyImHistory | null>(null);

  useEffect(() => {
    setHistory(null);
    if (!scope) return;
    let isCurrent = true;
    const load = async (userId: string) => {
      try {
        const loaded = await loadLegacyImHistory(scope, userId, legacyImHistoryDatabase);
        // A load that ends after a change of owner must set neither history nor profiles.
        if (!isCurrent || !loaded) return;
        setHistory(loaded);
        // The history is used despite this error, which is just reported.
        if (loaded.recoveryError)
          report(loaded.recoveryError, 'native_im_legacy_database_recovery');
        // Held profiles come last and so win over older ones with the same id.
        setProfiles((held) => new Map([...loaded.profiles, ...held]));
      } catch (error) {
        if (isCurrent) report(error, 'native_im_legacy_history_recovery');
      }
    };
    const isReadable = !requiresNativeImUpgrade() && isProductionSelfHostedDeployment();
    if (ownerUserId && isReadable) void load(ownerUserId);
    return () => {
      // Set before the release, so a load still running can't bring its result in afterwards.
      isCurrent = false;
      legacyImHistoryDatabase
        .release(legacyImCacheKey(scope))
        .catch((error) => report(error, 'native_im_legacy_snapshot_release'));
    };
  }, [scope, ownerUserId, setProfiles]);

  // Effects run after drawing, so the first drawing with a new scope or owner still holds the last
  // history; this check hides it.
  const isOwn =
    scope &&
    history?.owner.scopeKey === legacyImCacheKey(scope) &&
    history.owner.imUserId === ownerUserId;
  return isOwn ? history : null;
}

function report(error: unknown, operation: string): void {
  captureError(error, { operation });
}

/*
 * Gives a screen the device enrolment of the current scope as one controller object.
 * useScopedObject holds what createDeviceAuthorization makes, watchDevice keeps it up to date
 * while the screen has focus, and useStore redraws on changes. Freshness and the service's time
 * are worked out from the record at each render and move on with the tick that watchDevice writes.
 * verify joins the store's operation to the identity dialog.
 */
import { type ReactNode, useEffect } from 'react';
import { useStore } from 'zustand';
import type { ImGovernanceDeviceAuthorization } from '@/im/model/groups/governanceRecords';
import { isGovernanceOffered, refreshImCapabilities } from '@/im/requests/capabilities';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { useGovernanceIdentityAuthorization } from '../../useGovernanceIdentityAuthorization';
import { createDeviceAuthorization } from './deviceAuthorization';
import { deviceServerNow, isDeviceFresh } from './deviceRecord';
import { watchDevice } from './watchDevice';

export interface GovernanceDeviceController {
  readonly value: ImGovernanceDeviceAuthorization | undefined;
  readonly loading: boolean;
  readonly busy: boolean;
  readonly error: string | null;
  /** Whether the last enrolment went through isn't known. */
  readonly uncertain: boolean;
  readonly fresh: boolean;
  /**
   * NaN while nothing is held, so it means something only beside a held status.
   */
  readonly serverNow: number;
  /**
   * The hook works with 1; both 0 and null leave value undefined.
   */
  readonly governanceVersion: 0 | 1 | null;
  readonly verify: () => Promise<void>;
  readonly reload: () => Promise<void>;
  /** To be drawn by the screen. */
  readonly dialog: ReactNode;
}

/**
 * Shared by the operation scope and the identity authorization, so that both name the same
 * operation.
 */
const SCOPE = 'governance-device-verification';

/** Whether this phone may sign what concerns a group's life, and how it comes to that. */
export function useGovernanceDeviceAuthorization(): GovernanceDeviceController {
  const t = useT();
  const isFocused = useNativeImSceneFocus();
  const isCurrent = useNativeImOperationScope(SCOPE);
  const { governanceVersion } = useImCapabilities();
  const isSupported = governanceVersion === 1;

  const { device, requireCurrent } = useScopedObject(isCurrent, () => ({
    device: createDeviceAuthorization(isCurrent),
    // For steps that have to stop midway: it throws where isCurrent only answers.
    requireCurrent: () => {
      if (!isCurrent()) throw new Error('NATIVE_IM_IDENTITY_STALE');
    },
  }));
  // Losing focus or support runs the function that watchDevice gave, which stops its timers and
  // drops reads under way. Coming back starts a new watch, which marks the held status stale until
  // it is read again.
  useEffect(
    () => (isFocused && isSupported ? watchDevice(device) : undefined),
    [device, isFocused, isSupported],
  );

  const record = useStore(device.store);
  const title = t('imGovernance.device.verifyTitle');
  const { authenticate, dialog } = useGovernanceIdentityAuthorization(SCOPE, requireCurrent, title);
  return {
    value: isSupported ? record.held?.value : undefined,
    loading: record.loading,
    busy: record.busy,
    error: record.error,
    uncertain: record.doubtfulSince !== null,
    fresh: isDeviceFresh(record),
    serverNow: deviceServerNow(record),
    governanceVersion,
    verify: () => device.verify(authenticate),
    // While governance isn't offered, load would return at once, so the capabilities are read
    // instead. If governanceVersion then becomes 1, the effect above starts the watch, and that
    // reads the status.
    reload: async () => {
      if (isGovernanceOffered()) await device.load();
      else await refreshImCapabilities();
    },
    dialog,
  };
}

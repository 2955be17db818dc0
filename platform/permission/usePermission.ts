import { useEffect, useState } from 'react';
import type { Permission, PermissionState } from './types';

export interface PermissionHook {
  /** Null until the first reading has come in. */
  permission: PermissionState | null;
  request(): Promise<PermissionState>;
  /** Reads the state anew, for a return from the system settings. */
  refresh(): Promise<PermissionState>;
}

export function usePermission(source: Permission): PermissionHook {
  const [permission, setPermission] = useState<PermissionState | null>(null);

  async function follow(reading: Promise<PermissionState>): Promise<PermissionState> {
    const state = await reading;
    setPermission(state);
    return state;
  }

  useEffect(() => {
    let mounted = true;
    source.read().then(
      (state) => mounted && setPermission(state),
      // Stays unknown: the next request or refresh tells its caller what is wrong.
      () => undefined,
    );
    return () => {
      mounted = false;
    };
  }, [source]);

  return {
    permission,
    request: () => follow(source.request()),
    refresh: () => follow(source.read()),
  };
}

import { createContext, use } from 'react';

export interface PlatformWinddown {
  /** Platform features are hidden or refused. */
  platformBlocked: boolean;
  /** Nothing is known yet, or nothing since the app came back. */
  loading: boolean;
  /** Throws "PLATFORM_WINDDOWN_UNAVAILABLE" unless the platform is open at this very moment. */
  requirePlatformAccess: () => void;
}

export function refusePlatformAccess(): never {
  throw new Error('PLATFORM_WINDDOWN_UNAVAILABLE');
}

export const PlatformWinddownContext = createContext<PlatformWinddown>({
  platformBlocked: true,
  loading: true,
  requirePlatformAccess: refusePlatformAccess,
});

export function usePlatformWinddown(): PlatformWinddown {
  return use(PlatformWinddownContext);
}

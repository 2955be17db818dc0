import type { ImRecord } from '@/im/requests/answers';

interface NativeImContactRemarks {
  /** What the user calls somebody; `fallback` for people without any name. */
  readonly displayName: (profile: ImRecord | undefined, fallback?: string) => string;
}

const REMARKS: NativeImContactRemarks = {
  displayName: (profile, fallback = '') =>
    nameIn(profile, 'nickname') || nameIn(profile, 'name') || fallback,
};

/** Nobody has given names of their own yet. */
export function useNativeImContactRemarks(): NativeImContactRemarks {
  return REMARKS;
}

function nameIn(profile: ImRecord | undefined, field: string): string {
  const name = profile?.[field];
  return typeof name === 'string' ? name.trim() : '';
}

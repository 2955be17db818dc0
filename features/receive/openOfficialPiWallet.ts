import { OFFICIAL_PI_WALLET_URL } from '@/config/deployment';
import { openAddress } from '@/platform/open-address/openAddress';

/** Outside the app: the one place where a Pi address gets activated. */
export async function openOfficialPiWallet(): Promise<void> {
  try {
    if (OFFICIAL_PI_WALLET_URL) return await openAddress(OFFICIAL_PI_WALLET_URL);
  } catch {
    // The system has no app for the address.
  }
  throw new Error('PI_OFFICIAL_WALLET_UNAVAILABLE');
}

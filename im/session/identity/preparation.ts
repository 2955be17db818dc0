import { createSignal } from '@/platform/signal/createSignal';
import type { ImIdentitySelection } from './candidates';

/** The account whose messaging identity is being prepared right after its wallet was set up. */
export interface NativeImWalletPreparation {
  readonly walletId: string;
  readonly accountId: string;
}

let preparation: NativeImWalletPreparation | null = null;
const changes = createSignal();

export function getNativeImWalletPreparation(): NativeImWalletPreparation | null {
  return preparation;
}

export function setNativeImWalletPreparation(next: NativeImWalletPreparation | null): void {
  if (next === preparation) return;
  preparation = next;
  changes.emit();
}

export const subscribeNativeImWalletPreparation = changes.subscribe;

/** Whether it is this account whose identity is being prepared. */
export function isPreparingNativeImIdentity({ account, wallet }: ImIdentitySelection): boolean {
  return (
    preparation !== null &&
    preparation.accountId === account?.id &&
    preparation.walletId === wallet?.id
  );
}

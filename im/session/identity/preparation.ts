import type { ImIdentitySelection } from './candidates';

/** The account whose messaging identity is being prepared right after its wallet was set up. */
export interface NativeImWalletPreparation {
  readonly walletId: string;
  readonly accountId: string;
}

let preparation: NativeImWalletPreparation | null = null;
const listeners = new Set<() => void>();

export function getNativeImWalletPreparation(): NativeImWalletPreparation | null {
  return preparation;
}

export function setNativeImWalletPreparation(next: NativeImWalletPreparation | null): void {
  if (next === preparation) return;
  preparation = next;
  for (const listener of [...listeners]) listener();
}

export function subscribeNativeImWalletPreparation(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Whether it is this account whose identity is being prepared. */
export function isPreparingNativeImIdentity({ account, wallet }: ImIdentitySelection): boolean {
  return (
    preparation !== null &&
    preparation.accountId === account?.id &&
    preparation.walletId === wallet?.id
  );
}

import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { configureIncomingCallIdentity } from '@/im/rtc/sound/incomingCallBridge';
import {
  isPushEnabledLocally,
  subscribePushEnabledLocally,
} from '@/im/session/alerts/notificationAccess';

/**
 * Tells the system's screen for incoming calls whose calls it may show: those of the user who is signed in,
 * while pushes are on. `readUserId` gives null while nobody's may be shown. Gives a function that ends it.
 */
export function followIncomingCallIdentity(readUserId: () => string | null): () => void {
  let home = getWalletCoreSessionScope();

  const follow = () => {
    const scope = getWalletCoreSessionScope();
    const isOn = scope === home && isSound(scope) && isPushEnabledLocally();
    configure(isOn ? readUserId() : null);
  };
  const endings = [
    subscribeWalletCoreSessionScope(() => {
      configure(null);
      const scope = getWalletCoreSessionScope();
      // A renewed session of the same account.
      if (!home.accountId || home.accountId !== scope.accountId || scope.terminalStatus) return;
      home = scope;
      follow();
    }),
    subscribePushEnabledLocally(follow),
  ];
  follow();
  return () => {
    for (const end of endings) end();
  };
}

function isSound({ accountId, generation, terminalStatus }: WalletCoreSessionScope): boolean {
  return !terminalStatus && (generation === 0 || accountId !== null);
}

function configure(userId: string | null): void {
  configureIncomingCallIdentity(userId).catch((error) =>
    captureError(error, { operation: 'incoming_call_identity' }),
  );
}

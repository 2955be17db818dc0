import { refuseTestGateway } from '@/config/deploymentSwitches';

type RealtimeAuthMode = 'wallet' | 'lab';

/** The messaging services know their users by the wallet-core session. */
export function getRealtimeAuthMode(): RealtimeAuthMode {
  refuseTestGateway();
  return 'wallet';
}

/** In the lab mode the wallet-core session may not be used. */
export function isRealtimeLabAuth(): boolean {
  return getRealtimeAuthMode() === 'lab';
}

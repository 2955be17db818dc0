import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import type { ImTransportEnvelope } from '../model/transportEnvelope';
import type { ImTransportGrant } from '../requests/transportGrant';
import { KeptConnection, type RealtimeClientStatus } from './KeptConnection';
import { requireValidGrant } from './realtimeGrant';

/** The one session of the app that may hold a connection. */
let holder: RealtimeSession | null = null;

/** One user's connection to the messaging service. Messages only arrive here; requests send them. */
export class RealtimeSession {
  private connection: KeptConnection | null = null;
  private subscriptions: readonly (() => void)[] = [];

  /** Resolves at the first connection; goes on trying when that takes so long that this fails. */
  async connect(
    grant: ImTransportGrant,
    onMessage: (envelope: ImTransportEnvelope) => void,
    onStatus: (status: RealtimeClientStatus) => void,
    isCurrent: () => boolean = () => true,
    onAuthInvalidated: () => void = () => {},
  ): Promise<void> {
    this.disconnect();
    if (!isCurrent()) throw new Error('IM_TRANSPORT_IDENTITY_STALE');
    requireValidGrant(grant);
    holder?.disconnect();
    holder = this;

    const connection = new KeptConnection(grant, { onMessage, onStatus, isCurrent });
    this.connection = connection;
    const scope = getWalletCoreSessionScope();
    this.subscriptions = [
      appState.subscribe(() => connection.followAppState()),
      subscribeWalletCoreSessionScope(() => {
        if (getWalletCoreSessionScope() === scope) return;
        onStatus('DISCONNECTED');
        this.disconnect();
        onAuthInvalidated();
      }),
    ];
    await connection.start();
  }

  /** Nothing is reported afterwards. */
  disconnect(): void {
    for (const end of this.subscriptions) end();
    this.subscriptions = [];
    if (holder === this) holder = null;
    this.connection?.end();
    this.connection = null;
  }
}

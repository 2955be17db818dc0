/*
 * Starts a messaging session: activation check, payload, engine, listeners, connection, then the
 * list of conversations. Each try is an attempt that stays current until a newer one begins or the
 * session's generation changes, and it checks this after its waits before it writes state. While a
 * current attempt runs, further requests fold into a single follow-up. Once another phone has
 * taken over, only the user's own wish or a new open starts a session again.
 */
import '@/ui/i18n/messages/messageConnection';
import { captureError } from '@/api/log/captureError';
import { hasNativeRtc } from '@/platform/rtc/nativeRtc';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { nativeImErrorMessage } from '../model/errorMessage';
import { FIXED_ERROR_TEXTS } from '../model/fixedErrorTexts';
import { ImConnectionStatus } from '../model/imEnums';
import { getImPublicUid } from '../model/imQrCode';
import { getImSession, type NativeImSession } from '../requests/bootstrap';
import { applyImMediaPolicy } from '../requests/featureSwitches';
import { requiresNativeImUpgrade } from '../requests/upgradeGate';
import {
  connectImEngine,
  type ImEngineListeners,
  installImListeners,
  isImReady,
  prepareImEngine,
} from '../transport/engine';
import {
  connectionUnavailableError,
  isImConnectionError,
  NativeImRuntimeError,
} from '../transport/runtimeErrors';
import type { NativeImAccountCache } from './accountCache';
import { loadNativeImActivationDiagnostic } from './activation';
import type { NativeImActivationFlow } from './activation/activationFlow';
import { createRetiredChatPurge } from './bootstrap/createRetiredChatPurge';
import { publishSession } from './bootstrap/publishSession';
import type { HandleIncomingMessage } from './incoming';
import type { NativeImConnection } from './nativeImState';
import type { NativeImWriter } from './nativeImWriter';
import { refreshNativeImConversations } from './refresh/refreshConversations';
import { captureNativeImScope } from './sessionScope';

interface BootstrapPorts {
  readonly writer: NativeImWriter;
  readonly cache: Pick<NativeImAccountCache, 'whenFilled'>;
  readonly activation: Pick<
    NativeImActivationFlow,
    'beforeBootstrap' | 'onActivated' | 'onFailure'
  >;
  readonly receive: HandleIncomingMessage;
}

export interface NativeImBootstrap {
  /** To be called for each new generation. Only an account that can message starts a session. */
  readonly open: (canMessage: boolean) => void;
  /** Starts a session anew, after the one that is being started. By itself the app never displaces another phone. */
  readonly connect: (isUsersWish: boolean) => void;
}

/** One try to start a session. */
interface Attempt {
  /**
   * False once a newer attempt has begun or the generation has moved on; the attempt must then
   * write nothing more.
   */
  readonly isCurrent: () => boolean;
  /** Somebody has asked for another one; whether that was the user. */
  next?: { readonly isUsersWish: boolean };
}

/**
 * These statuses show as 'reconnecting' while the engine isn't ready for the user; others show as
 * 'error'.
 */
const RECONNECTING: readonly ImConnectionStatus[] = [
  ImConnectionStatus.CONNECTED,
  ImConnectionStatus.CONNECTING,
  ImConnectionStatus.SUSPEND,
];

/** The text's key. */
const DISPLACED: MessageKey = 'social.messageSignedInElsewhere';

/** Brings messaging up for the account, step by step. */
export function createNativeImBootstrap(ports: BootstrapPorts): NativeImBootstrap {
  const { writer, cache, activation, receive } = ports;
  const { session } = writer.getState();
  const purgeRetiredChats = createRetiredChatPurge(session);
  let canMessage = false;
  /** The user has signed in on another phone since. */
  let isDisplaced = false;
  // Stays set after the attempt has ended, so its late diagnosis still counts as current until
  // another attempt begins.
  let latest: Attempt | undefined;
  // Set only while an attempt is under way; connect uses it to queue instead of starting a second
  // one.
  let running: Attempt | undefined;
  let listening: ImEngineListeners | undefined;

  /** Earlier listeners may still bring messages while a new session is being started. */
  function connectionOr(otherwise: NativeImConnection): NativeImConnection {
    const userId = session.payloadRef.current?.userId;
    return userId && isImReady(userId) ? 'connected' : otherwise;
  }

  /** They stand until a later attempt has its own, so that no message is lost if that fails. */
  function listen(): void {
    const generation = session.generationRef.current;
    // Bound to these listeners and this generation, not to the attempt, so they go on working
    // after it has ended or failed. Listeners that have been replaced fall silent by this check.
    const isListening = () =>
      listening === listeners && generation === session.generationRef.current;
    const listeners: ImEngineListeners = {
      onConnectionStatus: (status) => {
        if (!isListening()) return;
        isDisplaced = status === ImConnectionStatus.KICKED_OFFLINE_BY_OTHER_CLIENT;
        if (isDisplaced) writer.write({ error: DISPLACED });
        const isUnderWay = RECONNECTING.includes(status);
        // A ready engine shows as 'connected', whatever the status says.
        writer.write({ connection: connectionOr(isUnderWay ? 'reconnecting' : 'error') });
      },
      onMessage: (message, isHistory) => receive(message, isListening, isHistory),
    };
    listening = listeners;
    installImListeners(listeners);
  }

  async function run({ isCurrent }: Attempt): Promise<void> {
    // Clears the last error. A connection that still works stays 'connected' instead of flickering
    // to 'connecting'.
    writer.write({ error: null, connection: connectionOr('connecting') });
    const { proceed, status } = await activation.beforeBootstrap(isCurrent);
    if (!isCurrent()) return;
    // Not a failure: the activation status tells why, and the connection rests at 'idle' without
    // an error.
    if (!proceed) {
      writer.write({ socialActivation: status, connection: 'idle' });
      return;
    }
    // Both run side by side, and the session is published only when the cache is filled as well.
    // If either rejects, the attempt fails.
    const [{ payload, transportError }] = await Promise.all([
      loadNativeImBootstrapPayload(),
      cache.whenFilled(),
    ]);
    if (!isCurrent()) return;
    publishSession(writer, payload);
    // Not waited for, so it doesn't hold up the connection. The public uid comes first, then
    // socialUid, then an empty string.
    void activation.onActivated(getImPublicUid(payload) || (payload.socialUid ?? ''));
    // An account can have a payload but no transport. This returns instead of throwing, so no
    // diagnosis follows, and an earlier connection that is still ready stays 'connected'.
    if (!payload.transport) {
      const { message } = connectionUnavailableError();
      writer.write({ connection: connectionOr('error'), error: message });
      if (transportError) {
        captureError(transportError, { operation: 'native_im_transport_session' });
      }
      return;
    }
    await prepareImEngine(payload);
    if (!isCurrent()) return;
    // After preparing, so that a failure there leaves the earlier listeners in place, and before
    // connecting, so that statuses and messages of the connection itself are heard.
    listen();
    await connectImEngine(payload);
    if (!isCurrent()) return;
    writer.write({ connection: 'connected' });
    purgeRetiredChats(payload);
  }

  async function sync({ isCurrent }: Attempt): Promise<void> {
    const scope = captureNativeImScope(session);
    const { connection } = writer.getState();
    // run also ends without throwing when activation holds it back or there is no transport, so
    // the connection has to be looked at here.
    if (!scope || !isCurrent() || connection !== 'connected') return;
    await refreshNativeImConversations(writer, scope, 'none');
  }

  // Runs beside the attempt after a failure to find out how activation stands. The status is
  // written for each kind of error, but timeouts and connection errors are not reported to the
  // log.
  async function diagnose(error: unknown, { isCurrent }: Attempt): Promise<void> {
    const status = await loadNativeImActivationDiagnostic();
    if (!isCurrent()) return;
    writer.write({ socialActivation: status });
    activation.onFailure(status);
    const isTimeout = error instanceof NativeImRuntimeError && error.kind === 'timeout';
    if (isTimeout || isImConnectionError(error)) return;
    captureError(error, { operation: 'native_im_bootstrap' });
  }

  async function start(attempt: Attempt): Promise<void> {
    const fail = (error: unknown, connection: NativeImConnection) => {
      if (!attempt.isCurrent()) return;
      const text = nativeImErrorMessage(error, FIXED_ERROR_TEXTS.connectionFailed);
      // Being displaced explains the failure better than the error that followed from it, so its
      // text wins.
      writer.write({ connection, error: isDisplaced ? DISPLACED : text });
      void diagnose(error, attempt);
    };
    try {
      await run(attempt);
    } catch (error) {
      // A failed start may leave an earlier connection working, which connectionOr keeps; a failed
      // list below is written as 'error' even though the engine is connected.
      fail(error, connectionOr('error'));
      return;
    }
    // A list that can't be read is tried again with the whole session.
    await sync(attempt).catch((error) => fail(error, 'error'));
  }

  function connect(isUsersWish: boolean): void {
    if (!canMessage || requiresNativeImUpgrade() || (isDisplaced && !isUsersWish)) return;
    if (running?.isCurrent()) {
      // A user's wish is never lost to a later automatic request: true followed by false stays
      // true.
      running.next = { isUsersWish: isUsersWish || running.next?.isUsersWish === true };
      return;
    }
    isDisplaced = false;
    const generation = session.generationRef.current;
    // Reads attempt, which is declared on the next line; that works because it is called only
    // later.
    const isCurrent = () => latest === attempt && generation === session.generationRef.current;
    const attempt: Attempt = { isCurrent };
    latest = attempt;
    // May replace an attempt of an older generation that is still running; that one is no longer
    // current and stops at its next check.
    running = attempt;
    void start(attempt).then(() => {
      // A replaced attempt must not clear the running mark of its successor.
      if (running !== attempt) return;
      running = undefined;
      // Goes through the checks of connect again, so an automatic follow-up is dropped if the user
      // was displaced in the meantime.
      if (attempt.next && isCurrent()) connect(attempt.next.isUsersWish);
    });
  }

  return {
    connect,
    open: (isAllowed) => {
      canMessage = isAllowed;
      // A displacement belongs to the session before, and must not keep the new generation from
      // starting.
      isDisplaced = false;
      // With canMessage false this returns at once, which also bars later calls of connect until
      // the next open.
      connect(false);
    },
  };
}

async function loadNativeImBootstrapPayload(): Promise<NativeImSession> {
  const { payload, transportError } = await getImSession();
  // The policy is applied here, before the payload is published or handed to the engine, so both
  // get the same adjusted one.
  return { payload: applyImMediaPolicy(payload, hasNativeRtc()), transportError };
}

import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { ImAccountScope } from '@/im/storage/snapshot/types';
import {
  isNativeImActivationFree,
  loadNativeImActivationDiagnostic,
  type NativeImActivationStatus,
} from '../activation';
import {
  clearImActivationIntent,
  hasImActivationIntent,
  saveImActivationIntent,
} from './activationIntent';

/** "intro": the user hasn't asked yet. "insufficient": the wallet holds too little. */
type NativeImActivationStep = 'intro' | 'checking' | 'success' | 'insufficient' | 'unavailable';

/** What the user is asked or told about the activation. */
export interface NativeImActivationView {
  readonly step: NativeImActivationStep;
  readonly status: NativeImActivationStatus | null;
  /** The id by which others find the user, as far as it is known. */
  readonly uid: string;
}

interface ActivationPorts {
  readonly connect: () => void;
  /** Tells of an activation that the user had asked for before the app ended. */
  readonly announceRestored: (uid: string) => void;
}

interface ActivationCheck {
  readonly proceed: boolean;
  readonly status: NativeImActivationStatus | null;
}

/** Leads the user through the activation, without which the service lets nobody message. */
export interface NativeImActivationFlow {
  readonly view: StoreApi<{ readonly current: NativeImActivationView | null }>;
  /** For whom the rest works. */
  readonly setOwner: (scope: ImAccountScope | undefined) => void;
  /** Comes before each session; `isCurrent` tells whether that is still wanted. */
  readonly beforeBootstrap: (isCurrent: () => boolean) => Promise<ActivationCheck>;
  /** After a session has started. */
  readonly onActivated: (uid: string) => Promise<void>;
  readonly onFailure: (status: NativeImActivationStatus | null) => void;
  /** The user asks to be activated. */
  readonly begin: () => void;
  /** The user has seen the success. */
  readonly finish: () => void;
  readonly cancel: () => void;
}

export function createNativeImActivationFlow(ports: ActivationPorts): NativeImActivationFlow {
  const view: NativeImActivationFlow['view'] = createStore(() => ({ current: null }));
  let owner = '';
  /** In this run of the app. */
  let hasAsked = false;
  let isCancelled = false;
  let announcedOwner = '';
  /** Counts what makes earlier answers of the service worthless. */
  let operations = 0;

  const show = (step: NativeImActivationStep, status: NativeImActivationStatus | null, uid = '') =>
    view.setState({ current: { step, status, uid } });
  const hide = () => view.setState({ current: null });

  function startOperation(): void {
    operations += 1;
    isCancelled = false;
    hasAsked = false;
  }

  async function loadStatus() {
    const mine = operations;
    const status = await loadNativeImActivationDiagnostic();
    return { status, isWanted: mine === operations };
  }

  /** A request may be left from before the app ended. */
  async function restore(uid: string): Promise<void> {
    try {
      if (announcedOwner === owner || !hasImActivationIntent(owner)) return;
      const { status, isWanted } = await loadStatus();
      if (!isWanted || !status?.activated || announcedOwner === owner) return;
      announcedOwner = owner;
      ports.announceRestored(uid);
      clearImActivationIntent(owner);
    } catch (error) {
      captureError(error, { operation: 'native_im_activation_intent_restore' });
    }
  }

  return {
    view,
    setOwner: (scope) => {
      const next = scope ? `${scope.accountId ?? ''}:${scope.address}` : '';
      if (next === owner) return;
      startOperation();
      owner = next;
      hide();
    },

    beforeBootstrap: async (isCurrent) => {
      isCancelled = false;
      const { status, isWanted } = await loadStatus();
      // The status tells pages what keeps the user out, though it came too late for the dialog.
      if (!isWanted || !isCurrent()) return { proceed: false, status };
      if (!status) return { proceed: true, status };
      if (isNativeImActivationFree(status)) hasAsked = false;
      else if (!status.activated) {
        show(hasAsked ? 'checking' : 'intro', status);
        return { proceed: hasAsked, status };
      }
      if (!hasAsked) hide();
      return { proceed: true, status };
    },

    onActivated: async (uid) => {
      if (!owner || isCancelled) return;
      if (!hasAsked) {
        await restore(uid);
        return;
      }
      const { status, isWanted } = await loadStatus();
      if (!isWanted || !hasAsked) return;
      hasAsked = false;
      show(status?.activated ? 'success' : 'unavailable', status, uid);
    },

    onFailure: (status) => {
      if (!hasAsked) return;
      hasAsked = false;
      const isShort =
        status?.evaluationState === 'ready' && !status.eligible && !status.bypass.active;
      show(isShort ? 'insufficient' : 'unavailable', status);
    },

    begin: () => {
      if (!owner || hasAsked) return;
      const status = view.getState().current?.status ?? null;
      startOperation();
      try {
        saveImActivationIntent(owner);
      } catch (error) {
        captureError(error, { operation: 'native_im_activation_intent_save' });
        show('unavailable', status);
        return;
      }
      hasAsked = true;
      show('checking', status);
      ports.connect();
    },

    finish: () => {
      if (view.getState().current?.step !== 'success') return;
      hide();
      forget(owner, 'native_im_activation_intent_clear');
    },

    cancel: () => {
      startOperation();
      isCancelled = true;
      hide();
      forget(owner, 'native_im_activation_cancel');
    },
  };
}

function forget(owner: string, operation: string): void {
  try {
    clearImActivationIntent(owner);
  } catch (error) {
    captureError(error, { operation });
  }
}

/*
 * Runs the upgrade as a small state machine in a zustand store: a passcode, a choice about
 * biometrics, then a list in which wallets are migrated, skipped or opened together with a
 * password used before. load fills pendingWallets and has to be done before chooseBiometrics,
 * because advance picks the first wallet from that list. The steps that write go through runAlone,
 * which admits one at a time and turns a throw into errorCode. The passcode and the wish for
 * biometrics stay in the closure, so subscribers of the store do not receive them.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { buildWalletErrorMeta } from '@/api/log/errorMeta';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { migrateWalletToV2 } from '@/wallet/vault/migrateWalletToV2';
import {
  deferWalletSecurityUpgrade,
  listPendingMigrationWallets,
  type PendingMigrationWallet,
} from '@/wallet/vault/securityUpgrade';
import { unlockWithPin } from '@/wallet/vault/unlockWallet';
import { bindBiometrics } from '@/wallet/vault/walletProtection';
import { tryMigrateWalletsWithPassword } from './tryMigrateWalletsWithPassword';

/**
 * 'pending' is not written by settle here: a wallet without an entry in statuses counts as
 * pending.
 */
export type WalletUpgradeStatus = 'pending' | 'done' | 'skipped';

interface UpgradeRunState {
  phase: 'set-passcode' | 'biometrics' | 'list';
  isLoading: boolean;
  pendingWallets: readonly PendingMigrationWallet[];
  statuses: Readonly<Record<string, WalletUpgradeStatus>>;
  /** The wallet whose password is asked for. */
  activeWalletId: string | null;
  /** What is being written. Two of these at once could lose a wallet's key, so nothing else starts. */
  running: 'upgrade' | 'skip' | 'reuse' | null;
  /** The old password of the wallet before, offered for the ones that are left. */
  reusePassword: string | null;
  /** How many wallets the offered password has opened. */
  reusedCount: number | null;
  errorCode: string | null;
}

interface UpgradeActions {
  submitPasscode: (pin: string) => void;
  chooseBiometrics: (isWanted: boolean) => void;
  selectWallet: (walletId: string) => void;
  /** Tells whether the active wallet is upgraded now. */
  migrateActive: (legacyPassword: string) => Promise<boolean>;
  skipWallet: (walletId: string) => Promise<void>;
  tryReuse: () => Promise<void>;
  dismissReuse: () => void;
  clearReuseResult: () => void;
  clearError: () => void;
}

interface UpgradeRun {
  state: StoreApi<UpgradeRunState>;
  load: () => Promise<void>;
  actions: UpgradeActions;
}

/** Moves the old wallets of this device to the new protection, one by one, under one new passcode. */
export function createUpgradeRun(): UpgradeRun {
  const state = createStore<UpgradeRunState>(() => ({
    phase: 'set-passcode',
    isLoading: true,
    pendingWallets: [],
    statuses: {},
    activeWalletId: null,
    running: null,
    reusePassword: null,
    reusedCount: null,
    errorCode: null,
  }));
  const { getState: get, setState: set } = state;
  let pin = '';
  let wantsBiometrics = false;

  // Keeps the order of pendingWallets. With wallets a, b, c and statuses { a: 'done' } it gives b
  // and c.
  const listPending = () =>
    get()
      .pendingWallets.map(({ walletId }) => walletId)
      .filter((walletId) => (get().statuses[walletId] ?? 'pending') === 'pending');

  const settle = (walletIds: readonly string[], status: WalletUpgradeStatus) =>
    set(({ statuses }) => ({
      statuses: { ...statuses, ...Object.fromEntries(walletIds.map((id) => [id, status])) },
    }));

  // Opens the first wallet still pending, or none when all are settled. Call it after settle, or
  // the wallet just handled is picked again. It also drops the offered password from the store.
  const advance = () =>
    set({ activeWalletId: listPending()[0] ?? null, reusePassword: null, errorCode: null });

  // False means either that another step was running or that this one failed; only a failure sets
  // errorCode.
  async function runAlone(
    kind: NonNullable<UpgradeRunState['running']>,
    work: () => Promise<void>,
  ): Promise<boolean> {
    // There is no await between this check and the set below, so two presses in a row cannot both
    // get through.
    if (get().running) return false;
    set({ running: kind, errorCode: null });
    try {
      await work();
      return true;
    } catch (error) {
      set({ errorCode: error instanceof Error ? error.message : 'UNKNOWN' });
      return false;
    } finally {
      // Runs after a failure too; otherwise running would stay set and block every later step.
      set({ running: null });
    }
  }

  /** The passcode protects the wallet already, so a failure here changes nothing. */
  async function addBiometrics(walletId: string): Promise<void> {
    if (!wantsBiometrics) return;
    try {
      // Unlocking with the new passcode works only once the wallet has been migrated to it, so
      // callers migrate first.
      await bindBiometrics(walletId, await unlockWithPin(walletId, pin));
    } catch (error) {
      report(error, 'bind_biometrics_on_upgrade');
    }
  }

  async function load(): Promise<void> {
    try {
      const wallets = await listPendingMigrationWallets();
      set({ pendingWallets: wallets.filter(({ status }) => status === 'v1') });
    } catch (error) {
      report(error, 'list_pending_migration');
    }
    // Reached after a failed listing as well, so the screen stops loading and has an empty list.
    set({ isLoading: false });
  }

  const actions: UpgradeActions = {
    submitPasscode: (newPin) => {
      pin = newPin;
      set({ phase: 'biometrics' });
    },
    chooseBiometrics: (isWanted) => {
      wantsBiometrics = isWanted;
      // The first wallet is made active before the list phase is set, so the list starts with one
      // open.
      advance();
      set({ phase: 'list' });
    },
    selectWallet: (walletId) => {
      if (!get().running) set({ activeWalletId: walletId, errorCode: null });
    },
    migrateActive: async (legacyPassword) => {
      const walletId = get().activeWalletId;
      // Only the check trims: a password of blanks is refused, while ' abc ' is passed on with its
      // spaces.
      if (!walletId || !legacyPassword.trim()) return false;
      return runAlone('upgrade', async () => {
        await migrateWalletToV2({ walletId, legacyPassword, security: { type: 'pin', pin } });
        await addBiometrics(walletId);
        await refreshWallets();
        settle([walletId], 'done');
        // Counted after settle. If a was done and b is left, no wallet is active and the password
        // is offered for b; if a was the last, advance clears both.
        if (listPending().length === 0) advance();
        else set({ activeWalletId: null, reusePassword: legacyPassword });
      });
    },
    skipWallet: async (walletId) => {
      await runAlone('skip', async () => {
        try {
          await deferWalletSecurityUpgrade(walletId);
        } catch (error) {
          report(error, 'defer_security_upgrade');
          // Thrown again so that runAlone shows the error and the wallet stays pending instead of
          // being settled as skipped.
          throw error;
        }
        settle([walletId], 'skipped');
        advance();
      });
    },
    tryReuse: async () => {
      const password = get().reusePassword;
      if (!password) return;
      await runAlone('reuse', async () => {
        const attempts = await tryMigrateWalletsWithPassword(listPending(), password, pin);
        // Wallets that did not open stay pending. If b, c and d were left and the password opens b
        // and d, reusedCount becomes 2 and c is the next active one.
        const upgraded = attempts.filter(({ ok }) => ok).map(({ walletId }) => walletId);
        for (const walletId of upgraded) await addBiometrics(walletId);
        await refreshWallets();
        settle(upgraded, 'done');
        advance();
        set({ reusedCount: upgraded.length });
      });
    },
    dismissReuse: () => {
      if (!get().running) advance();
    },
    clearReuseResult: () => set({ reusedCount: null }),
    clearError: () => set({ errorCode: null }),
  };
  return { state, load, actions };
}

/** The wallets are upgraded whether or not their copy on screen is fresh. */
async function refreshWallets(): Promise<void> {
  // A throw here would reach runAlone before settle, and a wallet already migrated would still be
  // listed as pending.
  await loadWalletCache().catch(() => undefined);
}

function report(error: unknown, action: string): void {
  captureError(error, buildWalletErrorMeta(error, { module: 'wallet', action }));
}

import { captureError } from '@/api/log/captureError';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { createImIdentityScope, type ImIdentityScope } from '@/im/requests/identity';
import type { ConnectedImIdentity } from '@/im/requests/identityRecord';
import type { ImIdentitySelection } from './candidates';
import { isResolutionCurrent } from './describeWalletIdentity';
import { failedOutcome } from './failedOutcome';
import { narrowScope } from './narrowScope';
import { isPreparingNativeImIdentity } from './preparation';
import { canonicalIdentity, type ImIdentityResolution } from './resolution';
import { canonicalOutcome, resolveNativeImWalletSelection } from './selection';

export interface WalletIdentityInput extends ImIdentitySelection {
  /** Whether a device that is nobody yet may become somebody. */
  readonly connectDevice: boolean;
}

interface RunPorts {
  readonly readInput: () => WalletIdentityInput;
  readonly onOutcome: () => void;
}

/** Finds out who the selected account is to messaging, and keeps what it found. */
export class IdentityRuns {
  /** The latest run ended before it could find out anything. */
  hasFailed = false;
  /** Another number makes the next run ask the service again about a user who is known. */
  revision = 0;
  #knownRevision = -1;
  #resolution: ImIdentityResolution | null = null;
  /** Counts the runs and what takes their place: what comes late for an earlier one is dropped. */
  #latest = 0;
  readonly #ports: RunPorts;

  constructor(ports: RunPorts) {
    this.#ports = ports;
  }

  /** What was found out, as far as it holds for the selection and session of this moment. */
  current(): ImIdentityResolution | null {
    const resolution = this.#resolution;
    const session = getWalletCoreSessionScope();
    return resolution && isResolutionCurrent(resolution, this.#ports.readInput(), session)
      ? resolution
      : null;
  }

  async run(): Promise<void> {
    const isLatest = this.end();
    const input = this.#ports.readInput();
    // Until the wallets are loaded, the device would be taken for one that has none.
    if (!input.wallet) return;
    // Whoever prepares the account finds out who it is; the end of that starts a run.
    if (isPreparingNativeImIdentity(input)) return;
    this.hasFailed = false;
    const known = this.current();
    const isKnown = known?.mode === 'canonical' && this.#knownRevision === this.revision;
    if (isKnown && !known.recoveryAllowed) return;

    let scope: ImIdentityScope | undefined;
    try {
      scope = await createImIdentityScope();
      const outcome = await resolveNativeImWalletSelection({
        scope: narrowScope(scope, isLatest),
        selection: input,
        connectDevice: input.connectDevice,
        previous: this.current(),
      });
      if (!isLatest()) return;
      if (outcome.mode === 'canonical') this.#knownRevision = this.revision;
      this.#resolution = { ...outcome, scope };
    } catch (error) {
      if (!isLatest()) return;
      if (scope) {
        this.#resolution = { ...failedOutcome(error, input, this.current()), scope };
      } else {
        captureError(error, { operation: 'native_im_wallet_identity_session' });
        this.hasFailed = true;
      }
    }
    this.#ports.onOutcome();
  }

  /** Ends the run that is under way. What it gives tells whether nothing newer has begun since. */
  end(): () => boolean {
    this.#latest += 1;
    const mine = this.#latest;
    return () => mine === this.#latest;
  }

  /** Takes an identity that was found out elsewhere, in place of a run. */
  adopt(found: ConnectedImIdentity, scope: ImIdentityScope): void {
    const identity = canonicalIdentity(found, this.current()?.identity);
    this.end();
    this.hasFailed = false;
    this.#knownRevision = this.revision;
    const outcome = canonicalOutcome(this.#ports.readInput(), found, identity);
    this.#resolution = { ...outcome, scope };
    this.#ports.onOutcome();
  }
}

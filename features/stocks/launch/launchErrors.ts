/*
 * Wraps failures of a launch with the step at which they happened, and turns any error into a
 * short stage and code for reports. The original error stays as the cause; the description takes a
 * code or a name from it, not its message.
 */
import { lookUp } from '@/api/lookUp';
import { WalletCoreApiError } from '@/api/wallet-core/errors';

export type LaunchStage = 'wallet-session' | 'wallet-list' | 'launch-request' | 'launch-response';

/** Tells the step at which a launch failed. Its texts never hold the launch address. */
export class PelvastraLaunchError extends Error {
  override readonly name = 'PelvastraLaunchError';

  constructor(
    readonly stage: LaunchStage,
    code: 'PELVASTRA_LAUNCH_FAILED' | 'PELVASTRA_LAUNCH_INVALID',
    cause?: unknown,
    readonly diagnosticCode: string = code,
  ) {
    super(code, { cause });
  }
}

/** The registry doesn't list the address as proved. */
export class PelvastraVerifiedWalletRequired extends Error {
  constructor() {
    super('PELVASTRA_VERIFIED_WALLET_REQUIRED');
  }
}

/** What reports tell about a failed launch. */
export interface PelvastraLaunchDiagnostic {
  stage: LaunchStage | 'open';
  code: number | string;
  requestId?: string;
}

const CODE_BY_ERROR_NAME: Partial<Record<string, string>> = {
  AbortError: 'REQUEST_ABORTED',
  TypeError: 'TYPE_ERROR',
  SyntaxError: 'SYNTAX_ERROR',
};

export function describePelvastraLaunchError(error: unknown): PelvastraLaunchDiagnostic {
  const launchError = error instanceof PelvastraLaunchError ? error : undefined;
  const stage = launchError?.stage ?? 'open';
  // A wrapped TypeError from wallet-list gives that stage and TYPE_ERROR.
  // PelvastraVerifiedWalletRequired isn't a launch error and keeps the name Error, so it gives
  // open and PELVASTRA_OPEN_FAILED.
  const failure = launchError ? launchError.cause : error;
  if (failure instanceof WalletCoreApiError) {
    const { code, requestId } = failure;
    // A code that isn't a safe integer is replaced and a requestId of another form is left out, so
    // odd text doesn't reach the report through them.
    return {
      stage,
      code: Number.isSafeInteger(code) ? code : 'WALLET_API_ERROR',
      ...(requestId && /^[\w-]{1,128}$/.test(requestId) ? { requestId } : {}),
    };
  }
  const known = failure instanceof Error ? lookUp(CODE_BY_ERROR_NAME, failure.name) : undefined;
  return { stage, code: known ?? launchError?.diagnosticCode ?? 'PELVASTRA_OPEN_FAILED' };
}

export async function atLaunchStage<T>(stage: LaunchStage, work: () => Promise<T>): Promise<T> {
  try {
    // The await keeps a rejection inside this try; a bare return would pass it on without a stage.
    return await work();
  } catch (error) {
    throw new PelvastraLaunchError(stage, 'PELVASTRA_LAUNCH_FAILED', error);
  }
}

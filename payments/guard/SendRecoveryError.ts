/** Why a send has to wait, or can't go out. */
export class SendRecoveryError extends Error {
  override readonly name = 'SendRecoveryError';

  constructor(readonly code: string) {
    super(code);
  }
}

/** What the key vault or a service said stands behind the recovery's general code. */
export function findRecoveryFailure(error: unknown): unknown {
  const isGeneral = error instanceof Error && error.message === 'RECOVERY_OPERATION_FAILED';
  return isGeneral ? (error.cause ?? error) : error;
}

/** How long a revealed phrase or private key stays readable. */
export const SENSITIVE_REVEAL_TIMEOUT_MS = 60_000;

/** How long the warning about phrases and keys must be read before it can be confirmed. */
export const MNEMONIC_EDUCATION_COUNTDOWN_SEC = 10;

import { toRecord } from './answers';

/** The lease with which the realtime connection logs in. The realtime session checks what it says. */
export interface ImTransportGrant {
  readonly provider: string;
  readonly userId: string;
  readonly token: string;
  readonly websocketUrl: string;
  /** ISO 8601. */
  readonly leaseExpiresAt: string;
}

/** What is missing is "", which no check of the grant accepts. */
export function readTransportGrant(answer: unknown): ImTransportGrant {
  const record = toRecord(answer);
  const textOf = (field: string) => {
    const value = record[field];
    return typeof value === 'string' ? value : '';
  };
  return {
    provider: textOf('provider'),
    userId: textOf('userId'),
    token: textOf('token'),
    websocketUrl: textOf('websocketUrl'),
    leaseExpiresAt: textOf('leaseExpiresAt'),
  };
}

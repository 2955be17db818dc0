import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { SecurityEvent } from '../records/securityEvent';

interface EventSource {
  /** Device, session and address are the administrator's, not the user's. */
  isAdmin: boolean;
  /** Somebody tried to sign in, so the device may be another than the one on record. */
  isAttempt: boolean;
  texts: Record<'ownDevice' | 'ownSession' | 'metadata' | 'ip', MessageKey>;
}

const METADATA_TEXTS = {
  client_reported: 'accountSecurity.metadataReported',
  credential_device_snapshot: 'accountSecurity.metadata_credential_device_snapshot',
  unknown_attempt: 'accountSecurity.metadata_unknown_attempt',
  unavailable: 'accountSecurity.metadata_unavailable',
} as const;

/** How far a record speaks of the user's own device. */
export function describeEventSource(event: SecurityEvent, detail: boolean): EventSource {
  const { actorRole, metadataSource } = event;
  const isAdmin = actorRole === 'platform_admin';
  const isAttempt =
    actorRole === 'credential_attempt' ||
    metadataSource === 'credential_device_snapshot' ||
    metadataSource === 'unknown_attempt';
  const texts = {
    ownDevice: isAttempt
      ? 'accountSecurity.associatedCurrentDevice'
      : 'accountSecurity.currentDevice',
    ownSession: isAttempt
      ? 'accountSecurity.associatedCurrentSession'
      : 'accountSecurity.currentSession',
    metadata: METADATA_TEXTS[metadataSource],
    ip: addressLabel(isAdmin, detail),
  } as const;
  return { isAdmin, isAttempt, texts };
}

function addressLabel(isAdmin: boolean, detail: boolean): MessageKey {
  if (isAdmin) return detail ? 'accountSecurity.adminIpDetail' : 'accountSecurity.adminIp';
  return detail ? 'accountSecurity.ipDetail' : 'accountSecurity.ip';
}

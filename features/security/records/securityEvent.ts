/*
 * Checks one entry of the account's security history. The metadata source and the actor's role are
 * read first, because together they decide whether the entry may lack a device and a session. The
 * rest is read field by field, and a single bad field refuses the whole event.
 */
import { type SecurityMetadataSource, securityMetadataSource } from './securityDevice';
import {
  optionalField,
  securityChoice,
  securityFlag,
  securityId,
  securityObject,
  securityPositiveCount,
  securityText,
  securityTime,
} from './securityFields';

const IP_SOURCES = ['direct', 'trusted_proxy', 'unavailable'] as const;
const ACTOR_ROLES = ['device', 'credential_attempt', 'platform_admin'] as const;

/** Something that happened to the account, logins included. */
export interface SecurityEvent {
  /**
   * A number, unlike the text ids around it: a safe integer from 1 up.
   */
  id: number;
  kind: string;
  result: string;
  reason: string;
  /** null where no known device had a part in it. */
  deviceId: string | null;
  /**
   * null under the same rule as `deviceId`, though each is read by itself, so one may be null
   * without the other.
   */
  sessionId: string | null;
  at: string;
  ip: string;
  ipSource: (typeof IP_SOURCES)[number];
  os: string;
  model: string;
  appVersion: string;
  appBuild?: string;
  authMethod: string;
  metadataSource: SecurityMetadataSource;
  location: string;
  targetId?: string;
  disposition?: string;
  read: boolean;
  currentDevice?: boolean;
  currentSession?: boolean;
  userAgent?: string;
  actorRole?: (typeof ACTOR_ROLES)[number];
  targetDeviceId?: string;
  /**
   * Three cases stay apart: missing, null, and a text of up to 128 characters.
   */
  region?: string | null;
  regionSource?: string;
}

export function parseSecurityEvent(value: unknown): SecurityEvent {
  const record = securityObject(value);
  const metadataSource = securityMetadataSource(record.metadataSource);
  // Undefined when the field is missing, which makes the administrator's case below false. A role
  // outside the list throws.
  const { actorRole } = optionalField(record, 'actorRole', securityChoice(ACTOR_ROLES));
  const mayBeNobody =
    metadataSource === 'unknown_attempt' ||
    metadataSource === 'credential_device_snapshot' ||
    (actorRole === 'platform_admin' && metadataSource === 'unavailable');
  // The service writes nobody as '0'. With 'unknown_attempt' that becomes null; with
  // 'client_reported' it goes on to securityId, which wants a first digit from 1 to 9 and throws.
  // The comparison is strict, so the number 0 throws either way.
  const readActor = (id: unknown) => (mayBeNobody && id === '0' ? null : securityId(id));
  const readLabel = securityText(128);
  return {
    id: securityPositiveCount(record.id),
    kind: securityText(64)(record.kind),
    result: securityText(64)(record.result),
    reason: securityText()(record.reason),
    deviceId: readActor(record.deviceId),
    sessionId: readActor(record.sessionId),
    at: securityTime(record.at),
    ip: readLabel(record.ip),
    ipSource: securityChoice(IP_SOURCES)(record.ipSource),
    os: readLabel(record.os),
    model: readLabel(record.model),
    appVersion: readLabel(record.appVersion),
    ...optionalField(record, 'appBuild', readLabel),
    authMethod: readLabel(record.authMethod),
    metadataSource,
    location: readLabel(record.location),
    ...optionalField(record, 'targetId', readLabel),
    ...optionalField(record, 'disposition', securityText()),
    read: securityFlag(record.read),
    ...optionalField(record, 'currentDevice', securityFlag),
    ...optionalField(record, 'currentSession', securityFlag),
    ...optionalField(record, 'userAgent', securityText()),
    ...(actorRole !== undefined && { actorRole }),
    ...optionalField(record, 'targetDeviceId', securityId),
    ...optionalField(record, 'region', (region) => (region === null ? null : readLabel(region))),
    ...optionalField(record, 'regionSource', securityText(64)),
  };
}

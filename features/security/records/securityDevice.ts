/*
 * Checks the records of devices and of their sessions, and throws at the first field that breaks
 * its rule. Both parsers build new objects from the fields they name, so anything else in the
 * answer is dropped. The reader of metadata sources is shared with the security events, which
 * carry the same codes.
 */
import {
  optionalField,
  securityChoice,
  securityFlag,
  securityId,
  securityObject,
  securityText,
  securityTime,
} from './securityFields';
import { type SecurityDeviceState, securityDeviceState } from './securityOverview';

/**
 * Both the list that is checked at run time and the source of the type, so a new code is added in
 * one place. parseSecurityEvent gives some of these codes a meaning of their own.
 */
const METADATA_SOURCES = [
  'client_reported',
  'credential_device_snapshot',
  'unknown_attempt',
  'unavailable',
] as const;
const SESSION_STATES = ['active', 'revoked', 'expired', 'unverified'] as const;

/** Who says what a device is. */
export type SecurityMetadataSource = (typeof METADATA_SOURCES)[number];

/**
 * Times stay the texts that were sent, and nothing here compares one with another.
 */
export interface SecurityDevice {
  deviceId: string;
  accountId: string;
  state: SecurityDeviceState;
  /** The one that asks. */
  current: boolean;
  firstSeenAt: string;
  lastSeenAt: string;
  /** From then on it may be trusted. */
  eligibleAt: string;
  trustedAt?: string;
  os: string;
  model: string;
  appVersion: string;
  appBuild?: string;
  metadataSource: SecurityMetadataSource;
}

export interface SecuritySession {
  sessionId: string;
  deviceId: string;
  state: (typeof SESSION_STATES)[number];
  /** The one that asks. */
  current: boolean;
  createdAt: string;
  lastSeenAt: string;
}

export const securityMetadataSource = securityChoice(METADATA_SOURCES);

export function parseSecurityDevice(value: unknown): SecurityDevice {
  const record = securityObject(value);
  const readLabel = securityText(128);
  // A spread optionalField leaves the key out: without `trustedAt` the device has no such
  // property, while `trustedAt: null` throws.
  return {
    deviceId: securityId(record.deviceId),
    accountId: securityId(record.accountId),
    state: securityDeviceState(record.state),
    current: securityFlag(record.current),
    firstSeenAt: securityTime(record.firstSeenAt),
    lastSeenAt: securityTime(record.lastSeenAt),
    eligibleAt: securityTime(record.eligibleAt),
    ...optionalField(record, 'trustedAt', securityTime),
    os: readLabel(record.os),
    model: readLabel(record.model),
    appVersion: readLabel(record.appVersion),
    ...optionalField(record, 'appBuild', readLabel),
    metadataSource: securityMetadataSource(record.metadataSource),
  };
}

/**
 * Each session is checked by itself; its `deviceId` need not belong to a device that is already
 * loaded.
 */
export function parseSecuritySession(value: unknown): SecuritySession {
  const record = securityObject(value);
  return {
    sessionId: securityId(record.sessionId),
    deviceId: securityId(record.deviceId),
    state: securityChoice(SESSION_STATES)(record.state),
    current: securityFlag(record.current),
    createdAt: securityTime(record.createdAt),
    lastSeenAt: securityTime(record.lastSeenAt),
  };
}

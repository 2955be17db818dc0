/*
 * Turns the server's answers about device trust into typed views, or throws one and the same error
 * for anything unexpected. Small readers check single fields; the view parser adds the rules
 * between fields, and the list parser those between devices. One bad device therefore refuses the
 * whole list.
 */
import { isRecord } from '../isRecord';

const ENVIRONMENT_STATES = ['emulator', 'unknown', 'physical_reported'] as const;
const PROOF_LEVELS = ['key_possession', 'client_reported'] as const;

/** What the server thinks of one of the account's devices. */
export interface DeviceTrustView {
  deviceId: string;
  deviceName: string;
  platform: string;
  /** The installation that asks. */
  current: boolean;
  familiar: boolean;
  trusted: boolean;
  revoked: boolean;
  sameDeviceClue: boolean;
  environmentState: (typeof ENVIRONMENT_STATES)[number];
  proofLevel: (typeof PROOF_LEVELS)[number];
  lastSeenAt: string | null;
  trustedAfter: string | null;
}

export interface DeviceTrustList {
  devices: DeviceTrustView[];
  cooldownSeconds: number;
  truncated: boolean;
}

const MAX_DEVICES = 101;
/**
 * Seven days, 604,800 seconds; the limit itself is still accepted.
 */
const MAX_COOLDOWN_SECONDS = 7 * 24 * 3600;

/**
 * Returning `never` lets this stand in an expression, as after `??` or in a conditional, without
 * widening its type.
 */
function invalid(): never {
  throw new Error('DEVICE_TRUST_RESPONSE_INVALID');
}

function readText(value: unknown, maxLength: number): string {
  return typeof value === 'string' && value.length <= maxLength ? value : invalid();
}

function readBoolean(value: unknown): boolean {
  return typeof value === 'boolean' ? value : invalid();
}

/**
 * Null is a valid answer, but a missing field is not. The text is kept as received, not
 * normalized.
 */
function readTime(value: unknown): string | null {
  if (value === null) return null;
  return typeof value === 'string' && !Number.isNaN(Date.parse(value)) ? value : invalid();
}

/**
 * Ids stay text, since 20 digits exceed what a number holds exactly. Leading zeros are refused, so
 * that one device can't appear under two spellings: `80` passes, `080` doesn't.
 */
function readDeviceId(value: unknown): string {
  return typeof value === 'string' && /^[1-9]\d{0,19}$/.test(value) ? value : invalid();
}

export function parseDeviceTrustView(value: unknown): DeviceTrustView {
  if (!isRecord(value)) return invalid();
  // Building the view field by field drops whatever else the server sent.
  const view: DeviceTrustView = {
    deviceId: readDeviceId(value.deviceId),
    deviceName: readText(value.deviceName, 256),
    platform: readText(value.platform, 32),
    current: readBoolean(value.current),
    familiar: readBoolean(value.familiar),
    trusted: readBoolean(value.trusted),
    revoked: readBoolean(value.revoked),
    sameDeviceClue: readBoolean(value.sameDeviceClue),
    environmentState:
      ENVIRONMENT_STATES.find((state) => state === value.environmentState) ?? invalid(),
    proofLevel: PROOF_LEVELS.find((level) => level === value.proofLevel) ?? invalid(),
    lastSeenAt: readTime(value.lastSeenAt),
    trustedAfter: readTime(value.trustedAfter),
  };
  // Trusted requires familiar, and familiar requires a proven key, a `trustedAfter` time and no
  // revocation. A revoked device thus passes only with both flags false. The time itself isn't
  // compared with the clock.
  const mayBeFamiliar =
    !view.revoked && view.trustedAfter !== null && view.proofLevel === 'key_possession';
  if (view.trusted && !view.familiar) return invalid();
  if (view.familiar && !mayBeFamiliar) return invalid();
  return view;
}

export function parseDeviceTrustList(value: unknown): DeviceTrustList {
  if (!isRecord(value) || !Array.isArray(value.devices)) return invalid();
  if (value.devices.length > MAX_DEVICES) return invalid();
  const cooldownSeconds = Number.isInteger(value.cooldownSeconds)
    ? Number(value.cooldownSeconds)
    : invalid();
  if (cooldownSeconds < 0 || cooldownSeconds > MAX_COOLDOWN_SECONDS) return invalid();

  const devices = value.devices.map(parseDeviceTrustView);
  const ids = new Set(devices.map(({ deviceId }) => deviceId));
  const currentDevices = devices.filter(({ current }) => current);
  // A set smaller than the list reveals a repeated id. Exactly one device must be the asking one,
  // so an empty list is refused too.
  if (ids.size !== devices.length || currentDevices.length !== 1) return invalid();
  return { devices, cooldownSeconds, truncated: readBoolean(value.truncated) };
}

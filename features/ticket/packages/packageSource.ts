/*
 * Reads where a package comes from and throws when the parts don't hold together. `packageSource`
 * parses the three source fields and then passes them to `checkSource`, which the payout parser
 * uses as well, with a coefficient in the place of the basis. `parsePackageSourceDetails` stands
 * apart: it ties the gross amount and the offset to an output that its caller has parsed before.
 */
import BigNumber from 'bignumber.js';
import { ticketAmount } from '../ticketValues';
import {
  PACKAGE_RELEASE_POLICIES,
  PACKAGE_SOURCE_TYPES,
  REGULAR_PACKAGE_KINDS,
  type TicketPackageKind,
  type TicketPackageReleasePolicy,
  type TicketPackageSource,
  type TicketPackageSourceDetails,
  type TicketPackageSourceType,
} from './packageRecords';
import { invalidPackage, oneOf, orNull, positiveAmount } from './packageValues';

type Fields = Record<string, unknown>;

const MAX_REFERENCE_LENGTH = 255;

/**
 * Shared by the five sources whose packages are of kind 'node'.
 */
const NODE = { releasePolicy: 'holding_1pct', kinds: ['node'] } as const;

/** How the packages of each source pay, and of what kinds they are. */
const SOURCES: Readonly<
  Record<
    TicketPackageSourceType,
    { releasePolicy: TicketPackageReleasePolicy; kinds: readonly TicketPackageKind[] }
  >
> = {
  regular_purchase: { releasePolicy: 'regular_2pct', kinds: REGULAR_PACKAGE_KINDS },
  mobile_node: NODE,
  mobile_cash: NODE,
  quvv2_node_gift: NODE,
  quvv2_phone_stake: NODE,
  quvv2_phone_experience: NODE,
  vip_bonus: { releasePolicy: 'vip_bonus_1pct', kinds: ['vip_early'] },
  ticket_cash: { releasePolicy: 'holding_1pct', kinds: ['airdrop'] },
  exclusive_airdrop: { releasePolicy: 'exclusive_1pct', kinds: ['airdrop'] },
};

export function packageSource(record: Fields, kind: TicketPackageKind): TicketPackageSource {
  const sourceType = nullableSourceType(record.sourceType);
  const releasePolicy = nullableReleasePolicy(record.releasePolicy);
  const sourceBasisPTS = orNull(record.sourceBasisPTS, positiveAmount);
  checkSource(sourceType, releasePolicy, sourceBasisPTS, kind);
  return { sourceType, releasePolicy, sourceBasisPTS };
}

/** All three are known or none is; `kind` is null where the record doesn't tell it. */
export function checkSource(
  sourceType: TicketPackageSourceType | null,
  releasePolicy: TicketPackageReleasePolicy | null,
  amount: string | null,
  kind: TicketPackageKind | null,
): void {
  // Three nulls mark a package from before the source was recorded. A mixture, such as a source
  // type without an amount, is neither historical nor complete and throws.
  const isHistorical = sourceType === null && releasePolicy === null && amount === null;
  const isComplete = sourceType !== null && releasePolicy !== null && amount !== null;
  const isSound = isComplete && sourceMatchesPackage(sourceType, releasePolicy, kind);
  if (!isHistorical && !isSound) throw invalidPackage();
}

export function nullableSourceType(value: unknown): TicketPackageSourceType | null {
  if (value === null) return null;
  const sourceType = PACKAGE_SOURCE_TYPES.find((candidate) => candidate === value);
  // No known name is empty, so a falsy result can only mean that nothing matched; a missing field
  // ends here too.
  if (!sourceType) throw invalidSource();
  return sourceType;
}

export function nullableReleasePolicy(value: unknown): TicketPackageReleasePolicy | null {
  return orNull(value, (policy) => oneOf(PACKAGE_RELEASE_POLICIES, policy));
}

/** `totalOutputPTS` has been parsed already. */
export function parsePackageSourceDetails(
  record: Fields,
  totalOutputPTS: string,
): TicketPackageSourceDetails {
  const { sourceRef, sourceGrossPTS, sourceOffsetPTS } = record;
  const isReference = typeof sourceRef === 'string' && sourceRef.length <= MAX_REFERENCE_LENGTH;
  // A missing reference counts as null here, unlike the source type, for which only an explicit
  // null will do.
  if (sourceRef != null && !isReference) throw invalidSource();
  const gross = sourceGrossPTS == null ? null : ticketAmount(sourceGrossPTS);
  const offset = sourceOffsetPTS == null ? null : ticketAmount(sourceOffsetPTS);
  // If one of the two is null, the other must be null as well. If both are given, a gross amount
  // of 200 less an offset of 50 must give a total output of 150, compared by value, so '150' and
  // '150.00' are equal.
  const isSound =
    gross === null || offset === null
      ? gross === offset
      : BigNumber(gross).minus(offset).eq(totalOutputPTS);
  if (!isSound) throw new Error('Invalid Ticket package conversion amount');
  // An empty reference passes the check above but is returned as null.
  return {
    sourceRef: isReference && sourceRef !== '' ? sourceRef : null,
    sourceGrossPTS: gross,
    sourceOffsetPTS: offset,
  };
}

function sourceMatchesPackage(
  sourceType: TicketPackageSourceType,
  releasePolicy: TicketPackageReleasePolicy,
  kind: TicketPackageKind | null,
): boolean {
  const source = SOURCES[sourceType];
  return kind === null || (source.releasePolicy === releasePolicy && source.kinds.includes(kind));
}

function invalidSource(): Error {
  return new Error('Invalid Ticket package source');
}

/*
 * Reads the service's answer on who may go live into a fixed shape and never refuses it. Whatever
 * is absent or of the wrong type becomes the most restrictive value: false, 0 or an empty role.
 * Callers can therefore read permissions without checking the answer again.
 */
import { isRecord } from '@/api/isRecord';

/** What the service says of the user's own room, or of one for a group. */
export interface LiveEligibility {
  readonly personalEligible: boolean;
  readonly personalFollowerCount: number;
  readonly capabilities: LiveCapabilities;
  readonly group?: {
    readonly groupId: string;
    readonly role: string;
    readonly canHost: boolean;
    readonly memberCount: number;
  };
}

export interface LiveCapabilities {
  readonly multipleSourceGroups: boolean;
  readonly personalFriendsVisibility: boolean;
}

export function parseLiveEligibility(answer: unknown): LiveEligibility {
  const record = fieldsOf(answer);
  const capabilities = fieldsOf(record.capabilities);
  // The group is present in the result only if groupId is a string; its other fields fall back one
  // by one.
  const { groupId, role, canHost, memberCount } = fieldsOf(record.group);
  return {
    personalEligible: record.personalEligible === true,
    personalFollowerCount: countOf(record.personalFollowerCount),
    capabilities: {
      multipleSourceGroups: capabilities.multipleSourceGroups === true,
      personalFriendsVisibility: capabilities.personalFriendsVisibility === true,
    },
    ...(typeof groupId === 'string' && {
      group: {
        groupId,
        role: typeof role === 'string' ? role : '',
        canHost: canHost === true,
        memberCount: countOf(memberCount),
      },
    }),
  };
}

function fieldsOf(value: unknown): Readonly<Record<string, unknown>> {
  return isRecord(value) ? value : {};
}

function countOf(value: unknown): number {
  // Numbers in strings are not converted: "5", -1 and 2.5 all give 0.
  return Number.isSafeInteger(value) && Number(value) >= 0 ? Number(value) : 0;
}

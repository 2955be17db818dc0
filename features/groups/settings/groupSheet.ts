/*
 * Names the sheets of a group's page, told apart by `kind`; only those for texts and members carry
 * anything more.
 */
import type { MembersSheetMode } from './people/memberActions';

export type GroupTextField = 'name' | 'announcement' | 'groupNickname' | 'remark';

/** What lies over a group's page. */
export type GroupSheet =
  | { readonly kind: 'text'; readonly field: GroupTextField; readonly readOnly?: boolean }
  | { readonly kind: 'members'; readonly mode: MembersSheetMode }
  | { readonly kind: 'invite' | 'code' | 'titles' | 'schedule' | 'slow' | 'invites' };

import { useEffect, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImContactMetadata } from '@/im/requests/contacts/contactMetadata';
import { useNativeImSceneFocus } from '../sceneFocus';
import {
  isNativeImSessionCurrent,
  type NativeImSessionCapture,
  type NativeImSessionRefs,
  requireNativeImSession,
} from '../sessionCapture';
import { useNativeImSelector } from '../useNativeIm';
import { contactName, type NamedPerson } from './contactName';
import {
  getImContactRemarks,
  type ImContactRemarksScope,
  type ImContactRemarksSnapshot,
  loadImContactRemarks,
  setImContactMetadata,
  setImContactRemark,
  subscribeImContactRemarks,
} from './remarks';
import { recallRemarksOwner, rememberRemarksOwner } from './remarksOwner';

export interface NativeImContactRemarks
  extends Pick<ImContactRemarksSnapshot, 'loaded' | 'remarks'> {
  /** Empty for none. */
  readonly getRemark: (userId: string) => string;
  readonly getTags: (userId: string) => readonly string[];
  /** What the user calls somebody: never to be sent. `fallback` is for people without any name. */
  readonly displayName: (person: NamedPerson | undefined, fallback?: string) => string;
  readonly setRemark: (userId: string, remark: string) => Promise<void>;
  readonly setMetadata: (
    userId: string,
    metadata: Pick<ImContactMetadata, 'remark' | 'tags'>,
  ) => Promise<void>;
  /** Asks the service, however fresh the remarks are. */
  readonly reload: () => Promise<void>;
}

const NO_TAGS: readonly string[] = [];

/**
 * The names and tags that the user has given to others, kept fresh while the calling screen is in front. The
 * caller redraws when any of them changes: a row of a long list takes `useNativeImContactName`, and its
 * screen `useNativeImContactRemarksRefresh`.
 */
export function useNativeImContactRemarks(): NativeImContactRemarks {
  const session = useNativeImSelector((state) => state.session);
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  const owner = useOwner();
  const shownOwner = useShownOwner();
  const { loaded, remarks, tags } = useSyncExternalStore(
    (listener) => subscribeImContactRemarks(shownOwner, listener),
    () => getImContactRemarks(shownOwner),
  );
  useNativeImContactRemarksRefresh();
  const scope = openScope(session, { generation, userId: owner });
  const write = async (run: () => Promise<void>) => {
    scope.requireCurrent();
    await run();
    scope.requireCurrent();
  };
  return {
    loaded,
    remarks,
    getRemark: (userId) => remarks.get(userId) ?? '',
    getTags: (userId) => tags.get(userId) ?? NO_TAGS,
    displayName: (person, fallback) => contactName(remarks, person, fallback),
    setRemark: (userId, remark) => write(() => setImContactRemark(owner, userId, remark, scope)),
    setMetadata: (userId, metadata) =>
      write(() => setImContactMetadata(owner, userId, metadata, scope)),
    reload: () => loadImContactRemarks(owner, scope, true),
  };
}

/** Keeps the remarks fresh while the calling screen is in front, for rows that show one name each. */
export function useNativeImContactRemarksRefresh(): void {
  const session = useNativeImSelector((state) => state.session);
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  const owner = useOwner();
  const socialUid = useNativeImSelector((state) => state.payload?.socialUid);
  const isFocused = useNativeImSceneFocus();
  useEffect(() => {
    if (socialUid && owner !== '') rememberRemarksOwner(socialUid, owner);
  }, [socialUid, owner]);
  useEffect(() => {
    if (isFocused && owner !== '') void refresh(session, { generation, userId: owner });
  }, [isFocused, session, generation, owner]);
}

/** `displayName` for one person, who may be known by their `userId` alone. Redraws only for another name. */
export function useNativeImContactName(person: NamedPerson | undefined, fallback?: string): string {
  const owner = useShownOwner();
  return useSyncExternalStore(
    (listener) => subscribeImContactRemarks(owner, listener),
    () => contactName(getImContactRemarks(owner).remarks, person, fallback),
  );
}

/** The own user id; empty until the session is up. */
function useOwner(): string {
  return useNativeImSelector((state) => state.payload?.userId ?? '');
}

/** Whose names count. Chats that the phone keeps show before the session is up. */
function useShownOwner(): string {
  return useNativeImSelector(
    ({ payload, socialIdentityUid }) =>
      payload?.userId ?? (socialIdentityUid ? recallRemarksOwner(socialIdentityUid) : ''),
  );
}

async function refresh(session: NativeImSessionRefs, capture: NativeImSessionCapture) {
  try {
    await loadImContactRemarks(capture.userId, openScope(session, capture));
  } catch (error) {
    if (!isNativeImSessionCurrent(session, capture)) return;
    captureError(error, { operation: 'native_im_contact_remarks_load' });
  }
}

function openScope(
  session: NativeImSessionRefs,
  capture: NativeImSessionCapture,
): ImContactRemarksScope {
  return {
    key: `${capture.generation}:${capture.userId}`,
    requireCurrent: () => requireNativeImSession(session, capture),
  };
}

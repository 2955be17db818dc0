/*
 * Joins the user's profile, the selected wallet and the messaging session into the one view that
 * the profile editing page works with. The editor belongs to a scope string, and its state is read
 * as an external store, so each change it makes draws the page again.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { isCurrentNativeImProfile } from '@/im/requests/accessRules';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { ProfileEditor } from './ProfileEditor';
import { useOwnProfile } from './useOwnProfile';

/** Another wallet, account or user begins with a fresh draft; a renewed session keeps it. */
export function useProfileEditor() {
  const profile = useOwnProfile();
  const { selectedWallet, selectedAccount } = useSelectedAccount();
  const { payload, socialIdentityUid, walletIdentityStatus, updateProfile } = useNativeImFields(
    'payload',
    'socialIdentityUid',
    'walletIdentityStatus',
    'updateProfile',
  );
  const selectedAddress = selectedAccount?.address ?? '';
  // JSON keeps the parts apart: "a" with "bc" and "ab" with "c" would be equal if simply joined.
  const userKey = JSON.stringify([profile.userId, socialIdentityUid, selectedAddress]);
  const scope = JSON.stringify([selectedWallet?.id, userKey, walletIdentityStatus]);
  const editor = useScopedObject(scope, () => new ProfileEditor(updateProfile));
  // The effect returns what open gives, so an editor is closed when another replaces it or the
  // page goes.
  useEffect(() => editor.open(), [editor]);
  const draft = useSyncExternalStore(editor.subscribe, editor.getState);
  return {
    profile,
    selectedAddress,
    scope,
    userKey,
    canEdit: isCurrentNativeImProfile({
      walletIdentityStatus,
      payload,
      socialIdentityUid,
      profileAddress: profile.address,
      selectedAddress,
    }),
    editor,
    draft,
  };
}

export type ProfileEditorView = ReturnType<typeof useProfileEditor>;

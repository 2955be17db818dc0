/*
 * Shows the user's own QR code, or a message with a retry while the profile has no public id.
 * `PersonalCode` makes that choice and `Code` does the drawing, so the hooks for the code and its
 * saving run with an id at hand. The code string is made once per render and goes both to the card
 * and to the save hook, which keeps the saved code equal to the visible one.
 */
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/personalQr';
import { useRef } from 'react';
import type { View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { createImQrCode } from '@/im/model/imQrCode';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { appInfo } from '@/platform/app-info/appInfo';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { NativeImQrCard } from '../../messaging-kit/NativeImQrCard';
import { useNativeImQrSave } from '../../messaging-kit/useNativeImQrSave';
import { NativeImCopyUid } from '../profile/own/NativeImCopyUid';
import { type OwnProfile, useOwnProfile } from '../profile/own/useOwnProfile';

interface PersonalCodeProps {
  /** As a card of the settings. */
  compactTitle?: boolean;
}

/** Leads whoever scans it to the user. */
export function PersonalCode({ compactTitle }: PersonalCodeProps) {
  const t = useT();
  const { refresh } = useNativeImFields('refresh');
  const profile = useOwnProfile();
  // The key ties the card and its saving state to one id; after a change of account they start
  // anew.
  if (profile.publicUid) {
    return <Code key={profile.publicUid} profile={profile} compactTitle={compactTitle} />;
  }
  // Refreshes the messaging state rather than the profile alone. If an id arrives, `useOwnProfile`
  // delivers it and the card replaces the message.
  const retry = () => {
    refresh().catch((error: unknown) =>
      captureError(error, { operation: 'native_im_qr_identity' }),
    );
  };
  return <ImScreenState message={t('social.qrIdentityUnavailable')} onRetry={retry} />;
}

function Code({ profile, compactTitle }: PersonalCodeProps & { profile: OwnProfile }) {
  const t = useT();
  // Shared by the card, which attaches it to the view, and the save hook, which receives it to
  // reach that view.
  const card = useRef<View>(null);
  const { publicUid, name } = profile;
  // The link carries this app's own scheme, so differently configured builds produce different
  // prefixes.
  const code = createImQrCode({ kind: 'user', uid: publicUid }, appInfo.linkScheme);
  const saving = useNativeImQrSave(card, code);
  return (
    <NativeImQrCard
      value={code}
      title={name || t('imProfile.myProfile')}
      identity={<NativeImCopyUid uid={publicUid} />}
      hint={t('social.qrPersonalHint')}
      captureRef={card}
      saving={saving}
      compactTitle={compactTitle}
    />
  );
}

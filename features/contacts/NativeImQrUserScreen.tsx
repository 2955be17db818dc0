/*
 * Checks the public id from a code and then either starts the lookup of its owner or says that the
 * code is invalid. The check stands outside `MessagingGate`, so a malformed id gets its message
 * whatever the gate would show. `QrUser` builds its lookup once per mount, so the key is what
 * makes a new `uid` start a new lookup.
 */
import '@/ui/i18n/messages/memberProfile';
import '@/ui/i18n/messages/scan';
import { isImPublicQrUid } from '@/im/model/imQrCode';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { QrUser } from './codes/QrUser';

interface NativeImQrUserScreenProps {
  /** The public id that the code holds. */
  uid: string;
}

/** Leads from somebody's code to their profile. */
export function NativeImQrUserScreen({ uid }: NativeImQrUserScreenProps) {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.contactsUpgradeProfileTitle')} />
      {isImPublicQrUid(uid) ? (
        <MessagingGate>
          <QrUser key={uid} uid={uid} />
        </MessagingGate>
      ) : (
        <ImScreenState message={t('social.qrInvalid')} />
      )}
    </Box>
  );
}

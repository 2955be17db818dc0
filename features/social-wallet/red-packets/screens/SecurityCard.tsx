/*
 * Explains why the action at hand is barred, and draws nothing when it is allowed. `currentAction`
 * picks the action from what the page shows, and its name is the key into the permissions of the
 * security overview. Both the text and the decision to show the card follow from that one
 * permission together with the loading and error state.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCenter';
import '@/ui/i18n/messages/securityCodes';
import { View } from 'react-native';
import { hasMessage, useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { RedPacketButton } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';

/** Says why the account may not do now what the page is there for. */
export function SecurityCard({ controller }: { controller: ImRedPacketsController }) {
  const { security, busy, setOpen } = controller;
  const { overview, error, loading, openCenter, refresh } = security;
  const t = useT();
  const language = useLanguage();
  const permission = overview?.permissions[currentAction(controller)];
  const isUnread = loading && !permission;
  // An error shows the card even if the permission allows the action. Without an error a first
  // read stays silent; a permission still missing after it shows the card with the text for
  // unknown.
  if (!error && (isUnread || permission?.allowed)) return null;

  // A reason without a message of its own appears as its raw code, so no reason gets lost.
  const nameReason = (reason: string) => {
    const key = `accountSecurity.reason_${reason}`;
    return hasMessage(key) ? t(key) : reason;
  };
  // Loading comes first, so a refresh replaces the old error or reasons until the answer is there.
  const explain = () => {
    if (loading) return t('common.loading');
    if (error) return t(error);
    return permission
      ? permission.reasons.map(nameReason).join(' · ')
      : t('accountSecurity.permissionUnknown');
  };
  const { retryAt, recoveryPath } = permission ?? {};
  return (
    <View style={packetStyles.quietCard}>
      <Text accessibilityRole="header" style={packetTexts.heading}>
        {t('social.redPacketSecurityRestricted')}
      </Text>
      <Text accessibilityLiveRegion="polite" style={packetTexts.quiet}>
        {explain()}
      </Text>
      {retryAt ? (
        <Text style={packetTexts.quiet}>
          {`${t('accountSecurity.retryAt')}: ${new Date(retryAt).toLocaleString(language)}`}
        </Text>
      ) : null}
      {recoveryPath ? (
        <Text style={packetTexts.quiet}>
          {`${t('accountSecurity.recoveryPath')}: ${recoveryPath}`}
        </Text>
      ) : null}
      <RedPacketButton
        variant="outline"
        text={t('accountSecurity.title')}
        disabled={busy}
        onPress={() => {
          setOpen(false);
          openCenter();
        }}
      />
      <RedPacketButton
        variant="ghost"
        text={t('common.refresh')}
        disabled={loading}
        onPress={() => void refresh()}
      />
    </View>
  );
}

/**
 * The order decides: an open deposit wins over everything, and a missing wallet or spend address
 * yields 'open' even with a claimable packet on show.
 */
function currentAction({ depositOpen, wallet, detail }: ImRedPacketsController): string {
  if (depositOpen) return 'deposit_create';
  if (!wallet?.spendAddress) return 'open';
  return detail?.canClaim ? 'claim' : 'send';
}

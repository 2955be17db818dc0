/*
 * Lets the user settle a send whose outcome is unknown, and draws nothing when none is pending.
 * Recover is offered throughout, whereas retry and discard appear only when the controller's flags
 * allow them. The card shows the amount and policy from the stored input, and a retry adds only
 * the password typed here.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { RedPacketButton } from './RedPacketButton';
import { RedPacketField } from './RedPacketField';
import { packetStyles, packetTexts } from './redPacketLook';

/** A packet was asked for, and nobody knows yet whether it was made. */
export function PendingCard({ controller }: { controller: ImRedPacketsController }) {
  const { pending, canRetry, canDiscard, busy, security, recover, retry, discard } = controller;
  const t = useT();
  // Typed anew for a retry under the password policy. Under other policies the field isn't shown,
  // and retry gets whatever this state holds, at first an empty string.
  const [password, setPassword] = useState('');
  // Has to come after the hooks, because their number must not change between a render with a
  // pending packet and one without.
  if (!pending) return null;
  const { claimPolicy, amount, asset } = pending.input;
  // Limits retry alone, as that is the action that sends. Recover and discard stay usable without
  // the permission.
  const maySend = security.overview?.permissions.send?.allowed === true;
  return (
    <View style={packetStyles.card}>
      <Text style={packetTexts.text}>{t('social.redPacketPending')}</Text>
      <Text style={packetTexts.amount}>{`${amount} ${asset}`}</Text>
      <RedPacketButton
        variant="outline"
        text={t('social.redPacketRecover')}
        disabled={busy}
        onPress={() => void recover()}
      />
      {canRetry ? (
        <>
          <Text style={packetTexts.quiet}>{t('social.redPacketRetryHint')}</Text>
          {claimPolicy === 'password' ? (
            <RedPacketField
              isSecret
              isQuiet
              label={t('social.redPacketEnterPassword')}
              value={password}
              onChange={setPassword}
            />
          ) : null}
          <RedPacketButton
            text={t('social.redPacketRetry')}
            disabled={busy || !maySend}
            onPress={() => void retry(password)}
          />
        </>
      ) : null}
      {canDiscard ? (
        <RedPacketButton
          variant="ghost"
          text={t('social.redPacketDiscard')}
          disabled={busy}
          onPress={() => void discard()}
        />
      ) : null}
    </View>
  );
}

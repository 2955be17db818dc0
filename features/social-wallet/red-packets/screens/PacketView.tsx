/*
 * Shows the packet in the controller's detail and offers what the user may do with it: claim,
 * cancel or refresh. The outer view handles loading and the packet-wide actions, while Packet
 * holds the typed password and decides whether the seal can be pressed. A claim runs from the seal
 * through the controller, and the view redraws when a new detail comes back.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { RedPacketDetail } from '@/im/model/money/redPacketRecords';
import { useT } from '@/ui/i18n/t';
import { DoubleTapShield } from '@/ui/modal/DoubleTapShield';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import { formatLocalDateTime } from '../../../messaging-kit/localDateTime';
import { redPacketTheme } from '../../../messaging-kit/redPacketTheme';
import { ShopRow } from '../../shop/ShopRow';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { ClaimSeal } from './ClaimSeal';
import { mainAmount, packetStatusKey } from './describePacket';
import { PacketShares } from './PacketShares';
import { RedPacketButton } from './RedPacketButton';
import { RedPacketEnvelope } from './RedPacketEnvelope';
import { RedPacketField } from './RedPacketField';
import { packetStyles, packetTexts } from './redPacketLook';

/** One packet: whoever may, opens it here. */
export function PacketView({ controller }: { controller: ImRedPacketsController }) {
  // Packet is keyed by the packet's id, so another packet mounts it anew and the password typed
  // for the former one is gone. A refresh of the same packet keeps the key and with it the text.
  // The shield is keyed in the same way, so that each packet gets a fresh one.
  const { detail, busy, refresh, cancel } = controller;
  const t = useT();
  return (
    <>
      {detail ? <Packet key={detail.id} controller={controller} packet={detail} /> : null}
      {!detail && busy ? <Spinner color={redPacketTheme.gold} /> : null}
      {detail?.canCancel ? (
        <RedPacketButton
          variant="outline"
          text={t('social.redPacketCancel')}
          disabled={busy}
          onPress={() => void cancel()}
        />
      ) : null}
      <RedPacketButton
        variant="ghost"
        text={t('social.redPacketRefresh')}
        disabled={busy}
        onPress={() => void refresh()}
      />
      {detail ? <DoubleTapShield key={`shield ${detail.id}`} /> : null}
    </>
  );
}

interface PacketProps {
  controller: ImRedPacketsController;
  packet: RedPacketDetail;
}

function Packet({ controller, packet }: PacketProps) {
  const { busy, passwordLocked, networkPolicy, claim, security } = controller;
  const t = useT();
  const [password, setPassword] = useState('');
  const { isOwnShare, amount } = mainAmount(packet);
  // Null for a restricted packet. That narrows the type for PacketShares and makes one test decide
  // between the shares and the notice that the packet is restricted.
  const full = packet.scopeRestricted ? null : packet;
  // A restricted packet never asks for a password here: full is null, so the policy reads as
  // undefined and the comparison fails. Nor does a packet that can't be claimed.
  const asksPassword = packet.canClaim && full?.claimPolicy === 'password';
  // The card on top says why.
  const mayClaim = security.overview?.permissions.claim?.allowed === true;
  // Holds back the seal, which itself is there only if canClaim is true. Permission must be an
  // explicit true, so a missing overview also withholds it. A password of two blanks trims to
  // nothing and keeps the seal off, but trimming is only for this test: claim gets the text as
  // typed, or undefined when no password is asked for.
  const isWithheld = !mayClaim || (asksPassword && (passwordLocked || !password.trim()));
  return (
    <>
      {asksPassword ? (
        <RedPacketField
          isSecret
          label={t('social.redPacketEnterPassword')}
          value={password}
          onChange={setPassword}
        />
      ) : null}
      <RedPacketEnvelope
        blessing={full?.blessing ?? ''}
        amountLabel={t(isOwnShare ? 'social.redPacketOwnShare' : 'social.redPacketTotal')}
        amount={amount}
        symbol={networkPolicy.assets[packet.asset].displaySymbol}
        status={t(packetStatusKey(packet))}
      >
        {packet.canClaim ? (
          <ClaimSeal
            busy={busy}
            disabled={isWithheld}
            onPress={() => void claim(asksPassword ? password : undefined)}
          />
        ) : null}
      </RedPacketEnvelope>
      {full ? null : <Text style={packetTexts.quiet}>{t('social.redPacketRestricted')}</Text>}
      {full ? <PacketShares packet={full} /> : null}
      {Number(packet.refundedAmount) > 0 ? (
        <View style={packetStyles.card}>
          <ShopRow
            label={t('social.redPacketReturned')}
            value={`${packet.refundedAmount} ${packet.asset}`}
          />
        </View>
      ) : null}
      <Text style={packetTexts.small}>{formatLocalDateTime(new Date(packet.createdAt))}</Text>
    </>
  );
}

/*
 * Lists the ways to the user's own red packets: the wallet, the packets received and the packets
 * sent. A tap on a row only asks the shared controller to load something; the modal at the end of
 * the page watches the same controller and shows the result. A route with the action 'wallet'
 * opens the wallet without a tap.
 */
import '@/ui/i18n/messages/recommendedCommunities';
import '@/ui/i18n/messages/redPackets';
import { useLocalSearchParams } from 'expo-router';
import ArrowDownLeft from 'lucide-react-native/icons/arrow-down-left';
import ArrowUpRight from 'lucide-react-native/icons/arrow-up-right';
import Wallet from 'lucide-react-native/icons/wallet';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { CommunityIdentity } from '../groups/CommunityIdentity';
import { CommunityNotice } from '../groups/CommunityNotice';
import { CommunityShell } from '../groups/CommunityShell';
import { RedPacketMark } from '../messaging-kit/RedPacketMark';
import { redPacketTheme } from '../messaging-kit/redPacketTheme';
import { ImRedPackets } from './ImRedPackets';
import { NavigationRow } from './red-packets/screens/NavigationRow';
import { packetStyles } from './red-packets/screens/redPacketLook';
import { useImRedPackets } from './useImRedPackets';

/** The user's own red packets and the social wallet, outside any conversation. */
export function RedPacketReceiptsScreen() {
  // The content is a component of its own, so its hooks run only where CommunityIdentity renders
  // its children.
  return (
    <CommunityIdentity>
      <Receipts />
    </CommunityIdentity>
  );
}

function Receipts() {
  const t = useT();
  // One controller must serve both the rows and the modal. With a second one, a tap would load a
  // history that the modal never sees.
  const controller = useImRedPackets({ receiptsOnly: true });
  const { configError, showWallet, refreshConfig, loadHistory } = controller;
  useWalletOnArrival(showWallet);
  return (
    <CommunityShell title={t('social.redPacketMyRecords')}>
      {configError ? (
        <CommunityNotice message={t(configError)} retry={() => void refreshConfig()} />
      ) : null}
      <Pressable
        className="active:opacity-80"
        style={styles.wallet}
        onPress={() => void showWallet()}
      >
        <View style={styles.tile}>
          <Icon as={Wallet} size={26} color={redPacketTheme.red} />
        </View>
        <Text style={{ ...ENTRY, flex: 1 }}>{t('social.redPacketWalletEntry')}</Text>
        <Text style={ENTRY}>›</Text>
      </Pressable>
      <View style={styles.heading}>
        <RedPacketMark size={22} />
        <Text className="text-fg-secondary" style={HEADING}>
          {t('social.redPacketMyRecords')}
        </Text>
      </View>
      <View style={packetStyles.group}>
        <NavigationRow
          icon={<Icon as={ArrowDownLeft} size={20} color={redPacketTheme.gold} />}
          title={t('social.redPacketReceived')}
          onPress={() => void loadHistory('received')}
        />
        <View style={packetStyles.divided}>
          <NavigationRow
            icon={<Icon as={ArrowUpRight} size={20} color={redPacketTheme.gold} />}
            title={t('social.redPacketSent')}
            onPress={() => void loadHistory('sent')}
          />
        </View>
      </View>
      <ImRedPackets controller={controller} recipient="" />
    </CommunityShell>
  );
}

/** For who comes to see the wallet: once for each visit. */
function useWalletOnArrival(showWallet: () => Promise<void>): void {
  const { action } = useLocalSearchParams<{ action?: string }>();
  // A ref, since changing it needs no new render. It lasts as long as the screen stays mounted.
  const isShown = useRef(false);
  useEffect(() => {
    // The effect runs again whenever `showWallet` gets a new identity. Without the ref, the wallet
    // could then open again after the user has closed it.
    if (action !== 'wallet' || isShown.current) return;
    // Set before the call, so a second run of the effect while the wallet loads doesn't open it
    // twice.
    isShown.current = true;
    void showWallet();
  }, [action, showWallet]);
}

/**
 * These constants stand below the components that use them, which works because they are read only
 * during render, after the module has loaded.
 */
const { surface, primary, redMuted } = redPacketTheme;
/**
 * `as const` keeps the weight as the literal '700'; widened to a string, it wouldn't fit the type
 * of a text style.
 */
const ENTRY = {
  fontSize: 20,
  lineHeight: 28,
  fontWeight: '700',
  color: primary,
} as const;
const HEADING = { fontSize: 13, lineHeight: 19, fontWeight: '700' } as const;
const styles = StyleSheet.create({
  wallet: {
    minHeight: 112,
    padding: 20,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    backgroundColor: surface,
  },
  tile: {
    width: 52,
    height: 52,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: redMuted,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});

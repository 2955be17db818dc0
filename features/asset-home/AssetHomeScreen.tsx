/*
 * Draws the wallet's home page from a single state object. AssetHomeScreen gets that state from
 * useAssetHomeScreen and hands it down, so the header, the list, the wallet sheet and the
 * activation guide act on the same selection and the same open flags. The header stays in place
 * above one scrolling list, whose own header carries the overview and whose footer carries the
 * bound asset. While the platform side is shown, the list stays mounted but gets no rows and no
 * footer.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/platformPanel';
import '@/ui/i18n/messages/receive';
import '@/ui/i18n/messages/rows';
import '@/ui/i18n/messages/stack';
import '@/ui/i18n/messages/walletSession';
import { FlashList } from '@shopify/flash-list';
import { router } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PiActivationGuide } from '@/features/receive/PiActivationGuide';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { describeWalletAccount } from '@/ui/cards/describeWalletAccount';
import { useT } from '@/ui/i18n/t';
import { inBrowser } from '@/ui/navigation/inBrowser';
import { FontSizeOffsetContext, useFontScale } from '@/ui/text/fontContexts';
import { copyText } from '@/ui/toast/copyText';
import { Box } from '@/ui/toolkit/Box';
import { WalletsActionSheetContainer } from '@/wallet/sheets/WalletsActionSheetContainer';
import { type AssetTokenListItem, useAssetTokenRows } from './data/useAssetTokenRows';
import { useDisplayAssetTokensQuery } from './data/useDisplayAssetTokensQuery';
import { AssetListSlice } from './list/AssetListCard';
import { TokenRow } from './list/TokenRow';
import {
  ASSET_HOME_SECTION_GAP,
  ASSET_HOME_SIDE_GAP,
  assetHomeLayoutStyles,
} from './look/assetHomeStyles';
import { MarudoBoundAssetCard } from './marudo/MarudoBoundAssetCard';
import { AssetRefreshControl } from './screen/AssetRefreshControl';
import { HomeOverview } from './screen/HomeOverview';
import { openAssetToken } from './screen/openAssetToken';
import { type AssetHomeScreenState, useAssetHomeScreen } from './screen/useAssetHomeScreen';
import { AssetAccountHeader } from './summary/AssetAccountHeader';

/** Points that every text of the page gives up, as long as the user asked for no larger ones. */
const DENSER_TEXT = -2;

/**
 * One shared array rather than a new [] per render, so that the list isn't handed changed data
 * while the platform side is shown.
 */
const NO_ROWS: readonly AssetTokenListItem[] = [];

/** The first page of the wallet: what the selected account owns. */
export function AssetHomeScreen() {
  // Called once, here. A second call further down could hold open flags of its own, and a press in
  // the header would then not reach the sheet below.
  const home = useAssetHomeScreen();
  const fontScale = useFontScale();
  // The sheet and the guide stand outside the font context, so the denser text applies to the
  // header and the list alone. At a font scale of 1 the offset is -2; at any other scale it is 0.
  return (
    <Box testID="asset-home-screen" className="flex-1 bg-brand-page-bg">
      <FontSizeOffsetContext value={fontScale === 1 ? DENSER_TEXT : 0}>
        <FixedHeader home={home} />
        <AssetList home={home} />
      </FontSizeOffsetContext>
      <WalletsActionSheetContainer
        isOpen={home.openWalletSelect}
        onClose={() => home.setOpenWalletSelect(false)}
      />
      <PiActivationGuide
        address={home.address}
        isOpen={home.isPiGuideOpen}
        onClose={() => home.setIsPiGuideOpen(false)}
      />
    </Box>
  );
}

/**
 * Sections get the whole state instead of single values, so a new field of the hook reaches them
 * without a change here.
 */
interface SectionProps {
  home: AssetHomeScreenState;
}

function FixedHeader({ home }: SectionProps) {
  const { selectedAccount, selectedAccountNumber, selectedWalletSuffix, address } = home;
  const t = useT();
  const { top } = useSafeAreaInsets();
  // Stays empty as long as no account is selected; the header then has to do without a name.
  const accountName =
    selectedAccount &&
    describeWalletAccount(
      {
        accountName: selectedAccount.name,
        accountNumber: selectedAccountNumber,
        walletSuffix: selectedWalletSuffix,
        address: selectedAccount.address,
      },
      t,
    );
  // The inset keeps the header clear of the status bar: with a top inset of 47 the padding is 51.
  return (
    <Box
      testID="asset-home-fixed-wallet-header"
      style={{
        paddingTop: top + 4,
        paddingBottom: ASSET_HOME_SECTION_GAP,
        paddingHorizontal: ASSET_HOME_SIDE_GAP,
      }}
    >
      <AssetAccountHeader
        accountName={accountName}
        address={address}
        network={home.selectedNetwork}
        onAccountPress={() => home.setOpenWalletSelect(true)}
        onNetworkPress={home.onSelectNetwork}
        onCopyAddress={() => {
          // Without an address the press does nothing. The copy isn't waited for, hence the void.
          if (address) void copyText(address, 'common.addressCopied');
        }}
      />
    </Box>
  );
}

/** Everything scrolls as one list, of which only the tokens in sight are drawn. */
function AssetList({ home }: SectionProps) {
  const { bottom } = useSafeAreaInsets();
  // The empty search lets every visible token through. The state also serves as the formatting
  // options, since it carries the hidden-balance flag and the currency.
  const tokens = useAssetTokenRows(useDisplayAssetTokensQuery(''), home);
  // The tokens are computed even when they aren't drawn: hooks must run on every render, and the
  // overview still has to know whether there are any.
  const rows = home.showsPlatform ? NO_ROWS : tokens;
  // The slices at both ends are found by key, not by index. A single row is first and last at
  // once; without rows both keys are undefined, and no item is drawn to compare with them.
  const [firstKey, lastKey] = [rows[0]?.itemKey, rows.at(-1)?.itemKey];
  // Keys join network and token id, so they stay distinct when tokens of several networks are
  // listed. Overview and bound asset are passed as header and footer because a separate scroll
  // view around the list would defeat its drawing of visible rows only. The bottom padding lets
  // the last row scroll clear of the floating tab bar.
  return (
    <FlashList
      testID="asset-home-scroll"
      data={rows}
      keyExtractor={(token) => token.itemKey}
      renderItem={({ item }) => (
        <AssetListSlice isFirst={item.itemKey === firstKey} isLast={item.itemKey === lastKey}>
          <TokenRow token={item} onTokenPress={openAssetToken} />
        </AssetListSlice>
      )}
      ListHeaderComponent={<HomeOverview home={home} hasTokens={tokens.length > 0} />}
      ListFooterComponent={home.showsPlatform ? null : <MarudoAsset home={home} />}
      refreshControl={
        <AssetRefreshControl
          // The pulled page springs back at once: what is new appears when it comes.
          refreshing={false}
          progressViewOffset={28}
          onRefresh={home.refreshAll}
        />
      }
      contentContainerStyle={{
        paddingHorizontal: ASSET_HOME_SIDE_GAP,
        paddingBottom: getFloatingTabBarContentInset(bottom) + 8,
      }}
      alwaysBounceVertical
      overScrollMode="always"
      decelerationRate={0.94}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
    />
  );
}

function MarudoAsset({ home }: SectionProps) {
  // The refreshing flag belongs to this card alone and is independent of the pull, whose control
  // above is fixed at false.
  const { supported, status, data, refreshing, refresh, activityUrl } = home.marudo;
  // Returning null leaves out the wrapping box too, so no empty gap remains under the tokens.
  if (!supported) return null;
  return (
    <Box style={assetHomeLayoutStyles.sectionGap}>
      <MarudoBoundAssetCard
        status={status}
        data={data}
        hideBalance={home.hideBalance}
        refreshing={refreshing}
        onRefresh={() => void refresh()}
        onOpen={() => router.push(inBrowser(activityUrl))}
      />
    </Box>
  );
}

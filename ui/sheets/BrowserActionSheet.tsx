import '@/ui/i18n/messages/browserSheets';
import '@/ui/i18n/messages/walletSession';
import Cable from 'lucide-react-native/icons/cable';
import Globe from 'lucide-react-native/icons/globe';
import LinkIcon from 'lucide-react-native/icons/link';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Share2 from 'lucide-react-native/icons/share-2';
import Star from 'lucide-react-native/icons/star';
import Trash2 from 'lucide-react-native/icons/trash-2';
import User from 'lucide-react-native/icons/user';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { clipboard } from '@/platform/clipboard/clipboard';
import { share } from '@/platform/share/share';
import { CloseIconButton } from '../buttons/CloseIconButton';
import { type Translate, useT } from '../i18n/t';
import { getSheetFooterPaddingBottom } from '../sheet/bottomInsets';
import { SheetShell } from '../sheet/SheetShell';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { type BrowserMenuAction, BrowserMenuGroup } from './browser/BrowserMenuGroup';
import { BrowserSiteSummary } from './browser/BrowserSiteSummary';
import { type BrowserPageRef, clearSiteData } from './browser/pageActions';

interface BrowserActionSheetProps<Dapp extends { url: string }> {
  isOpen: boolean;
  /** Dismisses the menu without an action. */
  onCancel: () => void;
  /** Closes the menu after an action. */
  onClose: () => void;
  siteOrigin?: string;
  /** Absent while the site is not connected. */
  connectedAddress?: string;
  networkName?: string;
  onSelectAccount?: () => void;
  onSelectNetwork?: () => void;
  onDisconnect?: () => void;
  selectedDapp?: Dapp;
  onFavoriteDapp?: (dapp: Dapp) => void;
  webviewRef: BrowserPageRef;
}

/** The "more" menu of the in-app browser. */
export function BrowserActionSheet<Dapp extends { url: string }>(
  props: BrowserActionSheetProps<Dapp>,
) {
  const { isOpen, onCancel, connectedAddress } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  const window = useWindowDimensions();
  const maxHeight = Math.max(0, window.height - Math.max(insets.top, 24) - 12);
  const connectionActions = connectedAddress ? listConnectionActions(props, t) : [];
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onCancel}
      respectBottomSafeArea={false}
      scrollable={false}
      contentClassName="bg-brand-page-bg"
      contentStyle={{ maxHeight, paddingBottom: 0 }}
    >
      <Box className="h-[44px] w-full justify-center px-[16px]">
        <Text accessibilityRole="header" className="text-[18px] font-semibold leading-[24px]">
          {t('common.more')}
        </Text>
        <CloseIconButton
          tone="neutral"
          className="top-[4px] right-[16px] h-[36px] w-[36px] rounded-[12px] border-brand-safety-card-border"
          style={{ borderWidth: StyleSheet.hairlineWidth }}
          onPress={onCancel}
        />
      </Box>
      <ScrollView
        style={{ width: '100%' }}
        contentContainerClassName="gap-[14px] px-[16px] pt-[4px]"
        contentContainerStyle={{ paddingBottom: getSheetFooterPaddingBottom(insets.bottom) }}
      >
        <BrowserSiteSummary {...props} />
        {connectionActions.length > 0 ? (
          <BrowserMenuGroup title={t('browser.connectionActions')} actions={connectionActions} />
        ) : null}
        <BrowserMenuGroup title={t('browser.pageActions')} actions={listPageActions(props, t)} />
      </ScrollView>
    </SheetShell>
  );
}

function listConnectionActions<Dapp extends { url: string }>(
  props: BrowserActionSheetProps<Dapp>,
  t: Translate,
): BrowserMenuAction[] {
  const { onClose, onSelectAccount, onSelectNetwork, onDisconnect } = props;
  const closeThen = (action: () => void) => () => {
    onClose();
    action();
  };
  const actions: BrowserMenuAction[] = [];
  if (onSelectAccount) {
    const onPress = closeThen(onSelectAccount);
    actions.push({ label: t('wallet.switchAccount'), icon: User, showChevron: true, onPress });
  }
  if (onSelectNetwork) {
    const onPress = closeThen(onSelectNetwork);
    actions.push({ label: t('browser.network'), icon: Globe, showChevron: true, onPress });
  }
  if (onDisconnect) {
    const onPress = closeThen(onDisconnect);
    actions.push({ label: t('browser.disconnect'), icon: Cable, tone: 'danger', onPress });
  }
  return actions;
}

function listPageActions<Dapp extends { url: string }>(
  props: BrowserActionSheetProps<Dapp>,
  t: Translate,
): BrowserMenuAction[] {
  const { onClose, selectedDapp, onFavoriteDapp, webviewRef } = props;
  /** A call that the system refuses leaves the menu open. */
  const thenClose = (action: () => unknown) => async () => {
    try {
      await action();
    } catch {
      return;
    }
    onClose();
  };
  return [
    {
      label: t('browser.share'),
      icon: Share2,
      onPress: thenClose(() => selectedDapp && share({ message: selectedDapp.url })),
    },
    {
      label: t('browser.favorite'),
      icon: Star,
      onPress: thenClose(() => selectedDapp && onFavoriteDapp?.(selectedDapp)),
    },
    {
      label: t('browser.copyLink'),
      icon: LinkIcon,
      onPress: thenClose(() => selectedDapp && clipboard.write(selectedDapp.url)),
    },
    {
      label: t('common.refresh'),
      icon: RefreshCw,
      onPress: thenClose(() => webviewRef.current?.reload()),
    },
    {
      label: t('browser.clearCache'),
      icon: Trash2,
      onPress: thenClose(() => clearSiteData(webviewRef.current)),
    },
  ];
}

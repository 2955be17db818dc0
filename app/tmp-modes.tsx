/*
 * Draws the mode tabs four times for comparison by eye: stocks and social mode, at normal text
 * size and enlarged by 18 / 14, about 1.29 times.
 */
import { View } from 'react-native';
import { WalletSocialModeTabs } from '@/shell/tabs/header/WalletSocialModeTabs';
import { FontScaleContext } from '@/ui/text/fontContexts';
const n = () => {};
/**
 * Handlers that do nothing, spread into each sample; onStocks={undefined} must follow the spread
 * to override its entry.
 */
const p = { onWallet: n, onStocks: n, onSocial: n, onToggleTheme: n, onOpenLanguage: n, onOpenWallets: n, onNotifications: n };
export default function Tmp() {
  return (
    <View style={{ gap: 20, backgroundColor: '#222', flex: 1 }}>
      <WalletSocialModeTabs {...p} mode="stocks" unread={120} unreadUnknown={false} />
      <WalletSocialModeTabs {...p} onStocks={undefined} mode="social" unread={120} unreadUnknown />
      <FontScaleContext value={18 / 14}>
        <WalletSocialModeTabs {...p} mode="stocks" unread={120} unreadUnknown={false} />
        <WalletSocialModeTabs {...p} onStocks={undefined} mode="social" unread={7} unreadUnknown />
      </FontScaleContext>
    </View>
  );
}

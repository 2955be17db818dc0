import '@/ui/i18n/messages/browserView';
import '@/ui/i18n/messages/walletSession';
import '@/ui/i18n/messages/trustedPages';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { WebView } from '@/platform/web-view/WebView';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAvoidingView } from '@/ui/toolkit/keyboard';
import { BrowserDialogs } from './view/BrowserDialogs';
import { DappBrowserToolbar } from './view/DappBrowserToolbar';
import { DappPhishingBanner } from './view/DappPhishingBanner';
import type { DappBrowserViewProps } from './view/dappBrowserViewProps';
import { DappBrowserLoadingIndicator, FailedPage, RefusedPage } from './view/PageCovers';
import { SiteMenu } from './view/SiteMenu';
import { type DappBrowser, useDappBrowser } from './view/useDappBrowser';

/** A web page with the user's wallet attached. */
export function DappBrowserView(props: DappBrowserViewProps) {
  const t = useT();
  const insets = useSafeAreaInsets();
  const browser = useDappBrowser(props);
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  const { phishing } = browser.services;
  return (
    <KeyboardAvoidingView behavior="padding" style={{ flex: 1 }}>
      <Box
        className="flex-1 bg-brand-page-bg"
        style={{ paddingTop: insets.top, paddingBottom: browser.viewportBottomPadding }}
      >
        {props.showToolbar ? (
          <DappBrowserToolbar {...browser.toolbar} onOpenActions={() => setIsMenuOpen(true)} />
        ) : null}
        {phishing.bannerVisible ? (
          <DappPhishingBanner
            message={t('browser.phishingBanner')}
            onDismiss={() => phishing.setBannerVisible(false)}
          />
        ) : null}
        <Box className="flex-1">
          <PageArea browser={browser} />
        </Box>
      </Box>
      <SiteMenu browser={browser} isOpen={isMenuOpen} onClose={() => setIsMenuOpen(false)} />
      {/* Over another screen, what a page asks could pass for something of the app's own. */}
      {browser.isFocused ? <BrowserDialogs browser={browser} /> : null}
    </KeyboardAvoidingView>
  );
}

function PageArea({ browser }: { browser: DappBrowser }) {
  const brand = useBrandTokens();
  const { status, isImPage, isTrusted, webviewRef } = browser;
  if (status === 'refused') return <RefusedPage />;
  if (!browser.hasPage) return null;
  return (
    <>
      <WebView
        {...browser.page}
        style={{ flex: 1, backgroundColor: brand.pageBg }}
        mediaCapture={browser.grantsMedia ? 'grant' : 'prompt'}
        isScalable={!isImPage}
        isHardwareLayer={isImPage}
        hasOverScroll={!isTrusted}
        applicationName="Zanthorel"
      />
      {status === 'loading' ? <DappBrowserLoadingIndicator /> : null}
      {status === 'failed' ? <FailedPage onReload={() => webviewRef.current?.reload()} /> : null}
    </>
  );
}

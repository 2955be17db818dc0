/*
 * Shows a card with the open site's host name and, beneath it, either the connected account and
 * network or a note that nothing is connected. The presence of an address alone switches the icon,
 * the accent colour and the text together. Without a site the card renders nothing.
 */
import Globe from 'lucide-react-native/icons/globe';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { parseUrl } from '@/config/parseUrl';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

interface BrowserSiteSummaryProps {
  siteOrigin?: string;
  connectedAddress?: string;
  networkName?: string;
}

/** Which site is open, and what it sees of the wallet. */
export function BrowserSiteSummary(props: BrowserSiteSummaryProps) {
  const { siteOrigin = '', connectedAddress, networkName } = props;
  const t = useT();
  const brand = useBrandTokens();
  // The fallback uses || rather than ??, so an empty hostname, like a failed parse, shows the
  // origin text as it was given.
  const site = parseUrl(siteOrigin)?.hostname || siteOrigin;
  // Must stay below the hooks, which have to run in the same order on each render.
  if (!site) return null;
  // Used at full strength for the icon and at 12% opacity for the tile behind it.
  const color = connectedAddress ? brand.safetyAccent : brand.primaryBorder;
  return (
    <Box className="flex-row items-center gap-[12px] rounded-[16px] bg-brand-action-surface p-[12px]">
      <Box
        className="h-[40px] w-[40px] items-center justify-center rounded-[12px]"
        style={{ backgroundColor: rgbaFromHex(color, 0.12) }}
      >
        <Icon as={connectedAddress ? ShieldCheck : Globe} size={20} color={color} />
      </Box>
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text numberOfLines={1} className="font-semibold">
          {site}
        </Text>
        <Text size="xs" numberOfLines={2} className="text-fg-secondary">
          {connectedAddress
            ? t('browser.sitePermissionSummary', {
                account: formatAddress(connectedAddress, 6, 4),
                network: networkName || '--',
              })
            : t('browser.siteNotConnected')}
        </Text>
      </Box>
    </Box>
  );
}

/*
 * Decides how a dapp opens from the discover tab: in the browser at once, outside the app, or
 * after an introduction. Recommendations and typed addresses, and those recent pages and in-app
 * banners that are Marudo entries, meet in one function that applies the hiding, explorer and
 * introduction rules in that order. An entry that needs an introduction is kept in state and
 * handed to the caller, whose confirmation then opens it. Other recent pages and banners bypass
 * that function.
 */
import { useState } from 'react';
import { isTrustedActivityOrigin } from '@/config/activityPages';
import { parseUrl } from '@/config/parseUrl';
import { useT } from '@/ui/i18n/t';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { getAccountIdentityKey } from '@/wallet/vault/logicalAccounts';
import type { DappRecord } from '../../rules/dappRecord';
import { resolveDiscoverBannerOpenMode } from '../../rules/discoverPresentation';
import { isMarudoDiscoverEntry } from '../../rules/marudoDiscoverEntry';
import { useDappIntroPreferences } from '../../stores/useDappIntroPreferences';
import type { DiscoverBanner, DiscoverRecommendation } from '../discoverFeed';
import { BSC_EXPLORER_CODE, BSC_EXPLORER_URL } from '../feed/builtInDapps';
import {
  isMarudoDiscoveryShortcut,
  MARUDO_MINING_CODE,
} from '../feed/resolveBundledMiningDiscovery';
import { type OpenSource, openDappUrl, openOutside, resolveDestination } from './openDapp';

/**
 * The source of the tap is kept with the entry, so that an opening after the introduction still
 * reports where it began.
 */
interface Introduction {
  entry: DiscoverRecommendation;
  source: OpenSource;
}

/**
 * What a tap on the discover tab leads to: the maker's own pages open at once, any other dapp is
 * introduced first, until the account skips that.
 */
export function useDappOpenings(hidesMarudo: boolean) {
  const t = useT();
  const { selectedAccount } = useSelectedAccount();
  const { introSkippedUrls, setDappIntroSkipped } = useDappIntroPreferences(
    selectedAccount && getAccountIdentityKey(selectedAccount),
  );
  const [introduction, setIntroduction] = useState<Introduction | null>(null);

  /** Whoever types an address gets it, wherever it leads. */
  const isHidden = (entry: DiscoverRecommendation, source: OpenSource) =>
    hidesMarudo && source !== 'manual' && isMarudoDiscoveryShortcut(entry);
  // Setting state while rendering makes React render again before it paints, so an introduction
  // that has become hidden is not shown. The next pass finds null and does not set it again.
  if (introduction && isHidden(introduction.entry, introduction.source)) setIntroduction(null);

  const openEntry = (entry: DiscoverRecommendation, source: OpenSource) => {
    const { code, launchUrl } = entry;
    if (isHidden(entry, source)) return;
    // Code and address must both match; an entry with this code but another address takes the
    // ordinary way.
    if (code === BSC_EXPLORER_CODE && launchUrl === BSC_EXPLORER_URL) {
      openOutside({ url: launchUrl, source, code }, 'open_discover_bsc_explorer');
      return;
    }
    // A Marudo entry on a trusted origin does not count as an own page here, so it is introduced
    // until its exact address has been skipped.
    const isOwnPage = isTrustedActivityOrigin(launchUrl) && !isMarudoDiscoverEntry(entry);
    if (isOwnPage || introSkippedUrls.includes(launchUrl)) {
      openDappUrl({ url: launchUrl, source, code });
    } else {
      setIntroduction({ entry, source });
    }
  };

  const describePage = (launchUrl: string) => ({
    launchUrl,
    iconUrl: '',
    category: t('discover.dappCategory'),
  });

  return {
    introduced: introduction?.entry ?? null,
    closeIntroduction: () => setIntroduction(null),
    openIntroduced: (entry: DiscoverRecommendation, skipsNextTime: boolean) => {
      if (!introduction) return;
      if (skipsNextTime) setDappIntroSkipped(entry.launchUrl, true);
      // The source below comes from this render's closure, so clearing the state first does not
      // lose it.
      setIntroduction(null);
      openDappUrl({ url: entry.launchUrl, source: introduction.source, code: entry.code });
    },

    openRecommendation: (entry: DiscoverRecommendation) => openEntry(entry, 'recommended'),

    /** False for a text that is no address, and for one that the browser refuses. */
    openTyped: (text: string): boolean => {
      const url = resolveDestination(text);
      const host = parseUrl(url ?? '')?.hostname;
      if (!url || !host) return false;
      openEntry({ ...describePage(url), code: url, name: host, description: url }, 'manual');
      return true;
    },

    openRecent: ({ url }: DappRecord) => {
      // Any other recent page opens without an introduction and without a code.
      if (!isMarudoDiscoverEntry({ launchUrl: url })) {
        openDappUrl({ url, source: 'history' });
        return;
      }
      const entry = {
        ...describePage(url),
        code: MARUDO_MINING_CODE,
        name: t('discover.marudoMiningTitle'),
        description: t('discover.marudoMiningDescription'),
      };
      openEntry(entry, 'history');
    },

    openBanner: (banner: DiscoverBanner) => {
      const { code, title, subtitle } = banner;
      const mode = resolveDiscoverBannerOpenMode(banner.openType);
      const url = resolveDestination(banner.targetUrl);
      if (!mode || !url || (hidesMarudo && isMarudoDiscoveryShortcut(banner))) return;
      if (mode === 'external') {
        openOutside({ url, source: 'banner', code }, 'open_discover_banner_external');
      } else if (isMarudoDiscoverEntry(banner)) {
        const name = title || t('discover.marudoMiningTitle');
        openEntry({ ...describePage(url), code, name, description: subtitle }, 'banner');
      } else {
        openDappUrl({ url, source: 'banner', code });
      }
    },
  };
}

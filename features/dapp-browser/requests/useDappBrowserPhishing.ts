import { useRef, useState } from 'react';
import { parseUrl } from '@/config/parseUrl';
import { checkUrlRisk } from '@/payments/safety/checkUrlRisk';

/** Looks each host up once, and warns of it whenever one of its pages is opened. */
export function useDappBrowserPhishing() {
  const [bannerVisible, setBannerVisible] = useState(false);
  const riskByHost = useRef(new Map<string, boolean>());

  const checkUrl = (url: string) => {
    const host = parseUrl(url)?.hostname;
    if (!host) return;
    const isRisky = riskByHost.current.get(host);
    if (isRisky) setBannerVisible(true);
    if (isRisky !== undefined) return;
    riskByHost.current.set(host, false);
    checkUrlRisk({ url }).then(
      ({ risky }) => {
        riskByHost.current.set(host, risky);
        if (risky) setBannerVisible(true);
      },
      // Nobody can tell, which is no reason to warn.
      () => undefined,
    );
  };
  return { bannerVisible, checkUrl, setBannerVisible };
}

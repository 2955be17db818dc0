import { JUMPER_ORIGIN } from '@/config/deployment';

interface JumperPage {
  /** The site that the browser was asked to open. */
  requestedOrigin: string | null;
  /** The site of the page that is shown. */
  pageOrigin: string | null;
  address: string;
  /** The selected network is an EVM network. */
  evm: boolean;
}

/** Whether a page is the one outside site that sees the account without asking. */
export function canAutoConnectJumperSwap(page: JumperPage): boolean {
  return (
    page.requestedOrigin === JUMPER_ORIGIN &&
    page.pageOrigin === JUMPER_ORIGIN &&
    page.evm &&
    /^0x[0-9a-f]{40}$/i.test(page.address)
  );
}

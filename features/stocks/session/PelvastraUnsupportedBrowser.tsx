/*
 * Says that the page can't run on this phone, names the update that may help and offers the
 * diagnostics.
 */
import { useT } from '@/ui/i18n/t';
import { PelvastraBrowserDiagnostics } from './PelvastraBrowserDiagnostics';
import { StockNotice } from './StockNotice';
import type { StockSandbox } from './types';

interface UnsupportedBrowserProps {
  sandbox: StockSandbox;
  onExit: () => void;
}

export function PelvastraUnsupportedBrowser({ sandbox, onExit }: UnsupportedBrowserProps) {
  const t = useT();
  // Just an unavailable sandbox with a reason other than 'no-isolation' asks for an app update;
  // the other cases point to the web view.
  const isWebViewOld = sandbox.mode !== 'unavailable' || sandbox.reason === 'no-isolation';
  return (
    <StockNotice
      title={t('pelvastra.browserUnavailableTitle')}
      text={t(
        isWebViewOld ? 'pelvastra.browserWebViewUpdateHelp' : 'pelvastra.browserAppUpdateHelp',
      )}
      onExit={onExit}
    >
      <PelvastraBrowserDiagnostics sandbox={sandbox} stage="unsupported" />
    </StockNotice>
  );
}

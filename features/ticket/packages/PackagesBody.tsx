/*
 * Chooses the one thing that fills the packages screen below its tabs. The tests run in a fixed
 * order: loading hides a failure, and a failure hides the content of either tab.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ReadFailure } from '../shared/ReadFailure';
import type { TicketPackage } from './packageRecords';
import { TicketPackageCatalog } from './TicketPackageCatalog';
import { TicketPackageGroupedList } from './TicketPackageGroupedList';
import type { usePackagesScreen } from './usePackagesScreen';

interface PackagesBodyProps {
  screen: ReturnType<typeof usePackagesScreen>;
  onOpenRules: (item: TicketPackage | null) => void;
}

/** The offers, or the user's packages. */
export function PackagesBody({ screen, onOpenRules }: PackagesBodyProps) {
  const { tab, packages, market } = screen;
  const t = useT();
  if (screen.isLoading) return <Spinner />;
  if (screen.isFailed) {
    return <ReadFailure text={t('ticketPackages.loadError')} onRetry={screen.retry} />;
  }
  // A closed market leaves the offers listed and only disables them.
  if (tab === 'exchange') {
    return (
      <TicketPackageCatalog
        items={screen.offers}
        disabled={!market.isOpen}
        onExchange={screen.choose}
      />
    );
  }
  // Missing packages and an empty list both fail this test, since undefined and 0 are falsy, and
  // end at the empty text below.
  if (packages?.items.length) {
    return <TicketPackageGroupedList items={packages.items} onOpenRules={onOpenRules} />;
  }
  return (
    <Text size="sm" className="py-[24px] text-center text-fg-secondary">
      {t('ticketPackages.empty.mine')}
    </Text>
  );
}

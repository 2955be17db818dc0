/*
 * Shows the embedded spark page in a web view whose toolbar title follows the address.
 */
import '@/ui/i18n/messages/stack';
import { ActivityPage } from '@/shell/stack/ActivityPage';
import { useT } from '@/ui/i18n/t';

const ORDERS_PATH = '/quv-v2/orders';

/**
 * A URL containing "/quv-v2/orders" gets the "config.myMiner" title, others "config.sparkRental".
 */
export default function SparkMinerScreen() {
  const t = useT();
  return (
    <ActivityPage
      path="/?embedded=spark"
      toolbarTitleForUrl={(url) =>
        t(url.includes(ORDERS_PATH) ? 'config.myMiner' : 'config.sparkRental')
      }
    />
  );
}

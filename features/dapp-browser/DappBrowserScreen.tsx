import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface DappBrowserScreenProps {
  url: string;
  recordHistory?: boolean;
  /** The toolbar's title for the address of the page that is shown. */
  toolbarTitleForUrl?: (url: string) => string;
}

export function DappBrowserScreen(_props: DappBrowserScreenProps) {
  return <ScreenNotThereYet />;
}

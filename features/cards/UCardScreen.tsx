/*
 * Sets up the theme, the page background and the funds session for the card content, and registers
 * the texts it needs through imports made for their side effects.
 */
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import '@/ui/i18n/messages/ucardDesign';
import '@/ui/i18n/messages/ucardErrors';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { UCardTheme } from './kit/UCardTheme';
import { UCardContent } from './screen/UCardContent';

/** Payment cards: reserving, paying, designing and following them. */
export function UCardScreen() {
  const funds = useTicketFundsSession();
  // A changed content key remounts UCardContent, which drops whatever state it held for the
  // earlier session.
  return (
    <UCardTheme>
      <Page>
        <UCardContent key={useFundsContentKey(funds)} funds={funds} />
      </Page>
    </UCardTheme>
  );
}

function Page({ children }: { children: React.ReactNode }) {
  // Read in a component below UCardTheme, so that the background follows the tokens in force
  // there.
  const brand = useBrandTokens();
  return (
    <Box className="flex-1" style={{ backgroundColor: brand.pageBg }}>
      {children}
    </Box>
  );
}

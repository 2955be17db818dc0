/*
 * Builds the invitation link for the environment in use, lets the caller word the message around
 * it, and hands the text to the share sheet.
 */
import { PRODUCT_WEB_ORIGIN, TEST_PRODUCT_WEB_ORIGIN } from '@/config/deployment';
import { getEffectiveApiEnv } from '@/config/environment';
import { share } from '@/platform/share/share';

interface Invitation {
  code: string;
  link: string;
}

/** Ends when the system's share sheet does. */
export function shareUCardInvitation(
  code: string,
  buildMessage: (invitation: Invitation) => string,
): Promise<void> {
  // Every environment other than production links to the test origin.
  const isProduction = getEffectiveApiEnv() === 'production';
  const origin = isProduction ? PRODUCT_WEB_ORIGIN : TEST_PRODUCT_WEB_ORIGIN;
  return share({ message: buildMessage({ code, link: `${origin}/ucard` }) });
}

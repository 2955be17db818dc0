/*
 * Decides which of the card page's sheets may show. The error sheet gives way to the others: it
 * opens once the page is in front, loaded and free of terms, payment selection, quote and
 * credential prompt. The quote sheet follows the controller alone, and the agreement sheet needs
 * terms and a focused page.
 */
import type { UCardController } from '../controller/ucardController';
import type { UCardLocale } from '../records/cardValues';
import { UCardAgreementSheet, type UCardTerms } from './UCardAgreementSheet';
import { UCardErrorSheet } from './UCardErrorSheet';
import { UCardQuoteSheet } from './UCardQuoteSheet';

interface UCardOverlaysProps {
  controller: UCardController;
  locale: UCardLocale;
  /** The page is in front, and no sheet of its own is open. */
  focused: boolean;
  initialLoading: boolean;
  paymentSelectionOpen: boolean;
  terms: UCardTerms | null;
  onCloseTerms: () => void;
  onVerifyWallet: () => void;
}

/** The sheets that stand over the page, one at a time. */
export function UCardOverlays(props: UCardOverlaysProps) {
  const { controller, focused, terms } = props;
  const { error, quote, credentialOpen } = controller;
  // This only delays an error. It stays in the controller, so its sheet opens when, say, the terms
  // are closed.
  const isFree =
    focused && !props.initialLoading && !terms && !props.paymentSelectionOpen && !quote;
  return (
    <>
      <UCardErrorSheet
        controller={controller}
        isOpen={error !== null && isFree && !credentialOpen}
        onVerifyWallet={props.onVerifyWallet}
      />
      <UCardQuoteSheet controller={controller} />
      <UCardAgreementSheet
        terms={terms}
        isOpen={focused}
        locale={props.locale}
        onClose={props.onCloseTerms}
      />
    </>
  );
}

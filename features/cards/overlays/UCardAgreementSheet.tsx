/*
 * Shows the text of an agreement in a sheet, either the current one or the one accepted with an
 * order. The terms passed in are copied to state, and what is drawn comes from that copy, while
 * opening and closing follow the props. An accepted agreement in another language than the page's
 * is marked as such.
 */
import '@/ui/i18n/messages/ucard';
import FileText from 'lucide-react-native/icons/file-text';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { UCardSectionTitle } from '../kit/UCardSectionTitle';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardAgreement } from '../records/agreement';
import type { UCardLocale } from '../records/cardValues';

export interface UCardTerms {
  /** "accepted" is the one that an order was made under. */
  kind: 'current' | 'accepted';
  agreement: UCardAgreement;
}

/**
 * `terms` and `isOpen` must both be set for the sheet to open; null terms close it even if
 * `isOpen` stays true.
 */
interface UCardAgreementSheetProps {
  terms: UCardTerms | null;
  isOpen: boolean;
  locale: UCardLocale;
  onClose: () => void;
}

export function UCardAgreementSheet(props: UCardAgreementSheetProps) {
  const { terms, isOpen, locale, onClose } = props;
  const t = useT();
  // While the sheet slides out, it still shows what it was closed with.
  const [shown, setShown] = useState(terms);
  // Setting state while rendering makes React render again at once, before the old terms reach the
  // screen. The second pass finds both equal and stops. Null is skipped, which keeps the last
  // terms for the way out.
  if (terms && shown !== terms) setShown(terms);
  const agreement = shown?.agreement;
  // Set only for accepted terms whose language differs from the page's. The sheet then takes the
  // general title and a subtitle naming the language, and the agreement's own title moves down to
  // its text.
  const otherLanguage =
    shown?.kind === 'accepted' && shown.agreement.locale !== locale ? shown.agreement.locale : null;
  return (
    <UCardSheet
      isOpen={isOpen && terms !== null}
      onClose={onClose}
      title={(!otherLanguage && agreement?.title) || t('ucard.design.agreementTitle')}
      subtitle={
        otherLanguage
          ? t('ucard.acceptedAgreementLanguage', {
              language: t(`ucard.agreementLanguages.${otherLanguage}`),
            })
          : undefined
      }
      icon={FileText}
    >
      {agreement?.body ? (
        <>
          {otherLanguage ? <UCardSectionTitle title={agreement.title} /> : null}
          <Text className={ucardStyles.body}>{agreement.body}</Text>
        </>
      ) : null}
      <AppButton variant="outline" text={t('ucard.closeTerms')} onPress={onClose} />
    </UCardSheet>
  );
}

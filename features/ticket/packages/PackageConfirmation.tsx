/*
 * Asks the user to confirm the exchange of points for one package and shows what it does to the
 * balance. The modal is open exactly while an offer is set, and Terms fills its body. Everything
 * shown comes in through the props, and both presses go straight back to the parent, so no state
 * is kept here. Terms gathers its warnings into one list of texts, to which failureText adds the
 * words for a failed purchase.
 */
import { isServiceRefusal } from '@/api/wallet-core/errors';
import { Numeric } from '@/ui/cards/Numeric';
import { type Translate, useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { mayBeBought } from './createTicketPackagePurchase';
import type { TicketPackagePurchaseBalance } from './packageAmounts';
import type { TicketPackageCatalogItem } from './packageRecords';

interface PackageConfirmationProps {
  /** Null while nothing is to be confirmed. */
  offer: TicketPackageCatalogItem | null;
  /** Null while the account can't be read. */
  balance: TicketPackagePurchaseBalance | null;
  /**
   * Reaches the modal negated, as isDisabled. It has no say in whether the modal is open: the
   * offer alone decides that.
   */
  canConfirm: boolean;
  /** An earlier purchase has turned out to have gone through. */
  hasSettledEarlier: boolean;
  /** Null unless the last press has failed. */
  error: unknown;
  onClose: () => void;
  onConfirm: () => void;
}

/**
 * The explicit offer has to come after the spread: it replaces the nullable one from the props
 * with the checked one, so Terms can read the offer without a null test.
 */
export function PackageConfirmation(props: PackageConfirmationProps) {
  const { offer, canConfirm, onClose, onConfirm } = props;
  const t = useT();
  return (
    <ConfirmModal
      title={t('ticketPackages.confirmTitle')}
      confirmText={t('ticketPackages.confirmAction')}
      isOpen={offer !== null}
      isDisabled={!canConfirm}
      onClose={onClose}
      onConfirm={onConfirm}
    >
      {offer ? <Terms {...props} offer={offer} /> : null}
    </ConfirmModal>
  );
}

function Terms(props: PackageConfirmationProps & { offer: TicketPackageCatalogItem }) {
  const { offer, balance, hasSettledEarlier, error } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // Each condition gives a text or null, and the filter drops the nulls. With a null balance the
  // second test compares undefined with false, so "unavailable" and "insufficient" can't appear
  // together. The shortage is also held back while mayBeBought accepts the error. Only null means
  // that nothing failed. The texts serve as React keys below, so they must differ from one
  // another.
  const alerts = [
    balance ? null : t('ticketPackages.balanceUnavailable'),
    balance?.sufficient === false && !mayBeBought(error)
      ? t('ticketPackages.insufficientPTS')
      : null,
    error === null ? null : failureText(error, t),
  ].filter((text) => text !== null);
  // Without a balance the cost falls back to the principal of the offer, while the available and
  // remaining amounts hand undefined to formatTicketPoints. The minus sign is plain text put
  // before the cost: a formatted 100 reads "-100 PTS".
  return (
    <Box className="gap-[12px]">
      <Text size="sm" className="text-fg-primary">
        {t('ticketPackages.confirmBody', {
          amount: formatTicketPoints(offer.principalPTS),
          tier: t(`ticketPackages.tierLabels.${offer.kind}`),
        })}
      </Text>
      <Box className="gap-[6px]">
        <Figure
          label={t('ticketPackages.currentAvailable')}
          amount={formatTicketPoints(balance?.availablePTS)}
        />
        <Figure
          label={t('ticketPackages.exchangeCost')}
          amount={`-${formatTicketPoints(balance?.costPTS ?? offer.principalPTS)}`}
        />
        <Figure
          label={t('ticketPackages.estimatedRemaining')}
          amount={formatTicketPoints(balance?.remainingPTS)}
        />
      </Box>
      <Text size="xs" className="text-fg-secondary">
        {t('ticketPackages.confirmHint')}
      </Text>
      {hasSettledEarlier ? (
        <Text role="alert" size="sm" className="font-medium text-fg-primary">
          {t('ticketPackages.earlierSettled')}
        </Text>
      ) : null}
      {alerts.map((text) => (
        <Text key={text} role="alert" size="sm" style={{ color: errorAccent }}>
          {text}
        </Text>
      ))}
    </Box>
  );
}

/**
 * Adds the unit itself, so callers pass the formatted number alone. The row wraps: an amount that
 * doesn't fit beside its label moves below it.
 */
function Figure({ label, amount }: { label: string; amount: string }) {
  return (
    <Box className="flex-row flex-wrap justify-between gap-x-[12px]">
      <Text size="sm" className="text-fg-secondary">
        {label}
      </Text>
      <Numeric text={`${amount} PTS`} weight="medium" className="text-sm" />
    </Box>
  );
}

/** The service says itself why it refuses; after any other failure the outcome is open. */
function failureText(error: unknown, t: Translate): string {
  // A refusal's message is shown as it is, without a translation key.
  return isServiceRefusal(error) ? error.message : t('ticketPackages.purchaseError');
}

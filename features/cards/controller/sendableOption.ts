import type { UCardConfig } from '../records/config';
import type { UCardPaymentSelection } from '../records/requests';

/** The holder may only ask for what is on offer; old services know no option ids at all. */
export function requireSendableOption(
  { chainId, paymentOptionId }: UCardPaymentSelection,
  config: UCardConfig | null,
): void {
  if (!paymentOptionId) return;
  const isOffered = config?.paymentOptions.some(
    (option) => option.id === paymentOptionId && option.chainId === chainId,
  );
  if (!isOffered || !config?.paymentOptionsSupported) throw new Error('UCARD_REQUEST_CONFLICT');
}

/** An old service takes USDT wherever a chain is named alone. */
export function toCompatibleSelection(
  { chainId, paymentOptionId }: UCardPaymentSelection,
  config: UCardConfig | null,
): UCardPaymentSelection {
  const isImplied =
    config?.paymentOptionsSupported === false &&
    paymentOptionId === `${chainId}:USDT` &&
    config.paymentOptions.some(({ id }) => id === paymentOptionId);
  return { chainId, paymentOptionId: isImplied ? undefined : paymentOptionId };
}

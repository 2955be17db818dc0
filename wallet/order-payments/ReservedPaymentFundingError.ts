export interface PaymentShortfall {
  networkName: string;
  assetSymbol: string;
  /** Decimal texts. */
  available: string;
  /** Left out when the shortfall showed before the fee was known. */
  required?: string;
  payerAddress: string;
}

/** The payer holds too little of the token, or of the coin that pays the fee. */
export class ReservedPaymentFundingError extends Error {
  override readonly name = 'ReservedPaymentFundingError';

  constructor(
    code: 'BOX_PAYMENT_USDT_INSUFFICIENT' | 'BOX_PAYMENT_GAS_INSUFFICIENT',
    readonly details: PaymentShortfall,
  ) {
    super(code);
  }
}

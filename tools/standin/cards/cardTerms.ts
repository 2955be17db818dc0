/*
 * Holds the prices, agreements and ways of paying for cards, and describes the sale from them.
 * Orders are opened from these same constants, so what is offered and what is charged agree. The
 * ways of paying are put together while the module loads, from the tokens of the chains; a token
 * that is missing there stops the load.
 */
import { CHAIN_TOKENS } from '../chain/tokens';
import type { Conditions } from '../conditions';
import { DAY, toTicketTime } from '../ticket/ticketTime';

const RECEIVER = '0x7B28D1C3e4F5061728394a5b6C7d8e9f0A1b2c3D';

/**
 * Prices are decimal strings in whole tokens; they become units once an option with its decimals
 * is chosen.
 */
export const CARD_TYPES = {
  virtual: { price: '10', originalPrice: '20' },
  physical: { price: '100', originalPrice: '100' },
} as const;
export type CardType = keyof typeof CARD_TYPES;

export const isCardType = (type: unknown): type is CardType =>
  type === 'virtual' || type === 'physical';

const AGREEMENT_TEXTS = {
  'zh-Hans': ['UCard 预约协议', '预约后，我们会在卡片发行时通知您。预约费用不可退还。'],
  'zh-Hant': ['UCard 預約協議', '預約後，我們會在卡片發行時通知您。預約費用不可退還。'],
  en: [
    'UCard reservation agreement',
    'We tell you when your card is issued. The fee is not returned.',
  ],
  vi: [
    'Thỏa thuận đặt trước UCard',
    'Chúng tôi sẽ báo khi thẻ được phát hành. Phí không được hoàn lại.',
  ],
  th: ['ข้อตกลงการจอง UCard', 'เราจะแจ้งเมื่อออกบัตร ค่าธรรมเนียมไม่สามารถคืนได้'],
} as const;

/**
 * An order must quote one of these references, so it records the language that was agreed to, as
 * in ucard-1-vi.
 */
export const agreements = Object.entries(AGREEMENT_TEXTS).map(([locale, [title, body]]) => ({
  locale,
  ref: `ucard-1-${locale}`,
  title,
  body,
}));

export type PaymentOption = ReturnType<typeof paymentOption>;

function paymentOption(chainId: '1' | '56', asset: 'USDT' | 'USDC') {
  // Address and decimals depend on the chain as well as the symbol, so the token is looked up
  // under both.
  const token = CHAIN_TOKENS[Number(chainId)]?.find(({ symbol }) => symbol === asset);
  if (!token) throw new Error(`No ${asset} on chain ${chainId}`);
  return {
    id: `${chainId}:${asset}`,
    asset,
    chainId,
    tokenAddress: token.address,
    tokenDecimals: token.decimals,
    receiverAddress: RECEIVER,
  };
}

export const paymentOptions = [
  paymentOption('56', 'USDT'),
  paymentOption('56', 'USDC'),
  paymentOption('1', 'USDT'),
];

/** What is on sale, as far as the service tells of it; an old one knows neither options nor designs. */
export function describeSale(conditions: Conditions) {
  // The discount is timed around this moment: it began one DAY ago and ends two after the next
  // full one. At 3.25 days the end is 4 + 2 = 6, at exactly 3 it is 5.
  const now = conditions.now();
  const { salesOpen, launchCardsLeft, oldService, proofRequired } = conditions.cards;
  const isLeft = launchCardsLeft > 0;
  // This list names no asset, so it carries USDT alone and chain 56 appears once. It fits
  // findOption, which takes USDT when a request gives just a chain.
  const chains = paymentOptions
    .filter(({ asset }) => asset === 'USDT')
    .map(({ id: _id, asset: _asset, ...chain }) => chain);
  return {
    enabled: true,
    salesOpen,
    reason: '',
    serverTime: toTicketTime(now),
    discountStartAt: toTicketTime(now - DAY),
    discountEndAt: toTicketTime(Math.ceil(now / DAY) * DAY + 2 * DAY),
    cards: [
      {
        type: 'virtual',
        ...CARD_TYPES.virtual,
        available: isLeft,
        launchQuota: { total: 1000, remaining: launchCardsLeft },
      },
      { type: 'physical', ...CARD_TYPES.physical, available: true },
    ],
    chains,
    ...(!oldService && {
      paymentOptions,
      cardDesignSupported: true,
      cardDesignReviewSupported: true,
      cardDesignSignatureSupported: true,
      freeReservationOpen: true,
      reservationDeviceProofRequired: proofRequired,
    }),
    customization: { total: 100, remaining: 40, availability: 'available', maxLength: 18 },
    verification: { sms: false, email: true },
    agreements,
    commissionRate: '0.1',
    commissionCreditEnabled: true,
  };
}

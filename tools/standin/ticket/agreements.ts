/*
 * Supplies the trading agreement in two languages and decides whether a reference that somebody
 * accepted still counts. Both sides compute the reference from language and version with refOf(),
 * so nothing has to be stored.
 */
import { createHash } from 'node:crypto';

const TEXTS = {
  en: {
    title: 'Ticket trading agreement',
    body: [
      'You trade Tickets against USDT from your own funds account. An order that has been filled can’t be taken back.',
      'Each trade costs a fee of 3 % of its amount. Prices may move at any time, up and down, and you can lose all you paid.',
      'Orders wait until they are filled or you cancel them. The market may be closed or suspended at any time.',
    ],
  },
  'zh-Hans': {
    title: 'Ticket 交易协议',
    body: [
      '您使用自己的资金账户以 USDT 买卖 Ticket。已成交的委托不可撤回。',
      '每笔成交收取成交额 3% 的手续费。价格随时可能涨跌,您可能损失全部投入。',
      '委托在成交或撤销前持续有效。市场可能随时休市或暂停。',
    ],
  },
};

/** The agreement of a language; there are two. */
export function findAgreement(locale: string, version: string): unknown {
  if (!isKnown(locale)) return { locale, available: false, agreement: null };
  const { title, body } = TEXTS[locale];
  // The version also ends the body as a paragraph of its own, so the reader sees which one is
  // being accepted.
  const agreement = {
    ref: refOf(locale, version),
    locale,
    version,
    title,
    body: [...body, `(${version})`].join('\n\n'),
  };
  return { locale, available: true, agreement };
}

/**
 * Accepting either language is enough. A null ref matches nothing, as refOf() returns a string.
 */
export function isAgreementInForce(ref: string | null, version: string): boolean {
  return Object.keys(TEXTS).some((locale) => refOf(locale, version) === ref);
}

function isKnown(locale: string): locale is keyof typeof TEXTS {
  return locale in TEXTS;
}

/**
 * Only language and version enter the hash, so a new version puts all earlier refs out of force.
 */
function refOf(locale: string, version: string): string {
  return `ta-${createHash('sha256').update(`${locale} ${version}`).digest('hex')}`;
}

/*
 * Feeds the record parsers sound answers and copies with one thing wrong, and expects the latter
 * to be refused. Most cases start from the config and orders of the test card service, so a row
 * shows just what differs. The nickname and the registration form at the end are checked by value,
 * as they do not throw.
 */
import { makeConfig, makeFreeOrder, makeOrder, NOW } from '../testing/cardService';
import { parseConfig } from './config';
import { normalizeUCardDesignNickname, parseUCardDesignReview } from './design';
import { parseEligibility } from './eligibility';
import { registrationValid } from './identity';
import { parseOrder } from './order';

/**
 * Tells refusal from acceptance as a boolean, so that one table can hold both kinds of rows.
 */
const isRefused = (parse: () => unknown): boolean => {
  try {
    parse();
    return false;
  } catch (error) {
    // Some other error, such as a TypeError from reading a field of undefined, fails the test here
    // and does not pass for a refusal.
    expect(error).toEqual(new Error('UCARD_INVALID_RESPONSE'));
    return true;
  }
};

describe('an offer', () => {
  const config = makeConfig();
  const [option] = config.paymentOptions ?? [];

  test('of a service that knows chains only is in USDT', () => {
    // Setting the field to undefined imitates an older answer; the options then have to be made
    // from the chains, and the flag tells that they were not sent.
    const { paymentOptions, paymentOptionsSupported } = parseConfig({
      ...config,
      paymentOptions: undefined,
    });
    expect(paymentOptions.map(({ id }) => id)).toEqual(['56:USDT']);
    expect(paymentOptionsSupported).toBe(false);
  });

  // Each row spoils one field of an option that is otherwise accepted, so the refusal can be put
  // down to that field. The address in the first row is well formed and fails only because it is
  // not the listed token's.
  test.each([
    ['a contract that only bears the name', { tokenAddress: `0x${'1'.repeat(40)}` }],
    ['other decimals', { tokenDecimals: 6 }],
    ['another chain', { chainId: '137' }],
    ['the id of another asset', { id: '56:USDC' }],
    ['no receiver', { receiverAddress: `0x${'0'.repeat(40)}` }],
  ])('is refused with %s', (_name, change) => {
    const paymentOptions = [{ ...option, ...change }];
    expect(isRefused(() => parseConfig({ ...config, paymentOptions }))).toBe(true);
  });

  // The same option twice would give two entries with one id.
  test('is refused when it names one way of paying twice, or sells what is gone', () => {
    expect(isRefused(() => parseConfig({ ...config, paymentOptions: [option, option] }))).toBe(
      true,
    );
    const launchQuota = { total: 10, remaining: 0 };
    const sell = (available: boolean) =>
      isRefused(() =>
        parseConfig({ ...config, cards: [{ ...config.cards[0], available, launchQuota }] }),
      );
    // A remaining quota of 0 is no fault in itself: the card is refused when it is also called
    // available, and accepted when it is not.
    expect([sell(true), sell(false)]).toEqual([true, false]);
  });
});

describe('an order', () => {
  const paid = makeOrder('request-1');
  const free = makeFreeOrder('request-2');
  // A design is accepted on a reserved order only, so the design rows build on this copy.
  const reserved = { ...paid, status: 'reserved' };
  // The finish has to equal that of the order, or even the sound design row would be refused.
  const design = {
    cardFinish: 'obsidian',
    nickname: '',
    hasBackground: false,
    confirmedAt: NOW,
  };
  // What is left is a snapshot from a service that names neither asset nor option. Taking out both
  // matters: the parser refuses a snapshot that has one without the other, as the row with an
  // asset alone shows.
  const { asset, paymentOptionId, ...oldSnapshot } = paid.paymentSnapshot ?? {};

  // The third value says whether the order is sound. A free order must be virtual and cost zero,
  // so a price of '1' or a physical card spoils it. A design block needs both of its fields, and a
  // design that is there must no longer be editable.
  test.each<[string, object, boolean]>([
    ['paid', paid, true],
    ['without its hash', { ...paid, txHash: undefined }, false],
    ['with half a hash', { ...paid, txHash: '0x12' }, false],
    ['of an old service', { ...paid, paymentSnapshot: oldSnapshot }, true],
    ['with an asset alone', { ...paid, paymentSnapshot: { ...oldSnapshot, asset } }, false],
    ['paid with nothing', { ...paid, paymentSnapshot: null }, false],
    ['free', free, true],
    ['free, but for a price', { ...free, amount: '1' }, false],
    ['free and physical', { ...free, cardType: 'physical' }, false],
    ['with a design', { ...reserved, designEditable: false, design }, true],
    ['with a design that could change', { ...reserved, designEditable: true, design }, false],
    ['with half a design block', { ...reserved, design }, false],
    ['unpaid with a design', { ...paid, designEditable: false, design }, false],
  ])('%s: %#', (_name, order, isSound) => {
    expect(isRefused(() => parseOrder(order))).toBe(!isSound);
  });

  test('has the same terms, however its addresses are written', () => {
    const payerAddress = paid.paymentSnapshot?.payerAddress.toLowerCase();
    const other = { ...paid, paymentSnapshot: { payerAddress, ...oldSnapshot } };
    const [terms, otherTerms] = [paid, { ...other, paymentOptionId }].map((order) =>
      JSON.stringify(parseOrder(order).paymentSnapshot).toLowerCase(),
    );
    // The second snapshot lacks asset and option id. The parser fills in USDT and builds the id
    // from the chain, and writes its fields in one fixed order, so the texts can be compared.
    expect(terms).toBe(otherTerms);
  });
});

// The rule is tried from both sides: a claimed card without an order is refused, and so is an
// order on a card that is still to be claimed.
test('only a claimed card has an order', () => {
  const claim = (status: string, orderNo: string | null) =>
    isRefused(() =>
      parseEligibility({ status, cardType: 'virtual', orderNo, claimOpen: true, serverTime: NOW }),
    );
  expect([claim('claimed', 'order-001'), claim('eligible', null)]).toEqual([false, false]);
  expect([claim('claimed', null), claim('eligible', 'order-001')]).toEqual([true, true]);
});

// The revision is left undefined in the first two calls: a draft may lack it, a pending review may
// not.
test('a design under review has a revision', () => {
  const review = { eligibleForCustomDesign: true, cancellationsRemaining: 1 };
  const read = (status: string, revision?: string) =>
    isRefused(() =>
      parseUCardDesignReview({
        ...review,
        status,
        revision,
        resubmissionsRemaining: 0,
        limitsResetAt: NOW,
      }),
    );
  expect([read('draft'), read('pending'), read('pending', 'revision-1')]).toEqual([
    false,
    true,
    false,
  ]);
});

// Blanks around the text are cut, and an empty nickname is allowed. The joiner U+200D is kept
// inside an emoji, while a zero-width space between letters and half a surrogate pair give null.
// Eighteen emoji, 36 UTF-16 units, still fit; nineteen do not.
test.each([
  ['  Sunny  ', 'Sunny'],
  ['', ''],
  ['👩\u200d🚀', '👩\u200d🚀'],
  ['a\u200bb', null],
  ['\ud83d', null],
  ['😀'.repeat(18), '😀'.repeat(18)],
  ['😀'.repeat(19), null],
])('the nickname %j is printed as %j', (text, printed) => {
  expect(normalizeUCardDesignNickname(text)).toBe(printed);
});

// The blank after the address is not trimmed away but refused. A phone number needs a plus and a
// first digit other than 0, and the first row passes without any name or phone.
test.each([
  [{ email: 'a@b.c', emailCode: '123456' }, true],
  [{ email: 'a@b.c ', emailCode: '123456' }, false],
  [{ email: 'a@@b.c', emailCode: '123456' }, false],
  [{ email: 'a@b.c', emailCode: '12345' }, false],
  [{ email: 'a@b.c', emailCode: '123456', phone: '0012345678' }, false],
  [{ email: 'a@b.c', emailCode: '123456', phone: '+1234567890', englishName: 'Ann Lee' }, true],
])('the form %j is complete: %p', (form, isComplete) => {
  expect(registrationValid(form)).toBe(isComplete);
});

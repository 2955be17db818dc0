/*
 * Exercises the submitting, withdrawing and re-reading of card designs through the holder's
 * actions, against a service that answers in-process. The service's side of a review is the
 * variable `review`: the interceptor reads it at each request and changes it on a submission or
 * withdrawal, and tests reassign it to let the service move on unnoticed. Each test begins with
 * `openCard`, which renews the service, the holder and the list of sent designs.
 */
import { success } from '@/api/wallet-core/testing/backend';
import { setHttpHandler } from '@/platform/http/http.node';
import { type CardHolder, openCards } from '../testing/cardHolder';
import {
  type CardService,
  makeConfig,
  makeFreeOrder,
  NOW,
  reject,
  startCardService,
} from '../testing/cardService';

/**
 * These four bytes are `/9j/4A==` in base64, which the picture test expects in its data URI.
 */
const PICTURE = Uint8Array.from([0xff, 0xd8, 0xff, 0xe0]);
/**
 * The nickname is a single space; it counts as no name and is sent as an empty string.
 */
const PLAIN = { cardFinish: 'titanium', nickname: ' ' } as const;
const OWN = { ...PLAIN, nickname: 'Sunny' };

let service: CardService;
let holder: CardHolder;
let review: ReturnType<typeof makeReview>;

/**
 * Each call makes a whole new review, so whatever `change` doesn't name falls back to these
 * values, the revision included.
 */
function makeReview(status: string, change: object = {}) {
  return {
    eligibleForCustomDesign: true,
    status,
    revision: 'revision-1',
    hasBackground: false,
    cancellationsRemaining: 1,
    resubmissionsRemaining: 1,
    limitsResetAt: NOW,
    ...change,
  };
}

/** A holder with one reserved card, whose design the service reviews. */
async function openCard(status: string, change: object = {}): Promise<void> {
  review = makeReview(status, change);
  service = startCardService();
  setHttpHandler(service.answer);
  service.config = { ...makeConfig(), cardDesignReviewSupported: true };
  service.orders.push({
    ...makeFreeOrder('request-1'),
    designEditable: true,
    design: null,
  } as never);
  // Set before the holder enters, because entering already reads the review and its pictures.
  service.intercept = (request, body) => {
    if (request.endsWith('/design-review/cancel')) review = makeReview('cancelled');
    else if (request.startsWith('POST') && request.endsWith('/design-review')) {
      sent.push(body);
      // A submission yields a new revision, so anything still holding `revision-1` is out of date
      // from here on.
      review = makeReview('pending', { revision: 'revision-2' });
    } else if (request.endsWith('/background')) {
      return new Response(PICTURE, { headers: { 'content-type': 'image/jpeg' } });
    }
    return request.includes('/design-review') ? success(review) : null;
  };
  sent = [];
  holder = openCards();
  await holder.enter();
}

let sent: unknown[];

test('a rejected design is submitted anew, with the name of the one it replaces', async () => {
  await openCard('rejected');
  await holder.actions.confirmDesign(OWN);
  // A rejected review is replaced under its revision, whereas the draft further down is sent
  // without `expectedRevision`.
  expect(sent).toEqual([
    { cardFinish: 'titanium', nickname: 'Sunny', expectedRevision: 'revision-1' },
  ]);
  expect(holder.view()).toMatchObject({ designReview: { status: 'pending' }, designSaving: false });
});

// Each row is refused with its own code before any request is made, as the empty `sent` proves.
// These refusals reject the promise itself.
test.each([
  ['a pending design', 'pending', {}, OWN, 'UCARD_DESIGN_UNAVAILABLE'],
  [
    'one withdrawn too often',
    'cancelled',
    { resubmissionsRemaining: 0 },
    OWN,
    'UCARD_DESIGN_RESUBMIT_LIMIT',
  ],
  [
    'a name without the right to it',
    'draft',
    { eligibleForCustomDesign: false },
    OWN,
    'UCARD_DESIGN_UNAVAILABLE',
  ],
])('%s is not sent', async (_name, status, change, design, code) => {
  await openCard(status, change);
  await expect(holder.actions.confirmDesign(design)).rejects.toThrow(code);
  expect(sent).toEqual([]);
});

test('colour alone needs no right', async () => {
  await openCard('draft', { eligibleForCustomDesign: false });
  await holder.actions.confirmDesign(PLAIN);
  expect(sent).toEqual([{ cardFinish: 'titanium', nickname: '' }]);
});

test('a pending design can be withdrawn, but only the one that is shown', async () => {
  await openCard('pending');
  const { order } = holder.view();
  const withdraw = (revision: string) =>
    holder.actions.cancelDesignReview(order?.orderNo ?? '', revision);
  // The screen shows `revision-1`, so a withdrawal naming another revision yields null and an
  // error in the state, and the review remains pending.
  expect(await withdraw('revision-0')).toBeNull();
  expect(holder.view().designReviewError).toBe('UCARD_DESIGN_REVIEW_CHANGED');
  await holder.settle();
  expect(await withdraw('revision-1')).toMatchObject({ status: 'cancelled' });
  expect(holder.view()).toMatchObject({
    designReviewError: null,
    designReview: { status: 'cancelled' },
  });
});

test('a review that can not be read again stays as it was', async () => {
  await openCard('draft');
  // From here every request fails with a 500, so the draft still shown below can only be the one
  // read on entry.
  service.intercept = () => reject('UCARD_UNKNOWN', {}, 500);
  holder.actions.reloadDesignReview();
  // Checked before any wait: the flag has to be up as soon as the action is called.
  expect(holder.view().designReviewRefreshing).toBe(true);
  await holder.settle();
  expect(holder.view()).toMatchObject({
    designReview: { status: 'draft' },
    designReviewRefreshing: false,
    designReviewFailed: false,
  });
});

test('pictures of a design are fetched once, and again when they were missing', async () => {
  await openCard('pending', { hasBackground: true });
  // Counts the requests at the service, since the state alone can't tell a kept picture from one
  // fetched again.
  const asked = () => service.requests.filter((request) => request.endsWith('/background')).length;
  expect(holder.view().designMedia.background?.uri).toBe('data:image/jpeg;base64,/9j/4A==');
  holder.actions.reloadDesignMedia();
  holder.actions.reloadDesignReview();
  await holder.settle();
  expect(asked()).toBe(1);

  // The review has moved on meanwhile, and its old pictures are gone.
  const answer = service.intercept;
  // The first request for the picture of `revision-3` moves the review to `revision-4` and answers
  // 404. The next request finds `isOld` false and gets the picture, so the holder recovers only by
  // reading the review again.
  service.intercept = (request, body) => {
    const isOld = request.endsWith('/background') && review.revision === 'revision-3';
    if (isOld) review = makeReview('pending', { hasBackground: true, revision: 'revision-4' });
    return isOld ? reject('UCARD_NOT_FOUND', {}, 404) : answer(request, body);
  };
  review = makeReview('pending', { hasBackground: true, revision: 'revision-3' });
  holder.actions.reloadDesignReview();
  await holder.settle();
  expect(holder.view()).toMatchObject({
    designReview: { revision: 'revision-4' },
    designMedia: { background: { error: null } },
  });
});

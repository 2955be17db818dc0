/*
 * Sends a card's finish, nickname and pictures to the service, either fixing the design at once or
 * passing it through a review that can be fetched, replaced or cancelled. Calls that change an
 * order build their path with appearancePath, which turns away card types without customization
 * before anything goes out. Full designs then pass through designPayload, which demands a sign-in
 * and an acceptable nickname. Confirming and cancelling also compare the parsed answer with what
 * was asked.
 */
import { supportsUCardCustomization, type UCardFinish } from '../records/cardValues';
import {
  normalizeUCardDesignNickname,
  parseUCardDesignReview,
  type UCardDesignReview,
} from '../records/design';
import { parseOrder, type UCardOrder } from '../records/order';
import { id, invalid } from '../records/values';
import { orderPath } from './orderRequests';
import { requestUCard, requireSignedIn, type UCardAccess } from './ucardRequest';

/** An encoded picture as plain Base64: a JPEG for the background, a PNG for the signature. */
interface EncodedImage {
  base64: string;
}

export interface UCardDesignInput {
  cardFinish: UCardFinish;
  nickname: string;
  background?: EncodedImage | null;
  signature?: EncodedImage | null;
}

export async function updateUCardAppearance(
  access: UCardAccess,
  order: UCardOrder,
  cardFinish: UCardFinish,
): Promise<UCardOrder> {
  const path = `${appearancePath(order)}/appearance`;
  // requestUCard spreads these options last, so PUT replaces the POST that a body would otherwise
  // bring, and the default privateBody of true is switched off. The body holds nothing but the
  // finish.
  const options = { method: 'PUT', privateBody: false };
  return parseOrder(await requestUCard(access, path, { cardFinish }, options));
}

/** For services that review nothing: the design is fixed at once. */
export async function confirmUCardDesign(
  access: UCardAccess,
  order: UCardOrder,
  input: UCardDesignInput,
): Promise<UCardOrder> {
  const path = `${appearancePath(order)}/design`;
  const payload = designPayload(access, input);
  const confirmed = parseOrder(await requestUCard(access, path, payload));
  const { orderNo, designEditable, design } = confirmed;
  // The comparison uses the payload, not the input, because the nickname may have changed when it
  // was normalized. A picture left out gives undefined, so Boolean makes it false and the service
  // must answer hasBackground or hasSignature with false too.
  const isConfirmed =
    orderNo === order.orderNo &&
    designEditable === false &&
    design?.cardFinish === payload.cardFinish &&
    design.nickname === payload.nickname &&
    design.hasBackground === Boolean(payload.backgroundBase64) &&
    design.hasSignature === Boolean(payload.signatureBase64);
  return isConfirmed ? confirmed : invalid();
}

export async function fetchUCardDesignReview(
  access: UCardAccess,
  orderNo: string,
): Promise<UCardDesignReview> {
  requireSignedIn(access);
  return parseUCardDesignReview(await requestUCard(access, `${orderPath(orderNo)}/design-review`));
}

/** `expectedRevision` names the review that the design takes the place of. */
export async function submitUCardDesignReview(
  access: UCardAccess,
  order: UCardOrder,
  input: UCardDesignInput,
  expectedRevision?: string,
): Promise<UCardDesignReview> {
  const path = `${appearancePath(order)}/design-review`;
  const body = { ...designPayload(access, input), expectedRevision };
  return parseUCardDesignReview(await requestUCard(access, path, body));
}

export async function cancelUCardDesignReview(
  access: UCardAccess,
  order: UCardOrder,
  revision: string,
): Promise<UCardDesignReview> {
  const path = `${appearancePath(order)}/design-review/cancel`;
  requireSignedIn(access);
  const answer = await requestUCard(access, path, { revision: id(revision) });
  const review = parseUCardDesignReview(answer);
  // Success needs both the cancelled state and the same revision. An answer about another
  // revision, or one in any other state, goes to invalid().
  return review.status === 'cancelled' && review.revision === revision ? review : invalid();
}

/** Physical cards all look the same. */
function appearancePath({ cardType, orderNo }: UCardOrder): string {
  if (!supportsUCardCustomization(cardType)) throw new Error('UCARD_DESIGN_UNAVAILABLE');
  return orderPath(orderNo);
}

function designPayload(access: UCardAccess, design: UCardDesignInput) {
  requireSignedIn(access);
  const nickname = normalizeUCardDesignNickname(design.nickname);
  // Null marks a nickname that can't be used; throwing here keeps the whole design from being
  // sent.
  if (nickname === null) throw new Error('UCARD_DESIGN_NICKNAME_INVALID');
  return {
    cardFinish: design.cardFinish,
    nickname,
    backgroundBase64: design.background?.base64,
    signatureBase64: design.signature?.base64,
  };
}

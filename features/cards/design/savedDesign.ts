import type { UCardController, UCardDesignAsset } from '../controller/ucardController';

/** An encoded picture and the data address that shows it. */
export interface SavedDesignImage {
  uri: string;
  base64: string;
}

/** A picture that the service holds, for another look in the editor. */
export function savedDesignImage(asset: UCardDesignAsset | undefined): SavedDesignImage | null {
  const uri = asset?.uri;
  return uri ? { uri, base64: uri.slice(uri.indexOf(',') + 1) } : null;
}

/** Whether pictures of the shown design are still to come, or didn't come; null when all are here. */
export function readMissingMedia({
  order,
  designReview,
  designMedia: { background, signature },
}: Pick<UCardController, 'order' | 'designReview' | 'designMedia'>): 'coming' | 'failed' | null {
  const review = ['pending', 'cancelled'].includes(designReview?.status ?? '') && designReview;
  const design = order?.design || review;
  if (!design) return null;
  const missing = [
    ...(design.hasBackground && !background?.uri ? [background] : []),
    ...(design.hasSignature && !signature?.uri ? [signature] : []),
  ];
  if (!missing.length) return null;
  return missing.some((asset) => asset?.error) ? 'failed' : 'coming';
}

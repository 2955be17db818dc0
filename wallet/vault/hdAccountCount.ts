/**
 * Keeps an account count between 1 and 10: 3.7 becomes 3, NaN and Infinity become 1.
 */
export const HD_IMPORT_ACCOUNT_COUNT_MIN = 1;
export const HD_IMPORT_ACCOUNT_COUNT_MAX = 10;

export function clampHdAccountCount(count: number): number {
  if (!Number.isFinite(count)) return HD_IMPORT_ACCOUNT_COUNT_MIN;
  return Math.min(
    Math.max(Math.floor(count), HD_IMPORT_ACCOUNT_COUNT_MIN),
    HD_IMPORT_ACCOUNT_COUNT_MAX,
  );
}

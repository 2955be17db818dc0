/** Shared by the card of recommended dapps and its placeholder, so that nothing jumps when they load. */
export const RECOMMENDATION_CARD_CLASS =
  'rounded-[16px] bg-brand-safety-card-surface px-[12px] py-[5px]';
/** The space between two rows belongs to them: it can be pressed. */
export const RECOMMENDATION_ROW_CLASS = 'min-h-[53px] flex-row items-center gap-[12px] py-[11px]';
export const DAPP_ICON_SIZE = 31;

export const SHEET_CONTENT_CLASS =
  'w-full overflow-hidden rounded-t-[24px] border border-b-0 border-brand-safety-card-border bg-brand-cancel-surface';

export const SHEET_HEADER_TITLE_CLASS =
  'text-center text-[18px] font-semibold leading-[24px] text-fg-primary';

/** The cancel button of a sheet's footer; its look stays the same while pressed. */
export const SHEET_CANCEL_BTN_CLASS =
  'rounded-[28px] border border-brand-safety-card-border bg-brand-page-bg dark:bg-transparent';

export const SHEET_CANCEL_TEXT_CLASS = 'text-[15px] font-semibold text-fg-primary';

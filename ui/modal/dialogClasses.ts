/** The cancel button of a dialog. */
export const DIALOG_CANCEL_BTN_CLASS =
  'rounded-[28px] border border-brand-safety-card-border bg-transparent hover:bg-brand-primary-border/10 active:bg-brand-primary-border/20';

export const DIALOG_CANCEL_TEXT_CLASS = 'text-[15px] font-semibold text-fg-primary';

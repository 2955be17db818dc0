/** The classes that the pages and sheets about cards share. */
export const ucardStyles = {
  /** The page's column. */
  content: 'w-full max-w-[540px] self-center gap-[20px] px-[20px]',
  row: 'flex-row items-center gap-[12px]',
  column: 'gap-[12px]',
  title: 'text-[24px] font-semibold leading-[32px] text-fg-primary',
  label: 'text-[14px] leading-[20px] text-fg-secondary',
  body: 'text-[14px] leading-[21px] text-fg-secondary',
  amount: 'text-[24px] font-semibold leading-[32px] text-fg-primary',
  chip: 'min-h-[48px] justify-center rounded-[12px] border px-[16px] py-[12px]',
  eyebrow: 'text-[11px] font-semibold leading-[16px] tracking-[1.5px] text-brand-accent',
  tabs: 'flex-row flex-wrap gap-[8px]',
  footnote: 'text-[12px] leading-[18px] text-fg-secondary',
} as const;

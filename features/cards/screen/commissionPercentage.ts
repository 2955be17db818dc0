/** "0.1" reads "10%"; null for what is no share of a price. */
export function commissionPercentage(rate: string, language: string): string | null {
  const share = Number(rate);
  if (!(share > 0 && share <= 1)) return null;
  return new Intl.NumberFormat(language, { style: 'percent', maximumFractionDigits: 6 }).format(
    share,
  );
}

const MAX_FORMATS = 64;

const formats = new Map<string, Intl.NumberFormat>();

/** Making a formatter is costly and lists format many rows: the last 64 kinds are kept. */
export function getNumberFormat(
  locale: string | undefined,
  options: Intl.NumberFormatOptions,
): Intl.NumberFormat {
  const key = JSON.stringify([locale, options]);
  const format = formats.get(key) ?? new Intl.NumberFormat(locale, options);
  formats.delete(key);
  formats.set(key, format);
  if (formats.size > MAX_FORMATS) {
    const [oldest] = formats.keys();
    if (oldest !== undefined) formats.delete(oldest);
  }
  return format;
}

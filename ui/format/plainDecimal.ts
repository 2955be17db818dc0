const DECIMAL = /^([+-]?)(\d*)\.?(\d*)$/;
/** An exponent of more digits is no amount, and writing it out would exhaust the memory. */
const SCIENTIFIC = /^([+-]?)(\d+)(?:\.(\d+))?[eE]([+-]?\d{1,3})$/;

/** "1.5e-7" becomes "0.00000015"; a text that is no number gives nothing. */
export function toPlainDecimalString(value: string): string | undefined {
  const text = value.trim();
  if (/[eE]/.test(text)) return expandScientificNotation(text);
  const [, sign, integer, fraction] = DECIMAL.exec(text) ?? [];
  if (!integer && !fraction) return undefined;
  return `${sign === '-' ? '-' : ''}${integer || '0'}${fraction ? `.${fraction}` : ''}`;
}

function expandScientificNotation(text: string): string | undefined {
  const match = SCIENTIFIC.exec(text);
  if (!match) return undefined;
  const [, sign, integer = '', fraction = '', exponent] = match;
  const digits = integer + fraction;
  if (/^0*$/.test(digits)) return '0';
  const magnitude = trimFraction(placePoint(digits, integer.length + Number(exponent)));
  return `${sign === '-' ? '-' : ''}${magnitude}`;
}

/** Splits a plain decimal into its sign and its digits around the point. */
export function splitPlainDecimal(plain: string) {
  const isNegative = plain.startsWith('-');
  const [integer = '', fraction = ''] = plain.replace('-', '').split('.');
  return { sign: isNegative ? '-' : '', integer, fraction };
}

function placePoint(digits: string, position: number): string {
  if (position <= 0) return `0.${'0'.repeat(-position)}${digits}`;
  if (position >= digits.length) return digits.padEnd(position, '0').replace(/^0+(?=\d)/, '');
  return `${digits.slice(0, position)}.${digits.slice(position)}`.replace(/^0+(?=\d)/, '');
}

function trimFraction(text: string): string {
  return text.includes('.') ? text.replace(/\.?0+$/, '') : text;
}

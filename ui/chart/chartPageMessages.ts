import type { FinancialChartPayload } from './financialChartPayload';

/** What the chart page tells the app. */
export type ChartPageMessage =
  /** It can take a payload; also whenever it has started afresh. */
  | { type: 'ready' }
  /** It can't draw. */
  | { type: 'error' }
  /** The user has picked the candle that starts then, in seconds, or none any more. */
  | { type: 'select'; scope: string; time: number | null };

const ESCAPES: Readonly<Record<string, string>> = {
  '<': '\\u003c',
  '\u2028': '\\u2028',
  '\u2029': '\\u2029',
};

/** The script that hands a payload to the page. */
export function buildChartScript(payload: FinancialChartPayload): string {
  const text = JSON.stringify(payload).replace(/[<\u2028\u2029]/g, (sign) => ESCAPES[sign] ?? sign);
  return `window.setTicketChart(${text});true;`;
}

/** Null for what has no meaning, such as a choice in data that is no longer shown. */
export function readChartPageMessage(
  text: string,
  { scope, items }: FinancialChartPayload,
): ChartPageMessage | null {
  const message = parseObject(text);
  if (!message) return { type: 'error' };
  const { type, time } = message;
  if (type === 'ready' || type === 'error') return { type };
  if (type !== 'select' || message.scope !== scope) return null;
  if (time === null) return { type, scope, time };
  const candle = items.find((item) => item.time === time);
  return candle ? { type, scope, time: candle.time } : null;
}

function parseObject(text: string): Record<string, unknown> | null {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

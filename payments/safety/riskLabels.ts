import { isRecord } from '@/api/isRecord';

export interface RiskLabel {
  label: string;
}

/** The service writes a flag as a record or as a plain text. */
export function parseLabels(value: unknown): RiskLabel[] {
  if (!Array.isArray(value)) return [];
  return value.flatMap((flag: unknown) => {
    const label = isRecord(flag) ? flag.label : flag;
    return typeof label === 'string' ? [{ label }] : [];
  });
}

export function readTexts(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((text) => typeof text === 'string') : [];
}

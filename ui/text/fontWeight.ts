/*
 * Reads font weights out of class names and makes them heavier for users who prefer bold text.
 * Weights are strings from "100" to "900", as React Native takes them.
 */
import type { FontWeightPreference } from '@/config/preferences';

const CLASS_WEIGHTS = {
  thin: '100',
  extralight: '200',
  light: '300',
  normal: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
  extrabold: '800',
  black: '900',
} as const;

export type FontWeight = (typeof CLASS_WEIGHTS)[keyof typeof CLASS_WEIGHTS] | 'normal' | 'bold';

const BOLDER: Readonly<Record<string, FontWeight>> = {
  '100': '300',
  '200': '400',
  '300': '400',
  '400': '500',
  '500': '600',
  '600': '700',
  '700': '700',
  '800': '700',
  '900': '700',
  bold: '700',
};

/**
 * The name must end at a space or at the end of the string, so a longer class that merely starts
 * like a weight is passed over.
 */
const WEIGHT_CLASS = new RegExp(
  `(?:^|[\\s:])font-(${Object.keys(CLASS_WEIGHTS).join('|')})(?!\\S)`,
  'g',
);

/** The weight of the last weight class: "font-medium dark:font-bold" gives "700". */
export function getFontWeightFromClassName(className: string | undefined): FontWeight | undefined {
  const name = [...(className ?? '').matchAll(WEIGHT_CLASS)].at(-1)?.[1];
  return name ? CLASS_WEIGHTS[name as keyof typeof CLASS_WEIGHTS] : undefined;
}

export function getFontWeightForPreference<Weight extends string | number | undefined>(
  weight: Weight,
  preference: FontWeightPreference,
): Weight | FontWeight {
  // "500" becomes "600". An absent weight or "normal" has no entry and becomes "500", as "400"
  // does.
  return preference === 'bold' ? (BOLDER[String(weight)] ?? '500') : weight;
}

export function getIconStrokeWidth(preference: FontWeightPreference): number {
  return preference === 'bold' ? 2 : 1.8;
}

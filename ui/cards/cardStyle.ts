/**
 * Holds the class strings for card surfaces. Elevated and filled give the same background, outline
 * adds no class of its own, and ghost takes the rounding away; each variant has the no-shadow
 * class in front.
 */
export type CardVariant = 'elevated' | 'filled' | 'outline' | 'ghost';

export const CARD_SHADOW_CLASS = 'shadow-none';
export const CARD_SURFACE_CLASS = `rounded-[16px] bg-brand-cancel-surface ${CARD_SHADOW_CLASS}`;
export const CARD_SURFACE_ALT_CLASS = `rounded-[16px] bg-brand-safety-card-surface ${CARD_SHADOW_CLASS}`;
export const CARD_ITEM_CLASS = `${CARD_SURFACE_CLASS} p-3`;

const VARIANT_CLASSES: Readonly<Record<CardVariant, string>> = {
  elevated: 'bg-brand-cancel-surface',
  filled: 'bg-brand-cancel-surface',
  outline: '',
  ghost: 'rounded-none',
};

export function cardStyle(variant: CardVariant): string {
  return `${CARD_SHADOW_CLASS} ${VARIANT_CLASSES[variant]}`;
}

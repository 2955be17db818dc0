export type ButtonVariant = 'solid' | 'outline' | 'gradient' | 'ghost';
export type ButtonIntent = 'brand' | 'neutral' | 'danger';
type ButtonLook = 'gradient' | 'surface' | 'danger' | 'text';

export function resolveButtonLook(variant: ButtonVariant, intent: ButtonIntent): ButtonLook {
  if (variant === 'gradient' || (variant === 'solid' && intent === 'brand')) return 'gradient';
  if (variant === 'outline' && intent === 'brand') return 'surface';
  if (variant === 'solid') return intent === 'danger' ? 'danger' : 'surface';
  return 'text';
}

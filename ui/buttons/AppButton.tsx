/*
 * Picks one of four looks from the variant and intent and hands it the remaining props. The
 * variant and size stop here: the look gets only the classes that follow from the size.
 */
import { cn } from '../toolkit/cn';
import { type AppButtonProps, resolveButtonLook } from './buttonLook';
import { GradientLook } from './GradientLook';
import { DangerLook, SurfaceLook, TextLook } from './plainLooks';

/** Grows with the text where the caller sets no height. */
const SIZE_CLASSES = { sm: 'min-h-[40px]', md: 'min-h-[50px]', lg: 'min-h-[56px]' };

const LOOKS = { gradient: GradientLook, surface: SurfaceLook, danger: DangerLook, text: TextLook };

export function AppButton(props: AppButtonProps) {
  const { variant = 'solid', intent = 'brand', size = 'md', className, ...rest } = props;
  const Look = LOOKS[resolveButtonLook(variant, intent)];
  // Matches `h-[40px]` but not `min-h-[40px]` or `active:h-4`, as only a space or the start may
  // come before the h.
  const hasOwnHeight = /(^|\s)h-/.test(className ?? '');
  return (
    <Look
      {...rest}
      intent={intent}
      className={cn('rounded-[12px]', !hasOwnHeight && SIZE_CLASSES[size], className)}
    />
  );
}

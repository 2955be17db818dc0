import { KeyboardStickyView } from '../toolkit/keyboard';
import { ScreenFooterButton, type ScreenFooterButtonProps } from './ScreenFooterButton';

/** The action bar of a screen that stays above the open keyboard. */
export function KeyboardStickyFooter(props: ScreenFooterButtonProps) {
  return (
    <KeyboardStickyView>
      <ScreenFooterButton {...props} />
    </KeyboardStickyView>
  );
}

import { createQueue } from '@/platform/queue/createQueue';
import { screenCapture } from '@/platform/screen-capture/screenCapture';

const PROTECTION_KEY = 'zant-sensitive-screen-capture';

let holders = 0;
let isPrevented = false;
const takeTurn = createQueue();

/** Screen capture stays blocked until every holder has given its lease back. */
export function holdCaptureLease(): () => void {
  holders += 1;
  applyWantedState();
  let isHeld = true;
  return () => {
    if (!isHeld) return;
    isHeld = false;
    holders -= 1;
    applyWantedState();
  };
}

/** One call after the other, each for what is wanted by then: a late "allow" never wins. */
function applyWantedState(): void {
  void takeTurn(async () => {
    const shouldPrevent = holders > 0;
    if (shouldPrevent === isPrevented) return;
    try {
      if (shouldPrevent) await screenCapture.prevent(PROTECTION_KEY);
      else await screenCapture.allow(PROTECTION_KEY);
      isPrevented = shouldPrevent;
    } catch {
      // A phone that cannot block capture still has to show the phrase; the next change tries again.
    }
  });
}

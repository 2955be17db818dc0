import type { AppState, AppStatus } from './types';

/** Phones put the app in front again only some moments after a prompt has closed. */
const RETURN_MS = 1000;

/**
 * Some phones take the app out of "active" while they ask for a fingerprint. That is no departure:
 * it is told only if the app is still away once the prompt has closed.
 */
export function overlookOwnPrompts(device: AppState) {
  const listeners = new Set<(status: AppStatus) => void>();
  let told = device.current();
  let openPrompts = 0;
  let isOverlooked = false;
  let returning: ReturnType<typeof setTimeout> | undefined;

  const tell = (status: AppStatus) => {
    told = status;
    for (const listener of [...listeners]) listener(status);
  };
  const tellOverlooked = () => {
    if (!isOverlooked || openPrompts > 0) return;
    isOverlooked = false;
    tell(device.current());
  };

  device.subscribe((status) => {
    const isActive = status === 'active';
    if (isOverlooked) isOverlooked = !isActive;
    else if (openPrompts > 0 && told === 'active' && !isActive) isOverlooked = true;
    else tell(status);
  });

  const appState: AppState = {
    current: () => (isOverlooked ? 'active' : device.current()),
    subscribe: (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };

  /** Runs one of the app's own fingerprint prompts. */
  async function duringOwnPrompt<T>(prompt: () => Promise<T>): Promise<T> {
    openPrompts += 1;
    try {
      return await prompt();
    } finally {
      openPrompts -= 1;
      clearTimeout(returning);
      if (isOverlooked) returning = setTimeout(tellOverlooked, RETURN_MS);
    }
  }
  return { appState, duringOwnPrompt };
}

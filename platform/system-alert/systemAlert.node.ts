import type { ShowSystemAlert, SystemAlertButton } from './types';

interface ShownAlert {
  title: string;
  message?: string;
  buttons: readonly SystemAlertButton[];
}

/** Every alert that was shown, the oldest first. */
export const shownAlerts: ShownAlert[] = [];

export const showSystemAlert: ShowSystemAlert = (title, message, buttons = []) => {
  shownAlerts.push({ title, message, buttons });
};

/** Presses a button of the newest alert. */
export function pressAlertButton(text: string): void {
  const button = shownAlerts.at(-1)?.buttons.find((candidate) => candidate.text === text);
  if (!button) throw new Error(`No alert offers "${text}"`);
  button.onPress?.();
}

export function resetSystemAlerts(): void {
  shownAlerts.length = 0;
}

import type { ShowSystemAlert, SystemAlertButton } from './types';

const colors = { default: '#6d5dfb', cancel: '#6b7280', destructive: '#dc2626' };

/** React Native's alert does nothing in a browser. */
export const showSystemAlert: ShowSystemAlert = (title, message, buttons) => {
  const dialog = document.createElement('dialog');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  dialog.style.cssText =
    'color-scheme: light dark; background: Canvas; color: CanvasText; max-width: 320px;' +
    'border: 0; border-radius: 16px; padding: 20px; font: 16px/1.4 system-ui, sans-serif;';

  const heading = document.createElement('strong');
  heading.textContent = title;
  dialog.append(heading);
  if (message) {
    const text = document.createElement('p');
    text.textContent = message;
    text.style.margin = '8px 0 0';
    dialog.append(text);
  }

  const choices: readonly SystemAlertButton[] = buttons?.length ? buttons : [{ text: 'OK' }];
  const press = (choice: SystemAlertButton) => {
    dialog.close();
    dialog.remove();
    choice.onPress?.();
  };
  const row = document.createElement('div');
  row.style.cssText = 'display: flex; justify-content: flex-end; gap: 8px; margin-top: 16px;';
  for (const choice of choices) {
    const button = document.createElement('button');
    button.textContent = choice.text;
    button.style.cssText =
      'border: 0; background: none; padding: 12px; font: inherit; font-weight: 600; cursor: pointer;' +
      `color: ${colors[choice.style ?? 'default']};`;
    button.addEventListener('click', () => press(choice));
    row.append(button);
  }
  dialog.append(row);

  // Escape answers with the cancel button; without one the alert waits for an answer.
  dialog.addEventListener('cancel', (event) => {
    event.preventDefault();
    const cancel = choices.find((choice) => choice.style === 'cancel');
    if (cancel) press(cancel);
  });
  document.body.append(dialog);
  dialog.showModal();
};

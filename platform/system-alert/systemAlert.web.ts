/*
 * Builds a modal dialog from DOM elements for each call, coloured through the app's CSS variables,
 * and shows it at once. A click and the Escape key go through the same press step, which takes the
 * dialog away and then runs the handler of the choice. Calls share no state, so a second alert
 * opens on top of the first.
 */
import type { ShowSystemAlert, SystemAlertButton } from './types';

/** The app's colours are variables of the view that it draws in. */
const color = (name: string) => `rgb(var(--color-${name}))`;

const buttonColors = {
  default: color('brand-accent'),
  cancel: color('fg-secondary'),
  destructive: color('error-500'),
};

const semibold = 'font-family: IBMPlexSans-SemiBold, system-ui, sans-serif; font-weight: 600;';

/** React Native's alert does nothing in a browser. */
export const showSystemAlert: ShowSystemAlert = (title, message, buttons) => {
  const dialog = document.createElement('dialog');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  dialog.style.cssText =
    `background: ${color('brand-cancel-surface')}; color: ${color('fg-primary')};` +
    'box-shadow: 0 0 0 100vmax rgb(0 0 0 / 0.6); box-sizing: border-box; width: 320px;' +
    'max-width: calc(100vw - 32px); border: 0; border-radius: 16px; padding: 20px;' +
    'font: 16px/1.4 IBMPlexSans-Regular, system-ui, sans-serif;';

  const heading = document.createElement('strong');
  heading.textContent = title;
  heading.style.cssText = semibold;
  dialog.append(heading);
  if (message) {
    const text = document.createElement('p');
    text.textContent = message;
    text.style.cssText = `margin: 8px 0 0; color: ${color('fg-secondary')};`;
    dialog.append(text);
  }

  // A missing list and an empty one both give a lone OK button without a handler, so the dialog
  // can still be closed.
  const choices: readonly SystemAlertButton[] = buttons?.length ? buttons : [{ text: 'OK' }];
  const press = (choice: SystemAlertButton) => {
    // The dialog is gone before the handler runs, so a handler that throws or shows another alert
    // leaves no old one behind.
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
      `border: 0; background: none; padding: 12px; font-size: inherit; ${semibold} cursor: pointer;` +
      `color: ${buttonColors[choice.style ?? 'default']};`;
    button.addEventListener('click', () => press(choice));
    row.append(button);
  }
  dialog.append(row);

  // Escape answers with the cancel button; without one the alert waits for an answer.
  dialog.addEventListener('cancel', (event) => {
    // Otherwise the browser would close the dialog by itself, with its element left in the
    // document and no handler called.
    event.preventDefault();
    const cancel = choices.find((choice) => choice.style === 'cancel');
    if (cancel) press(cancel);
  });
  // Comes before showModal, which throws for an element outside a document. The place also decides
  // which colour variables the dialog inherits.
  findAppView().append(dialog);
  dialog.showModal();
};

function findAppView(): Element {
  return document.querySelector('[style*="--color-fg-primary"]') ?? document.body;
}

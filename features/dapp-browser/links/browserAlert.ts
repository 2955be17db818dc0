/** What the browser asks or tells the user about a page. */
export interface BrowserAlert {
  title: string;
  message: string;
  cancelText?: string;
  confirmText?: string;
  onConfirm?: () => void;
  /** Also runs when another alert takes this one's place. */
  onCancel?: () => void;
}

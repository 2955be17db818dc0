/**
 * Describes an alert's buttons and the signature of the function showing it.
 */
export interface SystemAlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export type ShowSystemAlert = (
  title: string,
  message?: string,
  buttons?: readonly SystemAlertButton[],
) => void;

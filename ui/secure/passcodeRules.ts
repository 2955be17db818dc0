export const PASSCODE_MIN_LENGTH = 6;

/** True as soon as what is typed can no longer become the chosen passcode. */
export function isConfirmationWrong(chosen: string, confirmation: string): boolean {
  return !chosen.startsWith(confirmation);
}

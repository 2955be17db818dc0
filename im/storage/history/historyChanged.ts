/** The caller starts again from what is stored now. */
export function historyChanged(): Error {
  return new Error('IM_HISTORY_CHANGED');
}

/** The stock mode, which has no languages page of its own, opens it; neither is there yet. */
export function LanguageSettingsSheet(_props: { onClose: () => void }) {
  return null;
}

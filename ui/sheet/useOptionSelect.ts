import { useState } from 'react';

/** A tap on an option of an open sheet marks it until the sheet has closed, and reports it at once. */
export function useOptionSelect<Option>(isOpen: boolean, onSelect: (option: Option) => void) {
  const [selected, setSelected] = useState<Option | null>(null);
  if (!isOpen && selected !== null) setSelected(null);
  const handleSelect = (option: Option) => {
    if (!isOpen) return;
    setSelected(() => option);
    onSelect(option);
  };
  return { selected, handleSelect };
}

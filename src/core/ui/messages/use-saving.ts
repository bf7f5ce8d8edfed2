// Keeps an answer: the flow is busy meanwhile, and goes on only once it is kept.
import { useState } from 'react';
import { showSaveFailure } from './toast.tsx';

export function useSaving() {
  const [busy, setBusy] = useState(false);
  const save = async (change: () => Promise<unknown>, onSaved: () => void) => {
    setBusy(true);
    try {
      await change();
      onSaved();
    } catch (error) {
      showSaveFailure(error);
    }
    setBusy(false);
  };
  return { busy, save };
}

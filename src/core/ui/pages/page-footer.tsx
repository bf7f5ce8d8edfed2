// What a page decides stays at its foot, on the page's own ground. Within a guided flow the flow's colour shows through.
import type { ReactNode } from 'react';
import { keepClear } from '../messages/keep-clear.ts';
import { useAccentTone } from '../theme/accent-tone.tsx';

export function PageFooter({ children }: { children: ReactNode }) {
  const isInFlow = useAccentTone();
  return (
    <div
      className={`sticky bottom-0 z-10 flex flex-col gap-8 pt-8 pb-safe-16 ${isInFlow ? '' : '-mx-16 bg-background px-16'}`}
      ref={keepClear}
    >
      {children}
    </div>
  );
}

// On wide windows the app stands in a centred column over a tinted backdrop; the sign-in pages fill the window.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { currentPageProvider } from '#core/navigation/navigator.ts';

export function WideScreenFrame({ children }: { children: ReactNode }) {
  const framed = !useAtomValue(currentPageProvider)?.path.startsWith('/auth');
  const frame = 'max-w-[1050px] shadow-[0_0_32px_rgb(0_0_0/0.07)] dark:shadow-[0_0_32px_rgb(0_0_0/0.45)]';
  return (
    <div className="h-dvh bg-surface-muted">
      <div className={`@container relative mx-auto h-full overflow-hidden bg-background ${framed ? frame : ''}`}>
        {children}
      </div>
    </div>
  );
}

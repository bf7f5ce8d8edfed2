// On wide windows the app stands in a centred column over a tinted backdrop; the sign-in pages fill the window. A phone
// held sideways keeps the app out from under its camera.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { currentPageProvider } from '#core/navigation/navigator.ts';

export function WideScreenFrame({ children }: { children: ReactNode }) {
  const framed = !useAtomValue(currentPageProvider)?.path.startsWith('/auth');
  const besideCamera = 'pr-[env(safe-area-inset-right)] pl-[env(safe-area-inset-left)]';
  const frame =
    'max-w-[1050px] min-[1051px]:shadow-[0_0_32px_rgb(0_0_0/0.07)] dark:min-[1051px]:shadow-[0_0_32px_rgb(0_0_0/0.45)]';
  return (
    <div className={`h-dvh bg-background min-[1051px]:bg-surface-muted ${framed ? besideCamera : ''}`}>
      <div className={`@container/screen relative mx-auto h-full overflow-hidden bg-background ${framed ? frame : ''}`}>
        {children}
      </div>
    </div>
  );
}

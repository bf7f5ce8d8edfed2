// The pages on which home is arranged show nothing to change before the arrangement is known: an edit of the usual one
// would destroy what the person made on another phone.
import { useAtomValue, useSetAtom } from 'jotai';
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { isLayoutKnownProvider } from '../../store/cards.ts';
import { homeLayout } from '../../store/layout.ts';

export function LayoutPageContent({ children }: { children: ReactNode }) {
  const t = useTexts();
  const { error } = useAtomValue(homeLayout.provider);
  const ask = useSetAtom(homeLayout.provider);
  const isKnown = useAtomValue(isLayoutKnownProvider);
  if (error) {
    return (
      <ErrorStateView
        kind={error.kind === 'network' ? 'network' : 'server'}
        message={t(
          'چیدمان خانه‌ات هنوز به این گوشی نرسیده است. تا آن‌وقت چیزی عوض نمی‌شود.',
          'Your home layout has not reached this phone yet. Nothing changes until then.',
          'لم يصل تخطيط صفحتك الرئيسية إلى هذا الهاتف بعد. لن يتغير شيء حتى ذلك الحين.',
        )}
        onRetry={() => void ask('now')}
      />
    );
  }
  if (!isKnown) return <LoadingSkeleton blocks={1} padding="none" rowsPerBlock={6} />;
  return <div className="flex flex-col gap-12">{children}</div>;
}

export const MoveHint = ({ text }: { text: string }) => (
  <p className="flex items-center gap-8 text-caption text-text-muted">
    <Icon name="drag_indicator" size={18} />
    {text}
  </p>
);

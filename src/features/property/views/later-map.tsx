// A map within a page. Its code comes with the first one, and the page does without where it cannot be fetched.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { onlineProvider } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';

const load = () => import('./map/maps.ts');
type Maps = Awaited<ReturnType<typeof load>>;

export interface LaterMapProps {
  /** In px, until the map is there. */
  height: number;
  children: (maps: Maps) => ReactNode;
}

export function LaterMap({ height, children }: LaterMapProps) {
  const t = useTexts();
  const online = useAtomValue(onlineProvider);
  const [code, setCode] = useState<Maps | 'missing'>();
  const isHere = typeof code === 'object';
  // biome-ignore lint/correctness/useExhaustiveDependencies: with the network comes what is missing
  useEffect(() => {
    if (isHere) return;
    let isLeft = false;
    const arrive = (next: Maps | 'missing') => isLeft || setCode(next);
    load().then(arrive, () => arrive('missing'));
    return () => {
      isLeft = true;
    };
  }, [isHere, online]);
  if (isHere) return children(code);
  if (!code) return <SkeletonBar height={height} radius={20} />;
  return (
    <div className="rounded-20 border border-border bg-surface">
      <EmptyNotice
        message={t(
          'نقشه بار اول به اینترنت نیاز دارد.',
          'The map needs the internet the first time.',
          'تحتاج الخريطة إلى الإنترنت في المرة الأولى.',
        )}
        title={t('نقشه هنوز اینجا نیست', 'No map yet', 'الخريطة ليست هنا بعد')}
      />
    </div>
  );
}

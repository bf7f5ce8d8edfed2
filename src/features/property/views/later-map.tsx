// A map within a page. Its code comes with the first one, and the page does without where it cannot be fetched.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { onlineProvider } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';

type Maps = typeof import('./map/maps.ts');

/** Whether the built code, which is named after its source, lies on this phone. */
async function isKept() {
  for (const name of await caches.keys()) {
    const files = await (await caches.open(name)).keys();
    if (files.some(({ url }) => url.includes('/assets/maps-'))) return true;
  }
  return false;
}

/** Browsers ask no second time for a script that did not come, so it is asked for only where it can. */
async function load(online: boolean): Promise<Maps | 'missing'> {
  return online || (await isKept()) ? import('./map/maps.ts') : 'missing';
}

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
  useEffect(() => {
    if (isHere) return;
    let isLeft = false;
    const arrive = (next: Maps | 'missing') => isLeft || setCode(next);
    load(online).then(arrive, () => arrive('missing'));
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

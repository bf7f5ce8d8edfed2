// The person's own picture with the ring of their rank, which leads to the page of the rank.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { rankNames } from '#core/model/rank.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { RankRing } from '#core/ui/rank/rank-ring.tsx';
import { currentRankProvider } from './rank.ts';

export interface RankedPictureProps {
  radius: number;
  ground?: string;
  children: ReactNode;
}

export function RankedPicture({ radius, ground, children }: RankedPictureProps) {
  const t = useTexts();
  const rank = useAtomValue(currentRankProvider);
  if (!rank) return children;
  const name = t(...rankNames[rank]);
  return (
    <RankRing
      ground={ground}
      medal={(badge) => (
        <Button
          aria-label={t(`درجه‌ی وارنو: ${name}`, `Varnu rank: ${name}`, `درجة وارنو: ${name}`)}
          // Its target grows away from the picture, which leads elsewhere.
          className="relative block rounded-full after:absolute after:-top-14 after:-right-2 after:-bottom-2 after:-left-14 data-pressed:opacity-80"
          onPress={() => void pushRoute('/app/eshterak/karnameh/rank')}
        >
          {badge}
        </Button>
      )}
      radius={radius}
      rank={rank}
    >
      {children}
    </RankRing>
  );
}

// The cards one below the other, two small ones side by side, and what home itself puts between them.
import { useSetAtom } from 'jotai';
import { Fragment, type ReactNode, useEffect, useRef } from 'react';
import type { PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { SyncBanner } from '#features/sync-centre/index.ts';
import { rowsOf } from '../logic/arrangement.ts';
import { homeSightProvider } from '../store/cards.ts';
import { picturesProvider } from '../store/pictures.ts';
import { Pictured, takePictures } from './pictured.tsx';
import { PlacedCardView } from './placed-card.tsx';

interface CardGridProps {
  cards: readonly PlacedCard[];
  /** What home itself has to say. */
  intro: ReactNode;
  /** Who knows the app reads first how much there is; questions come after it. */
  isIntroFirst: boolean;
}

const strips = ['varnu_stories', 'ticker'];
const figures = ['balance', 'pulse'];

/** Two columns, also for one card; a single one where they would be too narrow for the text. */
const halves = 'grid grid-cols-[repeat(auto-fill,minmax(max(9rem,50%-0.5rem),1fr))] gap-12';

export function CardGrid({ cards, intro, isIntroFirst }: CardGridProps) {
  const rows = rowsOf(cards);
  const above = isIntroFirst ? strips : [...strips, ...figures];
  const firstBelow = rows.findIndex((row) => !row.every(({ key }) => above.includes(key)));
  const introPlace = firstBelow < 0 ? rows.length : firstBelow;
  const hasTransactions = cards.some(({ key }) => key === 'transactions');
  const head = <Pictured name="intro">{intro}</Pictured>;
  return (
    <div className="flex flex-col gap-20" ref={useRemembered(cards)}>
      {rows.map((row, index) => (
        <Fragment key={row[0]!.id}>
          {index === introPlace && head}
          {row[0]!.key === 'transactions' && <SyncBanner />}
          <div className={row[0]!.size === 'small' ? halves : ''}>
            {row.map((card) => (
              <div className="min-w-0" data-card={card.id} key={card.id}>
                <Pictured name={card.id}>
                  <PlacedCardView card={card} />
                </Pictured>
              </div>
            ))}
          </div>
        </Fragment>
      ))}
      {introPlace === rows.length && head}
      {!hasTransactions && <SyncBanner />}
    </div>
  );
}

/** The lists have come and the cards have found their heights. */
const settled = 3000;

/** The next start begins with what is seen now. */
function useRemembered(cards: readonly PlacedCard[]) {
  const grid = useRef<HTMLDivElement>(null);
  const remember = useSetAtom(homeSightProvider);
  const keepPictures = useSetAtom(picturesProvider);
  useEffect(() => {
    const look = () => {
      // Another page may have come a moment ago.
      if (!grid.current?.offsetHeight) return;
      const places = grid.current.querySelectorAll<HTMLElement>('[data-card]');
      const heights = Object.fromEntries([...places].map(({ dataset, offsetHeight }) => [dataset.card!, offsetHeight]));
      remember({ cards, heights });
      keepPictures(takePictures(grid.current, appStore().get(picturesProvider)));
    };
    const timer = setTimeout(look, settled);
    const leave = () => document.visibilityState === 'hidden' && look();
    document.addEventListener('visibilitychange', leave);
    return () => {
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', leave);
    };
  }, [cards, remember, keepPictures]);
  return grid;
}

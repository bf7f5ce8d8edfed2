// The upper part of the page: the sums of everything owned, and what they say.
import { useAtomValue } from 'jotai';
import type { AssetKind } from '#core/model/enums.ts';
import { portfolioProvider } from '#core/money/assets.ts';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { completenessOf } from '../../logic/completeness.ts';
import { changesProvider } from '../../store/worth.ts';
import { CompositionCard } from './composition-card.tsx';
import { HeadlineLine } from './headline-line.tsx';
import { ProfitCard } from './profit-card.tsx';
import { RiskMixCard } from './risk-mix-card.tsx';
import { ValueCard } from './value-card.tsx';

/**
 * Stacks the summary cards above the list of assets. Portfolio and changes are read here and
 * handed down, while the composition and risk cards take no figures from here. A tap on a kind in
 * the composition card is passed up through onKind.
 */
export function PortfolioSections({ onKind }: { onKind: (kind: AssetKind) => void }) {
  const portfolio = useAtomValue(portfolioProvider);
  const changes = useAtomValue(changesProvider);
  // Both must have arrived before anything is drawn, so no card has to handle a missing portfolio
  // or missing changes.
  if (!portfolio || !changes) return null;
  // Worked out once and shared by three of the cards, so they agree on what is incomplete.
  const completeness = completenessOf(portfolio);
  return (
    <div className="flex flex-col gap-12 pb-20">
      <TourTarget stepKey="daraei.page.summary">
        <ValueCard changes={changes} completeness={completeness} portfolio={portfolio} />
      </TourTarget>
      <HeadlineLine changes={changes} completeness={completeness} portfolio={portfolio} />
      <TourTarget stepKey="daraei.page.composition">
        <CompositionCard onKind={onKind} />
      </TourTarget>
      <RiskMixCard />
      <ProfitCard completeness={completeness} portfolio={portfolio} />
    </div>
  );
}

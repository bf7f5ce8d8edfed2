// Transactions of one title lie in several categories; offers to bring them together.

import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { type ScatteredTitleProposal, sourcesOf } from '../../logic/suggest/tidy.ts';

export interface ScatteredTitleProposalCardProps {
  proposal: ScatteredTitleProposal;
  /**
   * Left out by the tidy-up screen while a move is being saved, so that a second one cannot be
   * started from a card.
   */
  onReview?: () => void;
}

/**
 * Presents one proposal without changing anything itself; the button only calls onReview, and the
 * screen around it opens the sheet and saves.
 */
export function ScatteredTitleProposalCard({ proposal, onReview }: ScatteredTitleProposalCardProps) {
  const t = useTexts();
  const language = useLanguage();
  // Ties the button to the heading through ActsOn: several cards carry a button with the same
  // label, and the title says which one it belongs to.
  const titleId = useId();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // With a count of 7 and 2 transactions in toMove, the sentence says that 7 are in the named
  // category and 2 are filed elsewhere.
  const [home, away] = [proposal.count, proposal.toMove.length];
  // The tidy-up screen passes only proposals whose category is in this map; any other caller has
  // to do the same, or the sentence has no name to show.
  const name = categoriesById.get(proposal.categoryId)?.name;
  // Pairs of a category name and a number, one chip each. The name is also the React key, and the
  // last argument supplies the word for transactions without a category.
  const sources = sourcesOf(proposal, categoriesById, t('بی‌دسته', 'Uncategorised', 'بلا فئة'));
  return (
    <AppCard id={`tidy-proposal-${proposal.key}`} padding="flex flex-col gap-10 p-16">
      <h3 className="line-clamp-2 text-body-large font-extrabold" id={titleId}>
        {t(`«${proposal.title}»`, `“${proposal.title}”`, `«${proposal.title}»`)}
      </h3>
      <p className="text-body">
        {t(
          `${home} تاش توی «${name}» هستن، ولی ${away} تاش جای دیگه ثبت شده.`,
          `${home} are in “${name}”, but ${away} are filed elsewhere.`,
          `${home} منها في «${name}»، لكن ${away} مسجلة في مكان آخر.`,
        )}
      </p>
      <p className="flex flex-wrap items-center gap-6 text-caption text-text-secondary">
        {t('الان توی:', 'Now in:', 'حاليًا في:')}
        {sources.map(([source, count]) => (
          <StatusChip key={source} label={`${source} · ${formatNumber(count, { language })}`} variant="primary" />
        ))}
      </p>
      <ActsOn value={titleId}>
        <div>
          <AppButton
            icon="checklist"
            id={`tidy-proposal-go-${proposal.key}`}
            label={t('ببین و جابه‌جا کن', 'Review and move', 'راجع وانقل')}
            onPress={onReview}
            variant="outline"
          />
        </div>
      </ActsOn>
    </AppCard>
  );
}

// Two minutes to put the transactions in order: what lies in no telling category, and titles that are scattered.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { showSaveFailure, showToast } from '#core/ui/messages/toast.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import type { ScatteredTitleProposal, TidyQueueEntry } from '../../logic/suggest/tidy.ts';
import { bulkCategorize, tidyFindingsProvider } from '../../store/tidy.ts';
import { showBulkMoveSheet } from './bulk-move-sheet.tsx';
import { showGuidedTidyUp, useTidyDoneText } from './guided-tidy.tsx';
import { ScatteredTitleProposalCard } from './scattered-title-proposal-card.tsx';
import { UncategorisedQueueCard } from './uncategorised-queue-card.tsx';

/**
 * Draws the heading at once and the findings when they are there. TidyFindings is mounted only
 * with findings present, so its own state starts then and is lost if they ever become empty again.
 */
export function TidyUpScreen() {
  const t = useTexts();
  const findings = useAtomValue(tidyFindingsProvider);
  return (
    <div className="px-16 pb-safe-24">
      <PageTopBar
        fallbackRoute="/app/transactions"
        showBack
        title={t('۲ دقیقه مرتب‌سازی', '2-minute tidy-up', 'ترتيب في دقيقتين')}
      />
      <p className="pb-16 text-body text-text-muted">
        {t(
          'دسته‌ی درست یعنی گزارش و بودجه‌ی درست. این‌ها چیزهاییه که وارنو پیدا کرده:',
          'The right category means the right reports and budgets. Here is what Varnu found:',
          'الفئة الصحيحة تعني تقارير وميزانيات صحيحة. هذا ما وجده وارنو:',
        )}
      </p>
      {findings ? <TidyFindings {...findings} /> : <LoadingSkeleton padding="none" />}
    </div>
  );
}

/**
 * Applied after filtering, so when one of six proposals is settled, the sixth moves up into view.
 */
const mostProposals = 5;

interface TidyFindingsProps {
  queue: readonly TidyQueueEntry[];
  proposals: readonly ScatteredTitleProposal[];
}

/**
 * Keeps the tally of one visit. Both ways of sorting, the guided flow and the bulk move, add to
 * sorted, and the text shown once the queue is empty is built from it.
 */
function TidyFindings({ queue, proposals: found }: TidyFindingsProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  // Whatever the person left where it was shall stay there.
  const [settled, setSettled] = useState<readonly string[]>([]);
  // Two conditions: the target category must be known, which review and the card's sentence depend
  // on, and the proposal must not have been handled during this visit.
  const proposals = found.filter(({ key, categoryId }) => categoriesById.has(categoryId) && !settled.includes(key));
  const [sorted, setSorted] = useState(0);
  const [busy, setBusy] = useState(false);
  // Computed on every render although it is shown only with an empty queue, because it is a hook
  // and may not sit in the branch below.
  const doneText = useTidyDoneText(sorted);

  // Runs one proposal from the sheet to the toast: the person picks the transactions, they are
  // moved, then the tally and the settled list are updated. Those two change only after a
  // successful move, so a failed proposal stays on offer.
  const review = async ({ key, categoryId, toMove }: ScatteredTitleProposal) => {
    // The assertion holds because only proposals that passed the filter above get a card, and that
    // filter has checked the same map for this category.
    const ids = await showBulkMoveSheet(categoriesById.get(categoryId)!, toMove);
    // Covers a sheet that returns nothing as well as one that returns an empty selection. The
    // proposal is not settled then and remains in the list.
    if (!ids?.length) return;
    setBusy(true);
    try {
      const moved = await bulkCategorize(ids, categoryId);
      // Uses the number the store reports, not ids.length. The update works on the held value
      // because time has passed since this function began: 3 from the guided flow and 4 moved here
      // make 7.
      setSorted((held) => held + moved);
      // The whole proposal is settled even if only some of its transactions were picked; otherwise
      // the ones left out on purpose would be offered again straight away.
      setSettled((held) => [...held, key]);
      showToast({
        kind: 'success',
        title: t(`${moved} تراکنش جابه‌جا شد`, `${moved} transactions moved`, `نُقلت ${moved} معاملة`),
      });
    } catch (error) {
      showSaveFailure(error);
    } finally {
      // Runs after success and failure alike, giving the cards their onReview back.
      setBusy(false);
    }
  };
  return (
    <div className="capped-growth flex flex-col gap-16">
      {queue.length > 0 ? (
        <UncategorisedQueueCard
          onStart={async () => {
            // Resolves when the flow is over, with 0 if nothing was applied, so the addition below
            // needs no check.
            const count = await showGuidedTidyUp();
            setSorted((held) => held + count);
          }}
          queue={queue}
        />
      ) : (
        <FirstFetch loading={false}>
          <AppCard id="tidy-queue-done">
            <p className="flex items-center gap-12 text-body-large font-bold">
              <Icon className="text-success" name="check_circle" />
              {doneText}
            </p>
          </AppCard>
        </FirstFetch>
      )}
      {proposals.length > 0 && (
        <section className="flex flex-col gap-10">
          <SectionHeading
            detail={t(
              'تراکنش‌هایی با یه عنوان که توی دسته‌های مختلف ثبت شدن؛ می‌تونی یک‌جا جمعشون کنی.',
              'Transactions with the same title filed under different categories; you can bring them together.',
              'معاملات بالعنوان نفسه في فئات مختلفة؛ يمكنك جمعها.',
            )}
            title={t('تراکنش‌های هم‌عنوانِ پراکنده', 'Same title, scattered categories', 'عنوان واحد وفئات متفرقة')}
          />
          {proposals.slice(0, mostProposals).map((proposal) => (
            <ScatteredTitleProposalCard
              key={proposal.key}
              onReview={busy ? undefined : () => void review(proposal)}
              proposal={proposal}
            />
          ))}
        </section>
      )}
    </div>
  );
}

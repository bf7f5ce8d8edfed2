// Leads through transactions that lie in no telling category, one at a time; at the end all choices are applied at once.
import { useAtomValue, useSetAtom } from 'jotai';
import { type ReactNode, useState } from 'react';
import { suggestSourceCodes } from '#core/model/enums.ts';
import { candidatesOf } from '#core/model/filing/suggest-category.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { FlowEnd, FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { FlowPage, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { PageLoader } from '#core/ui/pages/page-loader.tsx';
import { SceneHero } from '#core/ui/scenes/scene-hero.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { categoriesByIdProvider, showCategoryPicker } from '#features/categories/index.ts';
import type { TidyQueueEntry } from '../../logic/suggest/tidy.ts';
import { bulkCategorize, declinedTidyProvider, tidyFindingsProvider } from '../../store/tidy.ts';

/** Completes with the number of transactions that were sorted. */
export async function showGuidedTidyUp(): Promise<number> {
  // Stays 0 when the person closes the flow before applying, so callers can add the result to a
  // running total without checking how it ended.
  let sorted = 0;
  // The function waits here for the flow's own promise, because sorted gets its final value from a
  // callback inside the flow and must not be read earlier.
  await showGuidedFlow((close) => (
    <GuidedTidy
      onClose={close}
      onSorted={(count) => {
        // Assigned, not added: the review page reports the full number of choices once, after
        // every group has been written.
        sorted = count;
      }}
    />
  ));
  return sorted;
}

interface GuidedTidyProps {
  /**
   * Called with the number of choices once they have all been applied; not called when everything
   * was skipped or the flow was closed early.
   */
  onSorted: (count: number) => void;
  onClose: () => void;
}

/**
 * Holds the flow on a loading page until the findings arrive, then hands TidySteps a queue that no
 * longer follows the store. The spread of props passes both callbacks through unchanged.
 */
function GuidedTidy(props: GuidedTidyProps) {
  const findings = useAtomValue(tidyFindingsProvider);
  // The queue is made once: what is sorted meanwhile must not pull it from under the person.
  const [queue, setQueue] = useState(findings?.queue);
  // Covers findings that were still missing at the first render. Setting state while rendering
  // makes React render again at once, and the check on queue stops this from repeating: after the
  // first arrival, later findings are ignored.
  if (!queue && findings) setQueue(findings.queue);
  if (queue) return <TidySteps {...props} queue={queue} />;
  return (
    <GuidedFlowFrame color={lightColors.info} onClose={props.onClose} pageKey="loading" stepCount={1} stepIndex={0}>
      <PageLoader />
    </GuidedFlowFrame>
  );
}

/** The chosen category of each transaction, in the order of the choices. */
type Choices = ReadonlyMap<string, string>;

/**
 * Derives the page from index, choices and applied instead of storing a stage. With a queue of
 * three, index 0 to 2 asks about an entry; at index 3 there is no entry, so the review comes if at
 * least one category was chosen, otherwise the done page. After a successful apply, the done page
 * replaces the review.
 */
function TidySteps({ queue, onSorted, onClose }: GuidedTidyProps & { queue: readonly TidyQueueEntry[] }) {
  const decline = useSetAtom(declinedTidyProvider);
  const [index, setIndex] = useState(0);
  // Choices live only in this state until the review page writes them. Leaving the flow earlier
  // writes no category at all, not even for the entries already answered.
  const [choices, setChoices] = useState<Choices>(new Map());
  // Needed because choices stays filled after applying: it supplies the count on the done page, so
  // its size alone could not tell the review from the end.
  const [applied, setApplied] = useState(false);
  // Undefined once index has moved past the last entry, and from the start with an empty queue;
  // the pages below are chosen by this.
  const entry = queue[index];
  const isReview = !entry && choices.size > 0 && !applied;
  // Declines the entry now on screen. On the review and done pages there is no entry, so closing
  // from there declines nothing.
  const setAside = () => entry && decline(entry.transaction.id);
  return (
    <GuidedFlowFrame
      color={entry || isReview ? lightColors.info : lightColors.success}
      onClose={() => {
        // Closing in the middle of a question counts as skipping that one entry. The entries after
        // it are not declined.
        setAside();
        onClose();
      }}
      pageKey={entry?.transaction.id ?? (isReview ? 'review' : 'done')}
      stepCount={queue.length > 0 ? queue.length + 1 : 1}
      stepIndex={index}
    >
      {entry ? (
        <ItemPage
          entry={entry}
          onChosen={(categoryId) => {
            // A new Map is needed because React compares by reference and would not see a change
            // made inside the old one. Map.set returns the map, so the copy with the added choice
            // goes straight into the state.
            setChoices(new Map(choices).set(entry.transaction.id, categoryId));
            setIndex(index + 1);
          }}
          onSkipped={() => {
            // A skip is passed to the store at once, unlike a choice, which waits for the review.
            // The entry gets no place in choices and so doesn't appear in the review list.
            setAside();
            setIndex(index + 1);
          }}
        />
      ) : isReview ? (
        <ReviewPage
          choices={choices}
          onApplied={() => {
            // Reports to showGuidedTidyUp before the done page appears, so the count is right
            // however the person leaves from there.
            onSorted(choices.size);
            setApplied(true);
          }}
          onLater={onClose}
          queue={queue}
        />
      ) : (
        <DonePage count={choices.size} onClose={onClose} />
      )}
    </GuidedFlowFrame>
  );
}

interface ItemPageProps {
  entry: TidyQueueEntry;
  onChosen: (categoryId: string) => void;
  onSkipped: () => void;
}

/**
 * Asks about a single transaction. The suggestion buttons and the full picker both end in choose,
 * so the telemetry and the hand-over to TidySteps are the same for both ways; skipping goes around
 * it.
 */
function ItemPage({ entry: { transaction, suggestion }, onChosen, onSkipped }: ItemPageProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const money = useMoney();
  const { categoryId, transactionType, mablagh, currencyId } = transaction;
  // Ids that are not among the known categories are dropped, so each button has a name to show. If
  // nothing is left, the row of buttons disappears and the picker button becomes the primary one.
  const candidates = candidatesOf(suggestion)
    .map((id) => categoriesById.get(id))
    .filter((category) => category !== undefined);
  // A transaction without a category and one whose category is not in the map read the same here:
  // uncategorised.
  const now = categoriesById.get(categoryId ?? '')?.name ?? t('بی‌دسته', 'Uncategorised', 'بلا فئة');

  const choose = (chosen: string) => {
    // The yardstick is the first ranked id, not the first button. If that id has no known
    // category, its button is missing, and pressing any of the others counts as a change.
    const top = suggestion.rankedCategoryIds[0];
    // Without a ranked suggestion there was nothing to accept or change, so no event is sent; the
    // choice itself still goes on.
    if (top) {
      trackEvent(chosen === top ? 'category_suggest_accepted' : 'category_suggest_changed', {
        confidence: suggestion.confidence,
        source: suggestSourceCodes[suggestion.source],
        surface: 'tidy_guided',
      });
    }
    onChosen(chosen);
  };
  const pick = async () => {
    const picked = await showCategoryPicker({
      type: transactionType,
      selectedId: categoryId,
      suggestedIds: suggestion.rankedCategoryIds,
    });
    // A picker that ends without a category leaves the page as it is, so the person can still
    // press a suggestion or skip.
    if (picked) choose(picked);
  };
  return (
    <FlowPage
      body={t(
        'وارنو یه دسته پیشنهاد می‌ده؛ تأیید کن یا دسته‌ی دیگه‌ای انتخاب کن.',
        'Varnu suggests a category; confirm it or pick another.',
        'وارنو يقترح فئة؛ أكّدها أو اختر فئة أخرى.',
      )}
      footer={
        <ButtonPair
          first={
            <AppButton
              fullWidth
              label={t('یه دسته‌ی دیگه', 'Another category', 'فئة أخرى')}
              onPress={() => void pick()}
              variant={candidates.length > 0 ? 'outline' : 'primary'}
            />
          }
          second={<AppButton fullWidth label={t('رد شو', 'Skip', 'تخطَّ')} onPress={onSkipped} variant="ghost" />}
        />
      }
      hero={<SceneHero icon="category" scene={{ name: 'untagged', share: 0.2 }} />}
      title={t('این یکی رو مرتب کن', 'Sort this one out', 'رتّب هذه')}
    >
      <SurfaceCard padding="flex flex-col items-center gap-4 p-16">
        <p className="text-title font-extrabold">
          <TitleOf title={transaction.description} />
        </p>
        <Amount className="text-body-large" text={money.own(mablagh, currencyId)} />
        <p className="text-caption opacity-75">
          {t(`الان توی «${now}» ثبت شده`, `Currently in “${now}”`, `حاليًا في «${now}»`)}
        </p>
      </SurfaceCard>
      {candidates.length > 0 && (
        <div className="flex flex-col items-center gap-10">
          <p className="text-caption opacity-80">
            {t('پیشنهادِ وارنو — بزن تا ثبت بشه:', 'Varnu suggests — tap to file it:', 'اقتراح وارنو — اضغط للتسجيل:')}
          </p>
          <div className="flex flex-wrap justify-center gap-8">
            {candidates.map(({ id, name }, index) => (
              <AppButton
                icon={index === 0 ? 'auto_awesome' : 'category'}
                id={`gf-tidy-chip-${index}`}
                key={id}
                label={name}
                onPress={() => choose(id)}
                size="sm"
                variant={index === 0 ? 'primary' : 'light'}
              />
            ))}
          </div>
        </div>
      )}
    </FlowPage>
  );
}

interface ReviewPageProps {
  queue: readonly TidyQueueEntry[];
  choices: Choices;
  onApplied: () => void;
  onLater: () => void;
}

/**
 * Shows what was chosen and writes it on confirmation. The list is drawn by filtering the queue,
 * so it keeps the order of the queue and leaves out skipped entries.
 */
function ReviewPage({ queue, choices, onApplied, onLater }: ReviewPageProps) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const [busy, setBusy] = useState(false);
  const count = choices.size;
  // Writes all choices and moves on only when every write has succeeded.
  const apply = async () => {
    // Stays set after success, because onApplied makes TidySteps replace this page; only the
    // failure path resets it.
    setBusy(true);
    try {
      // Grouping by the chosen category needs one call per category instead of one per
      // transaction. Choices a→food, b→taxi, c→food give the groups food with a and c, and taxi
      // with b: two calls. Each member of a group is still an [id, category] pair, hence the map
      // to ids below.
      for (const [categoryId, chosen] of Map.groupBy(choices, ([, categoryId]) => categoryId)) {
        // The groups are written one after the other. A rejection ends the loop, so the remaining
        // groups are not sent and onApplied does not run.
        await bulkCategorize(
          chosen.map(([id]) => id),
          categoryId,
        );
      }
      onApplied();
    } catch (error) {
      // Unlocks the page after a failure. The choices belong to TidySteps and are still there, so
      // pressing apply again goes through all groups once more.
      setBusy(false);
      showSaveFailure(error);
    }
  };
  return (
    <FlowQuestion
      busy={busy}
      icon="checklist"
      scene={{ name: 'categorySuggest', share: 0.2 }}
      label={t(`اعمالِ ${count} تغییر`, `Apply ${count} changes`, `تطبيق ${count} تغييرات`)}
      onAnswer={() => void apply()}
      onOther={onLater}
      title={t(`${count} تراکنش مرتب می‌شه`, `${count} transactions will be sorted`, `سيتم ترتيب ${count} معاملة`)}
    >
      <SurfaceCard padding="px-12 py-4">
        <ul className="flex flex-col">
          {queue
            .filter(({ transaction }) => choices.has(transaction.id))
            .map(({ transaction: { id, description } }) => (
              <li className="flex items-center justify-between gap-12 py-8" id={`gf-tidy-review-${id}`} key={id}>
                <span className="min-w-0 truncate">
                  <TitleOf title={description} />
                </span>
                <span className="shrink-0 font-bold">{categoriesById.get(choices.get(id)!)?.name}</span>
              </li>
            ))}
        </ul>
      </SurfaceCard>
    </FlowQuestion>
  );
}

/**
 * Reached after applying, and also with a count of 0 when the queue was empty or each entry was
 * skipped; the body text tells the two apart.
 */
function DonePage({ count, onClose }: { count: number; onClose: () => void }) {
  const t = useTexts();
  return (
    <FlowEnd body={useTidyDoneText(count)} onClose={onClose} title={t('مرتب شد!', 'All sorted!', 'تم الترتيب!')} />
  );
}

/**
 * Shared with TidyUpScreen, which passes the total of its visit instead of that of one run. It
 * calls a hook, so it must itself be called on every render and not inside a condition.
 */
export function useTidyDoneText(count: number): string {
  const t = useTexts();
  return count > 0
    ? t(`عالی! ${count} تراکنش مرتب شد.`, `Nice! ${count} transactions sorted.`, `رائع! رُتبت ${count} معاملة.`)
    : t('همه‌چیز مرتبه — چیزی برای مرتب‌کردن نمونده.', 'All tidy — nothing left to sort.', 'كل شيء مرتب — لا شيء متبقٍ.');
}

export function TitleOf({ title }: { title: string | null }): ReactNode {
  const t = useTexts();
  // The operator is || and not ??, because a title of nothing but spaces becomes an empty string
  // after trimming and must also fall back to the placeholder.
  return title?.trim() || t('بی‌عنوان', 'Untitled', 'بلا عنوان');
}

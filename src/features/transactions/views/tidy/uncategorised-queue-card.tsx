// How many transactions lie in no telling category, the first of them, and the way to sort them.
import { useAtomValue } from 'jotai';
import { Amount, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import type { TidyQueueEntry } from '../../logic/suggest/tidy.ts';
import { miscTransactionCountProvider } from '../../store/tidy.ts';
import { TitleOf } from './guided-tidy.tsx';

export interface UncategorisedQueueCardProps {
  queue: readonly TidyQueueEntry[];
  /**
   * Called by the start button; each place that shows the card decides what happens with the
   * result of the flow.
   */
  onStart: () => void;
}

/**
 * Limits the preview rows and is also what the remaining number is counted from, so the two always
 * change together.
 */
const shownEntries = 3;

/**
 * Previews the queue and offers the start. It expects a queue that isn't empty: both places that
 * use it check the length first and show something else, or nothing, in that case.
 */
export function UncategorisedQueueCard({ queue, onStart }: UncategorisedQueueCardProps) {
  const t = useTexts();
  // They are asked about a few at a time.
  const count = Math.max(useAtomValue(miscTransactionCountProvider), queue.length);
  // With a count of 40 and three rows shown, the last line says 37 more. With a count of 2 this is
  // -1, which is why the line depends on hidden > 0 and not on hidden being other than 0.
  const hidden = count - shownEntries;
  return (
    <AppCard id="tidy-queue-card">
      <div className="capped-growth flex flex-wrap items-center gap-12 pb-14">
        <span className="grid size-44 shrink-0 place-items-center rounded-12 bg-primary/12 text-primary">
          <Icon name="category" />
        </span>
        <div className="flex min-w-0 grow basis-[9rem] flex-col gap-2">
          <h2 className="text-body-large font-extrabold">
            {t(
              `${count} تراکنش بی‌دسته یا «متفرقه»`,
              `${count} transactions without a clear category`,
              `${count} معاملة بلا فئة واضحة`,
            )}
          </h2>
          <p className="text-caption text-text-muted">
            {t(
              'وارنو برای هرکدوم یه دسته پیشنهاد می‌ده؛ یکی‌یکی می‌بینی و تأیید یا رد می‌کنی.',
              'Varnu suggests a category for each; review them one by one and accept or skip.',
              'يقترح وارنو تصنيفًا لكل منها؛ راجعها واحدة تلو الأخرى واقبل أو تجاوز.',
            )}
          </p>
        </div>
      </div>
      <ul className="flex flex-col gap-8 pb-14">
        {queue.slice(0, shownEntries).map((entry) => (
          <QueueRow entry={entry} key={entry.transaction.id} />
        ))}
        {hidden > 0 && (
          <li className="text-caption text-text-muted">
            {t(`و ${hidden} تای دیگه…`, `and ${hidden} more…`, `و${hidden} أخرى…`)}
          </li>
        )}
      </ul>
      <AppButton
        fullWidth
        icon="play_arrow"
        id="tidy-queue-start"
        label={t('شروعِ مرتب‌سازی', 'Start tidying', 'ابدأ الترتيب')}
        onPress={onStart}
      />
    </AppCard>
  );
}

/**
 * One line of the preview: title, amount and, when there is one, the category the guided flow
 * would suggest first.
 */
function QueueRow({ entry: { transaction, suggestion } }: { entry: TidyQueueEntry }) {
  const money = useMoney();
  // Only the best-ranked suggestion is shown. If there is no ranking or its first id is not a
  // known category, this is undefined, and the arrow goes together with the chip, so that it
  // doesn't point at nothing.
  const suggested = useAtomValue(categoriesByIdProvider).get(suggestion.rankedCategoryIds[0] ?? '');
  return (
    <li className="flex flex-wrap items-center gap-8">
      <span className="min-w-0 grow basis-88 truncate text-body">
        <TitleOf title={transaction.description} />
      </span>
      <Amount className="text-caption text-text-muted" text={money.own(transaction.mablagh, transaction.currencyId)} />
      {suggested && (
        <>
          <Icon className="text-text-muted" name="arrow_forward" size={14} />
          <StatusChip label={suggested.name} variant="info" />
        </>
      )}
    </li>
  );
}

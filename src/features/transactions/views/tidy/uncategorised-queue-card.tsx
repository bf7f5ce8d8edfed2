// How many transactions lie in no telling category, the first of them, and the way to sort them.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { readAmount } from '#core/model/money.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { AppCard } from '#core/ui/app-card.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { StatusChip } from '#core/ui/status-chip.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import type { TidyQueueEntry } from '../../logic/suggest/tidy.ts';
import { Amount } from '../amount.tsx';
import { TitleOf } from './guided-tidy.tsx';

export interface UncategorisedQueueCardProps {
  queue: readonly TidyQueueEntry[];
  onStart: () => void;
}

const shownEntries = 3;

export function UncategorisedQueueCard({ queue, onStart }: UncategorisedQueueCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const digits = (count: number) => localizedDigits(String(count), language);
  const count = digits(queue.length);
  const hidden = queue.length - shownEntries;
  return (
    <AppCard id="tidy-queue-card">
      <div className="flex items-center gap-12 pb-14">
        <span className="grid size-44 shrink-0 place-items-center rounded-12 bg-primary/12 text-primary">
          <Icon name="category" />
        </span>
        <div className="flex min-w-0 flex-col gap-2">
          <h2 className="text-body-large font-extrabold">
            {t(
              `${count} تراکنش بی‌دسته یا «متفرقه»`,
              `${count} uncategorised or “Misc” transactions`,
              `${count} معاملة بلا تصنيف أو في «متفرقات»`,
            )}
          </h2>
          <p className="text-caption text-text-muted">
            {t(
              'وارنو برای هرکدوم یه دسته پیشنهاد می‌ده؛ یکی‌یکی می‌بینی و تأیید یا رد می‌کنی.',
              'Varnu suggests a category for each; review them one by one and accept or skip.',
              'يقترح وارنو تصنيفاً لكل منها؛ راجعها واحدة تلو الأخرى واقبل أو تجاوز.',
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
            {t(`و ${digits(hidden)} تای دیگه…`, `and ${digits(hidden)} more…`, `و${digits(hidden)} أخرى…`)}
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

function QueueRow({ entry: { transaction, suggestion } }: { entry: TidyQueueEntry }) {
  const formatter = useAtomValue(currencyFormatterProvider);
  const suggested = useAtomValue(categoriesByIdProvider).get(suggestion.rankedCategoryIds[0] ?? '');
  return (
    <li className="flex flex-wrap items-center gap-8">
      <span className="min-w-0 grow basis-88 truncate text-body">
        <TitleOf title={transaction.description} />
      </span>
      <Amount
        className="text-caption text-text-muted"
        text={formatter.format(readAmount(transaction.mablagh), transaction.currencyId)}
      />
      {suggested && (
        <>
          <Icon className="text-text-muted" name="arrow_forward" size={14} />
          <StatusChip label={suggested.name} variant="info" />
        </>
      )}
    </li>
  );
}

// A transaction that the app suggests, with all that tells it from others.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * Holds finished texts only; the card itself formats neither money nor dates.
 */
export interface VarnuPickCardProps {
  /** As the money writer gave it. */
  amount: string;
  /**
   * Empty when the transaction has no date.
   */
  date: string;
  note?: string | null;
}

/**
 * The date sits in its own bdi, so that its writing direction does not reorder the note beside it.
 * The separator belongs to the note and disappears with it when the note is null or empty.
 */
function VarnuPickCard({ amount, date, note }: VarnuPickCardProps) {
  const t = useTexts();
  return (
    <div className="capped-growth flex flex-wrap items-center gap-8 rounded-12 border border-border bg-surface px-12 py-10">
      <Icon className="text-text-secondary" name="receipt_long" size={18} />
      <div className="flex min-w-0 grow basis-112 flex-col gap-2">
        <Amount className="self-start font-extrabold" text={amount} wraps />
        <p className="line-clamp-2 text-caption text-text-secondary">
          <bdi>{date}</bdi>
          {note && ` • ${note}`}
        </p>
      </div>
      <StatusChip label={t('✦ پیشنهاد وارنو', '✦ Varnu’s pick', '✦ اقتراح وارنو')} variant="primary" />
    </div>
  );
}

/** The card of a recorded transaction. */
export function VarnuPickTransactionCard({ transaction }: { transaction: Transaction }) {
  // The date is written in the language of the app, though its calendar is Jalali in each of them.
  const language = useLanguage();
  const money = useMoney();
  // The amount goes to the money writer together with its currency, since the number alone does
  // not tell what it is worth.
  const { mablagh, currencyId, tarikh, description } = transaction;
  return (
    <VarnuPickCard
      amount={money.converted(mablagh, currencyId)}
      date={tarikh ? formatJalaliDateLong(tarikh, language) : ''}
      note={description}
    />
  );
}

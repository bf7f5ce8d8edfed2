// A transaction that the app suggests, with all that tells it from others.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { amountFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icon.tsx';
import { StatusChip } from '#core/ui/status-chip.tsx';
import { hideBalanceProvider } from '#features/accounts/index.ts';
import { Amount } from './amount.tsx';

export interface VarnuPickCardProps {
  /** As a formatter wrote it, or dots. */
  amount: string;
  date: string;
  note?: string | null;
}

export function VarnuPickCard({ amount, date, note }: VarnuPickCardProps) {
  const t = useTexts();
  return (
    <div className="flex flex-wrap items-center gap-8 rounded-12 border border-border bg-surface px-12 py-10">
      <Icon className="text-text-secondary" name="receipt_long" size={18} />
      <div className="flex min-w-0 grow basis-112 flex-col gap-2">
        <Amount className="self-start font-extrabold" text={amount} />
        <p className="line-clamp-2 text-caption text-text-secondary">
          <bdi>{date}</bdi>
          {note && ` • ${note}`}
        </p>
      </div>
      <StatusChip label={t('✦ پیشنهاد وارنو', "✦ Varnu's pick", '✦ اقتراح وارنو')} variant="primary" />
    </div>
  );
}

/** The card of a recorded transaction; its amount stays covered while amounts are. */
export function VarnuPickTransactionCard({ transaction }: { transaction: Transaction }) {
  const language = useLanguage();
  const formatter = useAtomValue(amountFormatterProvider);
  const isHidden = useAtomValue(hideBalanceProvider);
  const { mablagh, currencyId, tarikh, description } = transaction;
  return (
    <VarnuPickCard
      amount={isHidden ? '••••••' : formatter.formatConverted(readAmount(mablagh), currencyId)}
      date={tarikh ? localizedDigits(formatJalaliDateLong(tarikh), language) : ''}
      note={description}
    />
  );
}

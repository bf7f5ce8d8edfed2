// What every proposal has in common. Nothing is written without a yes, and what the card shows is what is saved.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Answer, Draft, Question } from '../tool.ts';

export const field = (label: string, value: string | number | null | undefined) =>
  value ? [{ label, value: String(value) }] : [];

export const sure = ({ t }: Basis, draft: Draft): Answer => ({
  text: t(
    'این را آماده کردم؛ اگر درست است تأیید کن.',
    'I prepared this. Confirm it if it is right.',
    'جهّزت هذا. أكّده إن كان صحيحًا.',
  ),
  action: draft,
});

/** A foreign amount needs the form, where its currency is chosen. */
export const inForeignMoney = ({ t }: Basis): Answer => ({
  text: t(
    'مبلغ به ارز دیگری است؛ آن را در خودِ فرم ثبت کن تا نرخش درست باشد.',
    'That is in foreign money. Record it in the form, so that its rate is right.',
    'المبلغ بعملة أجنبية. سجّله في النموذج ليكون سعره صحيحًا.',
  ),
  links: [{ title: t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }],
});

const halfDay = 12 * 3_600_000;

/** When it happened; undefined for what is no single day, or still ahead. */
export function momentOf({ basis, period }: Pick<Question, 'basis' | 'period'>): Date | undefined {
  const now = new Date(basis.now);
  if (!period) return now;
  if (period.kind !== 'day' || period.from > now) return;
  return period.to <= now ? new Date(+period.from + halfDay) : now;
}

export const preparing = ['پیش‌نویس', 'a draft', 'المسودة'] as const;

// What the form of a recorded transaction says when a payment of a plan made it.
import { useAtomValue } from 'jotai';
import type { Transaction } from '#core/model/records/transaction.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { untitledText } from '../logic/texts.ts';
import { planOfTransactionProvider } from '../store/plans.ts';

export function TransactionNote({ transaction: { id } }: { transaction: Transaction }) {
  const t = useTexts();
  const plan = useAtomValue(planOfTransactionProvider).get(id);
  if (!plan) return null;
  const title = plan.title || untitledText(t);
  return (
    <p className="flex items-center gap-8 rounded-12 bg-info-soft px-12 py-10 text-caption text-info">
      <Icon name="receipt_long" size={18} />
      <span className="min-w-0">
        {t(
          `پرداختِ قسطِ «${title}». اگر مبلغش را عوض کنی یا حذفش کنی، آن قسط هم تغییر می‌کند.`,
          `Payment of “${title}”. If you change its amount or delete it, the installment follows.`,
          `دفعة قسط «${title}». إن غيّرت مبلغها أو حذفتها يتغيّر القسط معها.`,
        )}
      </span>
    </p>
  );
}
